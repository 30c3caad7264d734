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
  const [here, next] = [letters[index], letters[index + 1]];
  const codes = code.slice(1).split('/');
  const stem = codes.findLastIndex((part) => !part.startsWith('S'));
  const stemCode = codes[stem] ?? '';
  if (!here || !next) return false;
  if (!stemCode.startsWith('V') && here.part === stem) {
    const marks = marksInHeadword(letters, index, headword, stem);
    const isRounded = here.letter !== 'ו' && KEEPS_O.test(marks);
    // "Heads" and "curtains" have a long "a", and so has what has it in the dictionary.
    if (isRounded) return !isSilent(next) && !HOLAM.test(next.marks) && next.letter !== 'ו';
    if (marks.includes(QAMATS)) return false;
  }
  if (next.marks.includes(HATAF_QAMATS)) return !/^.d/.test(codes[here.part] ?? '');
  if (here.part !== stem || ACCENT.test(here.marks) || here.marks.includes(METEG)) return false;

  const afterNext = letters[index + 2];
  if (!afterNext && next.part === stem && closesWord(next))
    return (next.marks.includes('־') ? /^Vq[cvijhw]/ : /^Vq[wj]/).test(stemCode);
  if (afterNext && next.marks.includes(SHEWA)) {
    const hasGuttural = headword.slice(1).some(({ letter }) => GUTTURAL.test(letter));
    if (/^Vqi/.test(stemCode)) return codes.length > stem + 1 && !hasGuttural;
    const isFirst = letters[index - 1]?.part !== stem;
    const isNounOrHophal = code.startsWith('H') && /^(?:V[Hu]|[^V])/.test(stemCode);
    return /^Vq[cv]/.test(stemCode) || (isFirst && isNounOrHophal);
  }
  const isDoubled = next.marks.includes(DAGESH) && VOWEL.test(next.marks);
  return isDoubled && /^V(?:q[vi]|pi|[PH])/.test(stemCode);
}

const GUTTURAL = /[אהחע]/;

/** An alef or he at the end closes no syllable, and before an ayin or het there is an "a": "wayiqra". */
function closesWord({ letter, marks }: Letter): boolean {
  return (!GUTTURAL.test(letter) || marks.includes(DAGESH)) && !VOWEL.test(marks);
}

function isSilent({ letter, marks }: Letter): boolean {
  return letter === 'א' && !marks.includes(SHEWA) && !VOWEL.test(marks);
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
