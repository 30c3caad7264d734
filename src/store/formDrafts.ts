import type { Edit } from './edits';
import { forgetSetAside, keepOthersDraft } from './sharedDrafts';
import { storedValue } from './storedValue';

const KEY = 'qm_form_drafts';
/** What was typed into forms that were neither saved nor given up, by form. */
const formDrafts = storedValue(KEY, { fallback: {} });

/** The stored draft of one form. Another window may have the same form open, and write here too. */
export function openFormDraft<Fields extends object>(form: string) {
  type Stored = Partial<Edit<Fields>> | undefined;
  const stored = () => formDrafts.get()[form] as Stored;
  // An earlier version has kept what was typed alone.
  const typed = () => (stored()?.typed ?? stored()) as Partial<Fields> | undefined;
  /** As this window last read or wrote it. */
  let known = typed();
  const isKnown = () => JSON.stringify(typed()) === JSON.stringify(known);

  function replace(edit?: Edit<Fields>): void {
    formDrafts.update(({ [form]: _replaced, ...others }) =>
      edit && Object.keys(edit.typed).length > 0 ? { ...others, [form]: edit } : others,
    );
    known = typed();
  }

  return {
    read: (): Edit<Fields> => ({ typed: typed() ?? {}, read: stored()?.read ?? {} }),

    write(edit: Edit<Fields>): void {
      keepOthersDraft(KEY, typed(), known);
      replace(edit);
    },

    /** For a form that was saved or given up. What another window has typed is not this one's to forget. */
    end(edit: Edit<Fields>): void {
      if (isKnown()) replace();
      forgetSetAside(KEY, edit.typed);
    },

    /** For a record that is gone: no screen asks for its draft. */
    setAside(): void {
      keepOthersDraft(KEY, typed());
      replace();
    },
  };
}
