/** Which sources have the words that an answer quotes, and whether they are his whom it names for them. */
import { type AssistantSource, lookedUp } from '@contract/assistantService';
import { asSpoken } from '@core/bible/references/scriptureRef';
import { pageLabel } from '@core/books/text/printedPages';
import { capitalize } from '@core/text/capitalize';
import { plainWords } from '@core/text/plainWords';
import { withoutSpeakersWithin } from '@core/text/quotations';
import { splitSentences } from '@core/text/sentences';
import { endOf, textOf } from '@core/text/spans';
import { quotationsIn } from '../../search/quotedParts';
import { SENTENCE_START } from './answerSentences';
import type { createKnownNames } from './knownNames';
import { isNamed, type Name, namesOf } from './names';
import { contextOf } from './printedContext';
import type { PrintedTexts } from './printedTexts';
import { isQuotedFrom } from './printedWords';
import { sayersIn, sayersOf } from './sayers';
import type { QuotedWords } from './surroundings';
import { countWords } from './verseLookUp';

export type Source = Omit<AssistantSource, 'n' | 'kind'> &
  Partial<Pick<AssistantSource, 'n' | 'kind'>>;

/** Puts a passage under the answer's sources, and gives its number there. */
export type AddSource = (source: Omit<AssistantSource, 'n'>) => number;

