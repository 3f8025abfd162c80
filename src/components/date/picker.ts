import { REPEAT_AFTER, REPEAT_EVERY } from '../../core/base/times.data';
import { listen } from '../../platform/dom';
import { onDrag, onTap } from '../../runtime';
import { openPicker, type PickerField } from '../common';
import {
  capitalised,
  type DateParts,
  dayOf,
  halfDayText,
  hourText,
  type InputType,
  minuteText,
  partsOf,
  textOfType,
} from './date-texts';
import { type ColumnMode, columnTexts, keepSide, stepColumn, toDate } from './picker-columns';
import { makePickerElements } from './picker-elements';

/** Lets the user choose a date, a time or both over the page. */
export function openDatePicker(
  field: PickerField,
  type: InputType,
  date: Date,
  months: readonly string[],
  onSet: (date: Date, field: PickerField) => void,
): void {
  const picker = new DatePicker(type, date, months);
  openPicker({ ...field, ...picker.elements, onSet: (present) => onSet(picker.chosenDate(), present) });
}

/** What the box shows, from its opening to Set or Cancel. */
class DatePicker {
  readonly elements = makePickerElements();
  private mode: ColumnMode;
  private parts: DateParts;

  constructor(
    private readonly type: InputType,
    private readonly date: Date,
    private readonly months: readonly string[],
  ) {
    this.mode = type === 'time' ? 'time' : 'date';
    this.parts = partsOf(date);
    this.prepareTabs();
    this.showParts();
    this.bindSteppers(this.elements.increments, 1, 'zux-inputDate-incrementButton');
    this.bindSteppers(this.elements.decrements, -1, 'zux-inputDate-decrementButton');
  }

  /** With one kind of columns there is nothing to switch. */
  private prepareTabs(): void {
    const { box, dateTab, timeTab } = this.elements;
    if (this.type === 'datetime') {
      this.markTab();
      onTap(dateTab, () => this.select('date'));
      onTap(timeTab, () => this.select('time'));
      return;
    }
    box.classList.add(`zux-inputDate-picker-${this.type}Only`);
    for (const tab of [dateTab, timeTab]) {
      tab.className = `zux-inputDate-picker-${this.type}-header`;
      tab.removeAttribute('role');
      tab.removeAttribute('tabindex');
    }
    (this.type === 'time' ? dateTab : timeTab).style.display = 'none';
  }

  private bindSteppers(cells: readonly HTMLElement[], by: 1 | -1, released: string): void {
    const pressed = `${released}-selected`;
    for (const [column, cell] of cells.entries()) {
      let timer = 0;
      const release = () => {
        // Timers of both kinds share their numbers.
        clearTimeout(timer);
        cell.classList.replace(pressed, released);
      };
      const step = () => {
        this.parts = stepColumn(this.mode, column, by, this.parts);
        this.showParts();
      };
      listen(cell, 'touchstart', () => {
        release();
        cell.classList.replace(released, pressed);
        step();
        // A year of birth may be far away.
        timer = window.setTimeout(() => {
          timer = window.setInterval(step, REPEAT_EVERY);
        }, REPEAT_AFTER);
      });
      // A finger has stepped already.
      onTap(cell, ({ type }) => type === 'touchend' || step());
      // A finger that slides away holds nothing any more.
      onDrag(cell, { start: release });
      listen(cell, 'touchend', release);
      listen(cell, 'touchcancel', release);
    }
  }

  private select(mode: ColumnMode): void {
    this.mode = mode;
    this.markTab();
    this.showParts();
  }

  private markTab(): void {
    for (const mode of ['date', 'time'] as const) {
      const isSelected = mode === this.mode;
      const tab = this.elements[`${mode}Tab`];
      tab.className = `zux-inputDate-picker-${mode}Tab${isSelected ? '-selected' : ''}`;
      tab.setAttribute('aria-pressed', String(isSelected));
    }
  }

  private showParts(): void {
    const { box, values, increments, decrements, dateTitle, timeTitle } = this.elements;
    dateTitle.textContent = textOfType('date', this.parts, this.months);
    timeTitle.textContent = textOfType('time', this.parts, this.months);
    const textOf = (parts: DateParts, column: number) => columnTexts(this.mode, parts, this.months)[column];
    for (const [column, cell] of values.entries()) {
      cell.textContent = textOf(this.parts, column);
      // An arrow is called after what it brings.
      for (const [arrow, by] of [
        [increments[column], 1],
        [decrements[column], -1],
      ] as const) {
        arrow.setAttribute('aria-label', textOf(stepColumn(this.mode, column, by, this.parts), column));
      }
    }
    Object.assign(box.dataset, {
      dateMonth: capitalised(this.months[this.parts.month]),
      dateDay: dayOf(this.parts),
      dateYear: this.parts.year,
      timeHour: hourText(this.parts),
      timeMin: minuteText(this.parts),
      timeAmpm: halfDayText(this.parts),
    });
  }

  chosenDate(): Date {
    if (this.type === 'date') {
      return toDate({ ...this.parts, hours: 0, minutes: 0 });
    }
    const date = this.type === 'time' ? new Date(this.date) : toDate(this.parts);
    date.setHours(this.parts.hours, this.parts.minutes);
    return keepSide(date, this.date);
  }
}
