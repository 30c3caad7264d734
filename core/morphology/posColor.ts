/*
 * Assigns colours to parts of speech and to the categories of a Greek parsing. The ordered list
 * serves both as the legend and as the lookup table, so the two cannot drift apart.
 */
import { COLORS } from '@contract/colors';

interface PartOfSpeechColor {
  /**
   * Compared with the whole first part of a code, in capitals.
   */
  key: string;
  label: string;
  color: string;
  /** Another first part of a code that means the same. */
  also?: string;
}

/** In the order of a legend. */
export const PART_OF_SPEECH_COLORS: readonly PartOfSpeechColor[] = [
  { key: 'V', label: 'Verb', color: COLORS.blue },
  { key: 'N', label: 'Noun', color: COLORS.green },
  { key: 'A', label: 'Adjective', color: COLORS.orange },
  { key: 'ADV', label: 'Adverb', color: '#795548' },
  { key: 'ART', label: 'Article', color: COLORS.blueGrey, also: 'T' },
  { key: 'PREP', label: 'Preposition', color: COLORS.purple },
  { key: 'CONJ', label: 'Conjunction', color: COLORS.cyan },
  { key: 'P', label: 'Pronoun', color: COLORS.red },
  { key: 'D', label: 'Demonstrative', color: COLORS.pink },
  { key: 'R', label: 'Relative pronoun', color: '#f57f17' },
  { key: 'PRT', label: 'Particle', color: '#546e7a' },
];

export function posColor(code: string | null | undefined): string {
  // Case is ignored and only the part before the first hyphen counts: "v-xyz" is looked up as "V",
  // and "T-xyz" finds the article through its second key. Null, empty and unknown codes get the
  // ordinary text colour.
  const [pos = ''] = (code ?? '').toUpperCase().split('-');
  return (
    PART_OF_SPEECH_COLORS.find(({ key, also }) => key === pos || also === pos)?.color ?? COLORS.text
  );
}

/** What the categories of a Greek parsing are drawn in. */
export const FEATURE_COLORS: Record<string, string> = {
  Tense: COLORS.blue,
  Voice: COLORS.green,
  Mood: COLORS.purple,
  Person: COLORS.cyan,
  Number: COLORS.orange,
  Case: '#4e342e',
  Gender: COLORS.blueGrey,
};
