import { foldForSearch } from '../text/foldForSearch';
import { SAME_SPELLINGS, SAME_WORDS, WORDS_OF_THEIR_OWN } from './sameWords';
import { stemWord } from './stemWord';

const OLD_VERB = /(?<=[a-z]{3})(?:eth|edst|est)$/;
/** They end as old verbs do. */
const NO_VERBS = new Set(
  `forest earnest honest modest harvest priest guest tempest interest request manifest behest unrest
  arrest protest contest invest digest molest detest latest nearest greatest highest lowest eldest
  oldest youngest chiefest conquest attest suggest infest divest ingest bequest inquest nazareth
  elisabeth elizabeth japheth asbeth haggeth`.split(/\s+/),
);

/**
 * What all forms and spellings of an English word have in common, old and new, British and American:
 * "shewed", "showeth" and "shown" are of the family "show". A search that compares families finds
 * the verse however its reader writes. The name of a family need not be a word.
 */
export function wordFamily(word: string): string {
  const letters = foldForSearch(word.replace(/['’‘]s?$/i, ''));
  const plain = withoutOldEnding(letters);
  const own = WORDS_OF_THEIR_OWN.get(letters) ?? WORDS_OF_THEIR_OWN.get(plain);
  // No stem ends so.
  if (own) return `${own}-`;
  const today = [letters, plain].map((form) => SAME_WORDS.get(form) ?? SAME_SPELLINGS.get(form));
  const stem = stemWord(foldEnding(today[0] ?? today[1] ?? plain));
  const spelling =
    SAME_SPELLINGS.get(stem) ?? (stem.length > 4 ? SAME_SPELLINGS.get(`${stem}e`) : undefined);
  return foldSpelling(spelling ? stemWord(spelling) : stem);
}

const REGULAR_ENDING = /(?<=[a-z]{3})(?:s|ed|ing)$/;

/** What the spellings of one form have in common: "armor" and "armour", but not "armours". */
export function sameSpelling(word: string): string {
  const letters = foldForSearch(word);
  const base = letters.replace(REGULAR_ENDING, '');
  const today = SAME_SPELLINGS.get(base);
  const written =
    SAME_SPELLINGS.get(letters) ?? (today ? today + letters.slice(base.length) : letters);
  return foldBritish(written)
    .replace('ll', 'l')
    .replace(/ae(?!l)/, 'e');
}

/** "Loveth", "lovedst" and "lovest" as "loved", whose ending the stem loses. */
function withoutOldEnding(word: string): string {
  return NO_VERBS.has(word) ? word : word.replace(OLD_VERB, 'ed');
}

/** Before the stem is cut, for that knows the endings as Americans spell them. */
function foldEnding(word: string): string {
  return foldBritish(word).replace(/(?<=[a-z]{4})l(?:y|ie[sd]|ying)$/, '');
}

function foldBritish(word: string): string {
  return word
    .replace(/(?<=[a-z]{2})our/, 'or')
    .replace(/(?<=[a-z]{2}[bcdghptv])re(?=s?$)/, 'er')
    .replace(/(?<=[a-z]{3})is(?=(?:e|ed|es|er|ers|ing|ation)$)/, 'iz')
    .replace(/(?<=[a-z]{3}i)ck$/, 'c');
}

/** Judaea and Judea, counsellor and counselor. */
function foldSpelling(stem: string): string {
  const folded = stem.replace(/ae(?!l)/, 'e');
  return folded.length > 5 ? folded.replace(/([bdfglmnprt])\1/g, '$1') : folded;
}
