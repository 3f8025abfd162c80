interface Severity {
  /** The title shows the most severe message: the one with the lowest rank. */
  rank: number;
  titleKey: string;
  style: 'error' | 'warning';
}

const ERROR: Severity = { rank: 1, titleKey: 'LBL_ERROR_DISPLAY_STR', style: 'error' };
const SEVERITIES = new Map<string, Severity>([
  ['fatal', { rank: 0, titleKey: 'LBL_FATAL_DISPLAY_STR', style: 'error' }],
  ['error', ERROR],
  ['warning', { rank: 2, titleKey: 'LBL_WARNING_DISPLAY_STR', style: 'warning' }],
  ['confirmation', { rank: 3, titleKey: 'LBL_CONFIRMATION_DISPLAY_STR', style: 'warning' }],
  ['info', { rank: 4, titleKey: 'LBL_INFO_DISPLAY_STR', style: 'warning' }],
]);

export function severityNamed(name: string): Severity {
  return SEVERITIES.get(name) ?? ERROR;
}
