import AddIcon from '@mui/icons-material/Add';
import DeleteIcon from '@mui/icons-material/Delete';
import { Autocomplete, Button, IconButton, TextField } from '@mui/material';
import { LongText } from '@/kit/LongText';
import { EMPTY_QUESTION, type SocraticQuestion } from './lesson';
import styles from './QuestionRows.module.css';

interface Props {
  rows: SocraticQuestion[];
  prompts: readonly string[];
  addLabel: string;
  onChange(rows: SocraticQuestion[]): void;
}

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
export function QuestionRows({ rows, prompts, addLabel, onChange }: Props) {
  const set = (at: number, changes: Partial<SocraticQuestion>) =>
    onChange(rows.map((row, other) => (other === at ? { ...row, ...changes } : row)));

  return (
    <>
      {rows.map((row, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a row has no id, and its fields keep no state.
        <fieldset key={at} className={styles.row}>
          <legend>Question {at + 1}</legend>
          {rows.length > 1 && (
            <IconButton
              size="small"
              className={styles.remove}
              aria-label={`Remove question ${at + 1}`}
              onClick={() => onChange(rows.filter((_row, other) => other !== at))}
            >
              <DeleteIcon fontSize="small" />
            </IconButton>
          )}
          <Autocomplete
            freeSolo
            size="small"
            className={styles.wide}
            options={prompts}
            inputValue={row.custom}
            value={row.custom}
            onInputChange={(_event, custom) => set(at, { custom })}
            renderInput={(input) => (
              <TextField
                {...input}
                label="Question"
                placeholder="Select or type your question..."
              />
            )}
          />
          {FIELDS.map(({ name, label, placeholder }) => (
            <TextField
              key={name}
              size="small"
              label={label}
              placeholder={placeholder}
              value={row[name] ?? ''}
              onChange={({ target }) => set(at, { [name]: target.value })}
            />
          ))}
          <LongText
            size="small"
            className={styles.wide}
            label="Teacher note (private)"
            showsLabel
            lines={2}
            value={row.teacherNote ?? ''}
            onChange={(teacherNote) => set(at, { teacherNote })}
          />
        </fieldset>
      ))}
      <Button startIcon={<AddIcon />} onClick={() => onChange([...rows, EMPTY_QUESTION])}>
        {addLabel}
      </Button>
    </>
  );
}
