/*
 * Shows the timeline layers with their switches, a search and the entries grouped by century.
 * `useLayers` supplies the merged entries of the layers that are on; the query and the disputed
 * switch narrow them, and the rest is grouped and drawn as cards. Which layers are on is stored,
 * while the query, open cards and open forms live in this component and are lost when it goes.
 */
import { marks } from '@contract/marks';
import { TIMELINE_LAYERS_FILE } from '@contract/timeline';
import { type CSSProperties, useCallback, useMemo, useState } from 'react';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { SummaryDialog } from '../encyclopedia/SummaryDialog';
import { groupByCentury } from '../years';
import { LayerEntryCard } from './LayerEntryCard';
import styles from './LayersView.module.css';
import { layerColor, type ShownEntry, searchEntries, switchLayer } from './layers';
import { useLayers } from './useLayers';

interface Props {
  /** What its search begins with. */
  query: string;
}

export function LayersView(props: Props) {
  return (
    <div className={styles.view} data-testid="tl-layers-view">
      <h2>Timeline layers</h2>
      <p>
        Separate data layers, each cited to a library book or a public-domain source. Switch them on
        one at a time; your own timelines are not touched.
      </p>
      <ContentGate needs={{ path: TIMELINE_LAYERS_FILE, name: 'The set of timeline layers' }}>
        <Layers {...props} />
      </ContentGate>
    </div>
  );
}

function Layers(props: Props) {
  const { layers, on, shown } = useLayers();
  // The prop gives only the first value; a later change to it does not replace what was typed.
  const [query, setQuery] = useState(props.query);
  const [isDisputedOnly, setDisputedOnly] = useState(false);
  // Open cards and open forms are kept apart, so a form can end while its card stays open. Ids of
  // entries filtered out remain, and those cards come back as they were.
  const [openIds, setOpenIds] = useState<ReadonlySet<string>>(new Set());
  const [editedIds, setEditedIds] = useState<ReadonlySet<string>>(new Set());
  const [item, setItem] = useState<ShownEntry | null>(null);

  // Opening a card leaves this list the same object, so neither the search nor the grouping runs
  // again.
  const entries = useMemo(
    () => searchEntries(shown, query, isDisputedOnly),
    [shown, query, isDisputedOnly],
  );
  // The entries arrive sorted by year from `mergeLayers`, and the search keeps that order.
  const centuries = useMemo(() => groupByCentury(entries), [entries]);

  const toggle = useCallback((id: string) => {
    setOpenIds((open) => {
      // Copied because React takes the same set for no change and would not draw again.
      const next = new Set(open);
      // `delete` returns true if the id was there: with "a" open, toggling "a" leaves none,
      // toggling "b" leaves both.
      if (!next.delete(id)) next.add(id);
      return next;
    });
  }, []);
  const edit = useCallback((id: string) => {
    setEditedIds((edited) => new Set([...edited, id]));
    // The form is drawn in the open part of the card, so editing has to open the card too.
    setOpenIds((open) => new Set([...open, id]));
  }, []);
  const endEdit = useCallback((id: string) => {
    setEditedIds((edited) => new Set([...edited].filter((other) => other !== id)));
  }, []);

  // Null means the list failed to load, undefined that it is still loading. This return must stay
  // below the hooks, which React needs in the same order on each drawing.
  if (layers === null) return <LoadFailure>The timeline layers could not be loaded.</LoadFailure>;

  const status = () => {
    if (!layers) return 'Loading...';
    // Counts what is left after the search, so layers that are on can still give "0 entries".
    if (on.length > 0) return entries.length === 1 ? '1 entry' : `${entries.length} entries`;
    return <span data-testid="layers-empty">No layer is on. Choose one above.</span>;
  };

  return (
    <>
      <div className={styles.toggles}>
        {layers?.map(({ id, label, count }) => (
          <button
            key={id}
            type="button"
            data-testid={`layer-toggle-${id}`}
            data-active={on.includes(id)}
            aria-pressed={on.includes(id)}
            style={{ '--tone': layerColor(id) } as CSSProperties}
            onClick={() => switchLayer(id)}
          >
            {label} ({count})
          </button>
        ))}
        <button
          type="button"
          data-testid="layer-disputed"
          aria-pressed={isDisputedOnly}
          style={{ '--tone': '#B45309' } as CSSProperties}
          onClick={() => setDisputedOnly(!isDisputedOnly)}
        >
          Disputed only
        </button>
      </div>
      <input
        type="search"
        data-testid="layer-search"
        aria-label="Search the layers"
        placeholder="Search the layers..."
        value={query}
        onChange={({ target }) => setQuery(target.value)}
      />
      <p role="status">{status()}</p>
      {centuries.map(({ start, label, items }) => (
        <section key={start} {...{ [marks.matches]: '' }}>
          <h3>{label}</h3>
          {items.map((entry) => (
            <LayerEntryCard
              key={entry.id}
              entry={entry}
              isOpen={openIds.has(entry.id)}
              isFormOpen={editedIds.has(entry.id)}
              onToggle={toggle}
              onEdit={edit}
              onEditEnd={endEdit}
              onSummary={setItem}
            />
          ))}
        </section>
      ))}
      {item && <SummaryDialog item={item} onClose={() => setItem(null)} />}
    </>
  );
}
