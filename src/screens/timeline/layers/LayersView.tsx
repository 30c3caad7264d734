import { TIMELINE_LAYERS_FILE } from '@contract/timeline';
import { type CSSProperties, useCallback, useMemo, useState } from 'react';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { useFormDraft } from '@/kit/formDraft';
import { SummaryDialog } from '../encyclopedia/SummaryDialog';
import { groupByCentury } from '../years';
import { LayerEntryCard } from './LayerEntryCard';
import styles from './LayersView.module.css';
import { type LayerEdit, layerColor, type ShownEntry, searchEntries, switchLayer } from './layers';
import { useLayers } from './useLayers';

export function LayersView() {
  return (
    <div className={styles.view} data-testid="tl-layers-view">
      <h2>Timeline layers</h2>
      <p>
        Separate data layers, each cited to a library book or a public-domain source. Switch them on
        one at a time; your own timelines are not touched.
      </p>
      <ContentGate needs={{ path: TIMELINE_LAYERS_FILE, name: 'The set of timeline layers' }}>
        <Layers />
      </ContentGate>
    </div>
  );
}

function Layers() {
  const { layers, on, shown } = useLayers();
  const [query, setQuery] = useState('');
  const [isDisputedOnly, setDisputedOnly] = useState(false);
  const [openIds, setOpenIds] = useState<ReadonlySet<string>>(new Set());
  // They outlive their forms, whose cards may be closed or filtered away.
  const [drafts, setDrafts] = useFormDraft<Record<string, LayerEdit>>('timeline layers', {});
  const [item, setItem] = useState<ShownEntry | null>(null);

  const entries = useMemo(
    () => searchEntries(shown, query, isDisputedOnly),
    [shown, query, isDisputedOnly],
  );
  const centuries = useMemo(() => groupByCentury(entries), [entries]);

  const toggle = useCallback((id: string) => {
    setOpenIds((open) => {
      const next = new Set(open);
      if (!next.delete(id)) next.add(id);
      return next;
    });
  }, []);
  const edit = useCallback(
    ({ id, title = '', summary = '', userNotes = '' }: ShownEntry) => {
      setDrafts((drafts) => ({ [id]: { title, summary, userNotes }, ...drafts }));
      setOpenIds((open) => new Set([...open, id]));
    },
    [setDrafts],
  );
  const changeDraft = useCallback(
    (id: string, draft: LayerEdit | null) => {
      setDrafts(({ [id]: _replaced, ...others }) => (draft ? { ...others, [id]: draft } : others));
    },
    [setDrafts],
  );

  if (layers === null) return <LoadFailure>The timeline layers could not be loaded.</LoadFailure>;

  const status = () => {
    if (!layers) return 'Loading...';
    if (on.length > 0) return `${entries.length} entries`;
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
        <section key={start}>
          <h3>{label}</h3>
          {items.map((entry) => (
            <LayerEntryCard
              key={entry.id}
              entry={entry}
              isOpen={openIds.has(entry.id)}
              draft={drafts[entry.id]}
              onToggle={toggle}
              onEdit={edit}
              onDraft={changeDraft}
              onSummary={setItem}
            />
          ))}
        </section>
      ))}
      {item && <SummaryDialog item={item} onClose={() => setItem(null)} />}
    </>
  );
}
