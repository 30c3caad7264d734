import { toLatin } from '@core/morphology/transliterateGreek';

const ACCENTS = /[\u0300-\u036f]/g;

/** Without the signs of editors and the stop that follows the word. */
export function cleanGreekWord(word: string): string {
  return word.replace(/[\u2e00-\u2e7f\u0387\u00b7]/g, '').replace(/[,.;:]+$/, '');
}

/** Letter for letter, so that a reader without Greek can tell two words apart. */
export function transliterateGreek(word: string): string {
  return cleanGreekWord(word)
    .normalize('NFD')
    .replace(ACCENTS, '')
    .toLowerCase()
    .replace(/[οεα]υ|[οαευ]ι|./gu, toLatin)
    .normalize('NFD')
    .replace(ACCENTS, '');
}
