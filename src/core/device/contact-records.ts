import { toJavaDate } from '../../core';
import { level, logInfoResource } from '../base';

interface Contact {
  displayName?: string | null;
  birthday?: unknown;
}

/** Some address books refuse a contact without one. */
export function withDisplayName(contact: Contact | null | undefined): Contact {
  return contact ? { ...contact, displayName: contact.displayName ?? '' } : (contact as unknown as Contact);
}

/** For a contact that has been saved: any other birthday than a date is none. */
export function convertBirthday(contact: unknown): unknown {
  const { birthday } = contact as Contact;
  (contact as Contact).birthday = isDate(birthday) ? toJavaDate(birthday) : null;
  return contact;
}

function isDate(value: unknown): value is Date {
  return value instanceof Date && !Number.isNaN(value.getTime());
}

/** Birthdays come as dates or milliseconds, in numbers or texts. One that fails doesn't keep back the others. */
export function convertBirthdays(contacts: unknown): unknown {
  for (const contact of Array.isArray(contacts) ? (contacts as Contact[]) : []) {
    try {
      const { birthday } = contact;
      const isText = typeof birthday === 'string' && birthday.trim() !== '';
      const date = typeof birthday === 'number' || isText ? new Date(Number(birthday)) : birthday;
      if (isDate(date)) {
        contact.birthday = toJavaDate(date);
      }
    } catch (error) {
      logInfoResource('QIVInfoBundle', level.SEVERE, 'findContacts', 'MSG_EXCEPTION', error);
    }
  }
  return contacts;
}
