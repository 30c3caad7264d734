/*
 * Shows the biblical events by era, with filters, a search, prophecy links and an edit form inside
 * the cards. Stored edits and the filters give the shown events, and the query gives the matching
 * ids among them. The search hides nothing: it marks cards and scrolls to them. The parent can
 * open an event through the handle, and a search without matches can be passed on to the layers.
 */
import type { TimelineEvent } from '@contract/timeline';
import { Button } from '@mui/material';
import {
  type CSSProperties,
  type Ref,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { eventEdits } from '@/store/eventEdits';
import { useStored } from '@/store/storedValue';
import { TIMELINE_ERAS } from '../eras';
import { ALL, filterTimelineEvents, searchTimelineEvents } from '../filterEvents';
import { TIMELINE_EVENTS } from '../timelineEvents';
import type { WorldSelection } from '../world/useWorldEvents';
import styles from './BiblicalView.module.css';
import { EventCard } from './EventCard';
import { EventDetail } from './EventDetail';
import { EventEditForm } from './EventEditForm';
import { FeastPanel } from './FeastPanel';
import { type EventFilters, FiltersPanel } from './FiltersPanel';
import { LayerMatches } from './LayerMatches';

export interface BiblicalViewHandle {
  /** Opens the event's card, or closes it when it is open, and scrolls to it. */
  showEvent(id: string): void;
}

interface Props {
  ref: Ref<BiblicalViewHandle>;
  world: WorldSelection;
  /** Shows the layers, with this search. */
  onLayers(query: string): void;
}

/**
 * The starting state, and what showEvent and clearAll go back to.
 */
const NO_FILTERS: EventFilters = { era: ALL, person: ALL, feast: ALL };

export function BiblicalView({ ref, world, onLayers }: Props) {
  const edits = useStored(eventEdits);
  const [filters, setFilters] = useState(NO_FILTERS);
  const [query, setQuery] = useState('');
  // Several cards can be open at once. An id stays in here while a filter hides its card, so the
  // card is open when it returns.
  const [openIds, setOpenIds] = useState<string[]>([]);
  // The id that the last pressed prophecy button points to, or null when no link is marked.
  const [target, setTarget] = useState<string | null>(null);
  const [isPanelOpen, setPanelOpen] = useState(false);
  const [hasFeasts, setFeasts] = useState(false);
  const screen = useRef<HTMLDivElement>(null);
  const list = useRef<HTMLDivElement>(null);

  const { era, person, feast } = filters;
  const shown = useMemo(
    () => filterTimelineEvents(edits, era, person, feast),
    [edits, era, person, feast],
  );
  // Memoised for its identity as well: the step below is compared by reference, and a new array on
  // each render would put the place back to the first match.
  const matches = useMemo(() => searchTimelineEvents(shown, query), [shown, query]);
  // The place holds for these matches only: other ones begin at the first.
  const [step, setStep] = useState({ matches, position: 0 });
  const position = step.matches === matches ? step.position : 0;

  // The form hides the other details only while it is on view; out of sight it keeps its draft.
  const [editedId, setEditedId] = useState<string>();
  // Having an editedId isn't enough: with that card closed or filtered out, the other open cards
  // would stand empty and no form would be in sight.
  const isFormShown = shown.some(({ id }) => id === editedId && openIds.includes(id));

  const toggle = (id: string) =>
    setOpenIds((open) => (open.includes(id) ? open.filter((it) => it !== id) : [...open, id]));

  // Without a dependency list the handle is renewed after each render, so showEvent tests against
  // the events shown now.
  useImperativeHandle(ref, () => ({
    showEvent(id) {
      // A filtered-out event has no card to scroll to, so the filters give way. Those that let it
      // through are kept.
      if (!shown.some((event) => event.id === id)) setFilters(NO_FILTERS);
      toggle(id);
      // The card may come into the page only with the render that these updates cause, so the
      // scroll waits for the next frame.
      requestAnimationFrame(() => scrollTo(id));
    },
  }));

  function scrollTo(id: string): void {
    const card = list.current?.querySelector(`[data-event="${id}"]`);
    card?.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }

  function search(text: string): void {
    setQuery(text);
    // Searches here too, since matches still belongs to the previous text until the next render.
    // The card is already in the list, because a query doesn't remove any.
    const [first] = searchTimelineEvents(shown, text);
    if (first) scrollTo(first);
  }

  function goToMatch(next: number): void {
    // Wraps round at both ends. With 5 matches, 5 % 5 is 0, the first, and -1 % 5 stays -1, which
    // at() reads as the last. With no matches the remainder is NaN, at() finds nothing, and the
    // step ends here.
    const id = matches.at(next % matches.length);
    if (!id) return;
    // indexOf turns a position of -1 into the real one, such as 4 of 5 matches; the counter and
    // the 'current' mark need an index from 0 up.
    setStep({ matches, position: matches.indexOf(id) });
    scrollTo(id);
  }

  function clearAll(): void {
    setQuery('');
    setFilters(NO_FILTERS);
  }

  // Looked up among all events and not just the shown ones, as a filter may hide the target while
  // its link is still marked.
  const targetsOwn = TIMELINE_EVENTS.find(({ id }) => id === target)?.propheticOf;
  // Search marks win over prophecy marks, and the current match is tested before the others
  // because it is one of them. If A points to B and B to C, a press on A's button makes B the
  // target and marks all three: B itself, A that points to it, and C that B points to.
  function markOf({ id, propheticOf }: TimelineEvent) {
    if (id === matches[position]) return 'current';
    if (matches.includes(id)) return 'match';
    const isLinked = target && [id, propheticOf].includes(target);
    return isLinked || id === targetsOwn ? 'prophecy' : undefined;
  }

  return (
    <div ref={screen} className={styles.screen}>
      <FiltersPanel
        filters={filters}
        onFilters={(changes) => setFilters({ ...filters, ...changes })}
        isOpen={isPanelOpen}
        onClose={() => setPanelOpen(false)}
        onFeasts={() => setFeasts(true)}
        world={world}
      />
      <div className={styles.main}>
        <search className={styles.search}>
          <Button
            className={styles.filters}
            size="small"
            aria-expanded={isPanelOpen}
            onClick={() => setPanelOpen(!isPanelOpen)}
          >
            ☰ Filters
          </Button>
          <input
            type="search"
            data-testid="tl-search"
            aria-label="Search the timeline"
            placeholder="Search events, people, scripture..."
            value={query}
            onChange={({ target }) => search(target.value)}
          />
          {query.trim() && (
            <>
              <span role="status" data-found={matches.length > 0}>
                {matches.length > 0 ? `${position + 1} of ${matches.length}` : 'no matches'}
              </span>
              {matches.length === 0 && <LayerMatches query={query.trim()} onShow={onLayers} />}
              <button
                type="button"
                aria-label="Previous match"
                onClick={() => goToMatch(position - 1)}
              >
                ‹
              </button>
              <button type="button" aria-label="Next match" onClick={() => goToMatch(position + 1)}>
                ›
              </button>
            </>
          )}
        </search>
        <div ref={list} className={styles.list}>
          {shown.length === 0 && (
            <div className="qm-notice">
              <h3>Nothing matched that search</h3>
              <p>Try a person, a place, a scripture reference, or part of an event title.</p>
              <Button variant="outlined" onClick={clearAll}>
                Clear search and filters
              </Button>
            </div>
          )}
          {TIMELINE_ERAS.map(({ id: eraId, label, color }) => {
            // Keeps the order of the shown events within the era; an era left without events loses
            // its heading too.
            const events = shown.filter((event) => event.era === eraId);
            if (events.length === 0) return null;
            return (
              <section key={eraId} style={{ '--tone': color } as CSSProperties}>
                <h3 className={styles.era}>{label}</h3>
                {events.map((event) => (
                  <EventCard
                    key={event.id}
                    event={event}
                    color={color}
                    mark={markOf(event)}
                    isOpen={openIds.includes(event.id)}
                    onToggle={() => toggle(event.id)}
                    onProphecy={() =>
                      setTarget(event.propheticOf === target ? null : event.propheticOf)
                    }
                  >
                    {event.id === editedId ? (
                      <EventEditForm event={event} onClose={() => setEditedId(undefined)} />
                    ) : (
                      !isFormShown && (
                        <EventDetail
                          event={event}
                          isEdited={Object.hasOwn(edits, event.id)}
                          onEdit={() => setEditedId(event.id)}
                          onClose={() => toggle(event.id)}
                        />
                      )
                    )}
                  </EventCard>
                ))}
              </section>
            );
          })}
        </div>
      </div>
      <FeastPanel screen={screen} isOpen={hasFeasts} onClose={() => setFeasts(false)} />
    </div>
  );
}
