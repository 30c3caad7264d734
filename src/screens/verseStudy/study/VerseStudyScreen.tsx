/*
 * Puts the verse study together around one `VerseTab`. Navigation data goes into the tab, and its
 * verse decides whether nothing, the entry form or the study is drawn. `VerseStudy` loads what
 * belongs to the verse and shares the verse, the actions, the text filter and the choices through
 * `StudyContext`. Controls that move to another verse change the tab, and the new verse comes down
 * again from its state.
 */
import { marks } from '@contract/marks';
import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { scrollToStart } from '@/kit/userScroll';
import { useSettled } from '@/kit/useSettled';
import { useTabTitle } from '@/kit/useTabTitle';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { refHeading, refLabel } from '@/scripture/verseRef';
import { commentaryGroups } from '@/shared/library/commentaries/commentaryIndex';
import { useCommentaryIndex } from '@/shared/library/commentaries/useCommentaryIndex';
import { useSelected } from '@/utils/observable';
import { createActions } from './actions';
import { EntryForm } from './EntryForm';
import { type StudyFilter, toggleFilter, VERSE_STUDY_FILTERS } from './filters';
import { PlaceRows } from './PlaceRows';
import { Panels } from './panels/Panels';
import { loadPeopleVocab } from './peopleVocab';
import { StudyHeader } from './StudyHeader';
import { SearchBar } from './search/SearchBar';
import { FIRST_CHOICES, type Study, StudyContext } from './studyContext';
import { useVerseStudy } from './useVerseStudy';
import styles from './VerseStudy.module.css';
import { createVerseTab, type Verse, type VerseTab } from './verseTab';

/** All that the workbench and the user know of one verse. */
export default function VerseStudyScreen({
  navigationData,
  panelTabId,
}: ScreenProps<'VERSE STUDY'>) {
  // The function form makes the tab once, at the first render. A plain call here would make
  // another one at every render.
  const [tab] = useState(() => createVerseTab(panelTabId));
  const verse = useSelected(tab.state, (state) => state.verse);

  // As the page is drawn: a later effect could take an old report for a new request.
  useLayoutEffect(() => tab.follow(navigationData ?? {}), [tab, navigationData]);

  useTabTitle(panelTabId, verse ? refHeading(refLabel(verse)) : undefined);

  // The two empty values differ: `undefined` draws nothing, while `null` brings up the form that
  // asks for a verse.
  if (verse === undefined) return null;
  return verse ? <VerseStudy tab={tab} verse={verse} /> : <EntryForm tab={tab} />;
}

interface Props {
  tab: VerseTab;
  verse: Verse;
}

function VerseStudy({ tab, verse }: Props) {
  const popup = useVersePopup();
  // `createActions` keeps the timer of a waiting preview in its closure. A new object at every
  // render would lose that timer, and a double click could no longer cancel the preview.
  const actions = useMemo(() => createActions(tab, popup), [tab, popup]);
  const filters = useSelected(tab.state, (state) => state.filters);
  const [filterText, setFilterText] = useState('');
  const [choices, setChoices] = useState(FIRST_CHOICES);
  // The memo makes the call once and hands `useSettled` the same result at every render.
  const people = useSettled(useMemo(loadPeopleVocab, []));
  // While `isOfLastVerse` holds, the panels stay in view but are inert, and the header gets no
  // count of cross-references. It then reads "Loading…" and not the numbers of another verse.
  const { data, isOfLastVerse, isLoading } = useVerseStudy(verse);
  const commentaryIndex = useCommentaryIndex(verse.book, verse.chapter);
  // The `&&` lets `undefined` and `null` through as they are. The header needs the difference: the
  // first means loading, the second that there is no count to show.
  const commentaries = useMemo(
    () => commentaryIndex && commentaryGroups(commentaryIndex, verse.verse),
    [commentaryIndex, verse],
  );
  // To read all that the user has written would hold up the verse.
  const [readsWriting, setReadsWriting] = useState(false);
  // React allows a state to be set while rendering if a condition ends it, and here the flag
  // itself does. It waits for both the verse and the commentaries, and is not set back, so later
  // verses do not wait again.
  if (!readsWriting && !isLoading && commentaries !== undefined) setReadsWriting(true);

  // The effect below does its work in the cleanup alone. That runs when `verse` is replaced or the
  // component goes, and so not at the first drawing.
  const scroller = useRef<HTMLDivElement>(null);
  // The next verse is read from its top.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it waits for the verse to change.
  useLayoutEffect(() => () => scrollToStart(scroller.current), [verse]);

  const wanted = filterText.trim().toLowerCase();
  const study: Study = {
    verse,
    reference: refLabel(verse),
    actions,
    // Without a filter every text matches, even a missing one; with a filter a missing text does
    // not. " Grace " is trimmed and lowered to "grace", and so finds "By Grace".
    matches: (text) => !wanted || !!text?.toLowerCase().includes(wanted),
    isNarrowed: wanted !== '',
    people,
    choices,
    // Merges into the choices as they are at that moment, so two calls in one event keep each
    // other's changes.
    choose: (changes) => setChoices((current) => ({ ...current, ...changes })),
  };

  return (
    <StudyContext value={study}>
      <div className={styles.screen}>
        <StudyHeader
          tab={tab}
          commentaries={commentaries === null ? null : commentaries?.length}
          crossRefs={isOfLastVerse ? undefined : data.crossRefs?.length}
        />
        <div ref={scroller} className={styles.scroller}>
          <PlaceRows tab={tab} />
          <div className={styles.tools} {...{ [marks.noAutolink]: '1' }}>
            <SearchBar tab={tab} filterText={filterText} setFilterText={setFilterText} />
            <div className={styles.filters} {...{ [marks.sidewaysScroll]: '' }}>
              {(Object.keys(VERSE_STUDY_FILTERS) as StudyFilter[]).map((filter) => (
                <button
                  key={filter}
                  type="button"
                  className={styles.chip}
                  aria-pressed={filters.includes(filter)}
                  onClick={() => tab.state.set({ filters: toggleFilter(filters, filter) })}
                >
                  {VERSE_STUDY_FILTERS[filter]}
                </button>
              ))}
            </div>
          </div>
          <div
            className={styles.panels}
            aria-busy={isLoading}
            inert={isOfLastVerse}
            data-waits={isOfLastVerse || undefined}
          >
            <Panels
              data={data}
              commentaries={commentaries}
              filters={filters}
              readsWriting={readsWriting}
            />
          </div>
          <footer className={styles.footer} {...{ [marks.noAutolink]: '1' }}>
            Verse Study · cross-references and library commentaries for {study.reference}
          </footer>
        </div>
      </div>
    </StudyContext>
  );
}
