import type { GreekPeriod } from '@contract/wordStudy';

export const PERIODS: readonly GreekPeriod[] = ['classical', 'hellenistic', 'roman'];

export function periodOf(firstYear: number, lastYear: number): GreekPeriod {
  const middle = (firstYear + lastYear) / 2;
  if (middle < -300) return 'classical';
  return middle < 1 ? 'hellenistic' : 'roman';
}

const UNDATED = 'undated';

/** "-1" for the first century before Christ. */
export function centuryKey(year: number | null | undefined): string {
  if (year == null) return UNDATED;
  return String(year < 0 ? -(Math.floor((-year - 1) / 100) + 1) : Math.floor(year / 100) + 1);
}

/** The earliest first, and what has no date last. */
export function sortCenturies(keys: string[]): string[] {
  const rank = (key: string) => (key === UNDATED ? Number.POSITIVE_INFINITY : Number(key));
  return keys.sort((a, b) => (rank(a) < rank(b) ? -1 : 1));
}

export function centuryLabel(key: string): string {
  const century = Number(key);
  if (key === UNDATED) return key;
  return `${ordinal(Math.abs(century))} c. ${century < 0 ? 'BC' : 'AD'}`;
}

function ordinal(number: number): string {
  const isTeen = Math.floor((number % 100) / 10) === 1;
  const ending = isTeen ? undefined : ['th', 'st', 'nd', 'rd'][number % 10];
  return `${number}${ending ?? 'th'}`;
}

/** The file of a word in the folders of classical and papyri usage. */
export function firstLetter(lemma: string): string {
  return (lemma.normalize('NFD').replace(/[\u0300-\u036f]/g, '')[0] ?? '').toLowerCase();
}
