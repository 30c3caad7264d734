/*
 * Draws the contents rows in groups, so that a long book does not create all its buttons at once.
 * ContentsRows cuts up the entries and picks out the row of the open section and the row that Tab
 * leads to. A Group holding neither may stay an empty box until it comes near. Under the open
 * section's row, SubHeadings lists the headings within it, follows the paragraph at the top of the
 * text, and scrolls the panel to the marked row.
 */
import { subHeadingAt, subHeadingId, subHeadingOf } from '@core/books/readerBook';
import { memo, type RefObject, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { bringIntoView } from '@/kit/bringIntoView';
import { whenNear } from '@/utils/whenNear';
import { useReader } from '../context';
import { useTopParagraph } from '../position/useTopParagraph';
import styles from './ContentsRows.module.css';
import type { ContentsEntry } from './contentsEntries';

/** An encyclopedia has thousands of rows: beyond the first groups, each is drawn when it comes near. */
const ROWS_IN_GROUP = 60;
/**
 * Ten groups of 60 mean that the first 600 entries do not wait.
 */
const GROUPS_AT_ONCE = 10;
/**
 * An estimate that gives undrawn groups their size, so the scrollbar is about right: a full group
 * is held at 60 × 32 = 1920 pixels.
 */
const ROW_HEIGHT = 32;

interface Props {
  entries: ContentsEntry[];
  /** What the entries were filtered by. */
  sought: string;
  bookmarked: ReadonlySet<number>;
  startsWithTitlePage: boolean;
  scrollerRef: RefObject<HTMLElement | null>;
  onPick(entry: ContentsEntry): void;
  onPickedSubHeading(): void;
}

export const ContentsRows = memo(function ContentsRows({ entries, ...shared }: Props) {
  const { sectionIdx } = useReader();
  // Kept here and not in SubHeadings, which is mounted anew when the open section moves to another
  // group. The first scroll centres the row, and later ones move only as far as needed.
  const hasScrolled = useRef(false);
  // 130 entries give groups of 60, 60 and 10. The memo keeps the same arrays between renders, as
  // the memoised Group compares its props by identity.
  const groups = useMemo(
    () =>
      Array.from({ length: Math.ceil(entries.length / ROWS_IN_GROUP) }, (_, i) =>
        entries.slice(i * ROWS_IN_GROUP, (i + 1) * ROWS_IN_GROUP),
      ),
    [entries],
  );

  if (entries.length === 0) return <p className={styles.none}>No sections found</p>;
  const current = entries.find(({ index }) => index === sectionIdx);
  const sought = shared.sought.trim().toLowerCase();
  // While a filter is set, Tab leads to the first label that begins with it. Without one it leads
  // to the open section. Either way the first entry steps in when there is no such row.
  const titled = entries.find(({ label }) => label.toLowerCase().startsWith(sought));
  return groups.map((group, i) => (
    <Group
      key={group[0]?.index}
      {...shared}
      entries={group}
      current={current && group.includes(current) ? current : undefined}
      firstForKeys={(sought ? titled : current) ?? entries[0]}
      hasScrolled={hasScrolled}
      canWait={i >= GROUPS_AT_ONCE}
    />
  ));
});

type GroupProps = Props & {
  current?: ContentsEntry;
  /** Tab leads to it, and the arrows to the others: a book may have thousands. */
  firstForKeys?: ContentsEntry;
  hasScrolled: RefObject<boolean>;
  canWait: boolean;
};

const Group = memo(function Group(props: GroupProps) {
  const { entries, current, bookmarked, startsWithTitlePage, onPick } = props;
  const [isNear, setNear] = useState(false);
  // A group with the open section's row or Tab's row is drawn however far away it is, or there
  // would be nothing to scroll to or to focus. Setting the state during the render makes React
  // render again at once, and the check on isNear keeps that from looping. It is not set back, so
  // a drawn group stays drawn.
  const isWanted = entries.some((entry) => entry === current || entry === props.firstForKeys);
  if (isWanted && !isNear) setNear(true);
  const height = entries.length * ROW_HEIGHT;
  if (props.canWait && !isNear) {
    const watch = (element: HTMLDivElement) => whenNear(element, () => setNear(true));
    return <div ref={watch} style={{ height }} />;
  }

  const row = (entry: ContentsEntry) => {
    const { section, label, index, type, level } = entry;
    // The type is left out where the title already begins with it: "PART III" of type "part" would
    // otherwise say it twice.
    const showsType = level === 0 && type && !section.title.trim().toLowerCase().startsWith(type);
    const page = section.startPage || section.pageNumber;
    return (
      <button
        type="button"
        key={index}
        className={styles.row}
        tabIndex={entry === props.firstForKeys ? 0 : -1}
        data-level={level}
        data-toc-current={entry === current || undefined}
        aria-current={entry === current ? 'location' : undefined}
        onClick={() => onPick(entry)}
      >
        {bookmarked.has(index) && <span className={styles.star}>★</span>}
        <span>
          {showsType && <small className={styles.type}>{type}</small>}
          {index === 0 && startsWithTitlePage ? 'Title Page' : label}
          {section.author && <small>{section.author}</small>}
        </span>
        {page && <small className={styles.page}>{page}</small>}
      </button>
    );
  };
  return (
    <div
      className={current ? undefined : styles.group}
      style={{ containIntrinsicHeight: `auto ${height}px` }}
    >
      {entries.flatMap((entry) =>
        entry === current ? [row(entry), <SubHeadings key="sub" {...props} />] : row(entry),
      )}
    </div>
  );
});

/** Stands under the current row, and keeps the reader's place in sight. */
function SubHeadings({ scrollerRef, hasScrolled, onPickedSubHeading }: GroupProps) {
  const { paragraphs, sectionIdx, showElement } = useReader();
  // Many paragraphs share one heading, so the Set keeps the first of each, in the order of the
  // text. The filter then drops the blank that paragraphs without a heading leave.
  const headings = useMemo(
    () => [...new Set(paragraphs.map(subHeadingOf))].filter(Boolean),
    [paragraphs],
  );
  const current = subHeadingAt(paragraphs, useTopParagraph());

  // biome-ignore lint/correctness/useExhaustiveDependencies: these two say which row is marked.
  useLayoutEffect(() => {
    // Waits for the next frame before measuring and scrolling. If the marked row changes again
    // before that, the cleanup cancels the frame, and only the last change scrolls.
    const frame = requestAnimationFrame(() => {
      if (scrollerRef.current) showCurrentRow(scrollerRef.current, !hasScrolled.current);
      hasScrolled.current = true;
    });
    return () => cancelAnimationFrame(frame);
  }, [sectionIdx, current]);

  const open = (heading: string) => {
    showElement(sectionIdx, subHeadingId(sectionIdx, heading), 'top');
    onPickedSubHeading();
  };
  return headings.map((heading) => (
    <button
      type="button"
      key={heading}
      className={styles.subHeading}
      tabIndex={-1}
      data-toc-sub-current={heading === current || undefined}
      onClick={() => open(heading)}
    >
      {heading}
    </button>
  ));
}

/**
 * The marked subheading goes before the row of its section, as it is closer to the reader's place.
 * With neither drawn, nothing scrolls.
 */
function showCurrentRow(scroller: HTMLElement, shouldCentre: boolean): void {
  const row =
    scroller.querySelector('[data-toc-sub-current]') ??
    scroller.querySelector('[data-toc-current]');
  if (row) bringIntoView(scroller, row, shouldCentre ? 'middle' : 'nearest');
}
