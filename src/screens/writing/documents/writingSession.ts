import { on } from '@contract/events';
import { offerUndo } from '@/kit/offerUndo';
import { askIfAnother } from '@/shared/documents/askIfAnother';
import { isFilled } from '@/shared/documents/writing/blockText';
import { WRITING_BLOCK_KINDS } from '@/shared/documents/writing/choices';
import {
  newWritingDoc,
  type WritingDoc,
  withRemoved,
  writingDocSettings,
} from '@/shared/documents/writing/document';
import {
  changeWritingDoc,
  duplicateWritingDoc,
  getWritingDoc,
  isEmptyWritingDoc,
  lastWrittenIn,
  listWritingDocs,
  newWritingDocId,
  putWritingDoc,
  removeWritingDoc,
  saveWritingDoc,
  subscribeWritingDocs,
  toEntry,
  type WritingDocEntry,
} from '@/shared/documents/writing/entries';
import {
  giveOwnDocument,
  leaveOldManuscript,
  onlyRetitledManuscript,
} from '@/shared/documents/writing/leaveOldManuscript';
import {
  LIVE_KEY,
  type OpenWriting,
  openLastWriting,
  openNewWriting,
  openWriting,
  takeInChanges,
} from '@/shared/documents/writing/openDocument';
import {
  type ConflictChoice,
  claimLiveKey,
  resolveWritingConflict,
  saveWritingDocLater,
} from '@/shared/documents/writing/saveDocument';
import { returnFromBrokenTour } from '@/shared/documents/writing/tourDocument';
import { docHash, mergeDocs } from '@/store/documentMerge';
import { onKeysChanged } from '@/store/storedValue';
import { mergeText } from '@/store/textMerge';
import { createAutosave } from '@/utils/autosave';
import { tryTo } from '@/utils/errorReports';
import { createObservable } from '@/utils/observable';
import { type Carets, createHistory, historyPerRecord } from '@/utils/undoHistory';
import { removeBlock } from '../editor/blocks';

const MESSAGE_MS = 2200;
const CHOICE_MESSAGE_MS = 5000;
const UNDO_MS = 9000;
/** With so many of its blocks unchanged, no other work was written over a document. */
const SAME_WORK = 0.9;

export interface WritingState {
  open: OpenWriting;
  /** Epoch milliseconds; null before the document is first saved. */
  savedAt: number | null;
  isSaveFailing: boolean;
  /** The block being written in. */
  focusedBlock: string | null;
  /** One line in the toolbar. */
  message: string;
}

/** Who comes back to a document can still undo. */
const histories = historyPerRecord<ReturnType<typeof createHistory<WritingDoc>>>();
const historyOf = (id: string) => histories.historyOf(id, () => createHistory(mergeDocs));

export type WritingSession = ReturnType<typeof createWritingSession>;

