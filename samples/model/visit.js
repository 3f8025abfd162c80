import { toItems } from './language.js';

export const visitChoices = {
  services: toItems([
    ['service', 'Boiler service', 'صيانة الغلاية'],
    ['safety', 'Safety check', 'فحص السلامة'],
    ['thermostat', 'New thermostat', 'منظم حرارة جديد'],
  ]),
  times: toItems([
    ['morning', 'Morning', 'صباحًا'],
    ['noon', 'Around noon', 'عند الظهر'],
    ['afternoon', 'Afternoon', 'بعد الظهر'],
  ]),
};

/** A visit that the customer books. */
export function Visit() {
  return {
    service: null,
    date: null,
    time: 'morning',
    remindsCustomer: true,

    /** The next Tuesday. */
    findFreeDay() {
      const date = new Date();
      date.setDate(date.getDate() + ((8 - date.getDay()) % 7) + 1);
      this.date = date.toISOString();
    },
  };
}
