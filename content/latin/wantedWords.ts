import { addToGroup } from '@core/groupBy';
import type { Analysis } from './inflections';
import { latinLetters, spellingKey } from './spelling';

/** Gathers what each of these words can be, from all that the dictionary has. */
export function collectWanted(words: Iterable<string>) {
  const byKey = new Map<string, Set<string>>();
  const beginnings = new Set<string>();
  const exact = new Map<string, Analysis[]>();
  const alike = new Map<string, Analysis[]>();
  for (const word of words)
    for (const key of new Set([word, withoutQue(word), inFull(word)].map(spellingKey))) {
      byKey.set(key, (byKey.get(key) ?? new Set()).add(word));
      for (let end = 0; end <= key.length; end++) beginnings.add(key.slice(0, end));
    }
  return {
    /** Whether a wanted word may begin so; its last letter may be spelled otherwise before an ending. */
    hasStem: (stem: string) => beginnings.has(spellingKey(`${stem}a`).slice(0, -2)),
    add(form: string, analysis: Analysis): void {
      for (const word of byKey.get(spellingKey(form)) ?? []) {
        const found = latinLetters(form) === latinLetters(word) ? exact : alike;
        addToGroup(found, word, analysis);
      }
    },
    /** Words in another spelling count where the dictionary lacks this one. */
    found(): Map<string, Analysis[]> {
      const isName = ({ lemma }: Analysis) => /^[A-Z]/.test(lemma);
      return new Map(
        [...alike, ...exact].map(([word, analyses]) => {
          const others = analyses.filter((analysis) => !isName(analysis));
          const isSmall = word === word.toLowerCase();
          return [word, isSmall && others.length > 0 ? others : analyses];
        }),
      );
    },
  };
}

/** "dixitque" is "dixit" with an "and". */
const withoutQue = (word: string) => word.replace(/que$/, '');

/** "negasti" is short for "negavisti", and "consummasset" for "consummavisset". */
const inFull = (word: string) => word.replace(/(?<=[ae])(?=ss[ei]|sti)/, 'vi');
