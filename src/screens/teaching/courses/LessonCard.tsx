/*
 * Shows one lesson as a card that opens into its editable fields. The studio holds both the
 * lessons and the list of open ones; the card gets its lesson as a prop and keeps no copy of the
 * text. Each keystroke goes through editLesson into the studio and comes back as a new lesson
 * object, from which the fields take their values. Replacing a handout that has text, or deleting
 * the lesson, also offers a way back on the page.
 */
import DoneIcon from '@mui/icons-material/CheckCircle';
import { Button, Checkbox, FormControlLabel, TextField } from '@mui/material';
import { memo } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { LongText } from '@/kit/LongText';
import { openScreen } from '@/kit/openScreen';
import { TEXT_OF } from '@/kit/textUndo';
import { useSelected } from '@/utils/observable';
import { offerUndoOnPage } from '../curricula/offerUndoOnPage';
import { printSections } from '../printing/printSections';
import type { Studio } from '../studio/studioState';
import {
  deleteLesson,
  draftHandout,
  editLesson,
  handoutWithout,
  toggleLesson,
} from './courseActions';
import type { CourseLesson, LessonId } from './courseLesson';
import { hasHandouts } from './courseOptions';
import { generateLessonContent } from './generateLessonContent';
import styles from './LessonCard.module.css';

/**
 * The keys whose values are typed as text. The handout is among them and may be missing, so a
 * reader of these keys has to allow for undefined.
 */
type TextName = Exclude<keyof CourseLesson, 'id' | 'week' | 'completed'>;

/**
 * The rows decide the control: with them the text gets a LongText of that many lines, without them
 * a TextField.
 */
interface LessonField {
  name: TextName;
  label: string;
  rows?: number;
  placeholder?: string;
}

/**
 * Drawn in this order. The objects are made once, outside the components, because LessonText is
 * memoized and a new field object on each render would make it draw again.
 */
const FIELDS: LessonField[] = [
  { name: 'title', label: 'Lesson Title' },
  { name: 'scripture', label: 'Scripture Reference' },
  { name: 'memoryVerse', label: 'Memory Verse' },
  {
    name: 'objectives',
    label: 'Lesson Objectives',
    rows: 3,
    placeholder: 'What should students learn from this lesson?',
  },
  {
    name: 'content',
    label: 'Lesson Content / Outline',
    rows: 4,
    placeholder: 'Main teaching points, illustrations, applications...',
  },
  {
    name: 'questions',
    label: 'Discussion Questions',
    rows: 2,
    placeholder: 'Questions to spark conversation...',
  },
];

/**
 * Kept out of the list above because it is shown for some age groups only.
 */
const HANDOUT: LessonField = {
  name: 'handout',
  label: 'Student Handout',
  rows: 6,
  placeholder:
    "What the student receives. Click Draft to start from this lesson's content, then edit every word.",
};

interface Props {
  studio: Studio;
  lesson: CourseLesson;
  /** In the course, from 1. */
  position: number;
  color: string;
  ageGroup: string;
}

/** Drawn again only when its own lesson changes; its fields are made when it is first opened. */
export const LessonCard = memo(function LessonCard(props: Props) {
  const { studio, lesson, position, color } = props;
  const { id, title, scripture, completed } = lesson;
  // Selects a yes or no instead of the list. Toggling another lesson makes a new list but leaves
  // this value the same.
  const isOpen = useSelected(studio, ({ openLessons }) => openLessons.includes(id));

  return (
    <article className={styles.card}>
      <button type="button" aria-expanded={isOpen} onClick={() => toggleLesson(studio, id)}>
        <i style={{ background: color }}>{position}</i>
        <span>
          <b>{title || `Lesson ${position}`}</b>
          {scripture && <small>{scripture}</small>}
        </span>
        {completed && <DoneIcon color="success" titleAccess="Completed" />}
      </button>
      {isOpen && <LessonFields {...props} />}
    </article>
  );
});

/**
 * Mounted only while the card is open, so a closed card has neither the inputs nor this selector
 * on the studio.
 */
