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
