/** Finds quoted words in the books of the library, in debates and in lexicons. */
import { type AssistantSource, lookedUp } from '@contract/assistantService';
import { plainWords } from '@core/text/plainWords';
import { splitSentences } from '@core/text/sentences';
import { textOf } from '@core/text/spans';
import { quotationsIn } from '../../search/quotedParts';
import { toSource } from '../sources';
import { isTornFromNot } from './cutOff';
import { FEWEST_OF_SENTENCE, FEWEST_QUOTED, type Finding } from './finding';
import type { createKnownNames } from './knownNames';
import { hasOtherWord, isNearly, isTurned, sentenceLike } from './likeness';
import { isNamed, type Name } from './names';
import { printedAround, withInnerMarks } from './printedAround';
import type { PrintedTexts } from './printedTexts';
import { countWords, isQuotedFrom, piecesOf, textAround } from './printedWords';
import { type AddSource, createSourceNames, type Source } from './sourceNames';
import type { QuotedWords } from './surroundings';
import { nameOf } from './verseLookUp';

/**
 * Shorter phrases are searched for only whole: eight words still give two runs of four, while
 * seven would leave one of three.
 */
const FEWEST_OF_HALVES = 8;
/** Passages in which words may stand otherwise */
const MOST_LIKE = 10;

/** One at least stands in one piece where a word is spelled otherwise, or “it says who speaks,” as he said, “within”. */
function halvesOf(phrase: string): string[] {
  const words = phrase.trim().split(/\s+/);
  // The first half takes the odd word: nine words split into five and four.
  const middle = Math.ceil(words.length / 2);
  return words.length < FEWEST_OF_HALVES
    ? []
    : [words.slice(0, middle).join(' '), words.slice(middle).join(' ')];
}

/**
 * A heading counts as much as the text, so a source can match although its text doesn't have the
 * words; `ofSource` has to allow for that.
 */
const hasWords =
  (words: string) =>
  ({ text, title, sectionTitle = '' }: Source) =>
    [text, title, sectionTitle].some((it) => isQuotedFrom(it, words));

/**
 * A source is beside itself, too, so both sentences may stand in one paragraph. Without a `pn` a
 * source counts as 0, so two such sources of one book are beside each other.
 */
const isBeside = (source: Source, other: Source) =>
  source.bookId === other.bookId && Math.abs((source.pn ?? 0) - (other.pn ?? 0)) <= 1;

