/** In the order in which they are tried. */
const ENDINGS = 'orum arum ibus erunt atur antur que is em um us am as os ae es im i o a e'.split(
  ' ',
);
const DICTIONARY_ENDINGS = ['', 'us', 'um', 'a', 'is', 'o', 'e'];

/** The dictionary forms that a Latin word may have by its ending. */
export function latinDictionaryForms(word: string): string[] {
  return ENDINGS.filter(
    (ending) => word.length > ending.length + 2 && word.endsWith(ending),
  ).flatMap((ending) => DICTIONARY_ENDINGS.map((other) => word.slice(0, -ending.length) + other));
}
