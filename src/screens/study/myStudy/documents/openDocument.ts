import { getMyStudyItem, type MyStudyItem, putMyStudyItem } from '@/store/study/myStudy';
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

  function edit(changes: Partial<Draft>): Draft {
    const draft = { ...state.get().draft, ...changes };
    state.set({ draft });
    return draft;
  }

  /** Shows what was written elsewhere, unless there is text that is not saved. */
  function follow(): void {
    const { stored } = state.get();
    const now = getMyStudyItem(stored.id);
    if (now && now.updatedAt !== stored.updatedAt && !isUnsaved(state.get()))
      state.set({ stored: now, draft: draftOf(now) });
  }

  function save(): void {
    if (!isUnsaved(state.get())) return;
    const { stored, draft } = state.get();
    const now = getMyStudyItem(stored.id);
    if (now?.updatedAt === stored.updatedAt) store({ ...now, ...draft });
    else {
      const title = `${draft.title} (from this device)`;
      store({ ...stored, ...draft, id: newRecordId('', 6), title });
      const notice = now
        ? 'This document was changed elsewhere. Your text is kept in this copy.'
        : 'This document was deleted elsewhere. Your text is kept in this copy.';
      state.set({ notice });
    }
  }

  function store(item: MyStudyItem): void {
    const updatedAt = new Date().toISOString();
    const stored = putMyStudyItem({ ...item, updatedAt });
    if (stored?.updatedAt !== updatedAt) throw new Error('The document could not be stored.');
    state.set({ stored, draft: draftOf(stored) });
  }

  return { state, edit, follow, save };
}

export function isUnsaved({ stored, draft }: Pick<State, 'stored' | 'draft'>): boolean {
  return JSON.stringify(draftOf(stored)) !== JSON.stringify(draft);
}

function draftOf({ title, body, category, tags }: MyStudyItem): Draft {
  return { title, body, category, tags };
}
