/** Finds quoted words in the books of the library, in debates and in lexicons. */
import { type AssistantSource, lookedUp } from '@contract/assistantService';
import { splitSentences } from '@core/text/sentences';
import { toSource } from '../../sources';
import { nameOf } from '../bible/verseLookUp';
import { FEWEST_OF_SENTENCE, FEWEST_QUOTED, type Finding } from '../finding';
import type { PrintedTexts } from '../printedTexts';
import type { Name } from '../reading/names';
import { tellsOfSongs } from '../reading/quotingSentence';
import type { QuotedWords } from '../reading/surroundings';
import { isTornFromNot } from '../words/cutOff';
import { hasOtherWord, isNearly, isTurned, sentenceLike } from '../words/likeness';
import { quotePrint } from '../words/printedAround';
import { countWords, isQuotedFrom, piecesOf } from '../words/printedWords';
import { type createKnownNames, HOW_NAMED } from './knownNames';
import { type AddSource, createSourceNames, type Source } from './sourceNames';
import { createWhoseWords } from './whoseWords';

/** Fewer than these have no halves that tell anything, and the fewest have no other part. */
const [FEWEST_OF_HALVES, FEWEST_OF_PARTS] = [7, 5];
/** So many words begin a hymn's line, and so many more lines may have the rest of a sentence. */
const [START_OF_LINE, MOST_LINES] = [4, 3];
const RUN = 6;
/** So many paragraphs may be left out. */
const LONGEST_GAP = 5;
/** Passages in which words may stand otherwise, in any book and in those of whoever is named */
const [MOST_LIKE, MOST_OF_HIS] = [10, 60];

/** One at least stands in one piece where a word is spelled otherwise, or “it says who speaks,” as he said, “within”. */
function partsOf(phrase: string): string[] {
  const words = phrase.trim().split(/\s+/);
  if (words.length < FEWEST_OF_PARTS) return [];
  const middle = Math.ceil(words.length / 2);
  const [end, start] = words.length < FEWEST_OF_HALVES ? [-1, 1] : [middle, middle];
  return [words.slice(0, end).join(' '), words.slice(start).join(' ')];
}

const hasWords =
  (words: string) =>
  ({ text, title, sectionTitle = '' }: Source) =>
    [text, title, sectionTitle].some((it) => isQuotedFrom(it, words));

/** Whether one paragraph stands beside another one, or not far behind it, where the quotation has a gap */
function isBeside(source: Source, other: Source, hasGap: boolean): boolean {
  const distance = (other.pn ?? 0) - (source.pn ?? 0);
  return (
    source.bookId === other.bookId &&
    (hasGap ? 0 <= distance && distance <= LONGEST_GAP : Math.abs(distance) <= 1)
  );
}

