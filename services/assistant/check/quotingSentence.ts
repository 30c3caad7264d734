/** What the sentence around quoted words tells of them: some need be in no print. “” stands in their place. */
import { HAS_SAID, SAYS, TO_SAY } from '@core/text/sayingVerbs';
import { REFERENCE, VERSION } from './hiddenReferences';
import { SAYS_NO } from './printedWords';
import type { QuotedWords } from './surroundings';

/** The word “baptizo”, which means “to dip”; the parable of the “prodigal son” */
const IS_TERM =
  /\bwhat “” means?\b|(?:\b(?:word|terms?|(?:often|[Pp]eople|[Ss]ome|[Mm]any) call(?:ed)?(?: him| her| it| them)?|known as|difference between|means?(?: something like)?|meaning|meant|Greek|Hebrew|Latin|so-called|(?:parable|story|doctrine|idea|image|theme) of(?: the)?)|\*\p{Ll}+\*|[\p{Script=Greek}\p{Script=Hebrew}\p{M}]+)[^\p{L}“]*“”(?!\P{L}*as \p{Lu})/u;
export const isTerm = (clause: string) => IS_TERM.test(clause);

/** "He never said", "as if Jesus said", "Paul might have said", "“…” isn't in the Bible" */
const IS_SUPPOSED = new RegExp(
  [
    String.raw`(?:\bnever|\bnot|n[’']t)\s(?:${SAYS}|${TO_SAY})[^“]*“`,
    String.raw`\b(?:as (?:if|though)|imagine|(?<!the )picture|perhaps|plays?)\b[^.,“]{0,40}(?:${SAYS}|${TO_SAY}|thinking|wondering|:)`,
    String.raw`(?<!\b(?:I|we|you) )\b(?:could|might|may|would) (?:have )?(?:${SAYS}|${TO_SAY}|think|feel|imagine|expect)\b[^.,“]*“`,
    String.raw`\byou (?:may|might|could) (?:ask|say|think|wonder)\b[^.:“]{0,12}[,:]?\s*“`,
    String.raw`\b(?:when|if) (?:he|she|they|some\p{L}+) (?:says?|asks?|tells?|thinks?)\b`,
    String.raw`“”\s\p{Ll}+(?:n[’']t| not)\b`,
    // "Tell her: “…”", "Then ask them: “…”"
    String.raw`(?:^\s*|[.!?:;,]\s+|\b(?:then|and|to|can|could|or) )(?:tell|ask|remind|assure) (?:her|him|them|your \p{Ll}+)[,:]?\s*“`,
    // Somebody whom the answer has made up
    String.raw`“”\P{L}*(?:he|she) (?:told|asked) (?:me|us)\b`,
  ].join('|'),
  'iu',
);
export const isSupposed = (clause: string) =>
  // "Why are some prayers not answered?", "You might expect a rebuke, but he said"
  IS_SUPPOSED.test(clause.replace(/^[^“]*(?:\?|[,;]\s+(?:but|yet))\s/, ''));

/** "Discussion questions on Jonah", which name nobody who asks them */
const ASKS_CLASS = /\bquestions? (?:for|on|about)\b|\bask (?:the|your|them|each)\b/i;
export const asksClass = (clause: string) => ASKS_CLASS.test(clause);

/** "John 3:16 says that God loved “”", "The verse calls him “”" */
const VERSE_SAYS = new RegExp(
  String.raw`(?:${REFERENCE}|\b[Tt](?:he|his) (?:verse|text|passage))[^“.]*(?<!\b(?:is|are|was|be|been)(?: \p{Ll}+)? )${HAS_SAID}[^“]*“”`,
  'u',
);
/** "1 Timothy 6:10, which says: “”", but not "On Psalm 118 he says" */
const VERSE_READS = new RegExp(
  String.raw`${REFERENCE}${VERSION}(?:,? which)?(?: \p{Ll}+ly)? ${HAS_SAID}[^“]*“”`,
  'u',
);
export const isReading = (clause: string) => VERSE_READS.test(clause);
export const saysVerseHas = (clause: string) => VERSE_SAYS.test(clause) && !SAYS_NO.test(clause);

/** "Strong's defines it as “”", "(Brown-Driver-Briggs)" */
const NAMES_LEXICON =
  /\b(?:Strong|Thayer|Gesenius|Briggs|BDB|Abbott-Smith|Liddell|Vine|Louw|Bauer|BDAG|[Ll]exicons?)\b/;
export const namesLexicon = (sentence: string) => NAMES_LEXICON.test(sentence);

/** "The hymn about Jesus", "the creed says of Christ" */
const NAMES_OTHER_TEXT =
  /\b(?:hymn|song|carol|poem|creed|confession|catechism|commentary|(?:council|synod) of (?!the))\b/i;
export const namesOtherText = (sentence: string) => NAMES_OTHER_TEXT.test(sentence);

/** "In his words", "An old hymn says", "A preacher once said", "The Heidelberg Catechism opens" */
const NAMES_ORIGIN =
  /\b(?:(?:his|her|their)(?: own)? words|with the words|[Ii]t (?:says|reads|teaches|states)|(?:[Tt]he|[Ii]ts) answer(?=: “)|once (?=said|told|asked)|wrote|reads|rule|motto|hymn|creed|catechism|proverb|saying(?= \p{L})|verse|promise|writers?|poets?|preachers?|commentators?)\b|[\p{Ll},]\s\*?(?!Greek|Hebrew|Latin)\p{Lu}\p{Ll}/u;
export const namesOrigin = (clause: string) => NAMES_ORIGIN.test(clause);

/** What a sentence gives to no man, book or verse is the answer's own, and need be in no print. */
export function isOwnSpeech(quotation: QuotedWords): boolean {
  const { words, ownClause, fullClause, names, refs, numbers } = quotation;
  if (numbers.length > 0) return false;
  // "1. “What did Jonah do?”"
  if (words.endsWith('?') && !/\p{L}/u.test(ownClause)) return true;
  return names.length + refs.length === 0 && !namesOrigin(fullClause);
}
