import { isArabic, say, toItems, weekdayOf } from './language.js';
import { texts } from './texts.js';

export const settings = {
  name: say('Sam Rivers', 'سامي منصور'),
  phone: '+44 20 7946 0184',
  email: 'sam@service.example',
  days: [1, 2, 3, 4, 5],
  /** From Monday on. */
  get weekdays() {
    return [1, 2, 3, 4, 5, 6].map((day) => ({
      value: day,
      label: weekdayOf(new Date(2024, 0, day)),
    }));
  },
  sharesPosition: true,
  tellsCustomers: true,
  reminder: 15,
  reminders: toItems([
    [0, 'None', 'بدون'],
    [15, '15 minutes before', 'قبل 15 دقيقة'],
    [30, '30 minutes before', 'قبل 30 دقيقة'],
    [60, '1 hour before', 'قبل ساعة'],
  ]),
  isArabic,
  savedAt: null,
  save() {
    this.savedAt = new Date();
  },
};

const isPhone = (value) => /^\+?[\d ]{6,}$/.test(value);
const isEmail = (value) => /^\S+@\S+\.\S+$/.test(value);

/** Tell what is wrong with a value, by the expression that its field is bound to. */
export const settingsRules = {
  '#{settings.phone}': (value) => (isPhone(value) ? undefined : texts.badPhone),
  '#{settings.email}': (value) => (isEmail(value) ? undefined : texts.badEmail),
};
