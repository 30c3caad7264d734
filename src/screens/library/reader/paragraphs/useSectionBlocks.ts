import { refSchemeForSource } from '@core/bible/references/lexicons/schemes';
import type { PageMap, PrintedPage } from '@core/books/text/printedPages';
import type { ReaderParagraph, ReaderSection } from '@core/books/types';
import { useMemo } from 'react';
import type { OpenSection } from './annotations';
import {
  bookDiscussedAt,
  finishBlocks,
  linkPersons,
  linkReferences,
  referenceLinker,
} from './blockHtml';
import { classifyParagraph } from './classifyParagraph';
import { runningLineTest } from './cleanParagraph';
import { collectFootnotes } from './footnotes';
import { isInTitleFold, layOutSection, type TitleFold } from './layOutSection';
import { prepareParagraphs } from './prepareParagraphs';

export interface SectionInputs {
  /** Keep it the same object while nothing in it changes. */
  open: OpenSection;
  sections: readonly ReaderSection[];
  pageMap?: PageMap | null;
  /** The page that the section's head shows. */
  firstPage?: PrintedPage | null;
  titlePage?: TitleFold | null;
  isFoldOpen?: boolean;
  linker?: { linkHTML(html: string): string } | null;
  /** The words to mark. */
  highlight?: string | null;
}

/** A section may have thousands of paragraphs: each stage is kept until what it is made of changes. */
export function useSectionBlocks(inputs: SectionInputs) {
  const { sections, pageMap, firstPage, titlePage, isFoldOpen, linker, highlight } = inputs;
  const { bookId, bookTitle = '', section, sectionIdx } = inputs.open;

  const isRunningLine = useMemo(() => runningLineTest(bookTitle, sections), [bookTitle, sections]);
  const discussed = useMemo(() => bookDiscussedAt(sections, sectionIdx), [sections, sectionIdx]);

  const { classed, toHtml, footnotes } = useMemo(() => {
    const classed = prepareParagraphs(section).map((paragraph, index) =>
      classifyParagraph(paragraph, index, isRunningLine),
    );
    // The page map and the title page arrive later, and change no text.
    const toHtml = remembering(referenceLinker(discussed, refSchemeForSource(String(bookId))));
    return { classed, toHtml, footnotes: collectFootnotes(classed, toHtml) };
  }, [section, isRunningLine, discussed, bookId]);

  const { linked, foldIndex } = useMemo(() => {
    const isFolded = (paragraph: ReaderParagraph) => isInTitleFold(paragraph, titlePage);
    const earlier = sections.slice(0, sectionIdx);
    const blocks = layOutSection(classed, {
      pageMap,
      firstPage,
      paragraphsBefore: earlier.reduce((sum, { paragraphs }) => sum + paragraphs.length, 0),
      isHidden: isFoldOpen ? undefined : isFolded,
    });
    return {
      linked: blocks.map((block) => linkReferences(block, toHtml)),
      foldIndex: classed.find(({ paragraph }) => isFolded(paragraph))?.index,
    };
  }, [classed, toHtml, sections, sectionIdx, pageMap, firstPage, titlePage, isFoldOpen]);

  const withPersons = useMemo(
    () => (linker ? linked.map((block) => linkPersons(block, linker)) : linked),
    [linked, linker],
  );
  const blocks = useMemo(
    () => finishBlocks(withPersons, footnotes, highlight),
    [withPersons, footnotes, highlight],
  );
  return { blocks, foldIndex };
}

function remembering(convert: (text: string) => string) {
  const known = new Map<string, string>();
  return (text: string): string => {
    const html = known.get(text) ?? convert(text);
    known.set(text, html);
    return html;
  };
}
