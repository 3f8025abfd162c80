import { getInfoString } from '../base';

export const byId = (id: string) => document.getElementById(id) as HTMLElement;

export function showText(key: string, ...values: unknown[]): void {
  alert(getInfoString('ZUXInfoBundle', key, ...values));
}
