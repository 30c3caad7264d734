/** The editors that stand open on a device while the sync and other screens write too. */
import { createNotebook, type Notebook } from '@/screens/notes/model/notebook';
import {
  createOpenDocument,
  newDocument,
  type OpenDocument,
} from '@/screens/study/myStudy/documents/openDocument';
import {
  createWritingSession,
  type WritingSession,
} from '@/screens/writing/documents/writingSession';
import { draftPaths } from '@/store/notes/drafts';
import {
  getMyStudyItem,
  listMyStudy,
  putMyStudyItem,
  subscribeMyStudy,
} from '@/store/study/myStudy';

/**
 * These three are opened on first use and then kept between actions, so a later action meets an
 * editor that has stood open through whatever was written meanwhile.
 */
let notebook: Notebook | undefined;
let study: OpenDocument | undefined;
let writing: WritingSession | undefined;

async function openNotebook(): Promise<Notebook> {
  if (notebook) return notebook;
  // Assigned before the first wait, so that overlapping actions share one notebook instead of each
  // making their own.
  notebook = createNotebook();
  notebook.connect();
  notebook.followChanges();
  await notebook.start(false);
  return notebook;
}

/**
 * Asks the store by id, because the item behind an open document can be removed while the document
 * is still held here.
 */
function isStudyThere(): boolean {
  return Boolean(study && getMyStudyItem(study.state.get().stored.id));
}

function openStudy(): OpenDocument | undefined {
  if (isStudyThere()) return study;
  // The callback reads `study` anew each time, so it also serves a document opened later in place
  // of a removed one. While the item is gone, `follow` is not called.
  if (!study) subscribeMyStudy(() => isStudyThere() && study?.follow());
  // Takes the first item listed, or stores a new one if there is none. If that gives no item
  // either, `study` becomes undefined and the caller has no document to type in.
  const item = listMyStudy()[0] ?? putMyStudyItem(newDocument('sermon'));
  study = item ? createOpenDocument(item) : undefined;
  return study;
}

function openWriting(): WritingSession {
  if (writing) return writing;
  writing = createWritingSession();
  writing.start(null);
  return writing;
}

/** Each tells whether the words are stored. */
export const editorActions = {
  /** The draft is saved, and the file perhaps later. */
  async typeInNotes(path: string, words: string) {
    const { open, editor } = await openNotebook();
    // A note that can't be opened ends the action here, before the words could land in whichever
    // note the editor still shows.
    if (!(await open(path))) return false;
    editor.edit({ text: editor.state.get().text + words });
    return editor.flushDraft();
  },

  /** With the links to it. */
  async renameInNotes(path: string, title: string) {
    return (await (await openNotebook()).editor.rename(path, title)).ok;
  },

  async saveNotes() {
    return (await (await openNotebook()).editor.save()).ok;
  },

  async shownInNotes() {
    // Path and text come from a single reading of the state, so they belong to the same note.
    const { path, text } = (await openNotebook()).editor.state.get();
    return { path, text };
  },

  async typeInMyStudy(words: string) {
    const document = openStudy();
    document?.edit({ body: document.state.get().draft.body + words });
    await document?.save();
    return document !== undefined;
  },

  async typeInWriting(words: string) {
    const { edit, flush, choose, state } = openWriting();
    edit((doc) => {
      const last = doc.blocks.at(-1);
      // The last block is found by identity, and a new object replaces it rather than being
      // changed in place. With blocks A and B, A is passed on as it is and B is copied with the
      // words added. A document without blocks stays without, and the words go nowhere.
      const blocks = doc.blocks.map((block) =>
        block === last ? { ...block, html: block.html + words } : block,
      );
      return { ...doc, blocks };
    });
    const isStored = await flush();
    // Looked at only after the flush, which may be what brings a conflict to light. The answer
    // stays that of the flush, whatever the choice leads to.
    if (state.get().open.conflictCopy) await choose('both');
    return isStored;
  },

  /** Opens and closes every note that has a draft. */
  async saveDrafts() {
    const { open, editor } = await openNotebook();
    // One note after another, since all go through the same editor: each is closed before the next
    // is opened. A note that doesn't open is passed over.
    for (const path of draftPaths()) if (await open(path)) await editor.close();
  },
};