/** "**C. H. Spurgeon (1834–1892) on prayer**" */
const LONGEST_LABEL = 8;
/** Fewer are a term: the word “grace”. */
export const FEWEST_QUOTED = 3;
/** “The Good Samaritan”, "C. H. Spurgeon" */
const IS_TITLE =
  /^(?:(?:\p{Lu}[\p{Ll}.][\p{L}’'-]*|A|I|a|an|and|at|by|for|from|in|of|on|or|the|to|with)[\s,:!?.]*)+$/u;
/** "alms—giving" */
const JOINING_DASH = /(?<=\p{L})—(?=\p{L})/gu;
const IN_ITALICS = /(?<!\*)\*([^*]+)\*(?!\*)/g;
/** "Clarke reports how Luther saw it": either may be named for the words. */
const REPORTS = /\b(?:quot|cit|report|record|stor(?:y|ies)|tells? of|pass\w* on)/;

export function createSourceLookUp(
  { library }: PrintedTexts,
  names: ReturnType<typeof createKnownNames>,
  addSource?: AddSource,
) {
  const { surnameOf, isWriter, isKnownSpeaker, isNamedIn, personsIn } = names;
  const titles = library.books().map(({ title }) => plainWords(title));
  /** Also of what others say in their books */
  const bookAuthors = new Map(library.books().map(({ title, author }) => [title, author]));
  const isTitle = (words: string) =>
    IS_TITLE.test(words.trim()) || titles.some((title) => title.includes(plainWords(words)));
  /** The books of the library that a text names. */
  const titlesIn = (text: string) =>
    [...text.matchAll(IN_ITALICS)]
      .map(([, words = '']) => plainWords(words))
      .filter((words) => titles.some((title) => title.includes(words)));

  const hasWords =
    ({ words, ownClause }: Pick<QuotedWords, 'words' | 'ownClause'>) =>
    ({ text, title, sectionTitle = '', author = '' }: Source) =>
      [
        text,
        withoutSpeakersWithin(text),
        text.replace(JOINING_DASH, ''),
        title,
        sectionTitle,
        author,
      ].some((it) => isQuotedFrom(it, words, ownClause));

  /** Whether the words are the writer's own, who may quote within them; a term is his who uses it. */
  function isOwn(source: Source, { words, sentence }: QuotedWords): boolean {
    const text = withoutSpeakersWithin(source.text);
    return (
      countWords(words) < FEWEST_QUOTED ||
      !quotationsIn(text).some((it) => isQuotedFrom(textOf(text, it), words, sentence))
    );
  }

  /** Whether an answer names whose words these are, and nobody else. */
  function isNamedFor(source: Source, quotation: QuotedWords): boolean {
    const { author = '', title, sectionTitle = '', text } = source;
    const { sentence, textNear, numbers } = quotation;
    const origin = [author, title, sectionTitle].join(' – ');
    const books = titlesIn(sentence);
    if (books.length > 0 && !books.some((book) => plainWords(origin).includes(book))) return false;

    const isIn = (place: string) => (name: Name) => isNamedIn(place, name);
    const isAnywhere = isIn(`${text} – ${origin}`);
    // "The Jamieson, Fausset and Brown commentary says"
    const isJoint = /\bcommentary\b/i.test(sentence) && author !== '';
    if (isJoint && isOwn(source, quotation) && personsIn(sentence).some(isIn(author))) return true;
    const sayers = sayersOf(quotation, personsIn).filter(isWriter);
    const writers = sayers.length > 0 ? sayers : quotation.namesNear.filter(isWriter);
    const direct = directIn(quotation);
    // "His friend Alypius later wrote: “”", of Augustine's words
    if (direct.length > 0 && sayers.length === 0 && !namesOf(author).some(isIn(sentence)))
      return direct.every(isIn(origin));
    if (writers.length === 0)
      return (
        isOwn(source, quotation) &&
        (namesOf(author).some(isIn(textNear)) ||
          (numbers.length > 0 && quotation.names.every(isAnywhere)))
      );
    if (writers.some((name) => isSignedThere(source, quotation, name))) return true;
    if (REPORTS.test(sentence)) return writers.every(isAnywhere);
    if (isOwn(source, quotation)) return writers.every(author ? isIn(author) : isAnywhere);
    // "Frank G. Allen" is no name for what he quotes, though "John Kline" is one for his diary in his "Life".
    const quoted = quotedFrom(source, quotation);
    const isQuotedThere = (name: Name) =>
      isIn(quoted)(name) || (isIn(title)(name) && !isIn(author)(name));
    return writers.some(isQuotedThere) && writers.every(isAnywhere);
  }

  const directIn = ({ ownClause }: QuotedWords): Name[] =>
    sayersIn(ownClause, personsIn).filter(([first]) => first !== 'the');

  /** "… as fire and water [Bengel]" */
  const isSignedThere = ({ text }: Source, { words }: QuotedWords, name: Name) =>
    plainWords(text).includes(`${plainWords(words)}${surnameOf(name)} `);

  const showSource = (source: Source, quotation: QuotedWords): string =>
    lookedUp(
      `in ${citeSource(source)}${source.kind === 'verse' ? '' : remarkOn(source, quotation)}`,
    );

  function citeSource(source: Source): string {
    const { kind, author, title, page, sectionTitle } = source;
    if (kind === 'verse') return asSpoken(title);
    const n = source.n ?? (kind && addSource?.({ ...source, kind }));
    const book = [author, `*${title}*`].filter(Boolean).join(', ');
    const piece = [sectionTitle, page && pageLabel(page)].filter(Boolean).join(', ');
    // The "Abridger of Matthew Henry" has no name.
    const [first = '', second] = plainWords(author ?? '')
      .trim()
      .split(' ');
    const hasName = first && (second !== 'of' || library.isProperName(first));
    return n
      ? `${hasName ? author : `*${title}*`} [${n}]`
      : [book, piece].filter(Boolean).join(': ');
  }

  /** "It has been thought to mean that …": cut off there, the words seem to be the writer's own view. */
  function showContext(source: Source, { words }: QuotedWords): string {
    const context = contextOf(source.text, words);
    return context && lookedUp(`in ${citeSource(source)}, ${context}`);
  }

  /** What a reader must know who takes the place for a proof that the named man wrote the words. */
  function remarkOn(source: Source, quotation: QuotedWords): string {
    // Whoever is only named near need not be said to have written them.
    const { fullClause } = quotation;
    const isClaimed =
      sayersIn(fullClause, personsIn).length > 0 || countWords(fullClause) <= LONGEST_LABEL;
    const sayers = (isClaimed ? sayersOf(quotation, personsIn) : []).filter(
      (name) => isWriter(name) && isSurname(surnameOf(name)),
    );
    const writers = sayers.length > 0 ? sayers : directIn(quotation);
    return isOwn(source, quotation)
      ? remarkOnOwn(source, quotation, writers)
      : remarkOnQuoted(source, quotation, writers);
  }

  function remarkOnQuoted(source: Source, quotation: QuotedWords, writers: Name[]): string {
    const { author, title, text } = source;
    const context = contextOf(text, quotation.words, true);
    if (context) return `, ${context}`;
    const origin = [text, author, title, bookAuthors.get(title)].join(' – ');
    const missing = writers.find((name) => !isNamedIn(origin, name));
    if (missing) return `; ${shownName(missing)} is not named for it there`;
    const quoted = quotedFrom(source, quotation);
    // A writer may quote himself.
    const border = isNamed(plainWords(quoted).trim(), quotation.sentence) ? ',' : ';';
    return quoted ? `${border} quoted there from ${quoted}` : ', who quotes it there';
  }

  function remarkOnOwn(source: Source, quotation: QuotedWords, writers: Name[]): string {
    const { author = '', text } = source;
    const isRight = writers.length === 0 || isNamedFor(source, quotation);
    if (isRight || writers.some((it) => isNamedIn(author, it))) return '';
    const context = contextOf(text, quotation.words);
    if (!author) return `, ${context || 'see there who says it'}`;
    // Clarke may tell what Luther said.
    const isTold = splitSentences(text).some(
      (it) =>
        isQuotedFrom(withoutSpeakersWithin(it), quotation.words) &&
        writers.some((name) => isNamedIn(it, name)),
    );
    const named = [...new Set(writers.map(shownName))].join(' or ');
    return isTold ? `, ${context || `who writes so of ${named}`}` : `; not by ${named}`;
  }

  /** "Ryle", but "Justin Martyr" */
  function shownName(name: Name): string {
    const surname = surnameOf(name);
    return (library.isProperName(surname) ? [surname] : name).map(capitalize).join(' ');
  }

  /** Not the "Commentary" of "Matthew Henry’s Commentary" */
  const isSurname = (name: string) => library.isProperName(name) || isWriter([name]);

  /** Whom a writer names in the sentence that quotes them, if anybody. */
  function quotedFrom({ text }: Source, { words }: QuotedWords): string {
    // “You seek peace,” said Ames, “but not this one”: the first words are in one piece.
    const start = words.split(/\s+/, FEWEST_QUOTED).join(' ');
    const quoted = [words, start]
      .map((part) => quotationsIn(text).find((it) => isQuotedFrom(textOf(text, it), part)))
      .find(Boolean);
    if (!quoted) return '';
    const [lead = ''] = text
      .slice(0, quoted.index)
      .split(/[.!?]\s/)
      .slice(-1);
    const [rest = ''] = text.slice(endOf(quoted)).split(SENTENCE_START);
    const [sayer] = sayersIn(`${lead}“”${rest}`, personsIn).filter(isKnownSpeaker);
    return sayer ? sayer.map(capitalize).join(' ') : '';
  }

  return { isTitle, titlesIn, hasWords, isNamedFor, citeSource, showContext, showSource };
}
