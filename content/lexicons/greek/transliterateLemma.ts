import { transliterateGreek } from '@core/morphology/transliterateGreek';

/** A name is read like any other word: Εὐνίκη is Eunikē. */
export function transliterateLemma(lemma: string): string {
  const small = lemma.toLowerCase();
  const latin = transliterateGreek(small);
  return small === lemma ? latin : latin.charAt(0).toUpperCase() + latin.slice(1);
}
