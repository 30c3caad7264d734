import { Button, Chip, Divider, MenuItem, TextField } from '@mui/material';
import { showAlert } from '@/kit/showAlert';
import { EmojiText } from '../EmojiText';
import { StudioActions, StudioCard, StudioPage } from '../studio/StudioPage';
import { backToSelector, type Studio } from '../studio/studioState';
import styles from './ClassFormPage.module.css';
import type { ClassForm, FormField } from './forms';

/** A form to plan a class on. It keeps nothing: what was typed goes with the page. */
export function ClassFormPage({ studio, form }: { studio: Studio; form: ClassForm }) {
  const { title, subtitle, hints, cards, weeks = 0, addsLessons } = form;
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
            <Field key={field.label ?? ''} field={field} cardTitle={card.title} />
          ))}
        </StudioCard>
      ))}
      {Array.from({ length: weeks }, (_, at) => `Week ${at + 1}`).map((week) => (
        <fieldset key={week} className={styles.week} aria-label={week}>
          <Chip label={week} />
          <TextField size="small" label="Title" placeholder="Lesson title" />
          <TextField size="small" label="Scripture" placeholder="e.g., John 1:1-14" />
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

function Field({ field, cardTitle }: { field: FormField; cardTitle: string }) {
  const { label, rows, start, placeholder, choices } = field;
  return (
    <TextField
      size="small"
      label={label}
      select={choices !== undefined}
      type={typeof start === 'number' ? 'number' : 'text'}
      multiline={rows !== undefined}
      minRows={rows}
      defaultValue={start}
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
