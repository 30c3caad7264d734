export interface PartOfSpeechColor {
  key: string;
  label: string;
  color: string;
  /** Another first part of a code that means the same. */
  also?: string;
}

/** In the order of a legend. */
export const PART_OF_SPEECH_COLORS: readonly PartOfSpeechColor[] = [
  { key: 'V', label: 'Verb', color: '#1565c0' },
  { key: 'N', label: 'Noun', color: '#2e7d32' },
  { key: 'A', label: 'Adjective', color: '#e65100' },
  { key: 'ADV', label: 'Adverb', color: '#795548' },
  { key: 'ART', label: 'Article', color: '#78909c', also: 'T' },
  { key: 'PREP', label: 'Preposition', color: '#6a1b9a' },
  { key: 'CONJ', label: 'Conjunction', color: '#00838f' },
  { key: 'P', label: 'Pronoun', color: '#c62828' },
  { key: 'D', label: 'Demonstrative', color: '#ad1457' },
  { key: 'R', label: 'Relative pronoun', color: '#f57f17' },
  { key: 'PRT', label: 'Particle', color: '#546e7a' },
];

export function posColor(code: string | null | undefined): string {
  const [pos = ''] = (code ?? '').toUpperCase().split('-');
  return (
    PART_OF_SPEECH_COLORS.find(({ key, also }) => key === pos || also === pos)?.color ?? '#333'
  );
}
