/*
 * Runs the list with Vue, with a template compiled in the page and a reactive array of rows. Vue
 * updates the document later, so each operation returns `nextTick()` for the measurement to await.
 */
import { createApp, nextTick, reactive } from 'vue';
import { join, type Row, write } from './peer';

window.startPeer = (list, markup) => {
  const template = write(
    markup,
    (name, value) => `:${name}="${join(value, 'row.id')}"`,
    (field) => `{{ row.${field} }}`,
    'v-for="row in rows" :key="row.id"',
  );
  const state = reactive<{ rows: Row[] }>({ rows: [] });
  createApp({ template, setup: () => state }).mount(list);
  return {
    set(rows) {
      // Copies, because `update` writes into the rows and would otherwise change `rows.thousand`
      // for the steps that follow.
      state.rows = rows.map((row) => ({ ...row }));
      return nextTick();
    },
    update(changed) {
      for (const row of state.rows) {
        // For a row that isn't in `changed` this assigns from undefined, which does nothing.
        Object.assign(row, changed[row.id]);
      }
      return nextTick();
    },
    append(rows) {
      state.rows.push(...rows);
      return nextTick();
    },
    insert(row, place) {
      state.rows.splice(place, 0, row);
      return nextTick();
    },
    clear() {
      state.rows = [];
      return nextTick();
    },
  };
};
