/** Compares the meaning that an answer gives for a Greek or Hebrew word with the lexicons' articles on that word. */
import { lookedUp } from '@contract/assistantService';
import type { LexiconArticle } from '../../../content/followLexicons';
import { FEWEST_QUOTED, type Finding, NOWHERE, OWN_WORDS } from '../finding';
import type { PrintedTexts } from '../printedTexts';
import { asksForMeanings, lexiconsIn, namesLexicon } from '../reading/quotingSentence';
import type { QuotedWords } from '../reading/surroundings';
import { lacksWordsOf } from '../words/likeness';
import { printedAround, quotePrint } from '../words/printedAround';
import { countWords, isQuotedFrom, textsAround } from '../words/printedWords';
import { type AddSource, createSourceNames, type Source } from './sourceNames';

/** An English word is in more books of the Bible. */
const FEWEST_OF_ENGLISH = 3;
/** "φόβος", "בַּעַל פְּעוֹר", "G5401" */
const ORIGINAL =
  /[\p{Script=Greek}\p{Script=Hebrew}\p{M}]+(?: [\p{Script=Greek}\p{Script=Hebrew}\p{M}]+)*|\b[GH]\d{1,4}\b/gu;
/** But not the half of “Abbott-Smith” */
const LATIN = /\p{Script=Latin}[\p{Script=Latin}\p{M}]+(?:-[\p{Script=Latin}\p{M}]+)*/gu;
/** Of a verb: "in the Hiphil, as here" */
const STEM = /\b(?:Hiphil|Hithpael|Hophal|Niphal|Piel|Pual|Qal)\b/gi;
/** “Mercy” for hesed, and “truth” for emet */
const IS_FOR = /^\P{L}*(?:for|of|as|on|under)\s[^,;]*/u;
/** So much of an article stands below a paragraph. */
const WORDS_BELOW = 80;

export function createGlossLookUp(
  { bible, library, articlesOn }: PrintedTexts,
  addSource?: AddSource,
) {
  const { citeShort, citeBook } = createSourceNames(library, addSource);
  const cited = new Map<string, string>();

  return { findGloss };

  /** Undefined where no lexicon is named, and none has the words. */
  function findGloss(quotation: QuotedWords): Finding | undefined {
    const { words, ownClause, sentence, fullClause, context } = quotation;
    const places = [...ownClause.split('“”', 2), fullClause, sentence];
    const asked = asksForMeanings(context) ? lexiconsIn(context) : undefined;
    const named = places.map(lexiconsIn).find((it) => it.length > 0) ?? asked;
    const articles = named ? articlesFor(quotation) : articlesOnLettersOf(sentence);
    const isOfNamed = (article: LexiconArticle) =>
      !!named?.some((name) => `${article.author} ${article.title}`.includes(name));
    const own = articles.filter(isOfNamed);
    const article = [...own, ...articles].find(({ text }) => hasMeaning(text, words));
    if (article && (named || countWords(words) >= FEWEST_QUOTED))
      return {
        isPrinted: true,
        note: lookedUp(`found in ${cite(article)}`),
        around: printOf(article, words),
      };
    if (!named || articles.length === 0) return undefined;
    const [first] = own;
    // Nobody here can look into Thayer's.
    if (!first) return countWords(words) < FEWEST_QUOTED ? OWN_WORDS : NOWHERE;
    if (!lacksWordsOf(own.map(({ text }) => text).join(' '), words)) return OWN_WORDS;
    return {
      isPrinted: false,
      note: lookedUp(`not in ${cite(first)} on ${first.headword}`),
      around: printOf(first),
    };
  }

  /** Under the sources an article stands once. */
  function cite(article: LexiconArticle): string {
    const { bookId, pn, author } = article;
    const key = `${bookId} ${pn}`;
    const name = cited.get(key) ?? (bookId && addSource ? citeShort(toSource(article)) : author);
    cited.set(key, name);
    return name;
  }

  /** On the word that is named nearest to the quotation */
  function articlesFor({ ownClause, column, sentence, sentencesAbove }: QuotedWords) {
    const [before = '', after = ''] = ownClause.split('“”');
    const [isFor = ''] = IS_FOR.exec(after) ?? [];
    const places = [isFor, before, after, column, sentence, ...sentencesAbove.toReversed()];
    for (const place of places) {
      const articles = articlesIn(place);
      if (articles.length > 0) return articles;
    }
    return [];
  }

  function articlesOnLettersOf(text: string): LexiconArticle[] {
    return (text.match(ORIGINAL) ?? []).flatMap((it) => {
      const whole = articlesOn(it);
      const found = whole.length > 0 ? whole : it.split(' ').flatMap(articlesOn);
      // Χάρις sounds like a Hebrew word, too.
      const isGreek = /\p{Script=Greek}/u.test(it);
      const own = found.filter(({ headword }) => isGreek === /\p{Script=Greek}/u.test(headword));
      return /\d/.test(it) || own.length === 0 ? found : own;
    });
  }

  function articlesIn(text: string): LexiconArticle[] {
    const written = articlesOnLettersOf(text);
    if (written.length > 0) return written;
    return (text.replace(STEM, '').match(LATIN) ?? []).flatMap((word) => {
      const articles = namesLexicon(word) ? [] : articlesOn(word);
      const isEnglish = articles.length > 0 && bible.booksWith(word).length >= FEWEST_OF_ENGLISH;
      return isEnglish ? [] : articles;
    });
  }

  function printOf(article: LexiconArticle, words = ''): string {
    const { text, headword } = article;
    const all = text.split(' ');
    const start = all.slice(0, WORDS_BELOW).join(' ') + (all.length > WORDS_BELOW ? ' …' : '');
    const around = isQuotedFrom(start, words) ? '' : printedAround(text, words, () => true);
    const print = around ? `${headword} … ${around.replace(/^… /, '')}` : start;
    return lookedUp(`${citeBook(toSource(article))}: ${quotePrint(print)}`);
  }
}

const toSource = ({ headword, ...article }: LexiconArticle): Source => ({
  ...article,
  ...(article.bookId && { kind: 'passage' }),
  sectionTitle: headword,
});

/** "(a) a pestilence, (b) a pestilent fellow" */
const ITEM = /\([a-z\d]\)\s/g;
const BEGINS_MEANING = /(?:^|[^\p{L}\p{M}\p{N}\s]|\b(?:an?|be|I|or|the|to))\s*$/u;
const ENDS_MEANING = /^\s*(?:$|[^\p{L}\p{M}\p{N}\s]|or\b)/u;

/** Whether an article has the words, and a word or two as a meaning of their own: "; to create;" */
function hasMeaning(text: string, words: string): boolean {
  if (countWords(words) >= FEWEST_QUOTED)
    return [text, text.replace(ITEM, '')].some((it) => isQuotedFrom(it, words));
  return [...textsAround(text, words)].some(
    ({ before, after }) => BEGINS_MEANING.test(before) && ENDS_MEANING.test(after),
  );
}
