/*
 * Switches between the overview of lists and the drill of one list. The drill state holds just an
 * id, a place and the scores; list and verse are looked up from these at each render, and if
 * either is not found, the lists are shown. A drill begins from the saved place, from a click on a
 * list, or from a request made elsewhere in the app. Each completed verse adds its score and moves
 * the place on.
 */
import { on, type PageEvents } from '@contract/events';
import { isPlainObject } from '@core/isPlainObject';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { showMade } from '@/kit/showMade';
import { useTabPlace } from '@/kit/useTabPlace';
import {
  memoryLists,
  memoryVerseIndex,
  readMemoryLists,
  takeMemoryListRequest,
  versesIn,
} from '@/store/memoryLists';
import { useStored } from '@/store/storedValue';
import { DrillView } from './DrillView';
import { MEMORY_LEVELS, type MemoryLevel } from './drill';
import { ListsView } from './ListsView';
import { withBuiltIn } from './lists';
import styles from './MemorizeScreen.module.css';
import { NewListDialog } from './NewListDialog';
import { recordMemoryProgress } from './progress';

/** The list that is being learned. */
interface Drill {
  listId: string;
  /**
   * Counted from 0 among the verses of the list.
   */
  index: number;
  /** Since the list was opened, in per cent. */
  scores: number[];
}

export default function MemorizeScreen(props: ScreenProps<'MEMORIZE'>) {
  const lists = withBuiltIn(useStored(memoryLists));
  // Passed as a function, so that the saved place is read at the first render only.
  const [drill, setDrill] = useState(() => savedDrill(props.savedPlace?.()));
  const [level, setLevel] = useState(MEMORY_LEVELS[1] as MemoryLevel);
  const [isAdding, setAdding] = useState(false);

  useTabPlace(props, drill ? { listId: drill.listId, index: drill.index } : undefined);

  // The id may come from a saved place whose list is gone by now. Then there are no verses to
  // show, and the lists appear.
  const list = drill ? lists[drill.listId] : undefined;
  const verses = versesIn(list);
  const verse = drill && verses[drill.index];

  const screen = useRef<HTMLDivElement>(null);
  // Where the lists were scrolled to when one was opened. It is a ref, because a change of it
  // needs no new render.
  const topOfLists = useRef(0);
  const isLearning = !!verse;
  // A layout effect runs before the browser paints, so the user does not see the new view at the
  // old scroll position. It depends on isLearning alone: going from verse to verse does not scroll
  // to the top.
  useLayoutEffect(() => {
    screen.current?.scrollTo(0, isLearning ? 0 : topOfLists.current);
  }, [isLearning]);

  function openList(listId: string, index = 0): void {
    // A request can arrive in the middle of a drill. The scroll position is then that of the
    // drill, and must not replace the one kept for the lists.
    if (!isLearning) topOfLists.current = screen.current?.scrollTop ?? 0;
    setDrill({ listId, index, scores: [] });
  }

  /** What the Bible or My Study asks for. Another tab with this screen may have taken the request. */
  const openRequested = useEffectEvent((asked?: PageEvents['qm-memory-added']) => {
    const request = takeMemoryListRequest() ?? (asked?.list ? asked : undefined);
    if (!request) return;
    // A list that is not in the store opens at its first verse.
    const own = readMemoryLists()[request.list];
    openList(request.list, own ? memoryVerseIndex(own, request) : 0);
  });
  // Takes a request that was made before this screen was there; the listener below hears of those
  // that come later.
  useLayoutEffect(() => openRequested(), []);
  useEffect(() => on('qm-memory-added', openRequested), []);

  function complete(score: number): void {
    if (!drill) return;
    const { listId, index, scores } = drill;
    // On the last verse the place stays: with 5 verses, index 4 gives min(5, 4) = 4. The same
    // verse comes again, and its score is added all the same.
    const next = Math.min(index + 1, verses.length - 1);
    setDrill({ listId, index: next, scores: [...scores, score] });
  }

  return (
    <div ref={screen} className={`qm-page ${styles.screen}`}>
      {drill && list && verse ? (
        <DrillView
          title={list.title}
          verseKey={`${drill.listId} ${drill.index} ${verse.ref}`}
          verse={verse}
          index={drill.index}
          verseCount={verses.length}
          scores={drill.scores}
          level={level}
          onLevel={setLevel}
          onScore={(score) => recordMemoryProgress(drill.listId, drill.index, score)}
          onComplete={complete}
          onPrevious={() => setDrill({ ...drill, index: drill.index - 1 })}
          onClose={() => setDrill(null)}
        />
      ) : (
        <ListsView lists={lists} onOpen={openList} onNew={() => setAdding(true)} />
      )}
      <NewListDialog
        isOpen={isAdding}
        onClose={() => setAdding(false)}
        onSave={(id) => showMade(screen.current, `[data-list="${id}"] button`)}
      />
    </div>
  );
}

/**
 * What was saved can have any shape, so it is checked here. Whether the list has a verse at that
 * index is not: the screen finds none, and shows the lists.
 */
function savedDrill(place: unknown): Drill | null {
  const { listId, index } = isPlainObject(place) ? place : {};
  const isDrill = typeof listId === 'string' && Number.isInteger(index);
  return isDrill ? { listId, index: Number(index), scores: [] } : null;
}
