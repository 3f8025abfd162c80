type Succeed = (answer: unknown) => void;
export interface Contact {
  id?: string;
  displayName?: string | null;
  birthday?: unknown;
  [field: string]: unknown;
}

const stored: Contact[] = [];

/** A small address book that lasts as long as the page. */
export const contacts = {
  UNKNOWN_ERROR: 0,

  create(record: object) {
    const contact: Contact = { id: String(stored.length + 1), ...record };
    return {
      save(success: Succeed, _failure: Succeed): void {
        stored.push(contact);
        setTimeout(success, 0, contact);
      },
      remove(success: Succeed, _failure: Succeed): void {
        stored.splice(stored.findIndex(({ id }) => id === contact.id) >>> 0, 1);
        setTimeout(success, 0, null);
      },
    };
  },

  find(_fields: string[], success: Succeed, _failure: Succeed, options?: { filter?: string }): void {
    const filter = options?.filter?.toLowerCase() ?? '';
    const found = stored.filter(({ displayName }) => (displayName ?? '').toLowerCase().includes(filter));
    setTimeout(success, 0, found);
  },
};
