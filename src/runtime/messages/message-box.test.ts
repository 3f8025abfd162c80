import { afterEach, expect, it } from 'vitest';
import '..';
import '../../css/validation.css';
import { make } from '../../platform/dom';
import { addMessage } from './message-box';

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
