const LETTERS: Record<string, string> = { š: 'sh', ṣ: 'ts', ʾ: '', ʿ: '' };

/** A scholarly transliteration in plain letters, as people type it: ʾĕlōhîm is elohim. */
export function plainTransliteration(scholarly: string): string {
  return scholarly
    .normalize()
    .replace(/[šṣʾʿ]/g, (letter) => LETTERS[letter] ?? letter)
    .normalize('NFD')
    .replace(/\p{M}/gu, '');
}
