/*
 * Edits a Socratic lesson that lives in `studio`: the page reads it through selectors, writes each
 * change back with `studio.set`, and is drawn again from the result. The three question lists
 * stand in that state beside the lesson, not within it, so they are written separately and brought
 * together only for copying, exporting and printing. Only the audience is state of the page
 * itself, and it is lost when the page closes. One table of sections drives the three question
 * cards.
 */
import { Divider, TextField } from '@mui/material';
import { useRef, useState } from 'react';
import { useSelected } from '@/utils/observable';
import { offerUndoOnPage } from '../curricula/offerUndoOnPage';
import { quickSave } from '../curricula/saveCurriculum';
import { printSections } from '../printing/printSections';
import { CLASS_TYPES } from '../studio/classTypes';
import { StudioCard, StudioPage } from '../studio/StudioPage';
import { backToSelector, idOf, type Studio } from '../studio/studioState';
import { AudienceSelect } from './AudienceSelect';
import { CopyButton } from './CopyButton';
import { socraticFromTopic } from './fillLesson';
import { LessonActions } from './LessonActions';
import { LibraryBookChips } from './LibraryBookChips';
import type { Audience, SocraticLesson, SocraticQuestions } from './lesson';
import { bookLines, type Lesson, lessonText, questionLines } from './lessonText';
import { QuestionRows } from './QuestionRows';
import { removeBook } from './removeBook';
import { SOCRATIC_PROMPTS } from './socraticPrompts';
import { TopicStarterSelect } from './TopicStarterSelect';

const TIPS = [
  '• Ask questions that surface beliefs',
  '• Let students discover through dialogue',
  '• Follow answers with "Why?"',
  "• Guide, don't lecture",
];

/**
 * `field` names the list in the studio's state, `key` its prompts and the section that the copy
 * button asks `lessonText` for. The two differ ("openingQuestions" and "opening") and can't stand
 * in for each other.
 */
interface QuestionSection {
  field: keyof SocraticQuestions;
  key: keyof typeof SOCRATIC_PROMPTS;
  title: string;
  hint: string;
  addLabel: string;
}

/**
 * In the order of the cards on the page. The printed lesson has its own list in `print`, so a
 * section added here doesn't appear there by itself.
 */
const SECTIONS: QuestionSection[] = [
  {
    field: 'openingQuestions',
    key: 'opening',
    title: '1. Opening Questions',
    hint: 'Hook students and surface existing beliefs. Non-threatening, thought-provoking.',
    addLabel: 'Add Opening Question',
  },
  {
    field: 'probingQuestions',
    key: 'probing',
    title: '2. Probing Questions',
    hint: 'Dig deeper into the text. Ask "What does the text say?" before "What does it mean?"',
    addLabel: 'Add Probing Question',
  },
  {
    field: 'closingQuestions',
    key: 'closing',
    title: '3. Closing Questions',
    hint: 'Move from understanding to application. Help students draw conclusions.',
    addLabel: 'Add Closing Question',
  },
];

interface Props {
  studio: Studio;
}