export function createBookLookUp(
  given: readonly AssistantSource[],
  { library, findElsewhere }: PrintedTexts,
  names: ReturnType<typeof createKnownNames>,
  addSource?: AddSource,
) {
  const passages = given.filter(({ kind }) => kind === 'passage');
  const { isTitle, citeShort, citeBook, writerOf } = createSourceNames(library, addSource);
  const citedIn = ({ numbers }: QuotedWords) => passages.filter(({ n }) => numbers.includes(n));

  return { inCited, inHisBooks, inLibrary, nearlyInBook, isTitle };

  function inCited(quotation: QuotedWords): Finding | undefined {
    // The first match wins, in the order of `given`, not in that of the numbers in the answer.
    const source = citedIn(quotation).find(hasWords(quotation.words));
    return source && ofSource(quotation, source);
  }

  function inHisBooks(quotation: QuotedWords): Finding | undefined {
    const writers = quotation.names.filter(names.isWriter);
    // Here the writers are a condition, while `inLibrary` alone only ranks by them. Without a
    // writer it has to stop, since `isBy([])` would let no source through.
    return writers.length > 0 ? inLibrary(quotation, isBy(writers)) : undefined;
  }

  /** First in the books of whoever is named for the words. Two paragraphs may have a sentence each. */
  function inLibrary(quotation: QuotedWords, isMeant = (_: Source) => true): Finding | undefined {
    const { words, namesNear, refsNear } = quotation;
    const writers = namesNear.filter(names.isWriter);
    const isHis = isBy(writers);
    const chapters = refsNear.map(({ book, chapter }) => nameOf({ book, chapter }));
    // The writer outweighs the chapter: his book scores 2, or 3 in a chapter that is named, and
    // another's book there only 1.
    const rank = (it: Source) =>
      (isHis(it) ? 2 : 0) + (chapters.includes(it.sectionTitle ?? '') ? 1 : 0);
    // The runs only fetch candidates, and `hasWords(part)` then tests the full part. So a passage
    // that has just one half of it is dropped, and the next run is tried.
    const having = (part: string): Source[] => {
      const [phrase = ''] = piecesOf(part);
      if (countWords(part) < FEWEST_QUOTED) return [];
      for (const run of [phrase, ...halvesOf(phrase)]) {
        // One search for each writer's surname and one more with an empty name, so there is a
        // search even if nobody is named.
        const more = [...writers.map(names.surnameOf), ''].flatMap((name) =>
          library.passagesWith(run, name).map(toSource),
        );
        const found = [...passages, ...more, ...findElsewhere(run)]
          .filter(isMeant)
          .filter(hasWords(part))
          .filter((it) => isHis(it) || !isTornFromNot(it.text, part));
        // The sort is stable: among equals, passages that were given stay before those from the
        // library, and these before those from elsewhere.
        if (found.length > 0) return found.sort((one, other) => rank(other) - rank(one));
      }
      return [];
    };
    const [whole] = having(words);
    if (whole) return ofSource(quotation, whole);
    const [first = '', ...others] = splitSentences(words);
    // A short first sentence would fit too many paragraphs to tell which one is meant.
    if (others.length === 0 || countWords(first) < FEWEST_OF_SENTENCE) return undefined;
    const rest = others.map(having);
    // The others are measured from the first sentence's paragraph, not from each other: with the
    // first in 5, the rest may stand in 4, 5 or 6, but not in 7. A later sentence below
    // `FEWEST_QUOTED` has no sources, so the whole search fails.
    const source = having(first).find((it) =>
      rest.every((sources) => sources.some((other) => isBeside(it, other))),
    );
    // Only the first sentence is passed on, because this source needn't have the others, and
    // `ofSource` looks for the words in its text.
    return source && ofSource({ ...quotation, words: first }, source);
  }

  /** "Wesley", if he is said to have words that stand in a print without his name */
  function notNamedIn(print: string, { speakers, fullClause, context }: QuotedWords): string {
    const surnames = speakers
      .filter((it) => names.isWriter(it) || !names.isOfBible(it))
      // "The King of Burma"
      .filter((it) => !it.includes('of') || names.surnameOf(it) !== it.at(-1))
      // "Henry M. Field", but not "the field"
      .filter((it) => it.some((word) => word.length === 1) || library.isProperName(it.at(-1) ?? ''))
      .map(names.surnameOf)
      // "Book I"
      .filter((it) => it.length > 1);
    const isThere = surnames.some((it) => isNamed(it, print));
    // "Müller", but not "He read Luther’s preface, and wrote"
    const written = `${fullClause} ${context}`
      .match(/[\p{L}\p{M}’']+/gu)
      ?.find((it) => plainWords(it).trim() === surnames[0]);
    // It is spelled as the answer has it, and only the first surname is looked for. An empty
    // result means that there is nothing to remark, as when no surname was left.
    return isThere || !written ? '' : written.replace(/[’']$/, '');
  }

  function namesSomebody(text: string, isKnown: boolean): boolean {
    // With `isKnown` a person counts only if he is a writer or in the Bible; otherwise anybody
    // does.
    const isMan = (it: Name) => !isKnown || names.isWriter(it) || names.isOfBible(it);
    return names.personsIn(text).some(isMan);
  }

  function ofSource(quotation: QuotedWords, source: Source): Finding {
    const { words, refsBeside, numbers } = quotation;
    // A verse beside the words is called wrong only if the answer cites no source by number.
    const [wrong] = numbers.length > 0 ? [] : refsBeside;
    const isQuoted = quotationsIn(source.text).some((it) =>
      isQuotedFrom(textOf(source.text, it), words),
    );
    const around = printedAround(source.text, words, namesSomebody);
    // Words found only in a title have nothing before them in the text, so all of it is searched
    // for the name.
    const { before = source.text } = textAround(source.text, words) ?? {};
    // A life of Wesley has his words, and also its author's.
    const titles = isQuoted || !source.author ? [source.title, source.sectionTitle] : [];
    // Where the words are the author's own, the titles are left out: a name in the title of his
    // book doesn't make them that man's.
    const print = [source.author, writerOf(source), ...titles, before, around].join(' ');
    const stranger = notNamedIn(print, quotation);
    return {
      isPrinted: true,
      print: source.text,
      where: citeShort(source),
      note: lookedUp(
        `${wrong ? `not in ${nameOf(wrong)}, but ` : ''}${isQuoted ? 'quoted in' : 'found in'} ${citeShort(source)}${stranger && `, without ${stranger}’s name`}`,
      ),
      ...(around && { around: lookedUp(`${citeBook(source)}: “${around}”`) }),
    };
  }

  function isBy(writers: readonly Name[]) {
    return ({ author = '' }: Source) => writers.some((it) => names.isNamedIn(author, it));
  }

  /** As a sentence has them in what is cited or in a book by whoever is named, or nearly so in any */
  function nearlyInBook(quotation: QuotedWords): Finding | undefined {
    const { words, namesNear } = quotation;
    const isHis = isBy(namesNear.filter(names.isWriter));
    // These come first in the loop, which returns at the first match, so a cited source goes
    // before a likelier one in the library.
    const cited: Source[] = citedIn(quotation);
    const more = library.search({ query: words, limit: MOST_LIKE }).map(toSource);
    for (const source of [...cited, ...more]) {
      const sentence = sentenceLike(source.text, words);
      // A cited source or the named writer's book needs only a sentence that is alike; any other
      // has to pass the stricter `isNearly`.
      const isMeant = cited.includes(source) || isHis(source) || isNearly(sentence, words);
      const isReverse = isTurned(sentence, words);
      if (sentence && isMeant)
        return {
          isPrinted: false,
          isAlike: true,
          isChanged: isReverse || hasOtherWord(sentence, words),
          isTurned: isReverse,
          note: lookedUp(`${isReverse ? 'not so' : 'worded otherwise'} in ${citeShort(source)}`),
          around: lookedUp(`${citeBook(source)}: “${withInnerMarks(sentence)}”`),
        };
    }
    return undefined;
  }
}
