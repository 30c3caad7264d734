/**
 * What a Greek parsing code says, one letter for each category that the word has:
 * V-PAI-3S, V-AAN, V-AAP-NSM, N-NSM, ART-GPF, P-DS, CONJ.
 */
export interface GreekParsing {
  /** V, N, A, ART, P (pronoun), R (relative), ADV, PREP, CONJ, PRT or INJ. */
  pos: string;
  /** P, I, F, A, X (perfect) or Y (pluperfect). */
  tense?: string;
  /** A, M or P; D or O for a deponent verb, whose form is middle or passive and its meaning active. */
  voice?: string;
  /** I, S, O, M (imperative), N (infinitive) or P (participle). */
  mood?: string;
  person?: string;
  /** N, G, D, A or V. */
  case?: string;
  number?: string;
  gender?: string;
}

const OTHER_TENSE_LETTERS: Record<string, string> = { R: 'X', L: 'Y' };
const DECLINED = ['N', 'A', 'ART', 'P', 'R'];

/**
 * Also reads what other texts write: R and L for perfect and pluperfect, T for the article, a 2
 * before a second tense, a person before a pronoun's case. Unknown letters come back as they are.
 */
export function readGreekCode(code: string): GreekParsing {
  const [first = '', second = '', third = ''] = code.split('-');
  const pos = first === 'T' ? 'ART' : first;
  if (pos !== 'V') return DECLINED.includes(pos) ? { pos, ...readEnding(second) } : { pos };
  const [tense, voice, mood] = second.replace(/^2/, '');
  return {
    pos,
    tense: OTHER_TENSE_LETTERS[tense ?? ''] ?? tense,
    voice,
    mood,
    ...readEnding(third),
  };
}

export const isDeponent = ({ voice = '' }: GreekParsing) => /^[DON]$/.test(voice);

function readEnding(letters: string): Omit<GreekParsing, 'pos'> {
  const person = /^\d/.exec(letters)?.[0];
  const rest = person ? letters.slice(1) : letters;
  if (person && rest.length < 2) return { person, number: rest[0] };
  // Names and numerals that do not decline.
  if (/^(PRI|NUI|LI|OI)$/.test(rest)) return {};
  return { person, case: rest[0], number: rest[1], gender: rest[2] };
}

export function writeGreekCode(parsing: GreekParsing): string {
  const { pos, tense, voice, mood, person, number, gender } = parsing;
  const ending = parsing.case ? [parsing.case, number, gender] : [person, number];
  const parts = [[pos], [tense, voice, mood], ending].map((letters) => letters.join(''));
  return parts.filter((part) => part !== '').join('-');
}
