/*
 * Runs the list with Knockout. The row's markup becomes the template of a `foreach` binding, and
 * each row holds its texts in observables, so an update writes only to those of the rows
 * concerned.
 */
import ko from 'knockout';
import { join, type Row, write } from './peer';

const toObservable = ({ id, name, town }: Row) => ({
  id,
  name: ko.observable(name),
  town: ko.observable(town),
});

window.startPeer = (list, markup) => {
  // Writes bindings in an interim form first: an attribute as `data-attribute` and a text as a
  // comment with the field's name. The replacement below merges both into one `data-bind`, such as
  // `attr: { 'id': '' + id + '' }, text: name`.
  const bound = write(
    markup,
    (name, value) => `data-attribute="'${name}': ${join(value, 'id')}"`,
    (field) => `<!--${field}-->`,
  );
  // One element takes all its bindings in one attribute.
  list.innerHTML = bound.replace(/<(\w+)([^>]*)>(?:<!--(\w+)-->)?/g, (_all, tag, attributes, field) => {
    const attr = [...attributes.matchAll(/data-attribute="([^"]*)"/g)].map(([, text]) => text);
    const bindings = [attr.length ? `attr: { ${attr} }` : '', field ? `text: ${field}` : ''].filter(Boolean);
    const rest = attributes.replace(/data-attribute="[^"]*"/g, '');
    return `<${tag}${rest}${bindings.length ? ` data-bind="${bindings}"` : ''}>`;
  });
  // Must be set before `applyBindings`, which takes the list's content as the template for each
  // row.
  list.setAttribute('data-bind', 'foreach: rows');
  const rows = ko.observableArray<ReturnType<typeof toObservable>>([]);
  ko.applyBindings({ rows }, list);
  return {
    set: (values) => rows(values.map(toObservable)),
    update(changed) {
      for (const row of rows()) {
        const value = changed[row.id];
        if (value) {
          row.name(value.name);
          row.town(value.town);
        }
      }
    },
    append: (values) => rows.push(...values.map(toObservable)),
    insert: (row, place) => rows.splice(place, 0, toObservable(row)),
    clear: () => rows([]),
  };
};
