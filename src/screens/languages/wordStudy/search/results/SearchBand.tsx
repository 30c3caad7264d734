/*
 * Draws the header above the search results: the search as a sentence with its counts and first
 * two source tags, or an introduction while there is no sentence or no search. The toolbar passed
 * in as children appears only with a search. Below it come a note on how the first word's lemma
 * was understood and a note on words tagged as another part of speech, whose button hands the
 * search back through onChange with withTagged turned over. A hook measures the band against the
 * scrolled view, and its answer goes into data-fixed.
 */
import { marks } from '@contract/marks';
import type { GuidedSearch } from '@contract/morphologySearch';
import { describeWord, joinWithAnd } from '@core/morphology/corpus/describeSearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { SourceTag } from '../../sources/SourceTag';
import { morphSearchSources } from '../../sources/sources';
import type { GuidedResult } from './findResults';
import { countOf } from './GuidedResults';
import styles from './SearchBand.module.css';

interface Props {
  search: GuidedSearch | null;
  corpus: MorphCorpus | undefined;
  found: GuidedResult | null;
  sentence: string;
  onChange(search: GuidedSearch): void;
  /** The scrolled view. */
  view: RefObject<HTMLElement | null>;
  children: ReactNode;
}

/**
 * The largest part of the view's height that the band may take and still be fixed. In a view 800
 * px high the limit is 280 px: a band of 280 still fits, one of 281 does not.
 */
const HIGHEST_SHARE = 0.35;
const SPACE_PX = 8;

/** The search in words, with what it found and what can be done with it. */
export function SearchBand({ search, corpus, found, sentence, onChange, view, children }: Props) {
  const band = useRef<HTMLElement>(null);
  const isFixed = useRoomFor(band, view);
  // Both notes below speak of the first word only. Without a search, or with no words in it, word
  // and lemma are undefined and the notes are left out.
  const [word] = search?.words ?? [];
  const { lemma } = word ?? {};
  const { result, tagged } = found ?? {};
  return (
    <header
      ref={band}
      data-testid="morph-band"
      data-fixed={isFixed || undefined}
      className={styles.band}
      {...{ [marks.moduleHeader]: '', [marks.headerFixed]: '' }}
    >
      {sentence && search ? (
        <p className={styles.sentence}>
          <b data-testid="morph-sentence">{sentence}</b>
          {result && (
            <span data-testid="morph-count">
              {' — '}
              {countOf(result.total, 'result')} <small>in {countOf(result.verses, 'verse')}</small>
            </span>
          )}
          {result && (
            <span data-testid="morph-sources">
              {morphSearchSources(search.lang === 'hebrew-ot')
                .slice(0, 2)
                .map((id) => (
                  <SourceTag key={id} id={id} />
                ))}
            </span>
          )}
        </p>
      ) : (
        <p className={styles.sentence}>
          Every word of the Greek New Testament and the Hebrew Old Testament, by its form and how it
          is used.
        </p>
      )}
      {search && (
        <div data-testid="morph-toolbar" className={styles.toolbar}>
          {children}
        </div>
      )}
      {lemma?.how && (
        <p data-testid="morph-understood" className={styles.note}>
          Understood as {lemma.lemma}
          {lemma.gloss && ` (${lemma.gloss})`}, {lemma.how}.
        </p>
      )}
      {tagged && search && word && corpus && (
        <p data-testid="tagged-note" className={styles.note}>
          {joinWithAnd(tagged.lemmas)} {tagged.lemmas.length === 1 ? 'is' : 'are'} parsed as{' '}
          {describeWord({ ...word, lemma: null }, search.lang, true)} but tagged as{' '}
          {joinWithAnd(tagged.tags)}.{' '}
          <button
            type="button"
            data-testid="tagged-toggle"
            aria-pressed={!!search.withTagged}
            onClick={() => onChange({ ...search, withTagged: !search.withTagged })}
          >
            {search.withTagged
              ? `Included (+${tagged.extra.toLocaleString()}) ✓`
              : `Include them (+${tagged.extra.toLocaleString()})`}
          </button>
        </p>
      )}
    </header>
  );
}

/** The band stays on view while it leaves room for the rest; what is scrolled to lies below it. */
function useRoomFor(
  band: RefObject<HTMLElement | null>,
  view: RefObject<HTMLElement | null>,
): boolean {
  // Fixed is the assumption until the first measuring, and it stays so if either element is
  // missing.
  const [isFixed, setFixed] = useState(true);
  // Not a layout effect: the view around the band has no element yet when those run.
  useEffect(() => {
    const [bandElement, viewElement] = [band.current, view.current];
    if (!bandElement || !viewElement) return;
    function measure(of: HTMLElement, within: HTMLElement) {
      const { offsetHeight } = of;
      // A view without height, such as one that is hidden, gives no limit to compare with, so the
      // band counts as fitting.
      const fits = !within.clientHeight || offsetHeight <= HIGHEST_SHARE * within.clientHeight;
      setFixed(fits);
      // Keeps what is scrolled to clear of the band. A fixed band of 120 px gives a padding of 128
      // px; one that is not fixed covers nothing, so only the 8 px remain.
      within.style.scrollPaddingTop = `${SPACE_PX + (fits ? offsetHeight : 0)}px`;
    }
    // An observer reports once as soon as it starts to observe, so the first measuring needs no
    // call of its own. Both elements are watched because the band grows with its notes and the
    // limit moves with the view.
    const observer = new ResizeObserver(() => measure(bandElement, viewElement));
    observer.observe(bandElement);
    observer.observe(viewElement);
    return () => observer.disconnect();
  }, [band, view]);
  return isFixed;
}
