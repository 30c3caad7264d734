/*
 * Draws the text of one tab as speeches and single items, and supplies them with the tab context.
 * The content is grouped once per tab, and a first pass draws only the opening groups while React
 * prepares the rest at lower priority. The place to show is handed only to the group that holds
 * it, so the others keep steady props.
 */
import type { DebateTab } from '@contract/debates';
import { marks } from '@contract/marks';
import { groupSpeechParagraphs, type ParagraphGroup } from '@core/debates/paragraphs';
import { useDeferredValue, useMemo, useRef } from 'react';
import { citationLine, citedTabTitle } from '@/shared/debates/records';
import { citedAs } from '@/shared/library/citations/citedAs';
import type { Place } from '../places/places';
import { useShownPlace } from '../places/useShownPlace';
import { TabContext, type TabInView } from './context';
import { SingleItem } from './SingleItem';
import { Speech } from './Speech';
import styles from './text.module.css';

/**
 * How many groups, not paragraphs, the first pass draws. A speech counts as one, however long it
 * is.
 */
const FIRST_GROUPS = 12;

interface Props {
  view: TabInView;
  /** The paragraph to show. */
  place: Place | null;
}

export function TabText({ view, place }: Props) {
  const { debate, tab, tabIndex } = view;
  const root = useRef<HTMLDivElement>(null);
  // The beginning of a tab shows at once, and the rest is drawn behind it.
  const isDrawn = useDeferredValue<DebateTab | null>(tab, null) === tab;
  // Keeps the group objects the same between renders of a tab, which the memoised Speech relies on
  // to skip work.
  const groups = useMemo(() => groupSpeechParagraphs(tab.content ?? []), [tab]);
  const hasPages = tab.content?.some(({ pageStart }) => pageStart);
  // Takes isDrawn because the paragraph sought may lie beyond the first groups and not be in the
  // page yet.
  const isGlowing = useShownPlace(root, place, isDrawn);

  return (
    <TabContext value={view}>
      <div
        key={tabIndex}
        ref={root}
        className={styles.text}
        {...citedAs('', () => citationLine({ debate, item: {}, sessionTitle: citedTabTitle(tab) }))}
        data-paged={hasPages ? '' : undefined}
        data-drawing={isDrawn ? undefined : ''}
        {...{ [marks.noAutolink]: '' }}
      >
        {(isDrawn ? groups : groups.slice(0, FIRST_GROUPS)).map((group) => {
          const shown = place && holds(group, place.para) ? place : null;
          return group.kind === 'speech' ? (
            <Speech
              key={group.items[0]?.idx}
              speech={group}
              shown={shown}
              isGlowing={shown !== null && isGlowing}
            />
          ) : (
            <SingleItem key={group.idx} {...group} isGlowing={shown !== null && isGlowing} />
          );
        })}
      </div>
    </TabContext>
  );
}

function holds(group: ParagraphGroup, para: number | null): boolean {
  // A speech is searched by the idx of its items. A para of null, which stands for a place without
  // a paragraph, matches no numeric idx.
  return group.kind === 'speech' ? group.items.some(({ idx }) => idx === para) : group.idx === para;
}
