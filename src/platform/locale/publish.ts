import { loadConverterResources } from './converter-resources';
import type { FormattingState } from './types';

declare global {
  interface QivInternalLocale {
    formatting: FormattingState;
  }
  interface QivApiZux {
    loadConverterResources: typeof loadConverterResources;
  }
}
qiv.vq.internal.locale.formatting ??= { currentLocale: navigator.language || 'en', twoDigitYearStart: null };
Object.assign(qiv.vq.api.zux, { loadConverterResources });
