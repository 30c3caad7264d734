/** What a question asks for: its key words, without those that only make a sentence of them. */
import { foldAsIndexed } from '@core/books/searchText';
import { quotedPhrases } from '@core/search/phrases';

export interface QueryWords {
  /** In the order of the question, each once. */
  words: string[];
  /** What stood between quotation marks. */
  phrases: string[];
  /** What kind of book is asked for: "a story about mercy". */
  kinds: string[];
  /** What the Bible is asked about: "divorce" in "Is divorce a sin?" Empty where it isn't asked. */
  ofBible: string[];
}

const MOST_WORDS = 24;

/** The first ends the question that the page asks of a verse. */
const TURN_OF_PHRASE = /\bin (?:the )?light of\b|\bgive (?:me|us)\b/g;

const POSSESSIVE = /['’]s\b/g;

const SENTENCE_WORDS = wordSet(`
  a an the and or but if of in on at by to from for with as is are was were be been being am do does
  did done has have had having can could may might must shall should will would not no nor so than
  that this these those there here then it its he she they them him her his their our your my me we
  us i you who whom whose which what when where why how about into onto upon out up any some also
  just very too please go goes going more much many ever only such because whether while s t`);

/** They ask for something, and name it only where nothing else does. */
const REQUEST_WORDS = wordSet(`
  say says said saying tell tells told explain explains explained mean means meant meaning teach
  teaches taught write writes find show library bible book books passage passages quote quotes quotation
  quotations illustration illustrations example examples story stories anecdote
  anecdotes according happen happens happened`);

/** Whoever asks what is right asks the Bible. */
const ASKS_BIBLE =
  /\b(?:bible|scriptures?|sin|sins|sinful|wrong|allowed|permitted|lawful)\b|^\W*(?:should|may|must|ought)\b/;
const IN_SUCH_A_QUESTION = wordSet(
  'sin sins sinful wrong right allowed permitted lawful christian christians believer believers',
);

const KINDS = wordSet(
  'illustration illustrations example examples story stories anecdote anecdotes',
);

/** A question that names verses needs no other words. */
export function queryWordsOf(query: string, namesVerses = false): QueryWords {
  const text = foldAsIndexed(query);
  const phrases = quotedPhrases(text)
    .map((phrase) => wordsIn(phrase).join(' '))
    .filter(Boolean);
  const all = [...new Set(wordsIn(text.replace(TURN_OF_PHRASE, ' ').replace(POSSESSIVE, '')))];
  const telling = all.filter((word) => !SENTENCE_WORDS.has(word));
  // Who types only "should" looks for that word; "Why?" asks for none.
  const looksForThem = telling.length === 0 && !namesVerses && !text.includes('?');
  const content = looksForThem ? all : telling;
  const subject = content.filter((word) => !REQUEST_WORDS.has(word));
  const words = subject.length > 0 || namesVerses ? subject : content;
  const kinds = words === subject ? content.filter((word) => KINDS.has(word)) : [];
  const ofBible = ASKS_BIBLE.test(text)
    ? words.filter((word) => !IN_SUCH_A_QUESTION.has(word))
    : [];
  return { words: words.slice(0, MOST_WORDS), phrases, kinds, ofBible };
}

const wordsIn = (text: string): string[] => text.match(/[\p{L}\p{M}\p{N}]+/gu) ?? [];

/** As the index has them: "pilgrim s progress". */
export const splitWords = (text: string): string[] => wordsIn(foldAsIndexed(text));

function wordSet(list: string): ReadonlySet<string> {
  return new Set(list.trim().split(/\s+/));
}
