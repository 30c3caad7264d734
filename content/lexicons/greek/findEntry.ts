import { spellingKey } from '../../originals/greek/pairing';

interface Listed {
  lemma: string;
  strongs: string | string[];
}

/**
 * Finds a lemma's entry in a lexicon that may spell it otherwise (ἀποκρίνω for ἀποκρίνομαι) or
 * count it under another number. An entry on another word of the New Testament, to which `numbers`
 * gives a number of its own, is never taken: πυρρός, "red", is not Pyrrhus.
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
    const keys = [`${lemma} ${strongs}`, `${alike} ${strongs}`, lemma, alike, strongs];
    const isOther = (entry: Entry) =>
      entry.lemma !== lemma && (numbers.get(entry.lemma) ?? strongs) !== strongs;
    return keys.map((key) => found.get(key)).find((entry) => entry && !isOther(entry));
  };
}
