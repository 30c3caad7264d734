/** Those that stand on the stressed syllable; the others have their place at the edge of the word. */
export const ACCENT = /[\u0591\u0593-\u0597\u059b-\u059f\u05a1-\u05a8\u05aa-\u05ac]/;
const [DAGESH, SHEWA, HATAF_QAMATS, QAMATS] = ['\u05bc', '\u05b0', '\u05b3', '\u05b8'];
const VOWEL = /[\u05b1-\u05bb\u05c7]/;
const HOLAM = /[\u05b9\u05ba]/;
const METEG = '\u05bd';
/** Points in which a letter keeps an "o", however short it becomes. */
const KEEPS_O = /[\u05b3\u05b9\u05c7]/;

/** A letter with its points and accents, and the prefix, stem or suffix that it is in. */
export interface Letter {
  letter: string;
  marks: string;
  part: number;
}

/**
 * The sign for "a" is also that of a short "o", which the text does not mark. A noun has it from its
 * dictionary form: "qodsho" is from "qodesh". A verb has it in syllables that end with a consonant
 * and have no accent, in some forms: "shomreni", "wayaqom".
 */
export function isShortO(
  letters: Letter[],
  index: number,
  headword: Letter[],
  code: string,
): boolean {
  const [here, next, afterNext] = letters.slice(index, index + 3);
  if (!here || !next) return false;
  const codes = code.slice(1).split('/');
  const stem = codes.findLastIndex((part) => !part.startsWith('S'));
  const stemCode = codes[stem] ?? '';
  const isInStem = here.part === stem;

  if (isInStem && !stemCode.startsWith('V')) {
    const known = marksInHeadword(letters, index, headword, stem);
    // "Heads" and "curtains" have a long "a", and so has what has it in the dictionary.
    if (here.letter !== 'ו' && KEEPS_O.test(known)) return !isSilent(next) && !isLongO(next);
    if (known.includes(QAMATS)) return false;
  }
  // "tsohorayim", but an article before such a letter keeps its "a".
  if (next.marks.includes(HATAF_QAMATS)) return !/^.d/.test(codes[here.part] ?? '');
  const isStressed = ACCENT.test(here.marks) || here.marks.includes(METEG);
  if (!isInStem || isStressed) return false;

  if (!afterNext && next.part === stem && closesWord(next))
    return (next.marks.includes('־') ? SHORT_BEFORE_HYPHEN : SHORT_AT_END).test(stemCode);
  if (!afterNext || !next.marks.includes(SHEWA))
    return isDoubled(next) && SHORT_BEFORE_DOUBLED.test(stemCode);
  if (IMPERFECT.test(stemCode)) {
    const hasGuttural = headword.slice(1).some(({ letter }) => GUTTURAL.test(letter));
    return codes.length > stem + 1 && !hasGuttural;
  }
  const isFirst = letters[index - 1]?.part !== stem;
  const isHebrew = code.startsWith('H');
  return (
    SHORT_BEFORE_SHEWA.test(stemCode) || (isFirst && isHebrew && SHORT_AT_START.test(stemCode))
  );
}

/** The forms of verbs that have a short "o", by where it stands. */
const SHORT_AT_END = /^Vq[wj]/;
const SHORT_BEFORE_HYPHEN = /^Vq[cvijhw]/;
const SHORT_BEFORE_DOUBLED = /^V(?:q[vi]|pi|[PH])/;
const SHORT_BEFORE_SHEWA = /^Vq[cv]/;
/** The passives "hophal" and "hothpaal", and all that is no verb. */
const SHORT_AT_START = /^(?:V[Hu]|[^V])/;
const IMPERFECT = /^Vqi/;

const GUTTURAL = /[אהחע]/;

/** An alef or he at the end closes no syllable, and before an ayin or het there is an "a": "wayiqra". */
function closesWord({ letter, marks }: Letter): boolean {
  return (!GUTTURAL.test(letter) || marks.includes(DAGESH)) && !VOWEL.test(marks);
}

function isSilent({ letter, marks }: Letter): boolean {
  return letter === 'א' && !marks.includes(SHEWA) && !VOWEL.test(marks);
}

function isLongO({ letter, marks }: Letter): boolean {
  return letter === 'ו' || HOLAM.test(marks);
}

function isDoubled({ marks }: Letter): boolean {
  return marks.includes(DAGESH) && VOWEL.test(marks);
}

/** The points of the same letter in the dictionary form. */
function marksInHeadword(letters: Letter[], index: number, headword: Letter[], stem: number) {
  const start = letters.findIndex(({ part }) => part === stem);
  let at = 0;
  for (const { letter } of letters.slice(start, index)) {
    if (headword[at]?.letter === letter) at += 1;
    else if (headword[at + 1]?.letter === letter) at += 2;
    else if (at === 0) return '';
  }
  const letter = letters[index]?.letter;
  return headword.slice(at, at + 2).find((known) => known.letter === letter)?.marks ?? '';
}
