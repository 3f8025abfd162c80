/*
 * Runs the list with Solid, without its compiler. A row is cloned from static markup and then
 * bound by hand, with one signal for each text. The array of rows is a signal too, from which
 * `For` adds, moves and removes elements, while an update of texts leaves that array alone.
 */
import { createRenderEffect, createSignal, For } from 'solid-js';
import { createComponent, insert, template } from 'solid-js/web';
import { KEY, type Markup } from '../row-markup';
import { type Row, write } from './peer';

type Signals = { id: string; name: [() => string, (value: string) => void]; town: Signals['name'] };

const toSignals = ({ id, name, town }: Row): Signals => ({
  id,
  name: createSignal(name),
  town: createSignal(town),
});

window.startPeer = (list, markup) => {
  // What the library's compiler makes of a row: the static markup is cloned, and the rest is set.
  const clone = template(
    write(
      markup,
      () => '',
      () => ' ',
    ),
  );
  // Walks the markup and the cloned element side by side. Their children match by index because
  // the clone was written from the same markup.
  const bind = (element: Element, { attributes, field, children }: Markup, row: Signals) => {
    for (const name in attributes) {
      if (attributes[name].includes(KEY)) {
        element.setAttribute(name, attributes[name].replace(KEY, row.id));
      }
    }
    if (field) {
      // The template puts a space where a field belongs, so that there is a text node to fill.
      const text = element.firstChild as Text;
      // Reading the signal inside the effect subscribes this one text node to it.
      createRenderEffect(() => {
        text.data = row[field][0]();
      });
    }
    for (const [i, child] of children.entries()) {
      bind(element.children[i], child, row);
    }
  };
  const [rows, setRows] = createSignal<Signals[]>([]);
  insert(
    list,
    createComponent(For, {
      // A getter, so that `For` reads the signal itself and follows its changes; a plain value
      // would stay at the first array.
      get each() {
        return rows();
      },
      children: (row: Signals) => {
        const element = clone() as Element;
        bind(element, markup, row);
        return element;
      },
    }),
  );
  return {
    set: (values) => setRows(values.map(toSignals)),
    update(changed) {
      for (const row of rows()) {
        const value = changed[row.id];
        if (value) {
          row.name[1](value.name);
          row.town[1](value.town);
        }
      }
    },
    append: (values) => setRows([...rows(), ...values.map(toSignals)]),
    insert: (row, place) => setRows([...rows().slice(0, place), toSignals(row), ...rows().slice(place)]),
    clear: () => setRows([]),
  };
};
