/**
 *     back                title page, bookmark
 *     what was debated, by whom
 *     search │ its hits
 *     guide to the whole debate
 *     tabs of the text
 *     the text of one
 */

import { marks } from '@contract/marks';
import { debateTextKind } from '@core/debates/readingText';
import ArrowBackIcon from '@mui/icons-material/ArrowBack';
import { Alert, Button, Tab, Tabs } from '@mui/material';
import { useCallback, useMemo, useRef } from 'react';
import { ModuleShell } from '@/kit/ModuleShell';
import { openScreen } from '@/kit/openScreen';
import { ToolRow } from '@/kit/ToolRow';
import { debateTabs } from '@/shared/debates/loadDebate';
import type { OpenedDebate } from '../useOpenDebate';
import { BookmarkButton, type BookmarkOutcome } from './BookmarkButton';
import styles from './DebateReader.module.css';
import { DebateTitlePageBlock } from './DebateTitlePageBlock';
import { KeyQuotes } from './KeyQuotes';
import type { Place } from './places/places';
import { useTopParagraph } from './places/useShownPlace';
import { ReaderGuide } from './ReaderGuide';
import { ReaderHead } from './ReaderHead';
import { SearchInDebate } from './search/SearchInDebate';
import { TabView } from './TabView';
import { tabLabel } from './tabLabels';

interface Props {
  opened: OpenedDebate;
  /**
   * The reader keeps no copy of what is open. Moves between tabs and places go out through here
   * and come back in `opened`.
   */
  change(fields: Partial<OpenedDebate>): void;
  searchText: string;
  onSearchText(text: string): void;
  /** The text marks its tags. */
  showsTags: boolean;
  bookmark?: BookmarkOutcome;
  onBookmark(outcome: BookmarkOutcome): void;
  onBack(): void;
  /** To the screen whose link has led here. */
  onReturn?(): void;
}

export function DebateReader(props: Props) {
  const { opened, change, searchText, onSearchText, showsTags } = props;
  const { debate, tabIndex, place, focusTagId, isTitlePageOpen, isAnchorPending } = opened;
  const kind = debateTextKind(debate);
  const tabs = debateTabs(debate);
  // Undefined when the debate has no tabs or the index is past the last; `view` is then undefined
  // too, and no text is drawn.
  const tab = tabs[tabIndex];
  const titlePage = useScrollTarget();
  const reader = useRef<HTMLDivElement>(null);
  // What the hook reports of the paragraph at the top is written into the opened debate, next to
  // its tab and place.
  useTopParagraph(reader, (topPara, partAbove) => change({ topPara, partAbove }));
  // The time makes the parameters differ from one click to the next, even for the same verse. The
  // callback stays the same for a debate, on which the memo of `view` depends.
  const onOpenVerse = useCallback(
    (book: string, chapter: number, verse: number) =>
      openScreen('BIBLE TEXTS', {
        book,
        chapter,
        verse,
        fromDebate: debate.title,
        _ts: Date.now(),
      }),
    [debate],
  );

  // Typing in the search or moving to another place draws the reader again, but does not by itself
  // make a new `view`. `place` and `showsTags` are handed to `TabView` separately for that reason
  // to hold.
  const view = useMemo(
    () => tab && { debate, tab, tabIndex, focusTagId, onOpenVerse },
    [debate, tab, tabIndex, focusTagId, onOpenVerse],
  );
  // A place belongs to the tab that it was found in, so it is cleared when another tab is chosen.
  const showTab = (index: number) => change({ tabIndex: index, place: null });
  // The tab and the place go in one change, so that the text is not drawn with a place from
  // another tab.
  const showPlace = (to: Place) => change({ tabIndex: to.tab, place: to });

  function showTitlePage(): void {
    // The title page is drawn only on tab 0, so from elsewhere the tab changes as well and the old
    // place is dropped. On tab 0 the spread of false adds nothing and the place is kept.
    change({ isTitlePageOpen: true, ...(tabIndex !== 0 && { tabIndex: 0, place: null }) });
    // Coming from another tab, the block does not exist yet at this moment; the scroll target
    // remembers the request until it is drawn.
    titlePage.show();
  }

  // The debate's title stands below, with all that its title page says.
  const head = (
    <header className="qm-head" {...{ [marks.moduleHeader]: '' }}>
      <ToolRow className={styles.bar}>
        {props.onReturn && (
          <Button size="small" startIcon={<ArrowBackIcon />} onClick={props.onReturn}>
            Back
          </Button>
        )}
        <Button size="small" startIcon={<ArrowBackIcon />} onClick={props.onBack}>
          Back to Debates
        </Button>
        <Button size="small" data-testid="debate-titlepage-link" onClick={showTitlePage}>
          Title page
        </Button>
        <BookmarkButton
          debate={debate}
          tabIndex={tabIndex}
          tabTitle={tabs.length > 1 ? tabLabel(kind, tab, tabIndex) : ''}
          outcome={props.bookmark}
          onOutcome={props.onBookmark}
        />
      </ToolRow>
    </header>
  );
  return (
    <ModuleShell moduleName="DEBATES" moduleLabel={debate.title} head={head}>
      <div ref={reader} className={styles.reader} {...{ [marks.keepsPlace]: '' }}>
        <ReaderHead debate={debate} />
        <SearchInDebate
          debate={debate}
          text={searchText}
          onText={onSearchText}
          onShow={showPlace}
        />
        <ReaderGuide debate={debate} change={change} />
        {tabs.length > 0 && (
          <Tabs
            variant="scrollable"
            scrollButtons="auto"
            aria-label="Parts of the debate"
            value={tabIndex}
            onChange={(_, index) => showTab(index)}
          >
            {tabs.map((each, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: tabs have no other identity.
              <Tab key={index} label={tabLabel(kind, each, index)} />
            ))}
          </Tabs>
        )}
        {tabIndex === 0 && (
          <DebateTitlePageBlock
            ref={titlePage.ref}
            debate={debate}
            open={isTitlePageOpen}
            onToggle={() => change({ isTitlePageOpen: !isTitlePageOpen })}
          />
        )}
        {isAnchorPending && (
          <Alert severity="info" data-testid="debate-anchor-pending">
            This excerpt's exact place in the text is awaiting review, so the debate opens at the
            start instead of at a paragraph that might be the wrong one.
          </Alert>
        )}
        {view && <TabView kind={kind} view={view} place={place} showsTags={showsTags} />}
        <KeyQuotes quotes={debate.keyQuotes} />
      </div>
    </ModuleShell>
  );
}

/** An element that may not be drawn yet when the user asks for it. */
function useScrollTarget() {
  // Both values are refs because changing them must not cause a render.
  const element = useRef<Element>(null);
  const isAwaited = useRef(false);
  function show(): void {
    // With the block on the page this is false and the next line scrolls at once. From tab 3, say,
    // there is no element, so the wish is noted and the next line does nothing.
    isAwaited.current = !element.current;
    element.current?.scrollIntoView({ behavior: 'smooth' });
  }
  // React calls this with the element once it is drawn and with null once it is gone, which keeps
  // `element` from pointing at a removed block. The empty list keeps the function the same; React
  // would detach and attach a new one at each render.
  const ref = useCallback((drawn: Element | null) => {
    element.current = drawn;
    if (!drawn || !isAwaited.current) return;
    // The request is used up here, so a later return to tab 0 by its own tab does not scroll.
    isAwaited.current = false;
    drawn.scrollIntoView({ behavior: 'smooth' });
  }, []);
  return { ref, show };
}
