/**
 * Keeps contacts in memory and hands results to success callbacks, which run from a timer after
 * the method has returned.
 */
type Succeed = (answer: unknown) => void;

export interface Contact {
  id: string;
  displayName?: string | null;
  birthday?: unknown;
  [field: string]: unknown;
}

const stored = new Map<string, Contact>();
let created = 0;

/** A small address book that lasts as long as the page. */
export const contacts = {
  UNKNOWN_ERROR: 0,

  create(record: object) {
    // An id in the record wins over the counter, so saving a contact that was found before
    // replaces it.
    const contact: Contact = { id: String(++created), ...record };
    return {
      save(success: Succeed, _failure: Succeed): void {
        stored.set(contact.id, contact);
        setTimeout(success, 0, contact);
      },
      remove(success: Succeed, _failure: Succeed): void {
        stored.delete(contact.id);
        setTimeout(success, 0, null);
      },
    };
  },

  find(_fields: string[], success: Succeed, _failure: Succeed, options?: { filter?: string }): void {
    // Without a filter this is '', which matches every contact, even one without a displayName.
    const filter = options?.filter?.toLowerCase() ?? '';
    const isWanted = ({ displayName }: Contact) => (displayName ?? '').toLowerCase().includes(filter);
    setTimeout(success, 0, [...stored.values()].filter(isWanted));
  },
};
