/*
 * Shows a list of questions as fieldsets and keeps none of their text itself: the rows come in as
 * props, and an edit goes out through `onChange` as a whole new array. A keystroke in row 2
 * therefore travels up to the owner and comes back as new `rows`. Deleting is left to the owner,
 * who is told the row's position. The question field adds a list of prompts, and a prompt picked
 * there reaches the owner by the same path as typed text.
 */
import AddIcon from '@mui/icons-material/Add';
import { Autocomplete, Button, TextField } from '@mui/material';
import { useRef, useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { LongText } from '@/kit/LongText';
import { showMade } from '@/kit/showMade';
import { PLACE_OF } from '@/kit/textUndo';
import { useRowKeys } from '@/kit/useRowKeys';
import { replaceText } from '@/utils/replaceText';
import { EMPTY_QUESTION, type SocraticQuestion } from './lesson';
import styles from './QuestionRows.module.css';

interface Props {
  /** Under which its fields keep their undo. */
  place: string;
  rows: SocraticQuestion[];
  prompts: readonly string[];
  addLabel: string;
  onChange(rows: SocraticQuestion[]): void;
  /**
   * Apart from `onChange`, so that the owner still has the row when it goes and can offer to put
   * it back.
   */
  onDelete(at: number): void;
}

/**
 * `custom` and `teacherNote` are left out because they have components of their own below; the
 * names that stay can be drawn by one loop.
 */
type TextFieldName = Exclude<keyof SocraticQuestion, 'dropdown' | 'custom' | 'teacherNote'>;

const FIELDS: { name: TextFieldName; label: string; placeholder?: string }[] = [
  {
    name: 'answer',
    label: 'Anticipated Answer',
    placeholder: 'What answer do you expect?',
  },
  {
    name: 'followup',
    label: 'Follow-up Question',
    placeholder: 'How will you probe deeper?',
  },
  { name: 'purpose', label: 'Purpose (why ask this?)' },
  {
    name: 'crossRefs',
    label: 'Cross-references',
    placeholder: 'e.g., Romans 6:3-4, Galatians 3:27',
  },
];

/** The questions of one part of a Socratic lesson. The last one can't be removed. */
export function QuestionRows({ place, rows, prompts, addLabel, onChange, onDelete }: Props) {
  // A question has no id, so its React key comes from here. With the bare index as key, deleting
  // the first of three rows would hand its open list and focus to the second.
  const keys = useRowKeys(rows);
  // The row's position is part of the name, so equal fields of two rows differ: the first opening
  // question of an unsaved lesson gets "new Socratic lesson openingQuestions 0 custom".
  const marks = (at: number, name: string) => ({ [PLACE_OF]: `${place} ${at} ${name}` });
  // Copies the changed row and passes the others on as the same objects. Nothing in `rows` is
  // altered in place, which also protects the shared `EMPTY_QUESTION` that a new row starts as.
  const set = (at: number, changes: Partial<SocraticQuestion>) =>
    onChange(rows.map((row, other) => (other === at ? { ...row, ...changes } : row)));

  return (
    <>
      {rows.map((row, at) => (
        <fieldset key={keys[at]} className={`qm-row ${styles.row}`}>
          <legend>Question {at + 1}</legend>
          <QuestionField
            text={row.custom}
            prompts={prompts}
            marks={marks(at, 'custom')}
            onChange={(custom) => set(at, { custom })}
          />
          {FIELDS.map(({ name, label, placeholder }) => (
            <TextField
              key={name}
              size="small"
              label={label}
              placeholder={placeholder}
              value={row[name] ?? ''}
              onChange={({ target }) => set(at, { [name]: target.value })}
              slotProps={{ htmlInput: marks(at, name) }}
            />
          ))}
          <LongText
            size="small"
            className={styles.wide}
            label="Teacher note (private)"
            helperText="It stands in the printed, copied and exported lesson too."
            showsLabel
            lines={2}
            value={row.teacherNote ?? ''}
            marks={marks(at, 'teacherNote')}
            onChange={(teacherNote) => set(at, { teacherNote })}
          />
          {rows.length > 1 && (
            <DeleteButton
              className={styles.remove}
              aria-label={`Delete question ${at + 1}`}
              onClick={() => onDelete(at)}
            />
          )}
        </fieldset>
      ))}
      <Button
        startIcon={<AddIcon />}
        onClick={({ currentTarget }) => {
          onChange([...rows, EMPTY_QUESTION]);
          // The fragment adds no element, so the button's parent holds the fieldsets too, and the
          // selector leads to the question input of the newest one.
          showMade(currentTarget.parentElement, 'fieldset:last-of-type input');
        }}
      >
        {addLabel}
      </Button>
    </>
  );
}

interface QuestionFieldProps {
  text: string;
  prompts: readonly string[];
  marks: Record<string, string>;
  onChange(text: string): void;
}

/** For a question of the teacher's own, or one of the list, which is put in as if it were typed. */
function QuestionField({ text, prompts, marks, onChange }: QuestionFieldProps) {
  const root = useRef<HTMLDivElement>(null);
  // Held here rather than by Autocomplete, because `onOpen` may refuse: a mouse press in a written
  // question leaves the list shut, while a key still opens it.
  const [isOpen, setIsOpen] = useState(false);

  // Sorts Autocomplete's reports by their reason. Typing goes straight to the owner; other
  // reasons, such as the reset after a new value, are dropped, since `text` already says what the
  // field shows.
  function change(next: string, reason: string): void {
    const field = root.current?.querySelector('input');
    // Doesn't call `onChange` itself: the replacement has to come back as an input event, which
    // takes the branch below. The range covers the whole old text, so "Why?" is replaced from 0 to
    // 4.
    if (reason === 'selectOption' && field)
      replaceText(field, next, { start: 0, end: field.value.length });
    else if (reason === 'input') onChange(next);
  }

  return (
    <Autocomplete
      ref={root}
      freeSolo
      disableClearable
      size="small"
      className={styles.wide}
      options={prompts}
      open={isOpen}
      // A click into one's own question is to change a word of it.
      onOpen={({ type }) => setIsOpen(text === '' || type !== 'mousedown')}
      onClose={() => setIsOpen(false)}
      inputValue={text}
      value={text}
      onInputChange={(_event, next, reason) => change(next, reason)}
      renderInput={(input) => (
        <TextField
          {...input}
          slotProps={{
            ...input.slotProps,
            htmlInput: { ...input.slotProps.htmlInput, ...marks },
          }}
          label="Question"
          placeholder="Select or type your question..."
        />
      )}
    />
  );
}