/** Start Writing's hold on the document that it edits. */
export function createWritingSession() {
  returnFromBrokenTour();
  const first = openLastWriting() ?? openNewWriting();
  const state = createObservable<WritingState>({
    ...showing(first),
    isSaveFailing: false,
    message: '',
  });
  const autosave = createAutosave<{ doc: WritingDoc; isLeaving?: boolean }>({
    id: `writing:${first.id}`,
    save,
    onStatus: ({ state: status }) => {
      const isSaveFailing = status === 'failed';
      if (status !== 'saving' && isSaveFailing !== state.get().isSaveFailing)
        state.set({ isSaveFailing });
    },
  });
  let isStarted = false;
  let messageTimer: ReturnType<typeof setTimeout> | undefined;
  /** What the user asked for while they had yet to choose between two versions. */
  let heldBack: (() => void) | null = null;
  /** The document that took the place of the one deleted last, if that was open. */
  let shownInstead = '';
  /** As it was when `keepOldWork` last looked through its versions, which is slow when there are many. */
  let compared = first.doc;
  /** As it was when it was opened here; after a restart a new title may still be asked for. */
  let opened: WritingDoc | undefined;

  async function save({ isLeaving = false }): Promise<void> {
    await saveWritingDocLater(
      () => state.get().open,
      (open) => state.set({ open }),
      isLeaving,
    );
    takeIn();
    const { base } = state.get().open;
    state.set({ savedAt: base.text === null ? null : Date.now() });
    keepOldWork(isLeaving);
  }

  /** What another was written over becomes a document of its own. */
  function keepOldWork(isLeaving: boolean): void {
    const { id, doc } = state.get().open;
    const texts = new Set(doc.blocks.map(({ html }) => html));
    const written = compared.blocks.filter(({ html }) => html !== '');
    const same = written.filter(({ html }) => texts.has(html));
    const isSame = same.length > SAME_WORK * written.length;
    // Until the document is left, who has emptied it is not done yet.
    const isUnderWay = !isLeaving && isEmptyWritingDoc(doc);
    const isKnown = isLeaving ? doc === opened : isSame && doc.title === compared.title;
    if (isUnderWay || isKnown) return;
    compared = doc;
    tryTo('keep what was written over', () => leaveOldManuscript(id));
  }

  /** Saves for other screens, which may be about to read it. False when it could not be stored. */
  function flush(): Promise<boolean> {
    autosave.schedule({ doc: state.get().open.doc, isLeaving: true });
    return autosave.flush();
  }

  /** Changes of one group, such as the letters of a word, are undone together. */
  function edit(change: (doc: WritingDoc) => WritingDoc, group?: string, carets?: Carets): void {
    const { id, doc } = state.get().open;
    const next = change(doc);
    if (next === doc) return;
    historyOf(id).record(doc, next, group, carets);
    replaceText(next);
  }

  /** Is undone with the change before it. */
  function complete(change: (doc: WritingDoc) => WritingDoc): void {
    const { id, doc } = state.get().open;
    const next = change(doc);
    if (next === doc) return;
    historyOf(id).complete(doc, next);
    replaceText(next);
  }

  function replaceText(doc: WritingDoc): void {
    state.set({ open: { ...state.get().open, doc } });
    autosave.schedule({ doc });
  }

  /** Gives the place of the caret, where that is known. */
  const move = (direction: 'undo' | 'redo') => () => {
    const { id, doc } = state.get().open;
    const next = historyOf(id)[direction](doc);
    if (next) replaceText(next.state);
    return next?.caret;
  };

  /** Shows what another screen, window or device has done to the document. */
  function takeIn(): void {
    const { open } = state.get();
    const next = takeInChanges(open);
    if (next === open) return;
    state.set({ open: next });
    if (docHash(next.doc) !== next.base.hash) autosave.schedule({ doc: next.doc });
    const message = 'The paragraph that you were in was deleted elsewhere';
    offerBlock(message, open, state.get().focusedBlock);
  }

  /** Deletes a block, and offers to bring it back. */
  function deleteBlock(id: string): void {
    const { open } = state.get();
    edit((doc) => removeBlock(doc, id));
    const left = state.get().open.doc;
    const isLatest = () => state.get().open.doc === left;
    const kind = open.doc.blocks.find((block) => block.id === id)?.kind ?? 'paragraph';
    offerBlock(`${WRITING_BLOCK_KINDS[kind].label} deleted`, open, id, isLatest);
  }

  /** Brings back what `before` had, also once another document or screen is open. */
  function offerBlock(
    message: string,
    { id, doc: before }: OpenWriting,
    blockId: string | null,
    isLatestStep = () => false,
  ): void {
    const at = before.blocks.findIndex((block) => block.id === blockId);
    const [above, lost] = [before.blocks[at - 1], before.blocks[at]];
    const has = ({ blocks }: WritingDoc) => blocks.some((block) => block.id === blockId);
    if (!lost || !isFilled(lost) || has(state.get().open.doc)) return;
    const putBack = (doc: WritingDoc): WritingDoc => {
      if (has(doc)) return doc;
      const place = doc.blocks.findIndex((block) => block.id === above?.id) + 1;
      const removed = doc.removed?.filter((removedId) => removedId !== blockId);
      return { ...doc, removed, blocks: doc.blocks.toSpliced(place, 0, lost) };
    };
    offerUndo(message, () => {
      if (!isStarted || state.get().open.id !== id)
        changeWritingDoc(id, (stored) => stored && putBack(stored));
      else if (isLatestStep()) move('undo')();
      else edit(putBack);
    });
  }

  function show(open: OpenWriting): void {
    state.set(showing(open));
    compared = open.doc;
    opened = open.doc;
    autosave.schedule({ doc: open.doc });
  }

  /** Saves first. While there is a choice to make, or the text can't be stored, nothing may replace it. */
  async function leaving(action: () => void): Promise<void> {
    let left: WritingDoc;
    do {
      left = state.get().open.doc;
      if (!(await flush()) || !(await settleTitle())) return;
      // Until nothing was written while it was being saved.
    } while (state.get().open.doc !== left);
    keepOldWork(true);
    if (state.get().open.conflictCopy) heldBack = () => leaving(action);
    else action();
  }

  function say(message: string, ms = MESSAGE_MS): void {
    clearTimeout(messageTimer);
    state.set({ message });
    messageTimer = setTimeout(() => state.set({ message: '' }), ms);
  }

  /**
   * Where a new title was typed over a document, and hardly more, that may be another one. False when the user
   * would rather go on with it.
   */
  async function settleTitle(): Promise<boolean> {
    const { id, doc } = state.get().open;
    const now = doc.title === opened?.title ? null : getWritingDoc(id);
    const old = now && onlyRetitledManuscript(now);
    if (!old) return true;
    const isAnother = await askIfAnother('Start Writing', 'document', old.title, doc.title);
    if (isAnother) giveOwnDocument(old, now);
    return isAnother !== null;
  }

  function create(): Promise<void> {
    return leaving(() => {
      const { doc, base } = state.get().open;
      if (isEmptyWritingDoc(doc) && base.text !== null)
        return say('This document is already empty');
      const id = newWritingDocId();
      saveWritingDoc(id, newWritingDoc(writingDocSettings(doc)));
      show(openWriting(id) ?? openNewWriting());
    });
  }

  /** Also an empty document, and one that was deleted elsewhere, once the user asks for it. */
  function store(): Promise<boolean> {
    const { id, doc, base } = state.get().open;
    if (!getWritingDoc(id)) putWritingDoc(toEntry(id, doc, base.createdAt));
    return flush();
  }

  async function copy(): Promise<void> {
    await store();
    leaving(() => {
      const copied = openWriting(duplicateWritingDoc(state.get().open.id) ?? '');
      if (copied) show(copied);
    });
  }

  function openDocument(id: string): void {
    leaving(() => {
      const next = id === state.get().open.id ? null : openWriting(id);
      if (next) show(next);
    });
  }

  /** `known` is the title that the new one was made from. */
  function rename(id: string, name: string, known: string): void {
    const title = name.trim();
    if (!title || title === known) return;
    const renamed = <Doc extends { title: string }>(doc: Doc): Doc => ({
      ...doc,
      title: mergeText('line', title, doc.title, known).text,
    });
    if (id === state.get().open.id) edit(renamed);
    else changeWritingDoc(id, (stored) => stored && renamed(stored));
  }

  function remove(id: string): void {
    leaving(() => {
      const deleted = getWritingDoc(id);
      if (!deleted) return;
      removeWritingDoc(id);
      const notice = { testid: 'sw-doc-undo', shownMs: UNDO_MS };
      offerUndo(`Deleted “${deleted.title}”`, () => undoRemove(deleted), notice);
      const { open } = state.get();
      shownInstead = '';
      if (id !== open.id) return;
      const [next] = listWritingDocs();
      const blank = () => openNewWriting(newWritingDoc(writingDocSettings(open.doc)));
      show(openWriting(next?.id ?? '') ?? blank());
      shownInstead = state.get().open.id;
    });
  }

  function undoRemove(deleted: WritingDocEntry): void {
    putWritingDoc(deleted);
    if (state.get().open.id === shownInstead) openDocument(deleted.id);
  }

  async function choose(choice: ConflictChoice): Promise<void> {
    if (!(await flush())) return;
    const { open } = state.get();
    const other = lastWrittenIn(open.id);
    const copyTitle = getWritingDoc(open.conflictCopy?.id ?? '')?.title;
    // Where the disk refuses it, the question stays.
    const chosen = tryTo('store the chosen text', () => resolveWritingConflict(open, choice));
    if (!chosen) return;
    state.set(showing(chosen));
    const messages = {
      mine: 'Kept your text',
      theirs: `Kept the other ${other}'s text`,
      both: `Kept both: your text is saved as "${copyTitle}"`,
    };
    say(messages[choice], CHOICE_MESSAGE_MS);
    const action = heldBack;
    heldBack = null;
    action?.();
  }

  /** Only an empty document is replaced by it. */
  function openExample(example: Pick<WritingDoc, 'title' | 'blocks'>): void {
    leaving(() => {
      const { doc } = state.get().open;
      if (isEmptyWritingDoc(doc)) {
        const replaced = doc.blocks.map(({ id }) => id);
        edit((empty) => ({ ...withRemoved(empty, replaced), ...example }));
      } else show(openNewWriting({ ...newWritingDoc(writingDocSettings(doc)), ...example }));
    });
  }

  /** Works until the returned function is called. */
  function start(root: HTMLElement | null): () => void {
    isStarted = true;
    // A click into another screen may be one that adds to the document.
    const saveBeforeClick = ({ target }: PointerEvent) => {
      if (root?.contains(target as Node)) return;
      state.set({ open: claimLiveKey(state.get().open) });
      void flush();
    };
    autosave.schedule({ doc: state.get().open.doc });
    document.addEventListener('pointerdown', saveBeforeClick, true);
    const stops = [
      subscribeWritingDocs(takeIn),
      onKeysChanged((key) => key === LIVE_KEY, takeIn),
      on('qm-writing-load', ({ id, insteadOf }) => {
        if (state.get().open.id === insteadOf) openDocument(id);
      }),
    ];
    return () => {
      isStarted = false;
      for (const stop of stops) stop();
      document.removeEventListener('pointerdown', saveBeforeClick, true);
      clearTimeout(messageTimer);
      autosave.close();
      void autosave.flush().then(() => keepOldWork(true));
    };
  }

  return {
    state,
    start,
    edit,
    deleteBlock,
    complete,
    undo: move('undo'),
    redo: move('redo'),
    flush,
    say,
    focusBlock(focusedBlock: string | null) {
      if (focusedBlock !== state.get().focusedBlock) state.set({ focusedBlock });
    },
    create,
    store,
    copy,
    open: openDocument,
    rename,
    remove,
    openExample,
    choose,
  };
}

function showing(open: OpenWriting) {
  const savedAt = Date.parse(open.base.updatedAt) || null;
  return { open, savedAt, focusedBlock: open.doc.focusBlock ?? null };
}