export function SocraticLessonPage({ studio }: Props) {
  const lesson = useSelected(studio, ({ socraticLesson }) => socraticLesson);
  const openingQuestions = useSelected(studio, (state) => state.openingQuestions);
  const probingQuestions = useSelected(studio, (state) => state.probingQuestions);
  const closingQuestions = useSelected(studio, (state) => state.closingQuestions);
  // Lessons without an origin share one fixed name. Each card adds its field to it, and each row
  // its number, so that no two text fields have the same place.
  const place = useSelected(
    studio,
    ({ socraticOrigin }) => socraticOrigin?.id ?? 'new Socratic lesson',
  );
  // Keyed by the names of the state, so that a section can find its rows with `questions[field]`.
  const questions = { openingQuestions, probingQuestions, closingQuestions };
  const title = useRef<HTMLInputElement>(null);
  const documentId = useSelected(studio, (state) => idOf('socraticOrigin', state));
  const source: Lesson = { kind: 'socratic', lesson, questions };
  // Helps the teacher think, and belongs to no lesson.
  const [audience, setAudience] = useState<Audience>('adults');
  // Spreads the lesson as it is in the studio now, not as last drawn. Two changes that come before
  // the next render would otherwise undo one another.
  const set = (changes: Partial<SocraticLesson>) =>
    studio.set({ socraticLesson: { ...studio.get().socraticLesson, ...changes } });

  // Takes the question out at once and offers the way back afterwards, instead of asking first.
  function deleteQuestion(field: keyof SocraticQuestions, at: number): void {
    const rows = studio.get()[field];
    // An array of one row, or of none if `at` is past the end; the undo then puts back nothing
    // rather than an undefined row.
    const deleted = rows.slice(at, at + 1);
    studio.set({ [field]: rows.toSpliced(at, 1) });
    // The list is read again when the undo runs, so later edits stay. From A, B, C without B, and
    // with D added since, the undo makes A, B, C, D. If the list has become shorter than `at`, the
    // row goes to its end.
    offerUndoOnPage(studio, 'socraticOrigin', 'Question removed', () =>
      studio.set({ [field]: studio.get()[field].toSpliced(at, 0, ...deleted) }),
    );
  }

  async function save(): Promise<void> {
    await quickSave(studio, 'socraticBibleClass');
    // Comes after the save, so a blank title doesn't prevent it; the teacher is only led to the
    // field that lacks a name. If `quickSave` throws, the focus stays where it was.
    if (!lesson.title.trim()) title.current?.focus();
  }

  // Hands over all sections, also empty ones. The questions go as numbered text from
  // `questionLines`, and the audience is absent, as its helper text promises.
  const print = () =>
    printSections(lesson.title || 'Socratic Bible Class', [
      { label: 'Scripture', value: lesson.scripture },
      { label: 'Opening Questions', value: questionLines(openingQuestions) },
      { label: 'Probing Questions', value: questionLines(probingQuestions) },
      { label: 'Closing Questions', value: questionLines(closingQuestions) },
      { label: 'Library Books', value: bookLines(lesson.books) },
      { label: 'Application', value: lesson.application },
    ]);

  // The side column. A chip's removal goes through `removeBook`, which gets the studio itself,
  // while other changes to the books are plain edits by `set`.
  const setup = (
    <StudioCard title="Lesson Setup">
      <TopicStarterSelect
        onPick={(topic) => studio.set(socraticFromTopic(lesson, openingQuestions, topic))}
      />
      <TextField
        size="small"
        label="Lesson Title"
        inputRef={title}
        placeholder="e.g., Discovering Baptism"
        value={lesson.title}
        onChange={({ target }) => set({ title: target.value })}
      />
      <TextField
        size="small"
        label="Scripture"
        placeholder="e.g., Acts 2:37-47"
        value={lesson.scripture}
        onChange={({ target }) => set({ scripture: target.value })}
      />
      <AudienceSelect value={audience} onChange={setAudience} helperText="Not saved or printed" />
      <h3>Library Books</h3>
      <LibraryBookChips
        books={lesson.books}
        onChange={(books) => set({ books })}
        onRemove={(book) => removeBook(studio, 'socraticLesson', book)}
      />
      <Divider />
      <h3>Socratic Method Tips</h3>
      {TIPS.map((tip) => (
        <p key={tip}>{tip}</p>
      ))}
    </StudioCard>
  );

  return (
    <StudioPage
      title={<>{CLASS_TYPES.socraticBibleClass.icon} Socratic Bible Class Builder</>}
      subtitle="Question-based teaching that guides students to discover truth"
      onBack={() => backToSelector(studio)}
      side={setup}
    >
      {SECTIONS.map(({ field, key, title, hint, addLabel }) => (
        <StudioCard
          key={key}
          title={title}
          hint={hint}
          action={<CopyButton testid={`copy-${key}`} text={() => lessonText(source, key)} />}
        >
          <QuestionRows
            place={`${place} ${field}`}
            rows={questions[field]}
            prompts={SOCRATIC_PROMPTS[key]}
            addLabel={addLabel}
            onChange={(rows) => studio.set({ [field]: rows })}
            onDelete={(at) => deleteQuestion(field, at)}
          />
        </StudioCard>
      ))}
      <LessonActions lesson={source} documentId={documentId} onSave={save} onPrint={print} />
    </StudioPage>
  );
}
