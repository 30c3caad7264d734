/** Where the reader starts in a book, some of which can only be told once the book has loaded. */
import type { LibraryHit } from '@contract/library';
import type { LibraryChapterMatch } from '@contract/librarySearch';
import { placeOfFileSection, snippetMatches } from '@core/books/findParagraph';
import { normalizeVolume } from '@core/books/normalizeVolume';
import { lettersOnly } from '@core/books/paragraphText';
import { buildReaderSections } from '@core/books/readerSections';
import type { ReaderBook, WindowTarget } from '@core/books/types';
import type { HitPlan } from '../reader/hits/hitPlan';
import type { ReaderPlan } from './requests';

export interface ReaderStart extends ReaderPlan {
  hits: HitPlan | null;
}

/** The reader goes to the saved position. */
export const NO_START: ReaderStart = { section: 0, target: null, highlight: '', hits: null };

/** The window loader has found the paragraph that was asked for. */
export function startInWindow(start: ReaderStart, book: ReaderBook, window?: WindowTarget | null) {
  const pn = book.meta?.windowTarget?.pn;
  if (pn === undefined || start.target?.pn != null) return start;
  const target = start.target ?? { snippet: window?.snippet ?? null };
  return { ...start, target: { ...target, pn } };
}

/** A match counts the sections of the file, which the reader folds together and renumbers. */
export function startInChapter(start: ReaderStart, book: ReaderBook): ReaderStart {
  const sections = buildReaderSections(normalizeVolume(book));
  const place = placeOfFileSection(book.sections ?? [], sections, start.section ?? 0);
  const hits = start.hits && { ...start.hits, hits: start.hits.hits.map(numberedIn(book)) };
  if (!place) return { ...start, hits };
  const [sectionIdx, paraIdx] = place;
  const pn = hits?.hits[hits.index]?.pn ?? null;
  const isPlaced = paraIdx > 0 || pn !== null;
  const target = isPlaced ? { sectionIdx, paraIdx, pn } : null;
  return { ...start, section: sectionIdx, target, hits };
}

/** In a whole book, a hit on a chapter is the first paragraph in it that has the words. */
function numberedIn({ meta, sections = [] }: ReaderBook) {
  return (hit: LibraryHit): LibraryHit => {
    const section = sections.find(({ xmlIdx }) => xmlIdx === hit.sectionIdx);
    if (meta?.windowed || !section) return hit;
    const needle = lettersOnly(hit.term);
    const paragraph = section.paragraphs?.find(
      (it) => typeof it === 'object' && snippetMatches({ text: '', ...it }, needle),
    );
    const pn = typeof paragraph === 'object' ? paragraph.pn : undefined;
    return { ...hit, pn: pn ?? section.pn0 ?? null };
  };
}

/**
 * The search text, where the chapter has it as it was typed. Otherwise the words that did match:
 * the reader leaves a chapter that lacks its highlight for one that has it.
 */
export function highlightOfMatch({ snippets }: LibraryChapterMatch, search: string): string {
  const fold = (text: string) => text.trim().toLowerCase().replaceAll('æ', 'ae');
  const matched = snippets[0]?.match;
  return matched && fold(matched) !== fold(search) ? matched : search;
}
