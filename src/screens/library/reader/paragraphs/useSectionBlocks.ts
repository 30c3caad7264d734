/*
 * Turns the open section's paragraphs into blocks ready to draw. They are classified, laid out,
 * given links for references and then for persons, and finished with their footnotes. Each stage
 * is memoized on the result of the one before, so opening the title fold repeats the layout and
 * what follows it, but not the classifying. Footnotes are gathered in the first stage and join the
 * blocks in the last.
 */
import { refSchemeForSource } from '@core/bible/references/lexicons/schemes';
import { isSubscriberList } from '@core/books/people/personLinker';
import type { ReaderParagraph } from '@core/books/types';
import { useMemo } from 'react';
import type { Reader } from '../context';
import { sectionPages } from '../model/sectionPages';
import { finishBlocks, linkPersons, linkReferences, referenceLinker } from './blockHtml';
import { bookDiscussedAt, booksDiscussed } from './booksDiscussed';
import { classifyParagraph } from './classifyParagraph';
import { runningLineTest } from './cleanParagraph';
import { collectFootnotes } from './footnotes';
import { isInTitleFold, layOutSection } from './layOutSection';

type SectionInputs = Pick<
  Reader,
  | 'book'
  | 'section'
  | 'sectionIdx'
  | 'paragraphs'
  | 'pageMap'
  | 'isFoldOpen'
  | 'titlePage'
  | 'linker'
>;

/** A section may have thousands of paragraphs: each stage is kept until what it is made of changes. */
export function useSectionBlocks(inputs: SectionInputs) {
  const { section, sectionIdx, paragraphs, pageMap, titlePage, isFoldOpen, book } = inputs;
  // A null linker skips the linking of persons for a list of subscribers.
  const linker = isSubscriberList(section.title) ? null : inputs.linker;
  const { sections, slug, title: bookTitle } = book;
  const firstPage = useMemo(() => sectionPages(section, paragraphs)?.first, [section, paragraphs]);
  const isRunningLine = useMemo(() => runningLineTest(bookTitle, sections), [bookTitle, sections]);
  const discussed = useMemo(
    () => bookDiscussedAt(sections, sectionIdx, bookTitle),
    [sections, sectionIdx, bookTitle],
  );

  const { classed, toHtmlAt, footnotes } = useMemo(() => {
    const classed = paragraphs.map((paragraph, index) =>
      classifyParagraph(paragraph, index, isRunningLine),
    );
    // The page map and the title page arrive later, and change no text.
    const scheme = refSchemeForSource(slug);
    // Remembers on two levels: one linker for each book, and within it the result for each input.
    // Laying out again therefore reuses the links already made.
    const linkerFor = remembering((book: string | null) =>
      remembering(referenceLinker(book, scheme)),
    );
    const books = booksDiscussed(paragraphs, discussed);
    const toHtmlAt = (index: number) => linkerFor(books[index] ?? null);
    // Notes are linked by the book of the whole section, while text follows the headings above it.
    return { classed, toHtmlAt, footnotes: collectFootnotes(classed, linkerFor(discussed)) };
  }, [paragraphs, isRunningLine, discussed, slug]);

  const { linked, foldIndex } = useMemo(() => {
    const isFolded = (paragraph: ReaderParagraph) => isInTitleFold(paragraph, titlePage);
    const earlier = sections.slice(0, sectionIdx);
    const blocks = layOutSection(classed, {
      pageMap,
      firstPage,
      paragraphsBefore: earlier.reduce((sum, { paragraphs }) => sum + paragraphs.length, 0),
      isHidden: isFoldOpen ? undefined : isFolded,
    });
    // A block made of two joined paragraphs is linked by the book of its first. The foldIndex is
    // looked up in all classified paragraphs, so it is known even while the fold hides them.
    return {
      linked: blocks.map((block) => linkReferences(block, toHtmlAt(block.index))),
      foldIndex: classed.find(({ paragraph }) => isFolded(paragraph))?.index,
    };
  }, [classed, toHtmlAt, sections, sectionIdx, pageMap, firstPage, titlePage, isFoldOpen]);

  const withPersons = useMemo(
    () => (linker ? linked.map((block) => linkPersons(block, linker)) : linked),
    [linked, linker],
  );
  const blocks = useMemo(() => finishBlocks(withPersons, footnotes), [withPersons, footnotes]);
  return { blocks, foldIndex };
}

function remembering<Given, Made>(make: (given: Given) => Made): (given: Given) => Made {
  const known = new Map<Given, Made>();
  return (given) => {
    // A result of null or undefined counts as not yet known and is made again at the next call.
    const made = known.get(given) ?? make(given);
    known.set(given, made);
    return made;
  };
}
