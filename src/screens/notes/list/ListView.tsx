/*
 * Shows the list screen of the notes: the folder panel except on mobile, the tags with their
 * counts, and the rows that pass the tag filter. Files and notes come from the notebook's list and
 * the filter from its view, so the choice of tags is not state of this component. The tag index is
 * worked out from the notes and then used both for the buttons and for filtering. A missing folder
 * or an empty result puts a notice in place of the rows.
 */
import { plural } from '@core/text/plural';
import NotesIcon from '@mui/icons-material/EditNote';
import FolderGoneIcon from '@mui/icons-material/FolderOffOutlined';
import TagIcon from '@mui/icons-material/LocalOfferOutlined';
import Button from '@mui/material/Button';
import { useMemo } from 'react';
import { isMobileNotes, isNotesFolderSynced, notesFolderPath } from '@/store/notes/notesStore';
import { ON_ITS_WAY, useAwaitsAccount } from '@/store/sync/awaitsAccount';
import { useSelected } from '@/utils/observable';
import type { OpenDialog } from '../dialogs/NotesDialogs';
import { useNotebook } from '../model/notebook';
import { noteTagSets } from '../model/noteIndex';
import { FolderPanel } from './FolderPanel';
import styles from './ListView.module.css';
import { NoteRows } from './NoteRows';

export function ListView({ onOpen }: { onOpen: OpenDialog }) {
  const { list, view, toggleTag } = useNotebook();
  const { isFolderGone, files, notes } = useSelected(list.state, (it) => it);
  const tagFilter = useSelected(view, (it) => it.tagFilter);
  // Memoised because the filtering below depends on the identity of this map; a new one in each
  // render would make it run each time.
  const tags = useMemo(() => noteTagSets(notes ?? []), [notes]);
  const isFiltered = tagFilter.length > 0;
  // A file must have all the chosen tags: with one tag on notes A and B and another on B and C,
  // only B is left. An empty filter lets every file through. A chosen tag that no note has any
  // more matches nothing, which is why the tag panel stays while a filter is set, so that it can
  // be cleared. Without files the result is undefined, and no list is drawn, not even an empty
  // one.
  const shown = useMemo(
    () => files?.filter(({ fullPath }) => tagFilter.every((tag) => tags.get(tag)?.has(fullPath))),
    [files, tags, tagFilter],
  );

  return (
    <div className={styles.scroller} data-no-autolink>
      {!isMobileNotes() && <FolderPanel />}
      {(tags.size > 0 || isFiltered) && (
        <section className={styles.panel}>
          <div className={styles.heading}>
            <TagIcon fontSize="small" />
            <h2>Tags</h2>
            {isFiltered && (
              <Button size="small" sx={{ py: 0 }} onClick={() => view.set({ tagFilter: [] })}>
                Clear filter
              </Button>
            )}
          </div>
          <div className={`qm-choices ${styles.tags}`}>
            {[...tags].map(([tag, paths]) => (
              <button
                key={tag}
                type="button"
                className="qm-choice"
                aria-pressed={tagFilter.includes(tag)}
                onClick={() => toggleTag(tag)}
              >
                #{tag} ({paths.size})
              </button>
            ))}
          </div>
          {isFiltered && (
            <p className={styles.hint}>
              Showing {shown?.length ?? 0} of {plural(files?.length ?? 0, 'note')} matching all
              selected tags
            </p>
          )}
        </section>
      )}
      {isFolderGone && <FolderGone />}
      {shown && !isFolderGone && (
        <section className={styles.panel}>
          <div className={styles.heading}>
            <h2>
              {plural(shown.length, 'note')}
              {isFiltered && ' (filtered)'}
            </h2>
            <p className={styles.hint}>
              Click a note to edit. ⌘/Ctrl+S saves. Shift+Delete to permanently delete.
            </p>
          </div>
          {shown.length > 0 ? (
            <NoteRows files={shown} onOpen={onOpen} />
          ) : (
            <Empty isFiltered={isFiltered} />
          )}
        </section>
      )}
    </div>
  );
}

/**
 * Takes the place of the list even if files are still known. The user can look again once the
 * drive is back, or pick another folder.
 */
function FolderGone() {
  const { refresh, chooseFolder } = useNotebook();
  return (
    <div className="qm-notice" role="status">
      <FolderGoneIcon fontSize="large" />
      <h3>The folder {notesFolderPath()} isn't there.</h3>
      <p>
        Is it on a drive that isn't connected? Once it is back, so are your notes. Until then no
        note is written.
      </p>
      <Button variant="contained" onClick={refresh}>
        Try again
      </Button>
      <Button variant="outlined" onClick={chooseFolder}>
        Choose another folder
      </Button>
    </div>
  );
}

function Empty({ isFiltered }: { isFiltered: boolean }) {
  // The hook is called ahead of the early return, as hooks must run in the same order in each
  // render.
  const awaitsAccount = useAwaitsAccount();
  // Only a synced folder can still be filled from the account, so only there may an empty list
  // mean that notes are coming. With a filter set, the emptiness may be due to the filter, and the
  // notice below says so.
  if (awaitsAccount && isNotesFolderSynced() && !isFiltered)
    return <p className="qm-notice">{ON_ITS_WAY}</p>;
  return (
    <div className="qm-notice">
      <NotesIcon fontSize="large" />
      <h3>{isFiltered ? 'No notes match this tag filter.' : 'No notes yet.'}</h3>
      <p>
        {isFiltered
          ? 'Clear the filter above or add the missing tag(s) to a note.'
          : 'Click "New note" above to create one, or drop .md files into this folder.'}
      </p>
    </div>
  );
}
