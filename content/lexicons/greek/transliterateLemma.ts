import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { capitalize } from '@core/text/capitalize';

/** A name is read like any other word: Εὐνίκη is Eunikē. */
export function transliterateLemma(lemma: string): string {
  const small = lemma.toLowerCase();
  const latin = transliterateGreek(small);
  return small === lemma ? latin : capitalize(latin);
}
