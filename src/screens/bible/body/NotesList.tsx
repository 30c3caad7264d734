import { on } from '@contract/events';
import type { BacklinkEntry } from '@contract/notes';
import { useState, useSyncExternalStore } from 'react';
import { hasRoomForSides } from '@/kit/paneWidth';
import { kvStore } from '@/store/kvStore';
import { BIBLE_BACKLINKS_KEY, readBibleBacklinks } from '@/store/noteText/bibleBacklinks';
import { onKeysChanged } from '@/store/storedValue';
import { useReader } from '../reader';
import styles from './NotesList.module.css';

const WIDTH_PX = 260;
const GAP_PX = 16;

/** The user's notes that cite this chapter: beside the text, or above it in a narrow pane. */
export function NotesList() {
  const { reference, paneWidth, screen } = useReader();
  const notes = useSyncExternalStore(
    followBacklinks,
    () => readBibleBacklinks()[`${reference.book} ${reference.chapter}`],
  );
  const [isExpanded, setExpanded] = useState(true);
  if (!notes?.length) return null;

  const isBeside = hasRoomForSides(paneWidth, WIDTH_PX, GAP_PX);
  const [hide, show] = isBeside ? '›‹' : '▾▸';

  function openNote(path: string): void {
    kvStore.setItem('qm_notes_last_open', path);
    screen.onNavigate('NOTES', { openNotePath: path, _ts: Date.now() });
  }

  return (
    <aside
      className={styles.list}
      data-testid="bible-backlinks"
      data-backlinks={isBeside ? 'beside' : 'above'}
    >
      <header>
        {(isExpanded || !isBeside) && <b>📝 Notes ({notes.length})</b>}
        <button
          type="button"
          aria-label={isExpanded ? 'Hide the notes list' : 'Show the notes list'}
          aria-expanded={isExpanded}
          onClick={() => setExpanded(!isExpanded)}
        >
          {isExpanded ? hide : show}
        </button>
      </header>
      {isExpanded &&
        notes
          .toSorted((a, b) => (a.verse ?? 0) - (b.verse ?? 0))
          .map((note, order) => (
            <button
              // biome-ignore lint/suspicious/noArrayIndexKey: a note may cite one verse twice.
              key={order}
              type="button"
              className={styles.note}
              onClick={() => openNote(note.notePath)}
            >
              <small>{versesCited(note)}</small> {note.noteTitle}
            </button>
          ))}
    </aside>
  );
}

function versesCited({ verse, verseEnd }: BacklinkEntry): string {
  if (!verse) return 'ch';
  return verseEnd ? `v${verse}–${verseEnd}` : `v${verse}`;
}

function followBacklinks(changed: () => void): () => void {
  const stops = [
    on('qm-bible-backlinks-changed', changed),
    onKeysChanged((key) => key.startsWith(BIBLE_BACKLINKS_KEY), changed),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
