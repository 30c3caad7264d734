import { askIfAnother } from '@/shared/documents/askIfAnother';
import { moveVersions } from '@/shared/documents/versions';
import {
  leaveOldWork,
  onlyRetitled,
  workBefore,
} from '@/shared/documents/writtenOver/leaveOldWork';
import { joinedEntries, resolveConflict } from '@/store/conflicts';
import { kvStore } from '@/store/kvStore';
import { copyId } from '@/store/merges';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  newMyStudyId,
  putMyStudyItem,
  removeMyStudyItem,
  updateMyStudyLater,
} from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import { createObservable } from '@/utils/observable';
import { originOf } from './documentOrigin';

export type Draft = Pick<MyStudyItem, 'title' | 'body' | 'category' | 'tags'>;

interface State {
  /** The stored document that the draft was made from. */
  stored: MyStudyItem;
  draft: Draft;
  /** Says what became of the text when the document was changed elsewhere. */
  notice: string;
}

export type OpenDocument = ReturnType<typeof createOpenDocument>;

export const UNTITLED = 'Untitled';

const LOSERS = { mine: 'this device', theirs: 'another device' };
const NOTICE = 'This document was changed elsewhere. Your text is kept in this copy.';

export function newDocument(category: MyStudyItem['category']): MyStudyItem {
  const now = new Date().toISOString();
  const texts = { title: UNTITLED, body: '', tags: [] };
  return { id: newMyStudyId(), category, ...texts, createdAt: now, updatedAt: now };
}

/** A document in the editor. What another window or device wrote meanwhile is never overwritten. */
export function createOpenDocument(item: MyStudyItem) {
  const state = createObservable<State>({ stored: item, draft: draftOf(item), notice: '' });

  /** What the latest save has written. */
  let saving: MyStudyItem | undefined;

  function edit(changes: Partial<Draft>): Draft {
    const draft = { ...state.get().draft, ...changes };
    state.set({ draft });
    return draft;
  }

  /** Shows what was written elsewhere, unless there is text that is not saved. */
  function follow(): void {
    const { stored } = state.get();
    const now = getMyStudyItem(stored.id);
    const isOwn = now?.updatedAt === saving?.updatedAt;
    if (!now || isOwn || now.updatedAt === stored.updatedAt || isUnsaved(state.get())) return;
    const copy = syncedCopyOf(stored);
    if (copy) state.set({ stored: copy, draft: draftOf(copy), notice: NOTICE });
    else state.set({ stored: now, draft: draftOf(now) });
  }

  /** Where another text was written over this one, it goes on in a document of its own. */
  function leaveOldDocument(): void {
    const { stored, draft } = state.get();
    const last = workBefore(stored);
    if (last && !isUnsaved({ stored: last, draft })) {
      // All was taken back.
      putMyStudyItem({ ...stored, ...draft, updatedAt: new Date().toISOString() });
      moveVersions(MY_STUDY_PREFIX + stored.id, MY_STUDY_PREFIX + last.id);
      removeMyStudyItem(stored.id);
      state.set({ stored: last });
      return;
    }
    // A sermon or class is written elsewhere, and has only its category and tags from here.
    const isWritten = draft.title !== stored.title || draft.body !== stored.body;
    const isOurs = getMyStudyItem(stored.id)?.updatedAt === stored.updatedAt;
    if (!isWritten || !isOurs || !leaveOldWork(stored, draft, workOf)) return;
    goOnBeside({ stored, draft });
  }

  /** In a document of its own. By now this one may show what stands under the old one's id. */
  function goOnBeside({ stored, draft }: Pick<State, 'stored' | 'draft'>): boolean {
    const next = { ...newDocument(draft.category), ...draft, writtenOver: stored.id };
    const own = putMyStudyItem(next);
    state.set({ stored: own ?? next, draft });
    return own !== null;
  }

  /** The user writes on meanwhile. */
  async function save(): Promise<void> {
    leaveOldDocument();
    await store();
  }

  async function store(): Promise<void> {
    if (!isUnsaved(state.get()) && getMyStudyItem(state.get().stored.id)) return;
    let sent = state.get().draft;
    await updateMyStudyLater(() => {
      sent = state.get().draft;
      const { records, own } = planSave(state.get());
      saving = own;
      return { records, others: [] };
    });
    // Not what the store holds by now: the next save joins what a sync has just brought.
    const saved = saving;
    if (!saved || !kvStore.isKept(MY_STUDY_PREFIX + saved.id))
      throw new Error('The document could not be stored.');
    const { stored, draft } = state.get();
    const shown = joinDrafts(draft, saved, sent);
    // Otherwise the next save meets this one as a change from elsewhere.
    if (shown)
      state.set({ stored: saved, draft: shown, ...(saved.id !== stored.id && { notice: NOTICE }) });
  }

  /**
   * Before it is left: where only a new title was typed over it, that may be meant for the next one. False when
   * the user would rather go on with it.
   */
  async function settleTitle(): Promise<boolean> {
    const { stored, draft } = state.get();
    // The title may have been typed before the program was closed.
    const isWritten = draft.title !== item.title || draft.body !== item.body;
    // What is written in another screen is asked for there.
    const isThere = isWritten && !originOf(stored)?.isWrittenThere && getMyStudyItem(stored.id);
    const old = isThere && onlyRetitled(stored, draft, workOf);
    if (!old) return true;
    const isAnother = await askIfAnother('My Study', 'document', old.title, draft.title);
    if (!isAnother) return isAnother !== null;
    // A save may have ended meanwhile.
    const now = state.get();
    return leaveOldWork(now.stored, now.draft, workOf, true) && goOnBeside(now);
  }

  // Each opening has an editor of its own.
  return { key: newRecordId('open'), state, edit, follow, save, settleTitle };
}

