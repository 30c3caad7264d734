import { useEffect, useRef, useState } from 'react';
import type { Edit } from '@/store/edits';
import { keepOthersDraft } from '@/store/sharedDrafts';
import { storedValue } from '@/store/storedValue';
import { useAutosave } from '@/utils/useAutosave';

const KEY = 'qm_form_drafts';
/** What was typed into forms that were neither saved nor given up, by form. */
const formDrafts = storedValue(KEY, { fallback: {} });

const NOTHING = { typed: {}, read: {} };

export interface FormDraft<Fields> {
  /** What was typed, and the rest as the record has it now. */
  fields: Fields;
  type(changes: Changes<Fields>): void;
  /** For the element of one field. */
  field<Name extends keyof Fields>(name: Name): FieldProps<Fields[Name]>;
  /** For the save function of the record's store, which joins it with the record as it stands. */
  edit: Edit<Fields>;
  /** Somebody has deleted the record while its form was open: saving brings it back. */
  isDeleted: boolean;
  /** Forgets what was typed, for "Save" and "Cancel". */
  end(): void;
}

type Changes<Fields> = Partial<Fields> | ((now: Fields) => Partial<Fields>);

interface FieldProps<Value> {
  value: Value;
  onChange(event: { target: { value: string } }): void;
}

/**
 * The fields of a form that is saved with a button, or given up. Until then what is typed outlives
 * the page: the form has it again when it is next opened. Escape and a click beside a dialog only close
 * it. `record` is what the edited record has in these fields now. A form for a new record has none, and
 * begins with `first`.
 */
export function useFormDraft<Fields extends object>(
  form: string,
  record: Fields | undefined,
  first = {} as Fields,
): FormDraft<Fields> {
  const last = useRef(record ?? first);
  const shown = record ?? last.current;
  const [isNew] = useState(!record);
  const [opened] = useState(() => openDraft(form, shown));
  const [edit, setEdit] = useState(opened);
  const known = useRef(formDrafts.get()[form]);
  const { schedule, cancel } = useAutosave({ id: `form:${form}`, save: keep });

  useEffect(() => {
    last.current = shown;
  });

  useEffect(() => {
    if (edit !== opened) schedule(edit);
  }, [edit, opened, schedule]);

  function keep(edit: Edit<Fields>): void {
    keepOthersDraft(KEY, formDrafts.get()[form], known.current);
    keepDraft(form, edit);
    known.current = formDrafts.get()[form];
  }

  function end(): void {
    cancel();
    keep(NOTHING);
    setEdit(NOTHING);
  }

  function type(changes: Changes<Fields>): void {
    setEdit((edit) => {
      const now = { ...shown, ...edit.typed };
      return withTyped(edit, changes instanceof Function ? changes(now) : changes, shown);
    });
  }

  const fields = { ...shown, ...edit.typed };
  return {
    fields,
    type,
    field: (name) => ({
      value: fields[name],
      onChange: ({ target }) => type({ [name]: target.value } as Partial<Fields>),
    }),
    edit: record ? edit : { typed: fields, read: {} },
    isDeleted: !isNew && !record,
    end,
  };
}

/** An earlier version has kept what was typed alone. */
function openDraft<Fields extends object>(form: string, record: Fields): Edit<Fields> {
  const draft = formDrafts.get()[form] as (Partial<Edit<Fields>> & Partial<Fields>) | undefined;
  if (!draft) return NOTHING;
  const { typed, read } = draft;
  return typed && read ? { typed, read } : withTyped<Fields>(NOTHING, draft, record);
}

/** A field that reads again as it did is no longer typed in, and shows what its record has. */
function withTyped<Fields extends object>(
  edit: Edit<Fields>,
  changes: Partial<Fields>,
  record: Fields,
): Edit<Fields> {
  const read: Partial<Fields> = { ...record, ...edit.read };
  const typed = { ...edit.typed, ...changes };
  const names = (Object.keys(typed) as (keyof Fields)[]).filter(
    (name) => JSON.stringify(typed[name]) !== JSON.stringify(read[name]),
  );
  const only = (fields: Partial<Fields>) =>
    Object.fromEntries(names.map((name) => [name, fields[name]])) as Partial<Fields>;
  return { typed: only(typed), read: only(read) };
}

function keepDraft<Fields>(form: string, edit: Edit<Fields>): void {
  formDrafts.update(({ [form]: _replaced, ...others }) =>
    Object.keys(edit.typed).length > 0 ? { ...others, [form]: edit } : others,
  );
}
