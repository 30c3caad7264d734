/*
 * Switches one screen between the biblical timeline, the world events, the layers and the user's
 * own timelines. The state here ranks them: a timeline that is found comes first, then the layers,
 * then the world, and the biblical view when none of these is on. That view stays mounted inside
 * Activity, so its filters, search and open cards outlast a visit to another view. The dialogs
 * stand beside the views and depend on state of their own.
 */
import type { WorldEvent } from '@contract/timeline';
import TimelineIcon from '@mui/icons-material/Timeline';
import { Activity, useCallback, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { showMade } from '@/kit/showMade';
import { useTabTitle } from '@/kit/useTabTitle';
import { customTimelines } from '@/store/customTimelines';
import { useStored } from '@/store/storedValue';
import { BiblicalView, type BiblicalViewHandle } from './biblical/BiblicalView';
import { CustomTimelineView } from './custom/CustomTimelineView';
import { type EditedEntry, EntryDialog } from './custom/EntryDialog';
import { NewTimelineDialog } from './custom/NewTimelineDialog';
import { SummaryDialog, type SummaryItem } from './encyclopedia/SummaryDialog';
import { LayersView } from './layers/LayersView';
import styles from './TimelineScreen.module.css';
import { useWorldEvents } from './world/useWorldEvents';
import { WorldEventsView } from './world/WorldEventsView';

export default function TimelineScreen({ navigationData, panelTabId }: ScreenProps<'TIMELINE'>) {
  const timelines = useStored(customTimelines);
  // Holds the id, not the timeline, so that each render looks up its present content in the store.
  const [timelineId, setTimelineId] = useState<string>();
  const [isLayers, setLayers] = useState(false);
  const [layerQuery, setLayerQuery] = useState('');
  const [isWorld, setWorld] = useState(false);
  // Kept here and not in the world view, because showBiblicalEvent has to end the comparison.
  const [isComparing, setComparing] = useState(false);
  const [isNaming, setNaming] = useState(false);
  // Its form outlives the timeline, which another device may delete meanwhile.
  const [edited, setEdited] = useState<EditedEntry>();
  // Narrows the search for a saved entry's card to this screen.
  const screen = useRef<HTMLDivElement>(null);
  const [item, setItem] = useState<SummaryItem | null>(null);
  // The world view and the filters of the biblical view get this same object, so a choice made in
  // one holds in the other.
  const world = useWorldEvents(isWorld);
  const biblical = useRef<BiblicalViewHandle>(null);

  // Each request opens its timeline once, if there still is one.
  useLayoutEffect(() => {
    const asked = navigationData?.openTimelineId;
    // Reads the store directly: with the timelines as a dependency, each change to them would open
    // the requested one again.
    const found = customTimelines.get().find(({ id }) => id === asked);
    if (found) setTimelineId(found.id);
  }, [navigationData]);

  // Undefined once the timeline is deleted; the screen then falls back to the view that the flags
  // name.
  const timeline = timelines.find(({ id }) => id === timelineId);
  const isBiblical = !timeline && !isLayers && !isWorld;
  useTabTitle(panelTabId, timeline?.title ?? (isLayers ? 'Layers' : isWorld ? 'World' : undefined));

  function showBiblical(): void {
    setTimelineId(undefined);
    setLayers(false);
    setWorld(false);
  }

  function showWorld(): void {
    showBiblical();
    // isWorld is still the value of this render, and the later set wins over the false from
    // showBiblical. So a click opens the view, and a click while it is open leads back to the
    // biblical one.
    setWorld(!isWorld);
    world.switchOn();
  }

  function showLayers(): void {
    setTimelineId(undefined);
    setWorld(false);
    setLayers(!isLayers);
    // Drops the query of an earlier searchLayers, so the button opens the layers without a search.
    setLayerQuery('');
  }

  // Comes from the biblical view, which is visible only while no other view is chosen, so there is
  // nothing else to switch off.
  function searchLayers(query: string): void {
    setLayers(true);
    setLayerQuery(query);
  }

  function showTimeline(id: string): void {
    setLayers(false);
    setTimelineId(id);
  }

  // The dialog takes items of several kinds, so the event is given its layer here.
  const openWorldEvent = useCallback(
    (event: WorldEvent) => setItem({ ...event, layer: 'world' }),
    [],
  );
  // The world view calls this, and it shows only without a timeline and layers; so these two flags
  // are all that must be cleared.
  const showBiblicalEvent = useCallback((id: string) => {
    // The list can be scrolled only once it is on view.
    flushSync(() => {
      setComparing(false);
      setWorld(false);
    });
    // React takes down the effects of a hidden Activity, and with them this handle. It is there
    // again only after the flush above.
    biblical.current?.showEvent(id);
  }, []);

  const choices = (
    <>
      <button
        type="button"
        className="qm-choice"
        data-testid="tl-biblical"
        aria-pressed={isBiblical}
        onClick={showBiblical}
      >
        <TimelineIcon fontSize="inherit" /> Biblical Timeline
      </button>
      <button
        type="button"
        data-testid="tl-world"
        className={`qm-choice ${styles.world}`}
        aria-pressed={isWorld}
        onClick={showWorld}
      >
        World
      </button>
      <button
        type="button"
        className="qm-choice"
        data-testid="tl-layers"
        aria-pressed={isLayers}
        onClick={showLayers}
      >
        Layers
      </button>
      {timelines.map(({ id, title }) => (
        <button
          key={id}
          type="button"
          className={`qm-choice ${styles.custom}`}
          title={title}
          aria-pressed={id === timeline?.id}
          onClick={() => showTimeline(id)}
        >
          {title}
        </button>
      ))}
      <button type="button" className="qm-button" onClick={() => setNaming(true)}>
        + New
      </button>
    </>
  );

  return (
    <div ref={screen} className={styles.screen}>
      <ScreenHead title="Timeline" tour="TIMELINE">
        {choices}
      </ScreenHead>
      <div className={styles.content}>
        {timeline && (
          <CustomTimelineView
            key={timeline.id}
            timeline={timeline}
            onEdit={(entryId) => setEdited({ timeline, entryId })}
          />
        )}
        {!timeline && isLayers && <LayersView query={layerQuery} />}
        {!timeline && !isLayers && isWorld && (
          <WorldEventsView
            world={world}
            isComparing={isComparing}
            onCompare={setComparing}
            onOpen={openWorldEvent}
            onBiblicalEvent={showBiblicalEvent}
          />
        )}
        <Activity mode={isBiblical ? 'visible' : 'hidden'}>
          <BiblicalView ref={biblical} world={world} onLayers={searchLayers} />
        </Activity>
      </div>
      {item && <SummaryDialog item={item} onClose={() => setItem(null)} />}
      {edited && (
        <EntryDialog
          {...edited}
          onClose={() => setEdited(undefined)}
          onSave={(id) => showMade(screen.current, `[data-event="${id}"] [aria-expanded]`)}
        />
      )}
      {isNaming && <NewTimelineDialog onClose={() => setNaming(false)} onCreated={showTimeline} />}
    </div>
  );
}
