/*
 * Draws a planning form from a ClassForm description: cards of fields, then any week rows, with
 * hints at the side. Every input gets its value and its change handler from fieldOf, which reads
 * and writes one flat record of strings in a form draft. The studio supplies the curriculum name
 * and the lesson count for display. The page changes the studio only by switching it to the
 * builder mode or by returning to the selector, and that return also ends the draft.
 */
import { plural } from '@core/text/plural';
import { Button, Chip, Divider, MenuItem, TextField, type TextFieldProps } from '@mui/material';
import { useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { useFormDraft } from '@/kit/formDraft';
import { showAlert } from '@/kit/showAlert';
import { useSelected } from '@/utils/observable';
import { EmojiText } from '../EmojiText';
import { StudioActions, StudioCard, StudioPage } from '../studio/StudioPage';
import { backToSelector, type Studio } from '../studio/studioState';
import styles from './ClassFormPage.module.css';
import type { ClassForm, FormField } from './forms';

const LOST = 'What you typed on this page is not saved, and is lost when you go back. Go back?';

/**
 * A form to plan a class on, which holds nothing of the class itself. What was typed is there again with
 * the same class, until the user goes back.
 */
export function ClassFormPage({ studio, form }: { studio: Studio; form: ClassForm }) {
  const { title, subtitle, hints, cards, weeks = 0, addsLessons } = form;
  const { curriculumName, lessons } = useSelected(studio, (it) => it);
  // Kept in state so that the name is settled at mount and stays the same for the life of the
  // page. It joins the form's title and the course's id, so rewording a title in the form data
  // gives that form a new draft.
  const [draft] = useState(() => `class ${title} ${studio.get().courseOrigin?.id}`);
  // The record starts empty and receives only what the user changes; starting values are never
  // copied into it.
  const { fields, type, end } = useFormDraft<Record<string, string>>(draft, {});
  // Builds the key from the card title, a space and the label, such as "Week 3 Title". Two fields
  // with the same label in one card would therefore share one value.
  const fieldOf = (card: string, label = '', start: string | number = '') => ({
    value: fields[`${card} ${label}`] ?? start,
    // Hands over only the changed entry. A numeric start such as 8 becomes a string like "9" once
    // edited.
    onChange: ({ target }: { target: { value: string } }) =>
      type({ [`${card} ${label}`]: target.value }),
  });

  async function goBack(): Promise<void> {
    // Spaces alone do not count as typing, nor does a field that was cleared. Untouched starting
    // values are absent from the record, so a fresh form closes without a question.
    const isTyped = Object.values(fields).some((text) => text.trim());
    // Declining leaves both the page and the draft as they were.
    if (isTyped && !(await askToConfirm('Curriculum Studio', LOST))) return;
    end();
    backToSelector(studio);
  }

  // Each section appears only when the form supplies it, and the tips heading only along with
  // tips. The quarterly form, for example, has notes but neither ideas nor tips.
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

  // Opening the lessons changes the mode without calling end, unlike goBack. The week names, "Week
  // 1" onwards, serve as React key, accessible name and first part of the draft key; a form
  // without weeks gets no rows.
  return (
    <StudioPage title={title} subtitle={subtitle} onBack={goBack} side={side}>
      <StudioCard
        title={curriculumName}
        hint={`${plural(lessons.length, 'lesson')} saved in this class`}
        action={<Button onClick={() => studio.set({ mode: 'builder' })}>Open the lessons</Button>}
      />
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
  // Here start decides only the input type: 8 gives a number box, "Fall" a text box. The text
  // shown comes from value, which already falls back to start.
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
