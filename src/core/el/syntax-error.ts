import { Framework, getResourceStringImpl, level } from '../base';
import { ELException } from '../util/exceptions';

/** Reports a fault in an expression's text, named by its message key. */
export function failWith(key: string, args: unknown[], column: number, text: string): never {
  return failParsing(getResourceStringImpl('QIVInfoBundle', key, args), column, text);
}

export function failParsing(detail: string | null, column: number, text: string): never {
  const args = [detail, column, text];
  const message = String(getResourceStringImpl('QIVInfoBundle', 'MSG_ERROR_IN_EL_PARSING', args));
  Framework.logp(level.SEVERE, 'qiv.vq.internal.el.parser', 'EL Parser', message);
  throw new ELException(message);
}
