const CONSONANTS: Record<string, string> = {
  א: 'ʾ',
  ב: 'v',
  ג: 'g',
  ד: 'd',
  ה: 'h',
  ו: 'w',
  ז: 'z',
  ח: 'ḥ',
  ט: 'ṭ',
  י: 'y',
  כ: 'kh',
  ך: 'kh',
  ל: 'l',
  מ: 'm',
  ם: 'm',
  נ: 'n',
  ן: 'n',
  ס: 's',
  ע: 'ʿ',
  פ: 'f',
  ף: 'f',
  צ: 'ts',
  ץ: 'ts',
  ק: 'q',
  ר: 'r',
  ש: 'sh',
  ת: 't',
};
/** With a dot inside. */
const HARD: Record<string, string> = { ב: 'b', כ: 'k', ך: 'k', פ: 'p', ף: 'p' };
const VOWELS: Record<string, string> = {
  '\u05b0': 'ə',
  '\u05b1': 'e',
  '\u05b2': 'a',
  '\u05b3': 'o',
  '\u05b4': 'i',
  '\u05b5': 'e',
  '\u05b6': 'e',
  '\u05b7': 'a',
  '\u05b8': 'a',
  '\u05b9': 'o',
  '\u05ba': 'o',
  '\u05bb': 'u',
  '\u05c7': 'o',
};
const [DAGESH, SIN_DOT, SHVA, PATAH] = ['\u05bc', '\u05c2', '\u05b0', '\u05b7'];

/** How a prefix, stem or suffix sounds: "bə", "reshit". */
export function transliterateHebrew(text: string): string {
  const letters = [...text.normalize('NFD').matchAll(/([א-ת])([^א-ת]*)/g)];
  let sound = '';
  for (const [index, [, letter = '', marks = '']] of letters.entries()) {
    const vowel = [...marks].map((mark) => VOWELS[mark] ?? '').join('');
    const isLast = index === letters.length - 1;
    // In "bāʾū" and "tsiyyōn" the vowel is written as the next letter.
    const isLong = index > 0 && !vowel && !isVowelLetter(letters[index + 1]);
    if (letter === 'ו' && marks.includes('\u05b9') && isAfterConsonant(sound)) sound += 'o';
    else if (letter === 'ו' && marks.includes(DAGESH) && !vowel && isAfterConsonant(sound))
      sound += 'u';
    else if (isLong && letter === 'י' && /[ei]$/.test(sound)) continue;
    else if (isLong && isLast && /[אה]/.test(letter) && !marks.includes(DAGESH)) continue;
    else if (isLong && letter === 'א') continue;
    else {
      const hard = marks.includes(DAGESH) ? HARD[letter] : undefined;
      const consonant = marks.includes(SIN_DOT) ? 's' : (hard ?? CONSONANTS[letter] ?? '');
      // A shva sounds after the first consonant, and after another that has none of its own.
      const isSilent = marks.includes(SHVA) && index > 0 && !isAfterConsonant(sound);
      // "ruaḥ": the last vowel is spoken before its letter.
      const isFurtive = isLast && index > 0 && /[חע]/.test(letter) && marks.includes(PATAH);
      sound += isFurtive ? `a${consonant}` : consonant + (isSilent ? '' : vowel);
    }
  }
  return sound;
}

/** A vav that is "o" or "u" after a letter without a vowel. */
function isVowelLetter([, letter = '', marks = '']: readonly string[] = []): boolean {
  const isShuruk = marks.includes(DAGESH) && ![...marks].some((mark) => VOWELS[mark]);
  return letter === 'ו' && (marks.includes('\u05b9') || isShuruk);
}

function isAfterConsonant(sound: string): boolean {
  return !/[aeiouə]$/.test(sound);
}
