/*
 * Shows the bar above a document with its commands, the state of saving and the dialogs that
 * belong to them. The list of documents follows the store through a subscription, while the open
 * document comes from the session's state. Renaming and deleting pass through one shared question
 * that records which document is meant, so they work for the open document and for others in the
 * list alike.
 */
import { Button } from '@mui/material';
import { useEffect, useState } from 'react';
import { EarlierVersions } from '@/shared/documents/EarlierVersions';
import { versionsDeletedWith } from '@/shared/documents/versions';
import {
  listWritingDocSummaries,
  subscribeWritingDocs,
  WRITING_DOC_PREFIX,
  type WritingDocSummary,
  writingDocTitle,
} from '@/shared/documents/writing/entries';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { timeOfDay } from '@/utils/dates';
import { useSelected } from '@/utils/observable';
import { useEditor } from '../editor/EditorContext';
import { DeleteDialog, DocumentList, RenameDialog } from './DocumentDialogs';
import styles from './DocumentsBar.module.css';
import type { WritingSession } from './writingSession';

/**
 * The id and name are taken when the question is asked, so the answer applies to that document
 * even if another is opened meanwhile.
 */
interface Asked {
  about: 'rename' | 'delete';
  id: string;
  name: string;
}

export function DocumentsBar({ session }: { session: WritingSession }) {
  const { createDocument, openDocument } = useEditor();
  // The function itself is passed, so React calls it for the first render only.
  const [documents, setDocuments] = useState(listWritingDocSummaries);
  const [isListOpen, setListOpen] = useState(false);
  /** Also asked over the list, which stays for the next document. */
  const [asked, setAsked] = useState<Asked | null>(null);
  const openId = useSelected(session.state, ({ open }) => open.id);
  // The result of subscribing is returned to React as the cleanup, which ends the subscription on
  // unmounting.
  useEffect(() => subscribeWritingDocs(() => setDocuments(listWritingDocSummaries())), []);
  const close = () => setAsked(null);

  function renameOpen(): void {
    // Reads the state at the moment of the click, so the dialog begins with the current title and
    // the bar need not follow the whole document.
    const { doc } = session.state.get().open;
    setAsked({ about: 'rename', id: openId, name: writingDocTitle(doc) });
  }

  // Takes the kind of question first and gives back the handler that the list calls with a
  // document.
  const ask = (about: Asked['about']) => (document: WritingDocSummary) =>
    setAsked({ about, id: document.id, name: document.title });

  // For "Save as copy", detail counts the clicks in a row: 1 for the first, 2 for the second, and
  // 0 from the keyboard, which therefore still works. Renaming also hands over the name as it was
  // when asked.
  return (
    <div className={styles.bar} data-testid="sw-docbar">
      <Button size="small" data-testid="sw-doc-new" onClick={createDocument}>
        New document
      </Button>
      <Button size="small" data-testid="sw-doc-save" onClick={session.store}>
        Save
      </Button>
      <SavedStatus session={session} />
      <Button
        size="small"
        data-testid="sw-doc-copy"
        // A double click makes one copy.
        onClick={({ detail }) => detail < 2 && session.copy()}
      >
        Save as copy
      </Button>
      <Button size="small" data-testid="sw-doc-rename" onClick={renameOpen}>
        Rename
      </Button>
      <Button size="small" data-testid="sw-doc-list" onClick={() => setListOpen(true)}>
        My documents ({documents.length})
      </Button>
      <EarlierVersions of={WRITING_DOC_PREFIX + openId} />
      {isListOpen && (
        <DocumentList
          documents={documents}
          openId={openId}
          onNew={createDocument}
          onOpen={openDocument}
          onRename={ask('rename')}
          onDelete={ask('delete')}
          onClose={() => setListOpen(false)}
        />
      )}
      {asked?.about === 'rename' && (
        <RenameDialog
          name={asked.name}
          onRename={(name) => session.rename(asked.id, name, asked.name)}
          onClose={close}
        />
      )}
      {asked?.about === 'delete' && (
        <DeleteDialog
          title={asked.name}
          alsoDeleted={versionsDeletedWith(WRITING_DOC_PREFIX + asked.id, asked.name)}
          onDelete={() => session.remove(asked.id)}
          onClose={close}
        />
      )}
    </div>
  );
}

/**
 * Any one sign of trouble outweighs the time of the last saving: a failed save, a deleted
 * document, or a store that is not on disk.
 */
function SavedStatus({ session }: { session: WritingSession }) {
  const savedAt = useSelected(session.state, (state) => state.savedAt);
  const isSaveFailing = useSelected(session.state, (state) => state.isSaveFailing);
  const isDeleted = useSelected(session.state, ({ open }) => open.base.isDeleted);
  const isOnDisk = useIsOnDisk();
  // Without a time there was no saving yet to speak of; this is shown only if none of the troubles
  // below applies.
  const saved = savedAt ? `Saved · ${timeOfDay(savedAt)}` : 'Not saved yet';
  return (
    <span role="status" className={styles.saved} data-testid="sw-doc-saved">
      {isSaveFailing || isDeleted || !isOnDisk ? 'Not saved' : saved}
    </span>
  );
}