export function createBookLookUp(
  given: readonly AssistantSource[],
  { library, findElsewhere }: PrintedTexts,
  names: ReturnType<typeof createKnownNames>,
  addSource?: AddSource,
) {
  const passages = given.filter(({ kind }) => kind === 'passage');
  const { isTitle, citeShort, citeBook, writerOf } = createSourceNames(library, addSource);
  const { readPlace } = createWhoseWords(library, names);
  const citedIn = ({ numbers }: QuotedWords) => passages.filter(({ n }) => numbers.includes(n));

  return { inCited, inHisBooks, inNamedBooks, inLibrary, nearlyInBook, isTitle };

  function inCited(quotation: QuotedWords): Finding | undefined {
    return ofSources(quotation, citedIn(quotation).filter(hasWords(quotation.words)));
  }

  function inHisBooks(quotation: QuotedWords): Finding | undefined {
    const writers = quotation.names.filter(names.isWriter);
    return writers.length > 0 ? inLibrary(quotation, isBy(writers)) : undefined;
  }

  /** "Talmage was a preacher. In one sermon Christ answers, “”" */
  function inNamedBooks(quotation: QuotedWords): Finding | undefined {
    const writers = names.personsIn(quotation.context).filter(names.isWriter);
    return writers.length > 0 ? inLibrary(quotation, isBy(writers)) : undefined;
  }

  /** First in the books of whoever is named for the words. Two paragraphs may have a sentence each. */
  function inLibrary(quotation: QuotedWords, isMeant = (_: Source) => true): Finding | undefined {
    const { words, namesNear, refsNear } = quotation;
    const writers = namesNear.filter(names.isWriter);
    const isHis = isBy(writers);
    const chapters = refsNear.map(({ book, chapter }) => nameOf({ book, chapter }));
    const namedBy = ({ author = '' }: Source) =>
      Math.max(0, ...writers.map((it) => HOW_NAMED.indexOf(names.howNamedIn([author], it))));
    const rank = (it: Source) =>
      2 * namedBy(it) + (chapters.includes(it.sectionTitle ?? '') ? 1 : 0);
    const having = (part: string): Source[] => {
      const [phrase = ''] = piecesOf(part);
      if (countWords(part) < FEWEST_QUOTED) return [];
      for (const run of [phrase, ...partsOf(phrase)]) {
        const more = [...writers.map(names.surnameOf), ''].flatMap((name) =>
          library.passagesWith(run, name).map(toSource),
        );
        const found = [...passages, ...more, ...findElsewhere(run)]
          .filter(isMeant)
          .filter(hasWords(part))
          .filter((it) => isHis(it) || !isTornFromNot(it.text, part));
        if (found.length > 0) return found.sort((one, other) => rank(other) - rank(one));
      }
      return library.linesWith(phrase).map(toSource).filter(isMeant).filter(hasWords(part));
    };
    const wholes = having(words);
    if (wholes.length > 0) return ofSources(quotation, wholes);
    const pieces = piecesOf(words);
    const hasGap = pieces.length > 1;
    const [first = '', ...others] = hasGap ? pieces : splitSentences(words);
    if (others.length === 0) return hasGap ? undefined : inLines(quotation, isMeant);
    if (countWords(first) < FEWEST_OF_SENTENCE) return undefined;
    const rest = others.map(having);
    for (const source of having(first)) {
      const more = rest.map((sources) => sources.find((it) => isBeside(source, it, hasGap)));
      const text = [...new Set([source, ...more].map((it) => it?.text))].join(' ');
      if (more.every(Boolean) && (!hasGap || isQuotedFrom(text, words)))
        return ofSources({ ...quotation, words: first }, [source], hasGap ? text : undefined);
    }
    return undefined;
  }

  /** A hymn's sentence may run over several lines, each a paragraph of its own. */
  function inLines(quotation: QuotedWords, isMeant: (source: Source) => boolean) {
    const start = quotation.words.split(/\s+/).slice(0, START_OF_LINE).join(' ');
    if (countWords(quotation.words) < FEWEST_OF_HALVES) return undefined;
    for (const source of library.passagesWith(start).map(toSource).filter(isMeant)) {
      const lines = [source, ...library.passagesAround(source).below.slice(0, MOST_LINES)];
      const text = lines.map((it) => it.text).join(' ');
      const found = isQuotedFrom(text, quotation.words)
        ? ofSources({ ...quotation, words: start }, [source], text)
        : undefined;
      if (found) return { ...found, around: lookedUp(`${citeBook(source)}: ${quotePrint(text)}`) };
    }
    return undefined;
  }

  /** Tells of the first source that names whoever is said to have the words, or else of the very first. */
  function ofSources(
    quotation: QuotedWords,
    sources: readonly Source[],
    print?: string,
  ): Finding | undefined {
    const read = (source: Source) => readPlace(source, writerOf(source), quotation);
    const first = sources.slice(0, MOST_LIKE);
    const source = first.find((it) => read(it).isHis) ?? first[0];
    if (!source) return undefined;
    const { refsBeside, numbers, context, namesNear, ownClause } = quotation;
    // "On Lamentations 3:33 he says"
    const isHis = isBy(namesNear.filter(names.isWriter))(source);
    const [wrong] = numbers.length > 0 || isHis || tellsOfSongs(context) ? [] : refsBeside;
    const { isQuoted, around, nameNote } = read(source);
    // "Luther …. Greenleaf was a professor. “…,” he wrote", but not "Ryle: “…” Spurgeon: “…”"
    const isHe = names.personsIn(ownClause).length === 0;
    const isNamed =
      isHe &&
      names
        .personsIn(context)
        .some((it) => names.isWriter(it) && names.isNamedIn(source.author ?? '', it));
    return {
      isPrinted: true,
      print: print ?? source.text,
      where: citeShort(source),
      note: lookedUp(
        `${wrong ? `not in ${nameOf(wrong)}, but ` : ''}${isQuoted ? 'quoted in' : 'found in'} ${citeShort(source)}${isNamed && nameNote.startsWith(', without') ? '' : nameNote}`,
      ),
      ...(around && { around: lookedUp(`${citeBook(source)}: ${quotePrint(around)}`) }),
    };
  }

  /** Passages that have several words on end: nobody has them by chance. */
  function withRunOf(words: string): Source[] {
    const own = words.split(/\s+/);
    const runs = own.map((_, at) => own.slice(at, at + RUN).join(' '));
    return runs.slice(0, 1 - RUN).flatMap((it) => library.passagesWith(it).map(toSource));
  }

  function isBy(writers: readonly Name[]) {
    return ({ author = '' }: Source) => writers.some((it) => names.isNamedIn(author, it));
  }

  /** As a sentence has them in what is cited or in a book by whoever is named, or nearly so in any */
  function nearlyInBook(quotation: QuotedWords, isAnyBook = true): Finding | undefined {
    const { words, namesNear } = quotation;
    const isHis = isBy(namesNear.filter(names.isWriter));
    const cited: Source[] = citedIn(quotation);
    const more = library.search({ query: words, limit: MOST_OF_HIS }).map(toSource);
    const having = isAnyBook ? withRunOf(words) : [];
    for (const source of [
      ...cited,
      ...more.filter(isHis),
      ...having,
      ...more.slice(0, MOST_LIKE),
    ]) {
      const sentence = sentenceLike(source.text, words);
      const isMeant =
        cited.includes(source) ||
        having.includes(source) ||
        isHis(source) ||
        (isAnyBook && isNearly(sentence, words));
      const isReverse = isTurned(sentence, words);
      if (sentence && isMeant)
        return {
          isPrinted: false,
          isAlike: true,
          isChanged: isReverse || hasOtherWord(sentence, words),
          isTurned: isReverse,
          note: lookedUp(`${isReverse ? 'not so' : 'worded otherwise'} in ${citeShort(source)}`),
          around: lookedUp(`${citeBook(source)}: ${quotePrint(sentence)}`),
        };
    }
    return undefined;
  }
}
