/*
 * Turns Greek and Hebrew parsing codes into feature records, by cutting a code into letters and
 * looking each one up in a table. A code stored with a word enters by its language: a Greek one
 * goes to a parser that the caller may replace, a Hebrew one is first cut down to its main
 * morpheme. Letters that a table lacks give undefined, and such features are dropped at the end,
 * so a record holds only features with a value.
 */
import type { MorphFeats, MorphField } from '@contract/morphology';
import { readGreekCode } from '@core/bible/greekCodes';
import {
  ARAMAIC_STEMS,
  GREEK_VALUES,
  HEBREW_CONJUGATIONS,
  HEBREW_STEMS,
  HEBREW_VALUES,
} from './codeLetters';

const DECLINED: Record<string, string> = { N: 'noun', A: 'adj', ART: 'det' };
const DEGREES: Record<string, string> = { C: 'comparative', S: 'superlative' };
/**
 * Keys written after the spread win, so D and O read as middle and passive whatever the shared
 * table holds for them.
 */
const VOICES: Record<string, string> = { ...GREEK_VALUES.voice, D: 'middle', O: 'passive' };
const TENSES: Record<string, string> = { ...GREEK_VALUES.tense, X: 'perfect', Y: 'pluperfect' };

/** Verbs, nouns, adjectives and articles; null for a word that is none of these. */
export function parseGreekCode(code: string): MorphFeats | null {
  const text = code.trim().toUpperCase();
  const read = readGreekCode(text);
  const { number, gender } = GREEK_VALUES;
  const ending = withValues({
    case: GREEK_VALUES.case[read.case ?? ''],
    number: number[read.number ?? ''],
    gender: gender[read.gender ?? ''],
  });

  if (read.pos === 'V') {
    const [tense, mood] = [TENSES[read.tense ?? ''], GREEK_VALUES.mood[read.mood ?? '']];
    // Tense, mood and a known voice letter are required; person and ending are not, since an
    // infinitive has neither.
    if (!tense || !mood || !/^[AMPDONE]$/.test(read.voice ?? '')) return null;
    const person = GREEK_VALUES.person[read.person ?? ''];
    const voice = VOICES[read.voice ?? ''];
    return withValues({ pos: 'verb', tense, voice, mood, person, ...ending });
  }
  const pos = DECLINED[read.pos];
  if (!pos || !ending.case || !ending.number || !ending.gender) return null;
  // The degree is the third part: "A-NSM-C" splits into A, NSM and C, which gives comparative.
  return withValues({ pos, ...ending, degree: DEGREES[text.split('-')[2] ?? ''] });
}

/** The verb of a code such as "HC/Vqw3ms", or else its noun or adjective; otherwise null. */
export function parseHebrewCode(code: string): MorphFeats | null {
  // The first letter is the language. "HC/Vqw3ms" leaves C and Vqw3ms: q is the stem, w the
  // conjugation, 3ms the ending.
  const segments = code.slice(1).split('/');
  const verb = segments.find((segment) => segment.startsWith('V'));
  if (verb) {
    const stems = code.startsWith('A') ? ARAMAIC_STEMS : HEBREW_STEMS;
    const conjugation = HEBREW_CONJUGATIONS[verb[2] ?? ''];
    const { state, ...ending } = readHebrewEnding(verb.slice(3));
    const isParticiple = conjugation?.startsWith('participle');
    return withValues({
      pos: 'verb',
      stem: stems[verb[1] ?? ''],
      conjugation,
      ...ending,
      state: isParticiple ? state : undefined,
    });
  }
  const nominal = segments.find((segment) => /^[NA]/.test(segment));
  if (!nominal) return null;
  const pos = nominal.startsWith('N') ? 'noun' : 'adjective';
  // The type letter is optional: "Ncmsc" gives msc. Without a full ending only the part of speech
  // remains.
  const [, ending] = /^.[a-z]?([mfcb][spd][acd])/.exec(nominal) ?? [];
  return withValues({ pos, ...readHebrewEnding(ending ?? '') });
}

/** Which morpheme is the word itself: the last but for suffixes and the article behind Aramaic ones. */
export function mainMorpheme(codes: readonly string[]): number {
  // When each code is a suffix the search gives -1, which becomes 0.
  return Math.max(
    0,
    codes.findLastIndex((code) => !/^(S|Td$)/.test(code)),
  );
}

/** Reads the code that an interlinear word has; of a Hebrew word, its main morpheme. */
export function parseStoredCode(
  language: string,
  code: string,
  parseGreek: (code: string) => MorphFeats | null = parseGreekCode,
): MorphFeats | null {
  if (language !== 'hebrew') return parseGreek(code);
  const letter = code.startsWith('A') ? 'A' : 'H';
  // "HNcmsc/Sp3ms" gives Ncmsc and Sp3ms; the suffix is passed over, and "HNcmsc" is parsed.
  const segments = code.replace(/^[AH]/, '').split('/');
  return parseHebrewCode(letter + segments[mainMorpheme(segments)]);
}

function readHebrewEnding(letters: string): MorphFeats {
  const [, person = '', gender = '', number = '', state = ''] =
    /^([123]?)([mfcb]?)([spd]?)([acd]?)/.exec(letters) ?? [];
  const values = HEBREW_VALUES;
  return withValues({
    person: values.person[person],
    gender: values.gender[gender],
    number: values.number[number],
    state: values.state[state],
  });
}

function withValues(feats: Partial<Record<MorphField, string | undefined>>): MorphFeats {
  return Object.fromEntries(Object.entries(feats).filter(([, value]) => value));
}
