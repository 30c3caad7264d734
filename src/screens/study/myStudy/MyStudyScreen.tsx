/*
 * Switches between the lists of My Study and the editor of one document, and asks before a
 * document is deleted. Each way of opening or closing goes through show, which first lets the open
 * document settle its title and may be refused by it. Requests from other screens arrive as
 * navigation data and wait for a document that is not there yet. The lists stay mounted but hidden
 * behind the editor, so their view, search and sort order are still there on return.
 */
import type { SavedItem } from '@contract/savedItem';
import { Button, Dialog, DialogActions, DialogContent, DialogTitle } from '@mui/material';
import { Activity, useCallback, useEffect, useRef, useState } from 'react';
import { ModuleShell } from '@/kit/ModuleShell';
import type { ScreenProps } from '@/kit/screenProps';
import { withUndo } from '@/kit/withUndo';
import { sermonDay } from '@/shared/documents/bodyText';
import { versionsDeletedWith } from '@/shared/documents/versions';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
  removeMyStudyItem,
  subscribeMyStudy,
} from '@/store/study/myStudy';
import { joinKnown } from '@/store/study/plainText';
import type { Category } from './categories';
import { DocumentEditor } from './documents/DocumentEditor';
import { createOpenDocument, newDocument, type OpenDocument } from './documents/openDocument';
import { myStudySavedItem } from './everything/myStudyItems';
import { openSavedItem } from './everything/openSavedItem';
import { MyStudyLists } from './MyStudyLists';

/**
 * A deletion that awaits the answer of the dialog. From the lists it has the item alone, from the
 * editor also a way to forget unsaved work.
 */
interface Deletion {
  item: MyStudyItem;
  /** Drops what the editor has not saved of it. */
  forget?(): void;
}

export default function MyStudyScreen(props: ScreenProps<'MY_STUDY'>) {
  const { navigationData, currentModule } = props;
  const [deletion, setDeletion] = useState<Deletion | null>(null);
  const [opened, setOpened] = useState<OpenDocument | null>(null);
  /** The same, for callbacks that the lists are given once. */
  const latest = useRef<OpenDocument>(null);

  /** Null leads back to the lists. */
  const show = useCallback(async (item: MyStudyItem | null) => {
    // A false answer keeps the user in the editor. Reading the ref and not the state lets show
    // keep one identity and still see the document that is open now.
    if (latest.current && !(await latest.current.settleTitle())) return;
    latest.current = item && createOpenDocument(item);
    setOpened(latest.current);
  }, []);

  // Each request is a new record, and one that was followed is not followed again.
  useEffect(() => {
    // Anything but a non-empty string is no request, and the lists stay.
    const id = navigationData?.openDocId;
    if (typeof id !== 'string' || !id) return;
    // A document that the sync has yet to bring is opened when it comes.
    const stop = subscribeMyStudy(openIfThere);
    // Runs once directly and then on each change of the store. The subscription ends before show
    // is called, so later changes cannot open the document a second time.
    function openIfThere(): void {
      const item = getMyStudyItem(id as string);
      if (!item) return;
      stop();
      show(item);
    }
    // Has to follow the subscription, because a document that is already there makes this call use
    // stop.
    openIfThere();
    return stop;
  }, [navigationData, show]);

  const openItem = useCallback(
    (saved: SavedItem) => {
      const { module, data } = saved.open;
      // Items of other modules leave this screen's path here. For its own, the document is read
      // from the store by id, and an item that is gone opens nothing.
      if (module !== 'MY_STUDY') return openSavedItem(saved);
      const item = getMyStudyItem(data?.openDocId ?? '');
      if (item) show(item);
    },
    [show],
  );
  // Takes the same path as an item from Everything, and stays stable because show has no
  // dependencies.
  const openDocument = useCallback(
    (item: MyStudyItem) => openItem(myStudySavedItem(item)),
    [openItem],
  );
  const askToDelete = useCallback((item: MyStudyItem) => setDeletion({ item }), []);

  function create(category: Category): void {
    // Stored before it is opened. If the store returns nothing, no editor appears.
    const item = putMyStudyItem(newDocument(category));
    if (item) show(item);
  }

  function remove({ item, forget }: Deletion): void {
    // Comes first, so that unsaved work is dropped before the item is removed and show(null)
    // settles the open document.
    forget?.();
    withUndo('Document deleted', () => removeMyStudyItem(item.id));
    setDeletion(null);
    show(null);
  }

  return (
    <ModuleShell moduleName="MY_STUDY" contentSx={{ p: 0, height: '100%' }}>
      <Activity mode={opened ? 'hidden' : 'visible'}>
        <MyStudyLists
          currentModule={currentModule}
          onCreate={create}
          onOpenItem={openItem}
          onOpenDocument={openDocument}
          onDelete={askToDelete}
        />
      </Activity>
      {opened && (
        <DocumentEditor
          key={opened.key}
          document={opened}
          onClose={() => show(null)}
          onDelete={(item, forget) => setDeletion({ item, forget })}
        />
      )}
      <Dialog open={!!deletion} onClose={() => setDeletion(null)}>
        <DialogTitle>Delete Document?</DialogTitle>
        <DialogContent sx={{ overflowWrap: 'anywhere' }} data-no-autolink>
          {deletion && question(deletion.item)}
        </DialogContent>
        <DialogActions>
          <Button onClick={() => setDeletion(null)}>Cancel</Button>
          <Button color="error" variant="contained" onClick={() => deletion && remove(deletion)}>
            Delete
          </Button>
        </DialogActions>
      </Dialog>
    </ModuleShell>
  );
}

function question(item: MyStudyItem): string {
  const name = joinKnown(' ', `“${item.title}”`, sermonDay(item));
  // Placed directly before "You can", so a text that is not empty must bring its own closing
  // space.
  const versions = versionsDeletedWith(MY_STUDY_PREFIX + item.id, item.title);
  return `${name} will be removed from this account. ${versions}You can undo it right after.`;
}
