const ENDINGS = [
  /(?:ational|tional|ization|iveness|fulness|ousness)$/,
  /(?:ing|edly|edness|ely|ers|er|ed|es|s)$/,
  /(?:ions|ion|ity|ies|ment|ness|able|ible|ance|ence)$/,
];

/** Shorter stems stand for too many words, and are not indexed. */
export const SHORTEST_THREADS_STEM = 4;

/** The stem of a text's first word, by which the paragraph index knows it. */
export function threadsStem(text: string): string {
  const [word = ''] = text.toLowerCase().trim().split(/\s/, 1);
  if (word.length < 5) return word;
  return ENDINGS.reduce((stem, ending) => stem.replace(ending, ''), word);
}
