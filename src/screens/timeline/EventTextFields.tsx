/*
 * Turns an event's texts into the strings a form can edit and back again, and draws the text
 * fields bound to such a draft. A form starts from toDraft and saves through fromDraft.
 */
import { TextField, type TextFieldProps } from '@mui/material';
import type { FormDraft } from '@/kit/formDraft';
import { type EventTexts, readReferences } from '@/store/customTimelines';
import styles from './EventTextFields.module.css';

/** The texts as they are typed: the references stand in one line. */
type EventDraft = Record<keyof EventTexts, string>;

/**
 * A text that is absent becomes '', so each field starts with a string. The refs ['Gen 3', 'Acts
 * 2'] become "Gen 3, Acts 2".
 */
export function toDraft(texts: Partial<EventTexts>): EventDraft {
  const { title = '', year = '', summary = '', whyMatters = '', userNotes = '', refs = [] } = texts;
  return { title, year, summary, whyMatters, userNotes, refs: refs.join(', ') };
}

export function fromDraft({ refs, ...texts }: Partial<EventDraft>): Partial<EventTexts> {
  // Refs missing from a partial draft stay missing; an empty list in their place would read as a
  // wish to remove them.
  return refs === undefined ? texts : { ...texts, refs: readReferences(refs) };
}

interface Props {
  draft: FormDraft<EventDraft>;
  exampleRefs: string;
  titleProps?: TextFieldProps;
}

export function EventTextFields({ draft, exampleRefs, titleProps }: Props) {
  // The draft's own props come last and win over the shared ones; titleProps in turn win over
  // both.
  const field = (name: keyof EventDraft) => ({
    size: 'small' as const,
    fullWidth: true,
    autoComplete: 'off',
    ...draft.field(name),
  });
  return (
    <div className={styles.fields} data-no-autolink>
      <TextField autoFocus label="Title" {...field('title')} {...titleProps} />
      <TextField label="Year / Date" {...field('year')} />
      <TextField multiline minRows={3} label="Summary" {...field('summary')} />
      <TextField multiline minRows={2} label="Why This Matters" {...field('whyMatters')} />
      <TextField
        label="Scripture References (comma-separated)"
        placeholder={exampleRefs}
        helperText="Separate references with commas"
        {...field('refs')}
      />
      <TextField multiline minRows={3} label="My Notes" {...field('userNotes')} />
    </div>
  );
}
