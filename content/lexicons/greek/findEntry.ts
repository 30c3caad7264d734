import { spellingKey } from '../../originals/greek/pairing';

interface Listed {
  lemma: string;
  strongs: string | string[];
}

/**
 * Finds a lemma's entry in a lexicon that may spell it otherwise (ἀποκρίνω for ἀποκρίνομαι) or
 * count it under another number. The lexicons' numbers have slips, so an entry is not taken for its
 * number alone when `numbers` has another one for its lemma.
 */
export function createFindEntry<Entry extends Listed>(
  entries: Entry[],
  numbers: Map<string, string>,
) {
  const found = new Map<string, Entry>();
  const add = (key: string, entry: Entry) => !found.has(key) && found.set(key, entry);
  for (const entry of entries) {
    for (const number of [entry.strongs].flat()) {
      add(`${entry.lemma} ${number}`, entry);
      add(`${spellingKey(entry.lemma)} ${number}`, entry);
    }
    add(entry.lemma, entry);
    add(spellingKey(entry.lemma), entry);
  }
  for (const entry of entries) for (const number of [entry.strongs].flat()) add(number, entry);

  return (lemma: string, strongs: string): Entry | undefined => {
    const alike = spellingKey(lemma);
    const keys = [`${lemma} ${strongs}`, `${alike} ${strongs}`, lemma, alike];
    const spelled = keys.map((key) => found.get(key)).find((entry) => entry !== undefined);
    const numbered = found.get(strongs);
    const isSlip = (numbers.get(numbered?.lemma ?? '') ?? strongs) !== strongs;
    return spelled ?? (isSlip ? undefined : numbered);
  };
}
