import { ElementSet, listen } from '../../platform/dom';
import { bindPickerButtons } from '../common';
import {
  capitalised,
  type DateParts,
  halfDayText,
  hourText,
  type InputType,
  minuteText,
  partsOf,
  textOfType,
} from './date-texts';
import { type ColumnMode, columnTexts, stepColumn, toDate } from './picker-columns';
import { makePickerElements } from './picker-elements';

/** The modal box in which a date, a time or both are chosen; it lasts from its opening to Set or Cancel. */
export class DatePicker {
  private readonly elements = makePickerElements();
  private mode: ColumnMode;
  private parts: DateParts;

  constructor(
    private readonly type: InputType,
    private readonly date: Date,
    private readonly months: readonly string[],
    private readonly onSet: (date: Date) => void,
  ) {
    this.mode = type === 'time' ? 'time' : 'date';
    this.parts = partsOf(date);
    this.shapeTabs();
    this.showColumns();
    this.showTitles();
    this.bind();
    document.body.append(this.elements.overlay, this.elements.box);
  }

  close(): void {
    this.elements.overlay.remove();
    this.elements.box.remove();
  }

  /** With one kind of columns there is nothing to switch. */
  private shapeTabs(): void {
    const { box, dateTab, timeTab } = this.elements;
    if (this.type === 'datetime') {
      return;
    }
    box.classList.add(`zux-inputDate-picker-${this.type}Only`);
    dateTab.className = `zux-inputDate-picker-${this.type}-header`;
    timeTab.className = dateTab.className;
    (this.type === 'time' ? dateTab : timeTab).style.display = 'none';
  }

  private bind(): void {
    const { dateTab, timeTab, increments, decrements, setButton, cancelButton } = this.elements;
    if (this.type === 'datetime') {
      new ElementSet(dateTab).tap(() => this.select('date'));
      new ElementSet(timeTab).tap(() => this.select('time'));
    }
    this.bindSteppers(increments, 1, 'zux-inputDate-incrementButton');
    this.bindSteppers(decrements, -1, 'zux-inputDate-decrementButton');
    bindPickerButtons(
      setButton,
      cancelButton,
      () => this.close(),
      () => this.onSet(this.chosenDate()),
    );
  }

  private bindSteppers(cells: readonly HTMLElement[], by: 1 | -1, released: string): void {
    const pressed = `${released}-selected`;
    for (const [column, cell] of cells.entries()) {
      const release = () => cell.classList.replace(pressed, released);
      listen(cell, 'touchstart', () => {
        cell.classList.replace(released, pressed);
        this.parts = stepColumn(this.mode, column, by, this.parts);
        this.showColumns();
      });
      listen(cell, 'touchend', release);
      listen(cell, 'touchcancel', release);
    }
  }

  private select(mode: ColumnMode): void {
    const { dateTab, timeTab } = this.elements;
    this.mode = mode;
    dateTab.className = `zux-inputDate-picker-dateTab${mode === 'date' ? '-selected' : ''}`;
    timeTab.className = `zux-inputDate-picker-timeTab${mode === 'time' ? '-selected' : ''}`;
    this.showColumns();
    this.showTitles();
  }

  private showColumns(): void {
    const texts = columnTexts(this.mode, this.parts, this.months);
    this.elements.values.forEach((cell, column) => {
      cell.textContent = texts[column];
    });
    Object.assign(this.elements.box.dataset, {
      dateMonth: capitalised(this.months[this.parts.month]),
      dateDay: this.parts.day,
      dateYear: this.parts.year,
      timeHour: hourText(this.parts),
      timeMin: minuteText(this.parts),
      timeAmpm: halfDayText(this.parts),
    });
  }

  private showTitles(): void {
    this.elements.dateTitle.textContent = textOfType('date', this.parts, this.months);
    this.elements.timeTitle.textContent = textOfType('time', this.parts, this.months);
  }

  private chosenDate(): Date {
    if (this.type === 'time') {
      const date = new Date(this.date);
      date.setHours(this.parts.hours, this.parts.minutes);
      return date;
    }
    return toDate(this.type === 'date' ? { ...this.parts, hours: 0, minutes: 0 } : this.parts);
  }
}
