import { toItems } from './language.js';

export const reportChoices = {
  causes: toItems([
    ['worn', 'Worn part', 'قطعة مستهلكة'],
    ['frost', 'Frost', 'الصقيع'],
    ['air', 'Air in the pipes', 'هواء في الأنابيب'],
    ['setting', 'Wrong setting', 'ضبط خاطئ'],
  ]),
  parts: toItems([
    ['valve', 'Valve', 'صمام'],
    ['seal', 'Seal', 'حلقة إحكام'],
    ['sensor', 'Sensor', 'حساس'],
    ['fuse', 'Fuse', 'مصهر'],
  ]),
  checks: toItems([
    ['pressure', 'Water pressure', 'ضغط الماء'],
    ['burner', 'Burner cleaned', 'تنظيف الحارق'],
    ['flue', 'Flue clear', 'المدخنة سالكة'],
    ['alarm', 'Gas alarm tested', 'اختبار منبه الغاز'],
  ]),
  results: toItems([
    ['passed', 'Passed', 'ناجح'],
    ['remarks', 'Passed with remarks', 'ناجح مع ملاحظات'],
    ['failed', 'Switched off', 'تم الإيقاف'],
  ]),
};

/** The reports that were handed in, by number. */
export const reports = new Map();

/** What the technician fills in after a job. */
export function Report() {
  return {
    number: null,
    cause: null,
    parts: [],
    needsAnotherVisit: false,
    description: '',
    checks: ['pressure'],
    result: null,
    nextCheck: null,
    start: null,
    hours: 1.5,
    cost: 24,
    isSigned: false,
    unsignedReason: null,

    submit() {
      this.number = reports.size + 1;
      reports.set(this.number, this);
    },
  };
}
