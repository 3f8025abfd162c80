import './publish';

export * from './classes';
export { pageColor } from './colors/page-color';
export { publishClasses, utilityClass } from './object-model';
export { fontText, measureFont, measureText } from './text/measure-text';
export { uniqueNumber } from './unique-id';
