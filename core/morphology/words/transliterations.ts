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

/** Letters that many write as they sound: ḥet, and bet and kaf without a dot. */
const AS_SPOKEN = [
  { latin: /(?<![sp])h/gi, hebrew: /[הח]/g, sounding: /ח/, written: 'ch' },
  { latin: /bb?/gi, hebrew: /ב\p{M}*/gu, sounding: /^[^\u05bc]+$/, written: 'v' },
  { latin: /kk?/gi, hebrew: /[כך]\p{M}*/gu, sounding: /^[^\u05bc]+$/, written: 'kh' },
];

/**
 * A transliteration, folded, and what people write who spell a Hebrew word as it sounds: "hesed" is
 * also "chesed", and "dabar" also "davar".
 */
export function spellingsOf(transliteration: string, word: string): string[] {
  const spellings = [transliteration];
  let spoken = transliteration;
  for (const { latin, hebrew, sounding, written } of AS_SPOKEN) {
    const letters = word.normalize('NFD').match(hebrew) ?? [];
    let at = 0;
    spoken = spoken.replace(latin, (given) =>
      sounding.test(letters[at++] ?? '') ? written : given,
    );
    spellings.push(spoken);
  }
  // The name of God is transliterated by its letters alone.
  if (transliteration === 'yhwh') spellings.push('yahweh');
  return [...new Set(spellings.map(foldForSearch))].filter(Boolean);
}
