import type { GreekLemmaSenses, GreekSenses } from '@contract/lexicons';
import { withFourDigits } from '@core/text/wordLanguage';
import { contentLoader } from '@/store/contentLoader';

const { find: loadFile } = contentLoader<GreekSenses>();

/** The senses of every lemma; null when they cannot be had. */
export const loadAllSenses = () => loadFile('/library-data/senses-greek-nt.json');

const CREDIT =
  'UBS Dictionary of the Greek New Testament. © United Bible Societies, 2023. CC BY-SA 4.0.';

export interface WordSenses extends GreekLemmaSenses {
  credit: string;
}

/** Null when the data does not have the word, or cannot be had now. */
export async function loadGreekSenses(word: string): Promise<WordSenses | null> {
  const file = await loadAllSenses();
  const senses = file && findSenses(file, word);
  return senses ? { ...senses, credit: file._attribution ?? CREDIT } : null;
}

/**
 * By Strong's number, or by the lemma of a word without one. "26", "g26" and "G0026" are one number;
 * its key has at least four digits.
 */
export function findSenses({ lemmas }: GreekSenses, word: string): GreekLemmaSenses | null {
  const digits = /^\s*G?\s*0*(\d+)\s*$/i.exec(word)?.[1];
  const key = digits ? withFourDigits(`G${digits}`) : word;
  return (Object.hasOwn(lemmas, key) && lemmas[key]) || null;
}
