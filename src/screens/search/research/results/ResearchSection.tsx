import { marks } from '@contract/marks';
import { type ReactNode, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { whyAwaited } from '@/store/contentStatus';
import {
  SECTION_TITLES,
  type SectionData,
  type SectionId,
  type SectionState,
} from '../find/findSections';
import { SECTION_CONTENT } from '../find/sectionContent';
import styles from './results.module.css';

export interface SectionProps<Id extends SectionId> {
  state: SectionState<Id>;
}

interface Props<Id extends SectionId> extends SectionProps<Id> {
  id: Id;
  emptyText: string;
  countOf(data: SectionData[Id]): number;
  /** How many entries there are to see, where that is not the count. */
  entriesOf?(data: SectionData[Id]): number;
  /** Whether more were found than can be seen. */
  isCut?(data: SectionData[Id]): boolean;
  /** How many of them are shown before the button for more: all, unless it is given. */
  firstShown?: number;
  /** Stands in the heading's line. */
  control?: ReactNode;
  /** References in the text become links. */
  linksReferences?: boolean;
  /** `first` gives those of a list that are shown now: of one among several, by its own number. */
  children(
    data: SectionData[Id],
    first: <Entry>(entries: Entry[], count?: number) => Entry[],
    isExpanded: boolean,
  ): ReactNode;
}

export function ResearchSection<Id extends SectionId>(props: Props<Id>) {
  const { id, state, emptyText, countOf, entriesOf = countOf, isCut, control } = props;
  const { firstShown = Infinity } = props;
  const [isExpanded, setExpanded] = useState(false);
  const { status, data } = state;
  const count = data ? countOf(data) : 0;
  const entries = data ? entriesOf(data) : 0;
  const hasMore = entries > firstShown;
  const first = <Entry,>(all: Entry[], most = firstShown) =>
    isExpanded || !hasMore ? all : all.slice(0, most);
  useContentStatus();
  const awaited = count === 0 && SECTION_CONTENT[id].map(whyAwaited).find(Boolean);

  return (
    <section
      className={styles.section}
      data-testid={`section-${id}`}
      data-status={status}
      aria-busy={status === 'loading'}
      {...(!props.linksReferences && { [marks.noAutolink]: '' })}
    >
      <header>
        <h2>{SECTION_TITLES[id]}</h2>
        {status === 'done' && !awaited && (
          <span data-testid={`count-${id}`}>{count.toLocaleString()}</span>
        )}
        {status === 'error' && !awaited && (
          <span role="alert" data-testid={`error-${id}`}>
            could not be searched here: its data did not load
          </span>
        )}
        {control}
        {hasMore && (
          <button
            type="button"
            data-testid={`seeall-${id}`}
            aria-expanded={isExpanded}
            className={styles.link}
            onClick={() => setExpanded(!isExpanded)}
          >
            {isExpanded
              ? 'show fewer'
              : `see ${data && isCut?.(data) ? 'the first' : 'all'} ${entries}`}
          </button>
        )}
      </header>
      {status === 'loading' && (
        <div className={styles.skeleton} data-testid={`skeleton-${id}`}>
          <i />
          <i />
          <i />
        </div>
      )}
      {awaited && status !== 'loading' && <p>{awaited}</p>}
      {data &&
        !awaited &&
        (count > 0 ? props.children(data, first, isExpanded) : <p>{emptyText}</p>)}
    </section>
  );
}
