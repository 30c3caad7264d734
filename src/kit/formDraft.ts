import { useEffect, useRef, useState } from 'react';
import type { Edit } from '@/store/edits';
import { forgetSetAside, keepOthersDraft } from '@/store/sharedDrafts';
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
  const isDeleted = !isNew && !record;
  const known = useRef(typedInto(form));
  const { schedule, cancel } = useAutosave({ id: `form:${form}`, save: keep });

  const isLost = useRef(false);
  useEffect(() => {
    last.current = shown;
    isLost.current = isDeleted;
  });

  // No screen asks for the draft of a record that is gone.
  useEffect(
    () => () => {
      if (!isLost.current) return;
      keepOthersDraft(KEY, typedInto(form));
      keepDraft(form, NOTHING);
    },
    [form],
  );

  useEffect(() => {
    if (edit !== opened && edit !== NOTHING) schedule(edit);
  }, [edit, opened, schedule]);

  function keep(edit: Edit<Fields>): void {
    keepOthersDraft(KEY, typedInto(form), known.current);
    keepDraft(form, edit);
    known.current = typedInto(form);
  }

  function end(): void {
    cancel();
    // What another window has typed into the same form is not this one's to forget.
    if (JSON.stringify(typedInto(form)) === JSON.stringify(known.current)) keep(NOTHING);
    forgetSetAside(KEY, edit.typed);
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
    isDeleted,
    end,
  };
}

function openDraft<Fields extends object>(form: string, record: Fields): Edit<Fields> {
  const { read = {} } = (formDrafts.get()[form] ?? {}) as Partial<Edit<Fields>>;
  return withTyped({ typed: {}, read }, typedInto(form) ?? {}, record);
}

/** An earlier version has kept what was typed alone. */
function typedInto(form: string): object | undefined {
  const draft: object & { typed?: object } = formDrafts.get()[form] ?? {};
  return draft.typed ?? formDrafts.get()[form];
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
