import { HyvObj } from '../object-model';

type Values = unknown[] | string | number | null;

/** Finds the texts that users read: in their language where it has them, else the English that the caller gives. */
export class HyvBundle extends HyvObj {
  /** Puts values in the place of "{0}", "{1}" and so on. */
  static format(text: string, values: unknown[]): string {
    return text.replace(/\{(\d+)\}/g, (placeholder, index) =>
      index in values ? String(values[index]) : placeholder,
    );
  }

  getTranslatedString(text: string, values?: Values): string {
    if (values === null || values === undefined) {
      return text;
    }
    return HyvBundle.format(text, Array.isArray(values) ? values : [values]);
  }

  getRBString(defaultText: string, values: Values | undefined, key: string): string {
    return this.getTranslatedString(getLoadedTexts()?.[key] ?? defaultText, values);
  }
}

/** A script of the user's language may have left its texts under this name. */
function getLoadedTexts(): Record<string, string | undefined> | undefined {
  return (globalThis as { HyvChartBundle_RB?: Record<string, string> }).HyvChartBundle_RB;
}
