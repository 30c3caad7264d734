import { Button, Chip, Divider, MenuItem, TextField, type TextFieldProps } from '@mui/material';
import { useEffect, useState } from 'react';
import { useFormDraft } from '@/kit/formDraft';
import { showAlert } from '@/kit/showAlert';
import { EmojiText } from '../EmojiText';
import { StudioActions, StudioCard, StudioPage } from '../studio/StudioPage';
import { backToSelector, type Studio } from '../studio/studioState';
import styles from './ClassFormPage.module.css';
import type { ClassForm, FormField } from './forms';

/**
 * A form to plan a class on. What was typed outlives a restart, and goes when the user leaves the
 * page.
 */
export function ClassFormPage({ studio, form }: { studio: Studio; form: ClassForm }) {
  const { title, subtitle, hints, cards, weeks = 0, addsLessons } = form;
  const { fields, type, end } = useFormDraft<Record<string, string>>(`class ${title}`, {});
  const fieldOf = (card: string, label = '', start: string | number = '') => ({
    value: fields[`${card} ${label}`] ?? start,
    onChange: ({ target }: { target: { value: string } }) =>
      type({ [`${card} ${label}`]: target.value }),
  });

  // Back and another curriculum end the form; the end of the program does not.
  const [mode] = useState(() => studio.get().mode);
  useEffect(() => studio.subscribe(() => studio.get().mode !== mode && end()));

  const side = (
    <StudioCard title={hints.title}>
      {hints.ideas && (
        <div className={styles.ideas}>
          {hints.ideas.map((idea) => (
            <Chip key={idea} size="small" label={idea} />
          ))}
        </div>
      )}
      {hints.tips && (
        <>
          <Divider />
          <h3>{hints.tipsTitle}</h3>
          {hints.tips.map((tip) => (
            <p key={tip}>• {tip}</p>
          ))}
        </>
      )}
      {hints.notes?.map(([heading, text]) => (
        <div key={heading}>
          <h3>
            <EmojiText>{heading}</EmojiText>
          </h3>
          <p>{text}</p>
        </div>
      ))}
    </StudioCard>
  );

  return (
    <StudioPage title={title} subtitle={subtitle} onBack={() => backToSelector(studio)} side={side}>
      {cards.map((card) => (
        <StudioCard key={card.title} title={card.title}>
          {card.fields.map((field) => (
            <Field
              key={field.label ?? ''}
              field={field}
              cardTitle={card.title}
              {...fieldOf(card.title, field.label, field.start)}
            />
          ))}
        </StudioCard>
      ))}
      {Array.from({ length: weeks }, (_, at) => `Week ${at + 1}`).map((week) => (
        <fieldset key={week} className={styles.week} aria-label={week}>
          <Chip label={week} />
          <TextField
            size="small"
            label="Title"
            placeholder="Lesson title"
            {...fieldOf(week, 'Title')}
          />
          <TextField
            size="small"
            label="Scripture"
            placeholder="e.g., John 1:1-14"
            {...fieldOf(week, 'Scripture')}
          />
        </fieldset>
      ))}
      <StudioActions>
        {addsLessons && (
          <Button variant="outlined" disabled>
            Add Another Lesson
          </Button>
        )}
        <Button
          variant="outlined"
          onClick={() => showAlert('Curriculum Studio', 'Save functionality coming soon!')}
        >
          Save Draft
        </Button>
        <Button variant="outlined" disabled>
          Export DOCX
        </Button>
      </StudioActions>
    </StudioPage>
  );
}

interface FieldProps extends Pick<TextFieldProps, 'value' | 'onChange'> {
  field: FormField;
  cardTitle: string;
}

function Field({ field, cardTitle, value, onChange }: FieldProps) {
  const { label, rows, start, placeholder, choices } = field;
  return (
    <TextField
      size="small"
      label={label}
      select={choices !== undefined}
      type={typeof start === 'number' ? 'number' : 'text'}
      multiline={rows !== undefined}
      minRows={rows}
      value={value}
      onChange={onChange}
      placeholder={placeholder}
      slotProps={label ? undefined : { htmlInput: { 'aria-label': cardTitle } }}
    >
      {choices?.map((choice) => (
        <MenuItem key={choice} value={choice}>
          {choice}
        </MenuItem>
      ))}
    </TextField>
  );
}
