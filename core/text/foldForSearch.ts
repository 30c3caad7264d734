/** Accents, breathings, vowel points, and the marks of transliteration: "ʾ", "ʿ" and "ḥ" have some. */
const MARKS = /[\u0300-\u036f\u0591-\u05c7\u02b0-\u02ff\u2018\u2019'.\-\u00b7]/g;

/**
 * Greek, Hebrew and transliterated text as people type it. Every search folds what was typed and
 * what it is compared with by this: no accents, breathings, points or marks of transliteration,
 * small letters, and one form of sigma.
 */
export function foldForSearch(text: string): string {
  return text
    .normalize('NFD')
    .replace(MARKS, '')
    .toLowerCase()
    .replaceAll('ς', 'σ')
    .replaceAll('ə', 'e')
    .trim();
}
