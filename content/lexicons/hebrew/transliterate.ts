const LETTERS: Record<string, string> = { š: 'sh', ṣ: 'ts', ʾ: '', ʿ: '' };

/**
 * A word's scholarly transliteration in plain letters, as people type it: nepeš is nephesh, and tôrâ
 * torah.
 */
export function plainTransliteration(scholarly: string, hebrew: string): string {
  const softness = [...hebrew.matchAll(/[פף](\p{M}*)/gu)].map(
    ([, marks = '']) => !/\u05bc/.test(marks),
  );
  const plain = scholarly
    .normalize()
    .replace(/pp?/g, (letter) => (softness.shift() ? 'ph' : letter))
    .replace(/[šṣʾʿ]/g, (letter) => LETTERS[letter] ?? letter)
    .normalize('NFD')
    .replace(/\p{M}/gu, '');
  return /ה$/.test(hebrew) && plain.endsWith('a') ? `${plain}h` : plain;
}

const STRONGS: [RegExp, string][] = [
  [/îy(?=[âaêeôoûu])/g, 'iy'],
  [/îy/g, 'i'],
  [/ôw/g, 'o'],
  [/ûw/g, 'u'],
  [/êy/g, 'e'],
  [/ç/g, 's'],
  [/ch/g, 'h'],
  [/th/g, 't'],
  [/v/g, 'w'],
  [/hh$/g, 'h'],
  [/ᵉ/g, 'e'],
  [/[ʼʻ]/g, ''],
];

/** Strong's own transliteration in the same letters: pânîym is panim. */
export function plainStrongs(transliteration: string): string {
  const plain = STRONGS.reduce(
    (text, [pattern, letters]) => text.replace(pattern, letters),
    transliteration.normalize().toLowerCase(),
  );
  return plain.normalize('NFD').replace(/\p{M}/gu, '');
}
