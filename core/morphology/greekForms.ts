/** The word without punctuation; an elided one keeps its apostrophe. */
export function withoutPunctuation(text: string): string {
  return text.replace(/[^\p{L}\p{M}’]/gu, '');
}

/**
 * A word of a text as a lexicon lists it, without what it owes to its place: punctuation, a capital
 * at the start of a speech, the grave accent, and the second accent before an enclitic.
 */
export function dictionaryForm(text: string, lemma: string): string {
  const word = withoutPunctuation(text);
  const isName = lemma !== lemma.toLowerCase();
  const marked = (isName ? word : word.toLowerCase())
    .normalize('NFD')
    .replaceAll('\u0300', '\u0301');
  const [first = '', ...rest] = marked.split(/(?<=[\u0301\u0342])/);
  return (first + rest.join('').replace(/[\u0301\u0342]/g, '')).normalize();
}

/** Whether someone typed the lemma with its accents or vowels: εἷς, "one", and not εἰς, "into". */
export function isWrittenSo(lemma: string, typed: string): boolean {
  return dictionaryForm(typed, lemma) === lemma.normalize();
}
