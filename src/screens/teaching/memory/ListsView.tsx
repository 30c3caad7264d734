/*
 * Shows the memory lists in groups by category, each as a card, with a button for a new one. The
 * lists come from the parent, which also handles opening and creating, while the progress is read
 * from its store here. Deleting goes to the store directly, wrapped in an offer to undo.
 */
import { Button } from '@mui/material';
import { ScreenHead } from '@/kit/ScreenHead';
import { withUndo } from '@/kit/withUndo';
import type { MemoryList } from '@/store/memoryLists';
import { useStored } from '@/store/storedValue';
import { byCategory, deleteMemoryList } from './lists';
import styles from './MemorizeScreen.module.css';
import { MemoryListCard } from './MemoryListCard';
import { memoryProgress } from './progress';

interface Props {
  /**
   * By the id of the list, which onOpen hands back.
   */
  lists: Record<string, MemoryList>;
  onOpen(listId: string): void;
  onNew(): void;
}

/**
 * Only a list marked isCustom gets an onDelete. The card shows no delete button without one, so
 * the other lists cannot be deleted here.
 */
export function ListsView({ lists, onOpen, onNew }: Props) {
  // Read once for all cards: each finds its own part by its listId.
  const progress = useStored(memoryProgress);
  return (
    <>
      <ScreenHead
        title="Scripture Memorization"
        note="Master God's Word through fill-in-the-blank flashcards"
        tour="MEMORIZE"
      >
        <Button size="small" variant="contained" data-testid="mem-new-list" onClick={onNew}>
          + New List
        </Button>
      </ScreenHead>
      <div className={styles.lists}>
        {byCategory(lists).map(([category, group]) => (
          <section key={category} aria-label={category}>
            <h2>{category}</h2>
            <div className={styles.cards}>
              {group.map(([id, list]) => (
                <MemoryListCard
                  key={id}
                  list={list}
                  listId={id}
                  progress={progress}
                  onClick={() => onOpen(id)}
                  onDelete={
                    list.isCustom
                      ? () => withUndo('List deleted', () => deleteMemoryList(id))
                      : undefined
                  }
                />
              ))}
            </div>
          </section>
        ))}
      </div>
    </>
  );
}
