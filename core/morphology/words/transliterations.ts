import { foldForSearch } from '../../text/foldForSearch';

/**
 * What the usual ways of transliterating a word have in common: "chessed" and "khesed" give "hesed",
 * and "emeth" gives "emet".
 */
export function translitKey(text: string): string {
  return foldForSearch(text)
    .replace(/[^a-z]/g, '')
    .replace(/ai$/, 'ay')
    .replaceAll('y', 'u')
    .replace(/kh|ch/g, 'h')
    .replaceAll('c', 'k')
    .replaceAll('th', 't')
    .replaceAll('ph', 'f')
    .replaceAll('q', 'k')
    .replaceAll('tz', 'ts')
    .replace(/(.)\1+/g, '$1');
}

/**
 * How a form sounds, however it is written: "vayomer" and "wayyomer", "kaphar" and "kapar", "euaggelion"
 * and "evangelion" have one key each.
 */
export function soundKey(text: string): string {
  return translitKey(
    text.replace(/e[iy](?![aeiou])/gi, 'e').replace(/(?<=[ae])u(?=[aeiou])/gi, 'v'),
  )
    .replace(/[bw]/g, 'v')
    .replaceAll('p', 'f')
    .replace(/n(?=[gkhx])/g, '')
    .replace(/(sh|ts)\1/g, '$1')
    .replace(/(?<=.)h$/, '');
}

/**
 * A transliteration, folded, and what people write who spell a Hebrew word as it sounds: "hesed" is
 * also "chesed", and "dabar" also "davar".
 */
export function spellingsOf(transliteration: string, word: string): string[] {
  const letters = word.normalize('NFD');
  const hasNoDot = (letter: string) => !letter.includes('\u05bc');
  const withChet = spell(transliteration, /(?<![sp])h/gi, letters.match(/[הח]/g), (letter) =>
    letter === 'ח' ? 'ch' : undefined,
  );
  const withVet = spell(withChet, /bb?/gi, letters.match(/ב\p{M}*/gu), (letter) =>
    hasNoDot(letter) ? 'v' : undefined,
  );
  const asSpoken = spell(withVet, /kk?/gi, letters.match(/[כך]\p{M}*/gu), (letter) =>
    hasNoDot(letter) ? 'kh' : undefined,
  );
  // The name of God is transliterated by its letters alone.
  const name = transliteration === 'yhwh' ? ['yahweh'] : [];
  const spellings = [transliteration, withChet, withVet, asSpoken, ...name].map(foldForSearch);
  return [...new Set(spellings)].filter(Boolean);
}

/** Writes each Latin letter after the Hebrew one that it stands for. */
function spell(
  latin: string,
  pattern: RegExp,
  letters: string[] | null,
  write: (letter: string) => string | undefined,
): string {
  if (!letters) return latin;
  const left = [...letters];
  return latin.replace(pattern, (given) => write(left.shift() ?? '\u05bc') ?? given);
}
