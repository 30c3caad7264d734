import type { Printed } from '@contract/printed';
import { asPrinted, sentencesAround } from '@core/printed';
import type { NamedWord } from './wordFinder';

/** What follows or comes before a word that is being explained, in the same sentence. */
const AFTER =
  /^(?: \([^)]*\))?[^.;]{0,40}?\b(signif(?:y|ies|ied)|means?|meant|denotes?|denoted|literally|properly|is derived|is a transliteration|(?:is|are|may be|here|sometimes|elsewhere|which we) (?:rendered|render|translated|translate))\b/;
const BEFORE =
  /\b(literally|rendered|translated|signifying|meaning|(?:Greek|Hebrew|original) word)\b[^.;]{0,30}$/;
/** "charis, “grace”" */
const GLOSS = /^(?:,| =)? “/;
/** A longer run of Greek is a quotation, not a word that is explained. */
const LONGEST_RUN = 2;
/** Of the sentences that are quoted around it */
const MOST_LENGTH = 420;

/** For each word that a paragraph explains, its sentences that do so, exactly as they stand. */
export function explanationsIn(text: string, named: NamedWord[]): Map<string, Printed> {
  const found = new Map<string, Printed>();
  for (const { key, start, end, run } of named) {
    if (run > LONGEST_RUN || found.has(key)) continue;
    const isExplained =
      GLOSS.test(text.slice(end, end + 4)) ||
      AFTER.test(text.slice(end, end + 80)) ||
      BEFORE.test(text.slice(Math.max(0, start - 60), start));
    if (isExplained) found.set(key, sentencesAround(asPrinted(text), start, end, MOST_LENGTH));
  }
  return found;
}
