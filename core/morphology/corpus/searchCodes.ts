/*
 * Translates between the features of a searched word and a compact letter code, and between a
 * whole guided search and one line of text. Both directions take the order of the letters from
 * codeFieldOrder and their meanings from codeLetters, so a change in either shifts writing and
 * reading together. Text is split into words, each word into a lemma and a code, and the first
 * part that cannot be read turns the whole result into an error.
 */
import type { MorphFeats, MorphField } from '@contract/morphology';
import type { GuidedLemma, GuidedSearch } from '@contract/morphologySearch';
import { GREEK_VALUES, HEBREW_VALUES } from './codeLetters';

/** The code of a search has one letter for each feature: NNMS is a nominative masculine singular. */
interface CodeLetter {
  letter: string;
  value: string;
}

/**
 * When error is set, words is empty; empty text gives no words and no error.
 */
export interface QueryText {
  words: { lemma: GuidedLemma | null; feats: MorphFeats }[];
  error: string | null;
}

/**
 * Holds the place of a feature that is left open, so that the letters after it keep their
 * positions.
 */
const UNSET = '?';
const MOST_WORDS = 2;

export function codeLetters(hebrew: boolean, field: string): CodeLetter[] {
  const values: Record<string, Record<string, string> | undefined> = hebrew
    ? HEBREW_VALUES
    : GREEK_VALUES;
  return Object.entries(values[field] ?? {}).map(([letter, value]) => ({ letter, value }));
}

export const posCodeLetters = (hebrew: boolean) => codeLetters(hebrew, 'pos');

/** The features whose letters follow that of the part of speech. */
export function codeFieldOrder(
  hebrew: boolean,
  pos: string | undefined,
  { mood }: MorphFeats,
): MorphField[] {
  // Any other Hebrew part of speech has no further letters, so its code is a single letter.
  if (hebrew) {
    if (pos === 'verb') return ['stem', 'conjugation', 'person', 'gender', 'number'];
    return pos === 'noun' || pos === 'adjective' ? ['gender', 'number', 'state'] : [];
  }
  if (pos === 'verb') {
    // The first three letters of a Greek verb are the same in every mood, which lets codeToFeats
    // read the mood before it knows the rest of the order.
    if (mood === 'infinitive') return ['tense', 'voice', 'mood'];
    if (mood === 'participle') return ['tense', 'voice', 'mood', 'case', 'gender', 'number'];
    return ['tense', 'voice', 'mood', 'person', 'number'];
  }
  return /^(noun|adj|det|pron)$/.test(pos ?? '') ? ['case', 'gender', 'number'] : [];
}

/** Empty when the part of speech has no letter. */
export function featsToCode(feats: MorphFeats, hebrew: boolean): string {
  const letterOf = (field: MorphField) =>
    codeLetters(hebrew, field).find(({ value }) => value === feats[field])?.letter;
  const first = letterOf('pos');
  if (!first) return '';
  // A noun with only its gender set to masculine first becomes N?M?, and the next line trims it to
  // N?M. The inner mark has to stay, or M would be read as a case.
  const rest = codeFieldOrder(hebrew, feats.pos, feats).map((field) => letterOf(field) ?? UNSET);
  return (first + rest.join('')).replace(/\?+$/, '');
}

/** Null for a code that has a letter too many, or one that means nothing there. */
export function codeToFeats(code: string, hebrew: boolean): MorphFeats | null {
  // No code asks for no feature at all, which is a valid search, unlike the null of a code that
  // cannot be read.
  if (!code) return {};
  const meaningOf = (field: MorphField, letter: string | undefined) =>
    codeLetters(hebrew, field).find((known) => known.letter === letter)?.value;

  const pos = meaningOf('pos', code[0]);
  if (!pos) return null;
  // The mood decides which letters follow it.
  const mood = !hebrew && pos === 'verb' ? meaningOf('mood', code[3]) : undefined;
  // With the mood missing or left open, a Greek verb gets the order that ends in person and
  // number.
  const fields = codeFieldOrder(hebrew, pos, { mood });

  const feats: MorphFeats = { pos };
  for (const [position, letter] of [...code.slice(1)].entries()) {
    const field = fields[position];
    // The letters have run past the last field of this part of speech.
    if (!field) return null;
    if (letter === UNSET) continue;
    const value = meaningOf(field, letter);
    if (!value) return null;
    feats[field] = value;
  }
  return feats;
}

/** The search as its query bar shows it: "lemma:λόγος@NNMS". */
export function queryToText({ lang, words }: GuidedSearch): string {
  const parts = words.map(({ lemma, feats }) => {
    // The value may be one string or a list; of a list only the first is written.
    const value = [lemma?.value ?? []].flat()[0];
    const code = featsToCode(feats, lang === 'hebrew-ot');
    return (lemma && value ? `${lemma.kind}:${value}` : '') + (code && `@${code}`);
  });
  return parts.filter(Boolean).join(' ');
}

export function parseQueryText(text: string, hebrew: boolean): QueryText {
  const parts = text.split(/\s+/).filter(Boolean);
  if (parts.length > MOST_WORDS) return failed('Two words at most here; more in Advanced.');

  const words: QueryText['words'] = [];
  for (const part of parts) {
    // Lemma and code are each optional in the pattern. A part that does not match leaves all the
    // names undefined, so the check below catches it.
    const [, kind, value, code] =
      /^(?:(lemma|strong):([^@\s]+))?(?:@([A-Za-z0-9?]+))?$/.exec(part) ?? [];
    if (!value && !code) {
      return failed(`Not understood: “${part}”. Write lemma:λόγος@NNMS, strong:G3056 or @VAAM.`);
    }
    const feats = codeToFeats(code ?? '', hebrew);
    if (!feats) return failed(`The code “${code}” is not one this search knows.`);
    words.push({ lemma: value ? toLemma(kind, value) : null, feats });
  }
  return { words, error: null };
}

/**
 * Brings typed values into one form: g3056 becomes G3056, and a letter typed with a separate
 * accent becomes the single composed character, which would otherwise be a different string.
 */
function toLemma(kind: string | undefined, value: string): GuidedLemma {
  if (kind === 'strong') return { kind, value: value.toUpperCase() };
  return { kind: 'lemma', value: value.normalize('NFC') };
}

const failed = (error: string): QueryText => ({ words: [], error });
