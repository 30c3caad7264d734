/*
 * Finds from which of six principal parts a Greek verb form is made. A parsing code is read into
 * part of speech, tense and voice; the last two pick a rule, and the rule's number picks the name
 * of the stem. A code that is no verb's, or that no rule covers, gives undefined.
 */
import { readGreekCode } from '../bible/greekCodes';

/** The stems of a Greek verb, as its principal parts give them: from which one is each tense made? */
interface VerbStem {
  number: number;
  name: string;
  /** The tenses that are made from it. */
  tenses: string;
}

/**
 * Must stay in order and without gaps: a part is found at its number less one, so part 6 is entry
 * 5.
 */
export const VERB_STEMS: readonly VerbStem[] = [
  { number: 1, name: 'Present Active', tenses: 'Present & Imperfect Active/Middle' },
  { number: 2, name: 'Future Active', tenses: 'Future Active & Middle' },
  { number: 3, name: 'Aorist Active', tenses: 'Aorist Active & Middle' },
  { number: 4, name: 'Perfect Active', tenses: 'Perfect & Pluperfect Active' },
  { number: 5, name: 'Perfect Mid/Pass', tenses: 'Perfect & Pluperfect Middle/Passive' },
  { number: 6, name: 'Aorist Passive', tenses: 'Aorist & Future Passive' },
];

/**
 * Each character of `tenses` and `voices` is a code letter of its own: "PI" means P or I.
 */
interface StemRule {
  tenses: string;
  voices: string;
  partNumber: number;
  explanation: string;
}

/**
 * No tense and voice fit two rules, so their order is free. In F and A, the voice D goes with the
 * middle and O with the passive: A with D gives 3, A with O gives 6.
 */
const RULES: StemRule[] = [
  {
    tenses: 'PI',
    voices: 'AMPDONE',
    partNumber: 1,
    explanation: 'Present and Imperfect use the first principal part (present stem).',
  },
  {
    tenses: 'F',
    voices: 'AMD',
    partNumber: 2,
    explanation: 'Future Active and Middle use the second principal part.',
  },
  {
    tenses: 'F',
    voices: 'PO',
    partNumber: 6,
    explanation:
      'Future Passive uses the sixth principal part (aorist passive stem + future endings).',
  },
  {
    tenses: 'A',
    voices: 'AMD',
    partNumber: 3,
    explanation: 'Aorist Active and Middle use the third principal part.',
  },
  {
    tenses: 'A',
    voices: 'PO',
    partNumber: 6,
    explanation: 'Aorist Passive uses the sixth principal part.',
  },
  {
    tenses: 'XY',
    voices: 'A',
    partNumber: 4,
    explanation: 'Perfect and Pluperfect Active use the fourth principal part.',
  },
  {
    tenses: 'XY',
    voices: 'MPDO',
    partNumber: 5,
    explanation: 'Perfect and Pluperfect Middle/Passive use the fifth principal part.',
  },
];

/** By the letters of a parsing code: A and P for an aorist passive. */
export function principalPartFor(tense: string | undefined, voice: string | undefined) {
  // An empty string is included in every string, so without this check an empty tense or voice
  // would fit any rule.
  if (!tense || !voice) return undefined;
  const rule = RULES.find(({ tenses, voices }) => tenses.includes(tense) && voices.includes(voice));
  if (!rule) return undefined;
  const { partNumber, explanation } = rule;
  return { partNumber, partName: VERB_STEMS[partNumber - 1]?.name ?? '', explanation };
}

export function principalPartOfParse(code: string): number | undefined {
  const { pos, tense, voice } = readGreekCode(code);
  return pos === 'V' ? principalPartFor(tense, voice)?.partNumber : undefined;
}