function LessonFields({ studio, lesson, position, ageGroup }: Props) {
  const { id, title, scripture, handout = '', completed } = lesson;
  const isDeleted = useSelected(studio, ({ deletedLessons }) => deletedLessons.includes(id));
  // The title goes first and the scripture steps in when the title is blank: a title of two spaces
  // with "Ruth 4" as scripture searches for "Ruth 4". If both are blank the result is empty, which
  // disables the library button.
  const search = title.trim() || scripture.trim();
  const set = (changes: Partial<CourseLesson>) => editLesson(studio, id, changes);
  const offer = (message: string, bringBack: () => void) =>
    offerUndoOnPage(studio, 'courseOrigin', message, bringBack);

  // A plain function that returns an element, not a component of its own: a component defined here
  // would be a new type on each render, and its input would be remounted and lose the focus. A
  // missing handout becomes an empty string, so the input stays controlled.
  const field = (each: LessonField) => (
    <LessonText
      key={each.name}
      studio={studio}
      lessonId={id}
      field={each}
      value={lesson[each.name] ?? ''}
    />
  );

  return (
    <div className={styles.fields}>
      {isDeleted && (
        <div className={styles.wide}>
          <DeletedNotice />
        </div>
      )}
      {FIELDS.map(field)}
      {hasHandouts(ageGroup) && (
        <>
          {field(HANDOUT)}
          <div className={styles.buttons}>
            <Button
              size="small"
              onClick={() => {
                // The handout in this closure is still the text from before the draft, which is
                // why the undo can put it back. Where it was blank nothing is lost, and no undo is
                // offered.
                set({ handout: draftHandout(lesson) });
                if (handout.trim()) offer('Handout replaced', () => set({ handout }));
              }}
            >
              Draft from lesson
            </Button>
            <Button
              size="small"
              disabled={!handout.trim()}
              onClick={() =>
                printSections(`${title || 'Lesson'} — Student Handout`, [
                  { label: 'Handout', value: handoutWithout(['title'], lesson) },
                ])
              }
            >
              Print this handout
            </Button>
          </div>
        </>
      )}
      <div className={styles.buttons}>
        <Button size="small" onClick={() => generateLessonContent(studio, lesson)}>
          AI Generate Content
        </Button>
        <Button size="small" disabled={!search} onClick={() => openScreen('LIBRARY', { search })}>
          Search Library
        </Button>
        <Button size="small" disabled>
          Generate Quiz
        </Button>
        <FormControlLabel
          label="Completed"
          control={
            <Checkbox
              size="small"
              checked={completed}
              onChange={({ target }) => set({ completed: target.checked })}
            />
          }
        />
        <DeleteButton
          className={styles.remove}
          aria-label={`Delete lesson ${position}`}
          onClick={() => offer('Lesson deleted', deleteLesson(studio, id))}
        />
      </div>
    </div>
  );
}

/**
 * The text is passed by itself and not as part of the lesson, which is a new object after each
 * edit. Typing in the content thus leaves the props of the title equal, and memo skips it.
 */
interface LessonTextProps {
  studio: Studio;
  lessonId: LessonId;
  field: LessonField;
  value: string;
}

/** Drawn again only when its own text changes. */
const LessonText = memo(function LessonText({ studio, lessonId, field, value }: LessonTextProps) {
  // What remains in texts is the label and the placeholder, which both controls take under the
  // same names.
  const { name, rows, ...texts } = field;
  // Sends only the changed key. editLesson finds the lesson by its id in the current state, so an
  // edit does not write back older values of the other fields.
  const set = (text: string) => editLesson(studio, lessonId, { [name]: text });
  // Without "as const" the size would widen to string, which the props of TextField do not accept.
  const props = { ...texts, value, size: 'small' } as const;
  // The copies of a course have the same lessons.
  const marks = { [TEXT_OF]: `${studio.get().opened} ${lessonId} ${name}` };
  if (rows) {
    // LongText hands over the text itself, TextField an event. The marks go to LongText as a prop,
    // and below straight onto the input element.
    const long = { ...props, marks, lines: rows, showsLabel: true, onChange: set };
    return <LongText {...long} className={styles.wide} />;
  }
  return (
    <TextField
      {...props}
      className={name === 'title' ? styles.wide : undefined}
      onChange={({ target }) => set(target.value)}
      slotProps={{ htmlInput: marks }}
    />
  );
});
