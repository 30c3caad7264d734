/*
 * Files the shown page under a folder and tags, and lists the saved bookmarks by folder. The form
 * and the list both read useWebBookmarks, while the tag picked as a filter lives in the list
 * alone. Tags are an array in the store and one line of text in the form: a join fills the field,
 * and toFiling splits the line again on saving.
 */
import Button from '@mui/material/Button';
import Chip from '@mui/material/Chip';
import { type FormEvent, useId, useState } from 'react';
import { useFormDraft } from '@/kit/formDraft';
import { LongList } from '@/kit/LongList';
import { withUndo } from '@/kit/withUndo';
import {
  type Filing,
  listBookmarkFolders,
  removeWebBookmark,
  saveWebBookmark,
} from '@/shared/web/webBookmarks';
import { viewerMeta } from '@/shared/web/webViewerBridge';
import { isAccountLocal } from '@/store/account/localAccount';
import { mapEdit } from '@/store/edits';
import { failedTo } from '@/utils/errorReports';
import { useSelected } from '@/utils/observable';
import type { ViewerTab } from '../viewerTab';
import { PageRow } from './PageRow';
import { Panel } from './Panel';
import styles from './panels.module.css';
import { useWebBookmarks } from './useWebBookmarks';

interface Props {
  tab: ViewerTab;
  onOpen(url: string): void;
  onClose(): void;
}

/** Saves the page that is shown, and lists all that were saved. */
export function BookmarkPanel({ tab, onOpen, onClose }: Props) {
  return (
    <Panel name="Bookmarks" testId="wv-bookmark-panel" onClose={onClose}>
      <PageBookmark tab={tab} />
      <hr />
      <BookmarkList onOpen={onOpen} />
    </Panel>
  );
}

function PageBookmark({ tab }: { tab: ViewerTab }) {
  // Links the folder field to its suggestions with an id that is unique in the document, even if
  // several forms are shown.
  const id = useId();
  const url = useSelected(tab.state, (it) => it.url);
  const title = useSelected(tab.state, (it) => it.title);
  // Found by the exact address. Its presence turns the form from saving into updating and brings
  // up the Remove button.
  const existing = useWebBookmarks().find((bookmark) => bookmark.url === url);
  // The tags "grace" and "law" appear in the field as "grace, law". For a page not yet saved the
  // record is undefined.
  const record = existing && { folder: existing.folder, tags: existing.tags.join(', ') };
  // The draft's name contains the address, so text typed for one page does not turn up in the form
  // of another.
  const { field, edit, end } = useFormDraft(`bookmark ${url}`, record, { folder: '', tags: '' });

  async function save(event: FormEvent): Promise<void> {
    event.preventDefault();
    // A failed read gives null instead of throwing, so the bookmark is still saved, with the title
    // from the tab's state.
    const meta = await viewerMeta(tab.tabId).catch(
      failedTo('read what the page says of itself', null),
    );
    // An empty title from the page also falls back to the tab's. The edit holds text as typed, and
    // toFiling gives it the stored shape.
    saveWebBookmark({ url, title: meta?.title || title, meta }, mapEdit(edit, toFiling));
    end();
  }

  return (
    <form className={styles.form} onSubmit={save}>
      <b>{title || url}</b>
      <label>
        Folder (research topic)
        <input list={`${id}-folders`} {...field('folder')} />
      </label>
      <datalist id={`${id}-folders`}>
        {listBookmarkFolders()
          .filter(Boolean)
          .map((name) => (
            <option key={name} value={name} />
          ))}
      </datalist>
      <label>
        Tags, separated by commas
        <input {...field('tags')} />
      </label>
      <div>
        <Button type="submit" size="small" variant="contained" data-testid="wv-bookmark-save">
          {existing ? 'Update bookmark' : 'Save bookmark'}
        </Button>
        {existing && (
          <Button
            size="small"
            onClick={() => withUndo('Bookmark removed', () => removeWebBookmark(existing.id))}
          >
            Remove
          </Button>
        )}
      </div>
      <small>
        Bookmarks keep the link and its citation, and{' '}
        {isAccountLocal() ? 'stay on this computer' : 'sync to your account'}.
      </small>
    </form>
  );
}

/** The tags are typed in one line. */
function toFiling({ folder, tags }: Partial<Record<keyof Filing, string>>): Partial<Filing> {
  // "grace, , law" splits into "grace", an empty text and "law", and the filter below drops the
  // empty one. An emptied field ends as an empty list, while absent tags stay undefined.
  const names = tags?.split(',').map((tag) => tag.trim());
  // A field absent from the edit is left out altogether, not passed on as undefined. An empty
  // folder is passed on, since it is a valid value that the list shows as Unfiled.
  return {
    ...(folder !== undefined && { folder: folder.trim() }),
    ...(names && { tags: names.filter(Boolean) }),
  };
}

function BookmarkList({ onOpen }: Pick<Props, 'onOpen'>) {
  const bookmarks = useWebBookmarks();
  // The choice is kept when its tag disappears, and it applies again if the tag comes back, for
  // example after an undone removal.
  const [wanted, setWanted] = useState<string | null>(null);
  // The set drops repeated tags. The plain sort goes by character code, so "Zion" comes before
  // "grace".
  const tags = [...new Set(bookmarks.flatMap((bookmark) => bookmark.tags))].sort();
  // The last bookmark with the tag may have gone.
  const tag = wanted !== null && tags.includes(wanted) ? wanted : null;
  // With no tag in force every bookmark passes.
  const shown = bookmarks.filter((bookmark) => tag === null || bookmark.tags.includes(tag));

  return (
    <>
      {tags.length > 0 && (
        <div className={styles.tags}>
          {tags.map((name) => (
            <Chip
              key={name}
              size="small"
              label={name}
              color={name === tag ? 'primary' : 'default'}
              aria-pressed={name === tag}
              onClick={() => setWanted(name === tag ? null : name)}
            />
          ))}
        </div>
      )}
      {listBookmarkFolders().map((folder) => {
        // Folders are compared by exact name, so "Law" and "law" are separate sections.
        const inFolder = shown.filter((bookmark) => bookmark.folder === folder);
        // The tag filter can leave a folder with nothing to show, and its heading then goes too.
        if (inFolder.length === 0) return null;
        return (
          <section key={folder}>
            <h3 className={styles.folder}>{folder || 'Unfiled'}</h3>
            <LongList items={inFolder} rowHeight={50}>
              {(bookmark) => (
                <PageRow
                  key={bookmark.id}
                  page={bookmark}
                  detail={bookmark.tags.join(', ')}
                  onOpen={onOpen}
                />
              )}
            </LongList>
          </section>
        );
      })}
    </>
  );
}
