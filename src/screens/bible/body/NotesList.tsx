import type { BacklinkEntry } from '@contract/notes';
import { useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import { hasRoomForSides } from '@/kit/paneWidth';
import { END_OF_CHAPTER } from '@/store/noteText/backlinkIndex';
import { useReader } from '../reader';
import styles from './NotesList.module.css';

/** With the gap before it. */
const LIST_PX = 276;
const CROSS_REFS_PX = 252;
/** The edges of the text, and the narrowest line that can be read well. */
const EDGES_PX = 160;

/** Whether the list of notes has its place beside the text. In a narrow pane it stands above. */
export function useNotesBeside(): boolean {
  const { paneWidth, layers, marginNotes, crossRefs } = useReader();
  const margins = (crossRefs ? CROSS_REFS_PX : 0) + (layers.margins ? marginNotes.width : 0);
  return hasRoomForSides(paneWidth, LIST_PX, EDGES_PX + margins);
}

/** The user's notes that cite this chapter. */
export function NotesList({ isBeside }: { isBeside: boolean }) {
  const notes = useReader().verseNotes.citations;
  const [isExpanded, setExpanded] = useState(true);
  if (notes.length === 0) return null;

  const [hide, show] = isBeside ? '›‹' : '▾▸';

  return (
    <aside
      className={styles.list}
      data-testid="bible-backlinks"
      data-backlinks={isBeside ? 'beside' : 'above'}
    >
      <header>
        {(isExpanded || !isBeside) && (
          <b>
            <Emoji>📝</Emoji> Notes ({notes.length})
          </b>
        )}
        <button
          type="button"
          aria-label={isExpanded ? 'Hide the notes list' : 'Show the notes list'}
          aria-expanded={isExpanded}
          onClick={() => setExpanded(!isExpanded)}
        >
          {isExpanded ? hide : show}
        </button>
      </header>
      {isExpanded && <Citations />}
    </aside>
  );
}

/** In the order of the verses that they cite; each opens in Notes. */
export function Citations({ onOpen }: { onOpen?(): void }) {
  const { verseNotes } = useReader();
  return verseNotes.citations
    .toSorted((a, b) => (a.verse ?? 0) - (b.verse ?? 0))
    .map((note, order) => (
      <button
        // biome-ignore lint/suspicious/noArrayIndexKey: a note may cite one verse twice.
        key={order}
        type="button"
        className={styles.note}
        onClick={() => {
          onOpen?.();
          verseNotes.openNoteInNotes(note.notePath);
        }}
      >
        <small>{versesCited(note)}</small> {note.noteTitle}
      </button>
    ));
}

function versesCited({ verse, verseEnd }: BacklinkEntry): string {
  if (!verse) return 'ch';
  if (!verseEnd) return `v${verse}`;
  return `v${verse}–${verseEnd === END_OF_CHAPTER ? 'end' : verseEnd}`;
}
