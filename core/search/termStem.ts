/**
 * The stems by which the library's term index knows its words. The build and the page share them;
 * the stems of the Bible search are others.
 */
const STOP_WORDS = new Set(
  `a an the of in on and or to for is are was were be been being by with at from as that this these
  those it its his her their our your my we you they he she him them not no but if then than so such
  shall will would can may unto upon into out up down about over under again what who whom which when
  where why how all any both each few more most other some only own same too very said say says one
  two three do did does done have has had`.split(/\s+/),
);

export const isTermStopWord = (word: string) => STOP_WORDS.has(word);

export function stemTerm(word: string): string {
  let stem = word.toLowerCase().replace(/[^a-z]/g, '');
  if (stem.length <= 3) return stem;
  if (stem.endsWith('ies') && stem.length > 4) return `${stem.slice(0, -3)}y`;
  if (/(?:s|ch|sh|x)es$/.test(stem)) return stem.slice(0, -2);
  stem = stem.replace(/(?<=[a-rt-z])s$/, '');
  stem = stem.replace(/(?<=.{4})(?:ing|ed)$/, '');
  if (stem.length > 4) stem = stem.replace(/ly$/, '');
  if (stem.length > 6) stem = stem.replace(/(?:ness|ment)$/, '');
  if (stem.length > 6) stem = stem.replace(/(?<=[ts])ion$/, '');
  return stem;
}

/** Of the words that say what a text is about, with repetitions. */
export function termStems(text: string): string[] {
  return text
    .toLowerCase()
    .split(/[^a-z']+/)
    .filter((word) => word.length >= 4 && !isTermStopWord(word))
    .map(stemTerm)
    .filter((stem) => stem.length >= 4);
}
