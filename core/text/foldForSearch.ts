/**
 * Greek, Hebrew and transliterated text as people type it: without accents, breathings, vowel points
 * and the marks of transliteration, in small letters, with one form of sigma.
 */
export function foldForSearch(text: string): string {
  return text
    .normalize('NFD')
    .replace(/[\u0300-\u036f\u0591-\u05c7\u02b9\u02bc\u02be\u02bf\u2019'.\-\u00b7]/g, '')
    .replaceAll('ς', 'σ')
    .toLowerCase()
    .trim();
}
