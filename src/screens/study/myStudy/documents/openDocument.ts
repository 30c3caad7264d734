import { kvStore } from '@/store/kvStore';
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
    if (now && !isOwn && now.updatedAt !== stored.updatedAt && !isUnsaved(state.get()))
      state.set({ stored: now, draft: draftOf(now) });
  }

  /** The user writes on meanwhile. */
  async function save(): Promise<void> {
    if (!isUnsaved(state.get())) return;
    let notice = '';
    await updateMyStudyLater(() => {
      const { stored, draft } = state.get();
      const now = getMyStudyItem(stored.id);
      const updatedAt = new Date().toISOString();
      const isSame = now?.updatedAt === stored.updatedAt;
      notice = isSame ? '' : noticeOf(now);
      saving = isSame ? { ...now, ...draft, updatedAt } : { ...copyOf(stored, draft), updatedAt };
      return { records: [[saving.id, JSON.stringify(saving)]], others: [] };
    });
    const stored = saving && getMyStudyItem(saving.id);
    if (!stored || !kvStore.isKept(MY_STUDY_PREFIX + stored.id))
      throw new Error('The document could not be stored.');
    state.set({
      stored,
      ...(notice && { notice, draft: { ...state.get().draft, title: stored.title } }),
    });
  }

  return { state, edit, follow, save };
}

function copyOf(stored: MyStudyItem, draft: Draft): MyStudyItem {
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

function draftOf({ title, body, category, tags }: MyStudyItem): Draft {
  return { title, body, category, tags };
}
