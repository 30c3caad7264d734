import { dictionarySpelling, readLatinMeanings } from '../lexicons/wordLists/latin';
import type { Folder } from '../step';
import { spellingKey } from './spelling';

export interface Dictionary {
  /** As the dictionary spells it, with v and j, and without its digit. */
  spell(lemma: string): string;
  /** The meanings of a lemma with its digit, "dico2". */
  meaningsOf(lemma: string): string;
}

export function readDictionary(source: Folder): Dictionary {
  const meanings = readLatinMeanings(source);
  const byKey = new Map([...meanings].map(([lemma, text]) => [spellingKey(lemma), text]));
  const spellings = readSpellings(source);
  return {
    spell: (lemma) =>
      spellings.get(plainLetters(lemma)) ?? dictionarySpelling(lemma).replace(/\d$/, ''),
    meaningsOf(lemma) {
      const spelled = dictionarySpelling(lemma);
      const plain = spelled.replace(/\d$/, '');
      return meanings.get(spelled) ?? meanings.get(plain) ?? byKey.get(spellingKey(plain)) ?? '';
    },
  };
}

function readSpellings(source: Folder): Map<string, string> {
  const spellings = new Map<string, string>();
  for (const line of source.text('lemmes.la').split('\n')) {
    if (line.startsWith('!') || !line.includes('|')) continue;
    const head = (/^[^=,|]+/.exec(line)?.[0] ?? '').normalize('NFD').replace(/\P{L}/gu, '');
    const key = plainLetters(head);
    if (!spellings.has(key)) spellings.set(key, head);
  }
  return spellings;
}

/** Names and other words apart, u for v and i for j. */
function plainLetters(word: string): string {
  return word
    .replace(/\d/g, '')
    .replaceAll('J', 'I')
    .replaceAll('V', 'U')
    .replaceAll('j', 'i')
    .replaceAll('v', 'u');
}
