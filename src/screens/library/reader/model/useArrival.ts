/** What the reader does with a place that it is sent to: a target, a Bible chapter, or words. */
import type { ParagraphPlace } from '@core/books/types';
import { readPassages } from '@core/search/passages';
import { oneLine } from '@core/text/oneLine';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { runGeneratorSliced } from '@/utils/slices';
import type { OpenedBook } from '../context';
import type { HitPlan } from '../hits/hitPlan';
import { findComment } from '../position/bibleChapter';
import { highlightWordsOf } from '../position/highlightWords';
import type { Place } from '../position/usePlace';
import { showComment, useBibleChapter, useTarget } from '../position/useTarget';
import type { LibraryReaderProps } from '../props';
import { findHighlight } from '../search/findHighlight';
import { SHORTEST_SEARCH } from '../search/searchBook';
import type { BookSearch } from '../search/useBookSearch';

const QUOTATION_WORDS = 8;

interface Options {
  book: OpenedBook;
  props: LibraryReaderProps;
  place: Place;
  search: BookSearch;
  plan: HitPlan | null;
  onReached(at: ParagraphPlace, noteId?: string | null): void;
}

export function useArrival({ book, props, place, search, plan, onReached }: Options) {
  const { searchHighlight = '', initialSectionIndex } = props;
  const [words, setWords] = useState('');
  const [notFound, setNotFound] = useState<string | null>(null);
  const suggested = useRef('');

  /** Replaces what an earlier arrival put into the search box, but not what the user typed. */
  function suggestSearch(text: string) {
    if (search.text && search.text !== suggested.current) return;
    suggested.current = text;
    search.setText(text);
  }

  function arrive(at: ParagraphPlace | null, snippet?: string | null, noteId?: string | null) {
    const quotation = oneLine(snippet ?? '');
    setWords(at ? highlightWordsOf(quotation) : '');
    setNotFound(at ? null : quotation || '(no quotation given)');
    suggestSearch('');
    if (at) {
      onReached(at, noteId);
      place.showParagraph(at, plan);
    } else if (quotation.length >= SHORTEST_SEARCH) {
      suggested.current = quotation.split(' ').slice(0, QUOTATION_WORDS).join(' ');
      search.setText(suggested.current);
    }
  }

  useTarget(book, props, ({ sectionIdx, paraIdx, pn, snippet, noteId }, at) => {
    if (paraIdx != null || pn != null || snippet) return arrive(at, snippet, noteId);
    setNotFound(null);
    setWords('');
    suggestSearch('');
    place.showSection(sectionIdx ?? 0);
  });
  useBibleChapter(book, props, place);

  const goToHighlight = useEffectEvent(async (text: string, isCancelled: () => boolean) => {
    // A reference alone asks what the book says on it. Only where it has no comment is it a mention.
    const [passage] = (initialSectionIndex === undefined && readPassages(text)) || [];
    const comment = passage ? findComment(book, passage) : -1;
    if (passage && comment >= 0) {
      setNotFound(null);
      setWords('');
      suggestSearch('');
      return showComment(book, comment, passage, place);
    }
    const near = initialSectionIndex || place.sectionIdx;
    const steps = findHighlight(book.sections, text, near);
    const found = await runGeneratorSliced(steps, { isCancelled });
    if (!found || isCancelled()) return;
    if (found.kind === 'paragraph') return arrive(found.at, text);
    // Of a window, most of the text is not here to be looked through.
    if (found.kind === 'missing' && !book.meta.windowed) return arrive(null, text);
    setNotFound(null);
    setWords('');
    suggestSearch(found.kind === 'words' ? found.term : text);
    if (found.kind === 'words' && !props.initialTarget) place.showSection(found.sectionIdx);
  });

  const isInterim = book.meta.interim;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same words may come again for another section.
  useEffect(() => {
    if (!searchHighlight.trim() || isInterim) return;
    let isCancelled = false;
    goToHighlight(searchHighlight, () => isCancelled);
    return () => {
      isCancelled = true;
    };
  }, [searchHighlight, initialSectionIndex, isInterim]);

  return { words: words || searchHighlight, notFound, dismissNotFound: () => setNotFound(null) };
}
