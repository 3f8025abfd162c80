/*
 * Compares what tags draw with what is expected of them for given attributes and a model.
 * showPage() draws a tag, and the result is read back from the DOM as markup, class names or child
 * tags. The last two tests cover gaps in list data and markup written in the page; calls stays
 * empty where Java isn't to be asked.
 */
import { expect, it } from 'vitest';
import '.';
import '../lists';
import { showPage } from '../../../test/show-page';
import { setVariable } from '../../core';
import { useJava } from '../../core/java.fixture';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';

const calls = useJava();
loadTestLocales();
/**
 * A data URL needs no request, so the image tags can do without a file.
 */
const DOT = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';
const text = 'Heating engineer on call';
/**
 * Months count from 0, so 2 is March and the date reads 3/5/26.
 */
const due = { '.type': 'java.util.Date', time: new Date(2026, 2, 5).getTime() };
const model = {
  job: {
    text,
    due,
    script: 'JavaScript:steal()',
    page: 'https://qiv.example/a?b=1',
    feature: '?featureRoot=/x',
    photo: null,
  },
};

// A truncateAt of 5 still leaves 12 characters and three dots, and 0 turns it off. At 15 a text of
// 15 characters stays whole but gets the data attribute. A javascript: address that comes from the
// model, wholly or in part, gives a link without href; one written in the page is kept, and so is
// a chat: address with a part from the model. A null source leaves out src, and the description
// with it.
it.each([
  ['outputText value="#{job.text}"', `<span>${text}</span>`],
  ['outputText value="#{job.due}"', '<span>3/5/26</span>'],
  ['outputText value="Due #{job.due}"', '<span>Due 3/5/26</span>'],
  ['commandButton text="#{job.due}"', />3\/5\/26</],
  ['outputText value="&lt;b&gt;"', '<span>&lt;b&gt;</span>'],
  [
    'outputText value="0" styleClass="big zux-text-sectiontitle"',
    '<span role="heading" aria-level="2">0</span>',
  ],
  ['outputText value="#{job.text}" truncateAt="5"', `<span zux-data-value="${text}">Heating engi...</span>`],
  ['outputText value="Fifteen letters" truncateAt="15"', /zux-data-value.*>Fifteen letters</],
  ['outputText value="#{job.text}" truncateAt="0"', `<span>${text}</span>`],

  ['spacer width="10"', '<div style="display: inline-block; margin-right: 10px; margin-top: 0px;"></div>'],
  ['spacer height="8"', '<div style="margin-top: 8px;"></div>'],
  ['spacer', '<div></div>'],
  ['spacer width="10" visible="false"', '<span></span>'],

  ['goLink text="Terms" url="#{job.page}"', '<a role="link" href="https://qiv.example/a?b=1">Terms</a>'],
  ['goLink text="Terms" url="#{job.script}"', '<a role="link">Terms</a>'],
  ['goLink text="Terms" url="#{job.feature}"', '<a role="link">Terms</a>'],
  ['goLink text="Terms" url="chat:#{job.text}"', `<a role="link" href="chat:${text}">Terms</a>`],
  ['goLink text="Terms" url="javascript:say(#{job.text})"', '<a role="link">Terms</a>'],
  ['goLink text="Terms" url="javascript:show()"', '<a role="link" href="javascript:show()">Terms</a>'],
  ['goLink text="Terms" shortDesc="Our terms" url="#t"', /aria-label="Our terms"/],
  [
    'goLink text="Terms" disabled="true" url="#t"',
    '<span role="link" aria-disabled="true" aria-label="Terms">' +
      '<label role="presentation" aria-hidden="true">Terms</label></span>',
  ],

  [`image source="${DOT}"`, `<img src="${DOT}" alt="" role="presentation" aria-hidden="true">`],
  [`image source="${DOT}" shortDesc="A dot"`, `<img src="${DOT}" alt="A dot" role="image">`],
  ['image source="#{job.photo}" shortDesc="A dot"', '<img alt="" role="presentation" aria-hidden="true">'],

  ['commandLink text="Open"', /^<a role="link" aria-label="Open" href="#"><label .*>Open<\/label><\/a>$/],
  [
    'commandLink shortDesc="Open" readOnly="true"',
    '<a role="link" aria-label="Open" aria-readonly="true"></a>',
  ],
])('draws <%s>', (tag, html) => {
  const element = showPage(`<zux:${tag} id="it"/>`, model).querySelector('#it')!;
  // The id and the classes go, so that the expected strings needn't repeat them.
  element.removeAttribute('id');
  element.removeAttribute('class');
  if (typeof html === 'string') expect(element.outerHTML).toBe(html);
  else expect(element.outerHTML).toMatch(html);
});

// The third entry names the child tags in their order; without it a single LABEL is expected. A
// look given in styleClass replaces the one that __back brings.
it.each([
  ['text="Go" action="__back"', 'zux-commandButton-back'],
  ['text="Go" action="__back" styleClass="zux-commandButton-normal"', 'zux-commandButton-normal'],
  ['text="Go" action="#{job.back}"', ''],
  ['text=""', 'zux-label-no-text'],
  ['text="Go" icon="star"', 'zux-iconPosition-leading'],
  [`text="Go" icon="${DOT}#." iconPosition="trailing"`, 'zux-iconPosition-trailing', 'IMG LABEL'],
  ['text="Go" disabled="true"', 'zux-disabled'],
])('gives the button with %s its look', (attributes, look, parts = 'LABEL') => {
  const button = showPage(`<zux:commandButton id="it" ${attributes}/>`).querySelector('#it')!;
  const classes = [...button.classList].filter((name) => !['zux-node', 'zux-commandButton'].includes(name));
  expect(classes.join(' ')).toBe(look);
  expect([...button.children].map((part) => part.tagName).join(' ')).toBe(parts);
});

// A missing or null step in a term gives empty text: the rows read Pump, nothing and Ulm. The
// empty calls show that Java isn't asked about the gaps.
it('shows nothing for what a row of a plain list lacks, and goes on to live', () => {
  const text = '<zux:outputText value="#{part.name}#{part.maker.town}"/>';
  const page = showPage(`<zux:iterator value="#{parts}" var="part">${text}</zux:iterator>`, {
    parts: [{ name: 'Pump' }, {}, { maker: { town: 'Ulm' } }],
  });
  expect([page.textContent, calls]).toEqual(['PumpUlm', []]);
  setVariable('parts', [{ maker: null }, { name: 'Valve' }]);
  expect([page.textContent, calls]).toEqual(['Valve', []]);
});

// The term isn't evaluated here: it comes out as it was written.
it('shows the markup of the page, and only that of the page', () => {
  const page = showPage('<zux:verbatim id="it"><![CDATA[<b>Bold</b>]]> #{job.text}</zux:verbatim>', model);
  expect(page.querySelector('#it')!.innerHTML).toBe('<b>Bold</b> #{job.text}');
});
