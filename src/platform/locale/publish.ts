import { loadConverterResources } from './converter-resources';
import type { FormattingState } from './types';

declare global {
  interface QivInternalLocale {
    formatting: FormattingState;
  }
  interface QivApiZux {
    loadConverterResources: (baseUrl: string) => void;
  }
}
qiv.vq.internal.locale.formatting ??= { currentLocale: navigator.language || 'en', twoDigitYearStart: null };
qiv.vq.api.zux.loadConverterResources = loadConverterResources;
