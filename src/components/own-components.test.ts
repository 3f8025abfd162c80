import { beforeEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { showPage } from '../../test/show-page';
import { touch } from '../../test/touch';
import { getLocalValue, processDataChangeEvent } from '../core';
import { make } from '../platform/dom';
import { type Renderer, registerRenderers, type ZuxNode } from '../runtime';
import { findRenderer } from '../runtime/render/registry';
import '../css/common-tags.css';
import '../css/selects.css';
import './carousel';
import './common';
import './date';
import './lists';
import './panels';
import './popup';
import './selects';
import './slider';
import './splitter';

const names = [
  'carousel',
  'carouselItem',
  'cellFormat',
  'commandButton',
  'commandLink',
  'inputDate',
  'inputNumberSlider',
  'inputText',
  'iterator',
  'listItem',
  'listView',
  'outputText',
  'panelFormLayout',
  'panelGroupLayout',
  'panelItem',
  'panelPage',
  'panelSplitter',
  'selectBooleanCheckbox',
  'selectOneRadio',
  'validationGroup',
];
const builtIn = new Map(names.map((name) => [name, findRenderer(`zux:${name}`) as Renderer<HTMLElement>]));

/** What applications put in place of a `create`, while they inherit all else. */
const creates: Record<string, (name: string) => Renderer['create']> = {
  'a frame around it': (name) => (node, id) =>
    make('div', { class: 'own' }, builtIn.get(name)!.create!(node, id) as HTMLElement),
  'another element': () => (node) => make('div', { class: 'own' }, ...node.renderSubNodes()),
};

/** Without the keys of rows, which a frame may have as well as what is in it. */
const readPage = () => document.body.innerHTML.replace(/ data-listviewrk="."/g, '');

/** What components are asked for; other names are theirs. */
const contract =
  /^(_.*|createChildrenNodes|visit(Children)?|isFlattenable|create|init|postDisplay|updateChildren|getDescendentChangeAction|refresh|preDestroy|destroy)$/;

function inherit(name: string, change: string): void {
  const component = { ...builtIn.get(name), create: creates[change](name) };
  const get = (_component: object, asked: string) => {
    expect(asked).toMatch(contract);
    return component[asked as keyof typeof component];
  };
  registerRenderers('zux', { [name]: new Proxy(component, { get }) });
}

beforeEach(() => {
  registerRenderers('zux', Object.fromEntries(builtIn));
  qiv.vq.internal.zux._nonOrwickClientStateMap = {};
  qiv.vq.internal.zux._volatileStateMap = {};
});

const text = (value: string) => `<zux:outputText value="${value}"/>`;
const comes = '<zux:outputText value="b" rendered="#{on}"/>';
const three = text('a') + comes + text('c');
const rows = (content: string) => `value="#{on ? few : many}" var="row">${content}`;

it.each(
  [
    ['panelGroupLayout', `<zux:panelGroupLayout>${three}</zux:panelGroupLayout>`],
    ['panelGroupLayout', `<zux:panelGroupLayout layout="horizontal">${three}</zux:panelGroupLayout>`],
    ['panelFormLayout', `<zux:panelFormLayout>${three}</zux:panelFormLayout>`],
    ['panelPage', `<zux:panelPage>${three}</zux:panelPage>`],
    ['cellFormat', `<zux:cellFormat>${three}</zux:cellFormat>`],
    ['validationGroup', `<zux:validationGroup>${three}</zux:validationGroup>`],
    ['listItem', `<zux:listView><zux:listItem>${three}</zux:listItem></zux:listView>`],
    ['listView', `<zux:listView><zux:listItem rendered="#{on}">${text('a')}</zux:listItem></zux:listView>`],
    ['listView', `<zux:listView ${rows(`<zux:listItem>${text('#{row}')}</zux:listItem>`)}</zux:listView>`],
    [
      'carousel',
      `<zux:carousel ${rows(`<zux:facet name="nodeStamp"><zux:carouselItem text="#{row}"/></zux:facet>`)}</zux:carousel>`,
    ],
    ['outputText', text('#{on}')],
    ['inputText', '<zux:inputText value="#{on}" label="#{on}"/>'],
    ['inputDate', '<zux:inputDate value="2027-01-05" label="#{on}"/>'],
    ['inputNumberSlider', '<zux:inputNumberSlider value="#{on ? 30 : 10}"/>'],
    ['selectBooleanCheckbox', '<zux:selectBooleanCheckbox value="#{on}"/>'],
    ['commandButton', '<zux:commandButton text="#{on}" icon="a.png"/>'],
    ['commandLink', '<zux:commandLink text="#{on}"/>'],
    [
      'panelSplitter',
      `<zux:panelSplitter selectedItem="#{on}"><zux:panelItem id="true">${text('a')}</zux:panelItem><zux:panelItem id="false"/></zux:panelSplitter>`,
    ],
  ].flatMap(([name, tags]) => Object.keys(creates).map((change) => [name, change, tags])),
)('%s with %s follows the model', (name, change, tags) => {
  const variables = { few: ['b', 'x'], many: ['a', 'b', 'c'] };
  inherit(name, change);
  for (const on of [true, false]) {
    showPage(tags, { on: !on, ...variables });
    processDataChangeEvent({ variableChanges: { on } });
    const updated = readPage();
    showPage(tags, { on, ...variables });
    expect(updated).toBe(readPage());
    expect(document.querySelectorAll('.own, .messageBox')).toHaveLength(1);
  }
});

it.each(Object.keys(creates))(
  'a listItem with %s looks as before when its list has been edited',
  (change) => {
    inherit('listItem', change);
    const item = `<zux:listItem>${text('#{row}')}</zux:listItem>`;
    showPage(`<zux:listView editMode="#{on}" value="#{few}" var="row">${item}</zux:listView>`, {
      on: false,
      few: ['b', 'x'],
    });
    const before = readPage();
    processDataChangeEvent({ variableChanges: { on: true } });
    expect(document.querySelectorAll('.zux-listItem-handle')).toHaveLength(2);
    processDataChangeEvent({ variableChanges: { on: false } });
    expect(readPage()).toBe(before);
  },
);

it.each([
  ['commandButton', '.own', '<zux:commandButton text="Go">#</zux:commandButton>'],
  ['commandLink', 'a', '<zux:commandLink text="Go">#</zux:commandLink>'],
  ['listItem', '.own', '<zux:listView><zux:listItem>#</zux:listItem></zux:listView>'],
  ['listView', '[role^=button]', '<zux:listView><zux:listItem>#</zux:listItem></zux:listView>'],
])('a framed %s takes taps', (name, target, tags) => {
  inherit(name, 'a frame around it');
  showPage(tags.replace('#', '<zux:setPropertyListener from="#{1 + 1}" to="#{count}"/>'), { count: 0 });
  touch(document.querySelector(target)!);
  expect([getLocalValue('#{count}'), document.querySelector('.messageBox')]).toEqual([2, null]);
});

it('a framed panelItem gives way to the next one', () => {
  inherit('panelItem', 'a frame around it');
  const panel = (id: string) => `<zux:panelItem id="${id}">${text(id)}</zux:panelItem>`;
  showPage(`<zux:panelSplitter selectedItem="#{on}">${panel('true')}${panel('false')}</zux:panelSplitter>`, {
    on: true,
  });
  processDataChangeEvent({ variableChanges: { on: false } });
  expect(document.querySelector('.zux-panelSplitter')!.textContent).toBe('false');
});

it.each([
  ['listView', '<zux:listItem><zux:outputText value="#{row}"/></zux:listItem>'],
  ['iterator', '<zux:outputText value="#{row}"/>'],
  [
    'carousel',
    '<zux:facet name="nodeStamp"><zux:carouselItem text="#{row}">#{row}</zux:carouselItem></zux:facet>',
  ],
])('an application that chooses the rows of a %s does so after each change', (name, content) => {
  const component = builtIn.get(name)!;
  const createChildrenNodes = (node: ZuxNode) => {
    node.setAttributeResolvedValue('value', (node.getAttribute('value') as string[]).slice(0, 1));
    return component.createChildrenNodes!(node);
  };
  registerRenderers('zux', { [name]: { ...component, createChildrenNodes } });
  showPage(`<zux:${name} value="#{on ? few : many}" var="row">${content}</zux:${name}>`, {
    on: true,
    few: ['b', 'x'],
    many: ['a', 'b', 'c'],
  });
  processDataChangeEvent({ variableChanges: { on: false } });
  expect(document.querySelector('.zux-view')!.textContent).toMatch(/^[^b]*a[^b]*$/);
});

it.each([
  `<zux:panelGroupLayout>${three}</zux:panelGroupLayout>`,
  `<zux:listView ${rows(`<zux:listItem>${text('#{row}')}</zux:listItem>`)}</zux:listView>`,
  text('#{on}'),
])('a component that only starts in its own way does so after each change: %.20s', (tags) => {
  const name = /\w+(?=[ >])/.exec(tags)![0];
  const postDisplay = (element: HTMLElement) => {
    element.title = element.textContent;
  };
  registerRenderers('zux', { [name]: { ...builtIn.get(name), postDisplay } });
  showPage(tags, { on: true, few: ['b'], many: ['a', 'b', 'c'] });
  processDataChangeEvent({ variableChanges: { on: false } });
  const { title, textContent } = document.querySelector<HTMLElement>(`.zux-${name}`)!;
  expect(title).toBe(textContent);
});

it('a component that fills its own element anew keeps what is typed there', async () => {
  const input = make('input') as HTMLInputElement;
  const box = make('div', {}, input);
  qiv.vq.internal.zux.registerFocus(input);
  const create = (node: ZuxNode) => {
    input.value = String(node.getAttribute('value'));
    box.title = String(node.getAttribute('hint'));
    return box;
  };
  registerRenderers('zux', { own: { create } });
  showPage('<zux:own value="a" hint="#{on}"/>', { on: true });
  await userEvent.type(input, 'bc');
  processDataChangeEvent({ variableChanges: { on: false } });
  expect([box.title, input.value]).toEqual(['false', 'abc']);
});

it('a framed field shows its state', () => {
  const look = () => {
    showPage('<zux:selectBooleanCheckbox value="true" disabled="true"/>');
    const box = document.querySelector('.img-check')!;
    return [getComputedStyle(box).opacity, getComputedStyle(box, '::after').content];
  };
  const usual = look();
  inherit('selectBooleanCheckbox', 'a frame around it');
  expect([usual, look()]).toEqual([
    ['0.5', '""'],
    ['0.5', '""'],
  ]);
});

it('a framed carouselItem tells its text', () => {
  inherit('carouselItem', 'a frame around it');
  showPage(
    `<zux:carousel ${rows('<zux:facet name="nodeStamp"><zux:carouselItem text="#{row}"/></zux:facet>')}</zux:carousel>`,
    { on: true, few: ['b', 'x'], many: [] },
  );
  expect(document.querySelector('.zux-carousel_item-text')!.textContent).toBe('b');
});

it('a converter of its own writes the first value too', () => {
  const converter = { getAsString: (value: unknown) => `No. ${value}`, getAsObject: String, failed: false };
  const createChildrenNodes = (node: ZuxNode) => {
    node.setConverter(converter);
    return false;
  };
  registerRenderers('zux', { outputText: { ...builtIn.get('outputText'), createChildrenNodes } });
  showPage(text('#{number}'), { number: 7 });
  expect(document.querySelector('.zux-outputText')!.textContent).toBe('No. 7');
  processDataChangeEvent({ variableChanges: { number: { '.null': true } } });
  expect(document.querySelector('.zux-outputText')!.textContent).toBe('No. null');
});
