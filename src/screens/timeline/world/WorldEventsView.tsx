/*
 * Shows the world events either as a list by century or in rows beside the biblical events, with
 * controls for category, mode and century. The selection and the mode belong to the caller; this
 * view derives the centuries from the events and sends each choice back through a callback. The
 * jump buttons serve both modes, because the list's headings and the comparison's rows carry the
 * same data-century attribute.
 */
import { WORLD_EVENTS_FILE, type WorldEvent } from '@contract/timeline';
import { plural } from '@core/text/plural';
import { memo, useMemo, useRef } from 'react';
import { bringIntoView } from '@/kit/bringIntoView';
import { useContentStatus } from '@/kit/ContentGate';
import { type Century, groupByCentury } from '../years';
import { CategoryChips } from './CategoryChips';
import { CompareRows } from './CompareRows';
import { inBlocks } from './inBlocks';
import type { WorldSelection } from './useWorldEvents';
import styles from './WorldEventsView.module.css';
import { WorldItem } from './WorldItem';

/**
 * Names the file whose status is asked for, and how to speak of it in a message.
 */
const WORLD_CONTENT = { path: WORLD_EVENTS_FILE, name: 'The list of world events' };

interface Props {
  world: WorldSelection;
  isComparing: boolean;
  /**
   * Gets the mode that is wanted next, not the present one.
   */
  onCompare(isComparing: boolean): void;
  onOpen(event: WorldEvent): void;
  onBiblicalEvent(id: string): void;
}

export function WorldEventsView(props: Props) {
  const { world, isComparing, onCompare, onOpen, onBiblicalEvent } = props;
  const { events, picked, pick } = world;
  // Centuries is memoized and compares this array by identity, so a new one at each render would
  // draw the whole list again. Without events it is empty, and the jump buttons are left out.
  const centuries = useMemo(() => groupByCentury(events ?? []), [events]);
  // A message about the missing file takes the place of the loading line, so the two never stand
  // together.
  const missing = useContentStatus()(WORLD_CONTENT);
  const view = useRef<HTMLDivElement>(null);

  function jumpTo(start: number): void {
    // The first match is taken: the century's heading in the list, or its earliest row in the
    // comparison. The search stays within this view, so the same attribute elsewhere on the page
    // can't catch it.
    const heading = view.current?.querySelector(`[data-century="${start}"]`);
    if (view.current && heading) bringIntoView(view.current, heading, 'top');
  }

  return (
    <div ref={view} className={styles.view} data-no-autolink>
      <h2>World Events</h2>
      <p>
        Wikidata (CC0) - 1457 BC to AD 1950. Context around the biblical timeline, not commentary on
        it.
      </p>
      <div className={styles.controls}>
        <button
          type="button"
          className={styles.all}
          aria-pressed={picked.length === 0}
          onClick={() => pick(null)}
        >
          Show all
        </button>
        <i />
        <CategoryChips picked={picked} onPick={pick} />
        <span role="status">{plural(events?.length ?? 0, 'event')}</span>
        <button
          type="button"
          className={styles.mode}
          aria-pressed={isComparing}
          onClick={() => onCompare(!isComparing)}
        >
          {isComparing ? 'Back to list' : 'Compare with Scripture'}
        </button>
      </div>
      {centuries.length > 0 && (
        <nav className={styles.jumps} aria-label="Centuries">
          {centuries.map(({ start, label }) => (
            <button key={start} type="button" onClick={() => jumpTo(start)}>
              {label}
            </button>
          ))}
        </nav>
      )}
      {missing ? <p role="status">{missing}</p> : !events && <p>Loading world events...</p>}
      {isComparing ? (
        <CompareRows events={events} onOpen={onOpen} onBiblicalEvent={onBiblicalEvent} />
      ) : (
        <Centuries centuries={centuries} onOpen={onOpen} />
      )}
    </div>
  );
}

/**
 * The view passes its own onOpen straight on. A caller that makes a new one at each render undoes
 * the memo below.
 */
interface CenturiesProps extends Pick<Props, 'onOpen'> {
  centuries: Century<WorldEvent>[];
}

/** Drawn again only for other events: there are thousands. */
const Centuries = memo(({ centuries, onOpen }: CenturiesProps) =>
  centuries.map(({ start, label, items }) => (
    <section key={start}>
      <h3 data-century={start} className={styles.century}>
        {label}
      </h3>
      {inBlocks(items, (event) => (
        <WorldItem key={event.id} event={event} hasYear onOpen={onOpen} />
      ))}
    </section>
  )),
);
