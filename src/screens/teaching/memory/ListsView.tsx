import { Button } from '@mui/material';
import { useState } from 'react';
import { TourLink } from '@/kit/tours/TourLink';
import { UndoNotice } from '@/kit/UndoNotice';
import type { MemoryList } from '@/store/memoryLists';
import { useStored } from '@/store/storedValue';
import { byCategory, deleteMemoryList } from './lists';
import styles from './MemorizeScreen.module.css';
import { MemoryListCard } from './MemoryListCard';
import { memoryProgress } from './progress';

interface Props {
  lists: Record<string, MemoryList>;
  onOpen(listId: string): void;
  onNew(): void;
}

export function ListsView({ lists, onOpen, onNew }: Props) {
  const progress = useStored(memoryProgress);
  const [deleted, setDeleted] = useState<{ id: string; bringBack(): void } | null>(null);
  return (
    <div className={styles.lists}>
      <header>
        <div>
          <h1>Scripture Memorization</h1>
          <p>Master God's Word through fill-in-the-blank flashcards</p>
        </div>
        <div className={styles.actions}>
          <TourLink module="MEMORIZE" tone="light" />
          <Button variant="contained" data-testid="mem-new-list" onClick={onNew}>
            + New List
          </Button>
        </div>
      </header>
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
                    ? () => setDeleted({ id, bringBack: deleteMemoryList(id) })
                    : undefined
                }
              />
            ))}
          </div>
        </section>
      ))}
      {deleted && (
        <UndoNotice
          key={deleted.id}
          message="List deleted"
          onUndo={() => {
            deleted.bringBack();
            setDeleted(null);
          }}
          onClose={() => setDeleted(null)}
        />
      )}
    </div>
  );
}
