/*
 * Runs the list with lit-html. The current rows are kept in `shown`, and each operation but
 * clearing derives a new array from it and renders the whole list, in which `repeat` matches rows
 * by id.
 */
import { html, nothing, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { join, type Row, write } from './peer';

window.startPeer = (list, markup) => {
  const template = write(
    markup,
    (name, value) => `${name}="\${${join(value, 'row.id')}}"`,
    (field) => `\${row.${field}}`,
  );
  // The markup is known only in the page, so the tagged template is compiled from text, once. All
  // rows then share one template literal, which lit-html needs to recognise its template again.
  const drawRow = new Function('html', 'row', `return html\`${template}\``);
  let shown: Row[] = [];
  const draw = (rows: Row[]) => {
    shown = rows;
    render(
      repeat(
        rows,
        (row) => row.id,
        (row) => drawRow(html, row),
      ),
      list,
    );
  };
  // Rows that `repeat` removes leave markers behind, which would slow down all that follows.
  const clear = () => render(nothing, list);
  return {
    set(rows) {
      clear();
      draw(rows);
    },
    update(changed) {
      draw(shown.map((row) => changed[row.id] ?? row));
    },
    append: (rows) => draw([...shown, ...rows]),
    insert: (row, place) => draw([...shown.slice(0, place), row, ...shown.slice(place)]),
    clear,
  };
};
