import { level, logInfoResource } from '../base';

interface Contact {
  displayName?: string | null;
  birthday?: unknown;
}

/** Some address books refuse a contact without one. */
export function withDisplayName(contact: Contact | null | undefined): Contact {
  return contact ? { ...contact, displayName: contact.displayName ?? '' } : (contact as unknown as Contact);
}

export function dropInvalidBirthday(contact: unknown): unknown {
  const { birthday } = contact as Contact;
  const isValid = birthday instanceof Date && !Number.isNaN(birthday.getTime());
  (contact as Contact).birthday = isValid ? birthday : null;
  return contact;
}

/** Birthdays come as milliseconds, in numbers or texts. One that fails doesn't keep back the others. */
export function convertBirthdays(contacts: unknown): unknown {
  for (const contact of Array.isArray(contacts) ? (contacts as Contact[]) : []) {
    try {
      const { birthday } = contact;
      const isText = typeof birthday === 'string' && birthday.trim() !== '';
      if ((typeof birthday === 'number' || isText) && Number.isFinite(Number(birthday))) {
        contact.birthday = new Date(Number(birthday));
      }
    } catch (error) {
      logInfoResource('QIVInfoBundle', level.SEVERE, 'findContacts', 'MSG_EXCEPTION', error);
    }
  }
  return contacts;
}
