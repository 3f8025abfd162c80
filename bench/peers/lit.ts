import { html, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { join, type Row, write } from './peer';

window.startPeer = (list, markup) => {
  const template = write(
    markup,
    (name, value) => `${name}="\${${join(value, 'row.id')}}"`,
    (field) => `\${row.${field}}`,
  );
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
  return {
    set: draw,
    update(rows) {
      const byId = new Map(rows.map((row) => [row.id, row]));
      draw(shown.map((row) => byId.get(row.id) ?? row));
    },
    append: (rows) => draw([...shown, ...rows]),
    clear: () => draw([]),
  };
};
