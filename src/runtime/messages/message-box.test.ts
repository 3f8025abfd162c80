import { afterEach, expect, it } from 'vitest';
import '..';
import '../../css/validation.css';
import { make } from '../../platform/dom';
import { errorHandlerImpl } from './error-handler';
import { addMessage, shownTexts } from './message-box';

afterEach(() => {
  document.dir = '';
  document.body.replaceChildren();
});

it.each(['The visit is not saved.', 'الاسم: You must enter a value.'])(
  'has the full stop of "%s" behind its last word on a page from right to left',
  (text) => {
    document.dir = 'rtl';
    document.body.replaceChildren(make('div', { id: 'bodyPage' }));
    addMessage('error', text);
    const letters = document.querySelector('.zux-messages-text')!.firstChild!;
    const [word, stop] = [text.length - 2, text.length - 1].map((place) => {
      const range = document.createRange();
      range.setStart(letters, place);
      range.setEnd(letters, place + 1);
      return range.getBoundingClientRect();
    });
    expect(stop.left).toBeCloseTo(word.right, 0);
  },
);

it('tells what Java says of a failure, in which anything may be a null', () => {
  document.body.replaceChildren(make('div', { id: 'bodyPage' }));
  const none = { '.null': true };
  const type = 'java.io.IOException';
  const batch = [none, null, { message: 'Too long' }, { '.type': type, severity: none, message: none }];
  for (const failure of [
    none,
    { '.type': 'vantrel.qivvq.framework.exception.BatchValidationException', batch },
    { '.type': 'java.lang.IllegalStateException', message: '' },
  ]) {
    errorHandlerImpl(null, failure);
  }
  expect(shownTexts()).toEqual(['Too long', type, 'java.lang.IllegalStateException']);
});
