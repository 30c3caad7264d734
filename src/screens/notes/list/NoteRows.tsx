/*
 * Lists notes as rows with buttons to open, rename or delete them, and draws no more rows than
 * scrolling has asked for. `NoteRows` cuts the files to `count`, which doubles when a row near the
 * end is seen, and `useRowKeys` gives those rows keys that outlive a rename. Opening goes straight
 * to the notebook, while rename and delete go to the caller's `onOpen`.
 */
import { on } from '@contract/events';
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import NoteIcon from '@mui/icons-material/DescriptionOutlined';
import RenameIcon from '@mui/icons-material/DriveFileRenameOutline';
import { useEffect, useRef, useState } from 'react';
import type { NoteFile } from '@/store/notes/noteNames';
import type { OpenDialog } from '../dialogs/NotesDialogs';
import { useNotebook } from '../model/notebook';
import styles from './ListView.module.css';

const ROWS_AT_ONCE = 60;

const DATE = new Intl.DateTimeFormat();
const TIME = new Intl.DateTimeFormat(undefined, { hour: '2-digit', minute: '2-digit' });

/** Of thousands of notes, more are drawn as the end of the list comes into view. */
export function NoteRows({ files, onOpen }: { files: readonly NoteFile[]; onOpen: OpenDialog }) {
  const { open } = useNotebook();
  const [count, setCount] = useState(ROWS_AT_ONCE);
  const rows = useRef<HTMLUListElement>(null);
  const shown = files.slice(0, count);
  const keys = useRowKeys(shown);
  const hasMore = count < files.length;

  useEffect(() => {
    // With 60 rows drawn this is the one at index 30, so 29 more can be scrolled through while the
    // next ones are added.
    const nearEnd = rows.current?.children[count - ROWS_AT_ONCE / 2];
    if (!hasMore || !nearEnd || !rows.current?.lastElementChild) return;
    const observer = new IntersectionObserver((entries) => {
      // Set from the `count` of this effect, so two rows coming into view still double it once,
      // from 60 to 120.
      if (entries.some((entry) => entry.isIntersecting)) setCount(count * 2);
    });
    observer.observe(nearEnd);
    // A jump straight to the end can pass the other row without it ever being in view.
    observer.observe(rows.current.lastElementChild);
    return () => observer.disconnect();
  }, [count, hasMore]);

  return (
    <ul ref={rows} className={styles.rows}>
      {shown.map((file, at) => (
        <li key={keys[at]} className="qm-row" data-testid="nt-row">
          <button type="button" className={styles.open} onClick={() => open(file.fullPath)}>
            <NoteIcon fontSize="small" />
            <strong>{file.title}</strong>
            <small>
              {file.folder && `${file.folder}/ `}
              {`${formatTime(file.modified)}  •  ${formatSize(file.size)}`}
            </small>
          </button>
          <button
            type="button"
            className="qm-row-tools"
            title="Rename"
            aria-label={`Rename ${file.title}`}
            onClick={() => onOpen({ name: 'rename', path: file.fullPath })}
          >
            <RenameIcon fontSize="small" />
          </button>
          <button
            type="button"
            className="qm-row-tools"
            title="Delete (Shift-click for permanent)"
            aria-label={`Delete ${file.title}`}
            onClick={({ shiftKey }) =>
              onOpen({ name: 'delete', path: file.fullPath, isPermanent: shiftKey })
            }
          >
            <DeleteIcon fontSize="small" />
          </button>
        </li>
      ))}
    </ul>
  );
}

/** A note that gets another name keeps its row, and so the focus in it. */
function useRowKeys(files: readonly NoteFile[]): string[] {
  const [firstPaths] = useState(() => new Map<string, string>());
  useEffect(() => {
    // A note renamed from A to B and then to C is stored as C with A, so its key stays A through
    // both.
    return on('qm-note-mutated', ({ path, oldPath }) => {
      if (oldPath) firstPaths.set(path, firstPaths.get(oldPath) ?? oldPath);
    });
  }, [firstPaths]);
  const keys = new Set<string>();
  for (const { fullPath } of files) {
    let key = firstPaths.get(fullPath) ?? fullPath;
    // Another note may have the old name now.
    while (keys.has(key)) key += '+';
    keys.add(key);
  }
  // A set keeps the order of insertion and the keys are distinct, so `keys[at]` belongs to
  // `files[at]`.
  return [...keys];
}

export function formatTime(iso: string): string {
  // Intl formatters throw a RangeError on NaN, so a time that can't be parsed is shown as nothing.
  const time = Date.parse(iso);
  return Number.isNaN(time) ? '' : `${DATE.format(time)} ${TIME.format(time)}`;
}

/**
 * 1023 gives "1023 B", 1536 gives "1.5 KB" and 1048576 gives "1.0 MB".
 */
function formatSize(bytes: number): string {
  if (bytes < 1024) return `${bytes} B`;
  return bytes < 1024 ** 2
    ? `${(bytes / 1024).toFixed(1)} KB`
    : `${(bytes / 1024 ** 2).toFixed(1)} MB`;
}
