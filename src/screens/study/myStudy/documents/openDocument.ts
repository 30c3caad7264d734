import { resolveConflict } from '@/store/conflicts';
import { kvStore } from '@/store/kvStore';
import { copyId } from '@/store/merges';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  updateMyStudyLater,
} from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import { createObservable } from '@/utils/observable';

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

export function newDocument(category: MyStudyItem['category']): MyStudyItem {
  const now = new Date().toISOString();
  const texts = { title: UNTITLED, body: '', tags: [] };
  return { id: newRecordId('', 6), category, ...texts, createdAt: now, updatedAt: now };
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
    if (copy) state.set({ stored: copy, draft: draftOf(copy), notice: noticeOf(now) });
    else state.set({ stored: now, draft: draftOf(now) });
  }

  /** The user writes on meanwhile. */
  async function save(): Promise<void> {
    if (!isUnsaved(state.get())) return;
    let sent = state.get().draft;
    let joined: Draft | null = null;
    let notice = '';
    await updateMyStudyLater(() => {
      const { stored, draft } = state.get();
      const now = getMyStudyItem(stored.id);
      const isSame = now?.updatedAt === stored.updatedAt;
      sent = draft;
      joined = isSame || !now ? null : joinDrafts(draft, now, stored);
      notice = isSame || joined ? '' : noticeOf(now);
      const saved = notice || !now ? copyOf(stored, draft) : { ...now, ...(joined ?? draft) };
      saving = { ...saved, updatedAt: new Date().toISOString() };
      return { records: [[saving.id, JSON.stringify(saving)]], others: [] };
    });
    // Not what the store holds by now: the next save joins what a sync has just brought.
    const stored = saving;
    if (!stored || !kvStore.isKept(MY_STUDY_PREFIX + stored.id))
      throw new Error('The document could not be stored.');
    const { draft } = state.get();
    const shown = joined ? joinDrafts(draft, joined, sent) : draft;
    // Otherwise the next save meets this one as a change from elsewhere.
    if (shown)
      state.set({
        stored,
        draft: shown,
        ...(notice && { notice, draft: { ...draft, title: stored.title } }),
      });
  }

  return { state, edit, follow, save };
}

/** The draft, with what was written elsewhere; null where both have changed one paragraph. */
function joinDrafts(mine: Draft, theirs: Draft, base: Draft): Draft | null {
  const [ours = '', others = '', before = ''] = [mine, theirs, base].map((draft) =>
    JSON.stringify(draftOf(draft)),
  );
  const { value, aside } = resolveConflict(MY_STUDY_PREFIX, {
    mine: ours,
    theirs: others,
    base: before,
  });
  return value && aside.length === 0 ? JSON.parse(value) : null;
}

/** The copy that the sync has made of what was saved here, where another device's text took its place. */
function syncedCopyOf(stored: MyStudyItem): MyStudyItem | null {
  return getMyStudyItem(copyId(stored.id, JSON.stringify(stored)));
}

function copyOf(stored: MyStudyItem, draft: Draft): MyStudyItem {
  const made = syncedCopyOf(stored);
  if (made?.body === stored.body) return { ...made, ...draft, title: made.title };
  const title = `${draft.title} (from this device)`;
  return { ...stored, ...draft, id: newRecordId('', 6), title };
}

function noticeOf(now: MyStudyItem | null): string {
  const change = now ? 'changed' : 'deleted';
  return `This document was ${change} elsewhere. Your text is kept in this copy.`;
}

export function isUnsaved({ stored, draft }: Pick<State, 'stored' | 'draft'>): boolean {
  return JSON.stringify(draftOf(stored)) !== JSON.stringify(draft);
}

function draftOf({ title, body, category, tags }: Draft): Draft {
  return { title, body, category, tags };
}
