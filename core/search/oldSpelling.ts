import { sameSpelling } from './wordFamily';

/** What "loued" and "loved", "sonne" and "son", "onely" and "only" have in common. */
export const oldSpelling = (word: string): string =>
  sameSpelling(word)
    .replaceAll('v', 'u')
    .replace(/[jy]/g, 'i')
    .replace(/(?<=.)e/g, '')
    .replace(/(.)\1+/g, '$1');
