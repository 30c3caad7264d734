import { type Dispatch, type SetStateAction, useEffect, useRef, useState } from 'react';
import { keepOthersDraft } from '@/store/sharedDrafts';
import { storedValue } from '@/store/storedValue';
import { useAutosave } from '@/utils/useAutosave';

const KEY = 'qm_form_drafts';
/** What was typed into forms that were neither saved nor given up, by form. */
const formDrafts = storedValue(KEY, { fallback: {} });

/**
 * The fields of a form that is saved with a button, or given up. Until then what is typed outlives
 * the page: the form has it again when it is next opened. `end` forgets it, for "Save" and "Cancel";
 * Escape and a click beside a dialog only close it.
 */
export function useFormDraft<Fields extends object>(
  form: string,
  initial: Fields,
): [fields: Fields, setFields: Dispatch<SetStateAction<Fields>>, end: () => void] {
  const [start] = useState(initial);
  const [opened] = useState(() => ({ ...start, ...formDrafts.get()[form] }));
  const [fields, setFields] = useState(opened);
  const known = useRef(formDrafts.get()[form]);
  const { schedule, cancel } = useAutosave({
    id: `form:${form}`,
    save: (typed: Fields) => keep(changesOf(start, typed)),
  });

  useEffect(() => {
    if (fields !== opened) schedule(fields);
  }, [fields, opened, schedule]);

  function keep(changes: object): void {
    keepOthersDraft(KEY, formDrafts.get()[form], known.current);
    keepDraft(form, changes);
    known.current = formDrafts.get()[form];
  }

  function end(): void {
    cancel();
    keep({});
    setFields(start);
  }

  return [fields, setFields, end];
}

/** Only these: the other fields of a record may change elsewhere before its form is opened again. */
function changesOf<Fields extends object>(start: Fields, now: Fields): Partial<Fields> {
  const before = new Map(Object.entries(start).map(([name, it]) => [name, JSON.stringify(it)]));
  const isChanged = ([name, it]: [string, unknown]) => before.get(name) !== JSON.stringify(it);
  return Object.fromEntries(Object.entries(now).filter(isChanged)) as Partial<Fields>;
}

function keepDraft(form: string, changes: object): void {
  formDrafts.update(({ [form]: _replaced, ...others }) =>
    Object.keys(changes).length > 0 ? { ...others, [form]: changes } : others,
  );
}
