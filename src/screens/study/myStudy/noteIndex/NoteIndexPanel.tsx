/*
 * Shows the user's notes as a list that can be searched and filtered, and from which a note can be
 * opened or put into a study sheet. The hook at the bottom reads the entries each time the tab
 * comes into view. The panel holds the chosen kinds, the tag and the typed search, and derives the
 * visible rows from them without changing the entries. The numbers on the chips and tags count all
 * entries, so they stay the same while a filter is on.
 */
import { plural } from '@core/text/plural';
import { TextField } from '@mui/material';
import { type CSSProperties, memo, useDeferredValue, useEffect, useMemo, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { useTabVisible } from '@/kit/tabVisible';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { ToneChip } from '../ToneChip';
import styles from './NoteIndexPanel.module.css';
import {
  buildNoteIndex,
  countTags,
  filterNotes,
  NOTE_INDEX_KINDS,
  type NoteIndexEntry,
  type NoteKind,
  toSheetItem,
} from './noteIndex';

const ROW_HEIGHT = 62;
const KINDS = Object.keys(NOTE_INDEX_KINDS) as NoteKind[];

/**
 * Made once for the module, because setting up an Intl formatter costs far more than using it, and
 * each dated row needs one.
 */
const dates = new Intl.DateTimeFormat();

/** Every note that the user has written anywhere. */
export function NoteIndexPanel() {
  const { entries, isLoading } = useNoteIndex();
  // An empty list means no limit by kind, as null does for the tag, so the panel starts with every
  // note shown.
  const [kinds, setKinds] = useState<readonly NoteKind[]>([]);
  const [tag, setTag] = useState<string | null>(null);
  const [typed, setTyped] = useState('');

  // The field shows each keystroke at once, while the filtering follows at a lower priority and so
  // doesn't hold up typing in a long index.
  const search = useDeferredValue(typed);
  const tags = useMemo(() => countTags(entries), [entries]);
  const shown = useMemo(
    () => filterNotes(entries, { kinds, tag, search }),
    [entries, kinds, tag, search],
  );

  function toggle(kind: NoteKind): void {
    // Builds a new array, because React and the memo above compare by identity. With margin and
    // note chosen, toggling margin leaves note alone; toggling library then gives note and
    // library.
    setKinds(kinds.includes(kind) ? kinds.filter((it) => it !== kind) : [...kinds, kind]);
  }

  return (
    <section className={styles.panel}>
      <h3>
        Note index · {plural(entries.length, 'note')}
        {isLoading && ' · reading files…'}
      </h3>
      <TextField
        size="small"
        type="search"
        placeholder="Search every note…"
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
        slotProps={{ htmlInput: { 'aria-label': 'Search every note' } }}
      />
      <div className={styles.chips}>
        {KINDS.map((kind) => (
          <ToneChip
            key={kind}
            isOn={kinds.includes(kind)}
            tone={NOTE_INDEX_KINDS[kind].color}
            ground={NOTE_INDEX_KINDS[kind].background}
            onClick={() => toggle(kind)}
          >
            {NOTE_INDEX_KINDS[kind].label} {entries.filter((it) => it.kind === kind).length}
          </ToneChip>
        ))}
      </div>
      {tags.length > 0 && (
        <div className={styles.tags}>
          {tags.map(([name, count]) => (
            <button
              key={name}
              type="button"
              aria-pressed={name === tag}
              onClick={() => setTag(name === tag ? null : name)}
            >
              #{name} {count}
            </button>
          ))}
        </div>
      )}
      <p role="status" className={styles.count}>
        Showing {shown.length} of {entries.length}
      </p>
      <div className={styles.list}>
        <LongList items={shown} rowHeight={ROW_HEIGHT}>
          {(entry) => <NoteRow key={entry.id} entry={entry} />}
        </LongList>
        {!isLoading && shown.length === 0 && (
          <p className="qm-notice">
            {entries.length > 0
              ? 'No notes match that filter.'
              : 'No notes yet. Notes from the margins, library books, the dialectical view, and the Notes module all appear here.'}
          </p>
        )}
      </div>
    </section>
  );
}

/**
 * Filtering passes the same entry objects on, so memo spares a row that stays in the list from
 * being drawn again.
 */
const NoteRow = memo(({ entry }: { entry: NoteIndexEntry }) => {
  // A time of 0 means that none is known, and leaves the date out of the row.
  const { kind, line, where, time, open } = entry;
  const { label, color, background } = NOTE_INDEX_KINDS[kind];
  return (
    <div className={styles.row}>
      <button
        type="button"
        className={styles.note}
        disabled={!canOpenScreen(open.module)}
        onClick={() => openScreen(open.module, open.data ?? undefined)}
      >
        <span style={{ '--tone': color, '--ground': background } as CSSProperties}>{label}</span>
        <strong>{line || '(empty note)'}</strong>
        <small>
          {where}
          {time > 0 && `  ·  ${dates.format(time)}`}
        </small>
      </button>
      {canOpenScreen('STUDY SHEETS') && (
        <button
          type="button"
          className={styles.sheet}
          title="Add to a study sheet"
          aria-label="Add to sheet"
          onClick={() => requestAddToSheet(toSheetItem(entry))}
        >
          + sheet
        </button>
      )}
    </div>
  );
});

/** Built anew whenever it comes into view. */
function useNoteIndex() {
  const [entries, setEntries] = useState<NoteIndexEntry[]>([]);
  const [isLoading, setLoading] = useState(true);
  const isVisible = useTabVisible();

  useEffect(() => {
    if (!isVisible) return;
    // Belongs to this run of the effect alone. Once the cleanup has cleared it, a slow read that
    // ends later can no longer change the list or the loading mark of the run after it.
    let isLatest = true;
    setLoading(true);
    // What is on screen stays until all of it has been read again.
    const onPartial = (partial: NoteIndexEntry[]) =>
      isLatest && setEntries((last) => (last.length > partial.length ? last : partial));
    // The full result replaces the list even when it is shorter, so deleted notes vanish. A
    // partial one gives way to a longer list: 120 short notes don't displace 500 entries on
    // screen, but fill an empty panel at once.
    buildNoteIndex(onPartial)
      .then((all) => isLatest && setEntries(all))
      .finally(() => isLatest && setLoading(false));
    return () => {
      isLatest = false;
    };
  }, [isVisible]);

  return { entries, isLoading };
}
