import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Edit } from '@/store/edits';
import { openFormDraft } from '@/store/formDrafts';
import { useAutosave } from '@/utils/useAutosave';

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
  /** A record that is deleted meanwhile still has its fields in the form. */
  const lastRecord = useRef(record ?? first);
  const saved = record ?? lastRecord.current;
  useEffect(() => {
    lastRecord.current = saved;
  });

  const [draft] = useState(() => openFormDraft<Fields>(form));
  const [opened] = useState(() => withTyped(draft.read(), {}, saved));
  const [edit, setEdit] = useState(opened);
  const { schedule, cancel } = useAutosave({ id: `form:${form}`, save: draft.write });
  useEffect(() => {
    if (edit !== opened && edit !== NOTHING) schedule(edit);
  }, [edit, opened, schedule]);

  const [isNew] = useState(!record);
  const isDeleted = !isNew && !record;
  const onClose = useEffectEvent(() => {
    if (isDeleted) draft.setAside();
  });
  useEffect(() => () => onClose(), []);

  function end(): void {
    cancel();
    draft.end(edit);
    setEdit(NOTHING);
  }

  function type(changes: Changes<Fields>): void {
    setEdit((edit) => {
      const now = { ...saved, ...edit.typed };
      return withTyped(edit, changes instanceof Function ? changes(now) : changes, saved);
    });
  }

  const fields = { ...saved, ...edit.typed };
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
