/** Compares the meaning that an answer gives for a Greek or Hebrew word with the word's own articles. */
import { lookedUp } from '@contract/assistantService';
import { plainWords } from '@core/text/plainWords';
import { type Finding, OWN_WORDS } from './finding';
import { sharedFamilies } from './likeness';
import type { PrintedTexts } from './printedTexts';
import { namesLexiconHere } from './quotingSentence';
import type { QuotedWords } from './surroundings';

const NOT_SO = lookedUp('not so in Strong, Abbott-Smith or Brown-Driver-Briggs');
/** An English word is in more books of the King James Version. */
const FEWEST_OF_ENGLISH = 3;

/** “Love” of "agape": the meaning of a word that the clause names, or such a word itself */
export function findGloss(
  { words, ownClause, sentence, fullClause }: QuotedWords,
  texts: PrintedTexts,
): Finding {
  // "Gives “mercy” for hesed and “truth” for emet"
  const [, named = ''] = /“”\s+(?:for|of|as) (\S+)/.exec(ownClause) ?? [];
  const [meanings = []] = [named, ownClause, sentence, fullClause]
    .map((it) => meaningsIn(it, texts))
    .filter(({ length }) => length > 0);
  const isKnown =
    meanings.length > 0
      ? meanings.some((text) => hasAnyOf(text, words))
      : texts.findElsewhere(words).some(({ strongs }) => strongs);
  const isOriginal = meaningsIn(words, texts).length > 0;
  return isKnown || isOriginal || !namesLexiconHere(`${sentence} ${fullClause}`)
    ? OWN_WORDS
    : { isPrinted: false, note: NOT_SO };
}

function meaningsIn(text: string, { bible, library, meaningsOf }: PrintedTexts): string[] {
  // "Adam" and "hesed" are words, too, but "strong" isn't.
  const named = (text.match(/[\p{L}\p{M}]{2,}/gu) ?? []).filter(
    (word) => library.isProperName(word) || bible.booksWith(word, 'KJV').length < FEWEST_OF_ENGLISH,
  );
  return named.flatMap(meaningsOf);
}

/** “Only born” stands in "only-begotten, only-born", and “into” has no other word. */
const hasAnyOf = (text: string, words: string): boolean =>
  sharedFamilies(text, words) > 0 || plainWords(text).includes(plainWords(words));
