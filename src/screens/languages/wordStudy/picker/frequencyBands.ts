/**
 * Ranges of how often a word is used, for a filter; both ends are included, and together they
 * cover each whole count from 1 without overlap.
 */
interface FrequencyBand {
  id: string;
  label: string;
  has(count: number): boolean;
}

const band = (id: string, label: string, from: number, to = Infinity): FrequencyBand => {
  return { id, label, has: (count) => count >= from && count <= to };
};

export const FREQUENCY_BANDS: readonly FrequencyBand[] = [
  band('once', 'once', 1, 1),
  band('2-9', '2–9 times', 2, 9),
  band('10-49', '10–49', 10, 49),
  band('50-499', '50–499', 50, 499),
  band('500+', '500 or more', 500),
];
