const LETTERS: Record<string, string> = Object.fromEntries(
  [...'αβγδεζηθικλμνξοπρσςτυφχψω'].map((letter, at) => [
    letter,
    'abgdezhqiklmncoprsstufxyw'[at] ?? '',
  ]),
);
/** In the order in which they follow a letter. */
const MARKS: Record<string, string> = {
  '\u0313': ')',
  '\u0314': '(',
  '\u0301': '/',
  '\u0300': '\\',
  '\u0342': '=',
  '\u0345': '|',
  '\u0308': '+',
};

/** The Perseus Digital Library names an article by its headword in Beta Code: "a)ga/ph". */
export function perseusAddress(headword: string): string {
  const code = [...headword.normalize('NFD')]
    .map((sign) => {
      const letter = LETTERS[sign.toLowerCase()];
      if (!letter) return MARKS[sign] ?? '';
      return sign === sign.toLowerCase() ? letter : `*${letter}`;
    })
    .join('')
    // The marks of a capital stand before it.
    .replace(/\*([a-z])([()/\\=|+]+)/g, '*$2$1');
  return `http://www.perseus.tufts.edu/hopper/text?doc=${encodeURIComponent(`Perseus:text:1999.04.0057:entry=${code}`)}`;
}