/**
 * What a save writes, and the document that the text of this editor then stands in: a copy, where
 * another text has taken its place.
 */
function planSave({ stored, draft }: State): {
  records: [id: string, text: string][];
  own: MyStudyItem;
} {
  const isSame = getMyStudyItem(stored.id)?.updatedAt === stored.updatedAt;
  const copy = isSame ? null : syncedCopyOf(stored);
  const before = copy ?? stored;
  const title = copy?.title ?? draft.title;
  const mine = JSON.stringify({ ...before, ...draft, title, updatedAt: new Date().toISOString() });
  const key = MY_STUDY_PREFIX + before.id;
  // A deleted document has no text to join: a save brings it back.
  const theirs = getMyStudyItem(before.id) && kvStore.getItem(key);
  const versions = { mine, theirs, base: JSON.stringify(before) };
  const records = joinedEntries(key, versions, LOSERS).map(([written, text]): [string, string] => [
    written.slice(MY_STUDY_PREFIX.length),
    text ?? mine,
  ]);
  const [, own = mine] =
    records.find(([id]) => id === copyId(before.id, mine)) ?? records.at(-1) ?? [];
  return { records, own: JSON.parse(own) };
}

/** What is typed now, with what a save has joined; null where both have changed one paragraph. */
function joinDrafts(mine: Draft, theirs: Draft, base: Draft): Draft | null {
  const [ours = '', others = '', before = ''] = [mine, theirs, base].map((draft) =>
    JSON.stringify(draftOf(draft)),
  );
  const versions = { mine: ours, theirs: others, base: before };
  const { value, aside } = resolveConflict(MY_STUDY_PREFIX, versions);
  return value && aside.length === 0 ? JSON.parse(value) : null;
}

/** The copy that the sync has made of what was saved here, where another device's text took its place. */
function syncedCopyOf(stored: MyStudyItem): MyStudyItem | null {
  return getMyStudyItem(copyId(stored.id, JSON.stringify(stored)));
}

export function isUnsaved({ stored, draft }: Pick<State, 'stored' | 'draft'>): boolean {
  return JSON.stringify(draftOf(stored)) !== JSON.stringify(draft);
}

const workOf = ({ title, body }: Pick<Draft, 'title' | 'body'>) => ({
  title: title === UNTITLED ? '' : title,
  text: body,
});

function draftOf({ title, body, category, tags }: Draft): Draft {
  return { title, body, category, tags };
}
