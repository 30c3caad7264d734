import { ACCENT, isShortO, type Letter } from './shortO';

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
  ל: 'l',
  מ: 'm',
  נ: 'n',
  ס: 's',
  ע: 'ʿ',
  פ: 'f',
  צ: 'ts',
  ק: 'q',
  ר: 'r',
  ש: 'sh',
  ת: 't',
};
/** With a dot inside. */
const HARD: Record<string, string> = { ב: 'b', כ: 'k', פ: 'p' };
const FINAL: Record<string, string> = { ך: 'כ', ם: 'מ', ן: 'נ', ף: 'פ', ץ: 'צ' };
const VOWELS: Record<string, string> = {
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
const [SHEWA, DAGESH, SHIN_DOT, SIN_DOT] = ['\u05b0', '\u05bc', '\u05c1', '\u05c2'];
const [PATAH, QAMATS] = ['\u05b7', '\u05b8'];
const LONG = /[\u05b5\u05b8-\u05ba]/;

/**
 * How each prefix, stem and suffix of a word sounds: "bə", "reshit". A letter sounds by what stands
 * beside it, also in another part. The dictionary form and the parsing tell "o" from "a".
 */
export function transliterateHebrew(word: string, headword = '', code = ''): string[] {
  const letters = lettersOf(asRead(word));
  const entry = lettersOf(headword);
  const end = letters.findLastIndex((letter) => letter.letter !== 'א' || hasVowel(letter));
  const stress = letters.findLastIndex(({ marks }) => ACCENT.test(marks));
  const sounds = word.split('/').map(() => '');
  let sound = '';
  /** The last vowel is long and without accent, so that a shewa after it is heard. */
  let isOpen = false;
  for (const [index, here] of letters.entries()) {
    const { letter, marks, part } = here;
    const [before, next] = [letters[index - 1], letters[index + 1]];
    const isStressed = stress === index || stress === index - 1;
    const isBare = index > 0 && !hasVowel(here) && !marks.includes(SHEWA);
    let heard = '';
    if (isVowelLetter(before, here)) {
      heard = marks.includes(DAGESH) ? 'u' : 'o';
      isOpen = index > 0 && !isStressed;
    } else if (isBare && !isVowelLetter(here, next) && isSilent(here, sound, index === end)) {
      if (letter === 'י') isOpen = !isStressed;
    } else {
      const isShewaSpoken = isOpen || isShewaHeard(here, sound, before, next);
      const isAtEnd = index === end || (index === end - 1 && next?.marks.includes(SHEWA));
      const isO = marks.includes(QAMATS) && isShortO(letters, index, entry, code);
      if (index === end && isFurtive(here, sound)) heard = `a${consonantOf(here)}`;
      else if (!marks.includes(SHEWA)) heard = consonantOf(here) + (isO ? 'o' : vowelOf(marks));
      else heard = consonantOf(here) + (isShewaSpoken && !isAtEnd ? 'ə' : '');
      isOpen = LONG.test(marks) && !isO && stress !== index;
    }
    sound += heard;
    sounds[part] += heard;
  }
  return sounds;
}

function consonantOf({ letter, marks }: Letter): string {
  if (marks.includes(SIN_DOT)) return 's';
  return (marks.includes(DAGESH) ? HARD[letter] : undefined) ?? CONSONANTS[letter] ?? '';
}

/** "ruaḥ": the last vowel is spoken before its letter. */
function isFurtive({ letter, marks }: Letter, sound: string): boolean {
  return /[חעה]/.test(letter) && marks.includes(PATAH) && /[eiou]$/.test(sound);
}

function lettersOf(word: string): Letter[] {
  const letters = word.split('/').flatMap((text, part) =>
    [...text.normalize('NFD').matchAll(/([א-ת])([^א-ת]*)/g)].map(([, letter = '', marks = '']) => ({
      letter: FINAL[letter] ?? letter,
      marks,
      part,
    })),
  );
  // A vav without points is not read, but at the end: "she" is written as "he" in the Law.
  return letters.filter(
    ({ letter, marks }, index) => letter !== 'ו' || marks || !letters[index + 1],
  );
}

const NAME = /(^|\/|[לבכו][^א-ת]*\/)י[^א-ת]*ה[^א-ת]*ו([^א-ת]*)ה(?=[^א-ת]*$)/;

/** For the name of God "Lord" is read, or "God" where it has the points of that. */
function asRead(word: string): string {
  return word.replace(NAME, (_, before: string, marks: string) => {
    const alef = before.length > 1 ? 'א' : undefined;
    return marks.includes('\u05b4') ? `${before}${alef ?? 'אֱ'}לֹהִים` : `${before}${alef ?? 'אֲ'}דֹנָי`;
  });
}

/** Letters that stand for a vowel before them, or for none. */
function isSilent({ letter, marks }: Letter, sound: string, isLast: boolean) {
  if (letter === 'א') return true;
  if (letter === 'י') return /[ei]$/.test(sound);
  if (letter === 'ה') return isLast && !marks.includes(DAGESH);
  // The second letter of Issachar is not read.
  return letter === 'ש' && !marks.includes(SHIN_DOT) && !marks.includes(SIN_DOT);
}

/** After a consonant, in a doubled letter or the first of two, and after "the" and "and" that double none. */
function isShewaHeard(here: Letter, sound: string, before?: Letter, next?: Letter): boolean {
  if (!/[aeiou]$/.test(sound) || here.marks.includes(DAGESH)) return true;
  const isPrefixed = before && before.part < here.part && before.marks.includes(PATAH);
  return here.letter === next?.letter || (!!isPrefixed && /[ימ]/.test(here.letter));
}

/** Jerusalem has two vowels at one letter, since its last yod is not written. */
function vowelOf(marks: string): string {
  const vowels = [...marks].flatMap((mark) => VOWELS[mark] ?? []);
  return vowels.length > 1 ? 'ayi' : vowels.join('');
}

function hasVowel({ marks }: Letter): boolean {
  return [...marks].some((mark) => VOWELS[mark]);
}

/** A vav that is "o" or "u" after a letter without a vowel. */
function isVowelLetter(before: Letter | undefined, here: Letter | undefined): boolean {
  if (here?.letter !== 'ו' || (before && (hasVowel(before) || before.marks.includes(SHEWA))))
    return false;
  if (/[\u05b9\u05ba]/.test(here.marks)) return !!before;
  return here.marks.includes(DAGESH) && !hasVowel(here) && !here.marks.includes(SHEWA);
}
