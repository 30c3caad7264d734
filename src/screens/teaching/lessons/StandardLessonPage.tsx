/*
 * Edits a standard lesson held in `studio`, and writes ready-made lines into its sections from the
 * title and passage. While the title is typed, `withHead` only carries it into lines that are
 * already there; empty sections are filled when the field is left. For that, `beforeTitle` must
 * hold the lesson from before the first change, so focus or a topic sets it and blur uses and
 * clears it. Changes go to the studio and come back through the selectors.
 */
import { TextField } from '@mui/material';
import { type InputEvent, useRef } from 'react';
import { LongText } from '@/kit/LongText';
import { PLACE_OF } from '@/kit/textUndo';
import { useSelected } from '@/utils/observable';
import { replaceText } from '@/utils/replaceText';
import { quickSave } from '../curricula/saveCurriculum';
import { EmojiText } from '../EmojiText';
import { printSections } from '../printing/printSections';
import { CLASS_TYPES } from '../studio/classTypes';
import { StudioCard, StudioPage } from '../studio/StudioPage';
import { backToSelector, idOf, type Studio } from '../studio/studioState';
import { AudienceSelect } from './AudienceSelect';
import { CopyButton } from './CopyButton';
import { draftsFor, fillFromTitle, standardFromTopic, withHead } from './fillLesson';
import { LessonActions } from './LessonActions';
import { LibraryBookChips } from './LibraryBookChips';
import { AUDIENCES, type StandardLesson } from './lesson';
import { bookLines, type Lesson, lessonText } from './lessonText';
import { removeBook } from './removeBook';
import { TopicStarterSelect } from './TopicStarterSelect';

const TIPS: [title: string, text: string][] = [
  ['🎯 Clear Objectives', 'Start with what students should know, believe, or do differently.'],
  ['📖 Scripture First', 'Let the text drive your outline, not the other way around.'],
  ["💬 Engage, Don't Lecture", 'Include questions that make students think and participate.'],
  ['🔄 Apply to Life', 'Every lesson should answer: "So what? What now?"'],
];

/**
 * `field` does three jobs: it picks the text in the lesson, the draft in `draftsFor`, and the
 * section that is copied. So it may only be one of the four fields that have drafts.
 */
interface TextSection {
  field: 'objectives' | 'outline' | 'questions' | 'application';
  title: string;
  hint: string;
  rows: number;
  placeholder: string;
}

const SECTIONS: TextSection[] = [
  {
    field: 'objectives',
    title: '🎯 Learning Objectives',
    hint: 'What should students know, believe, or do after this lesson?',
    rows: 3,
    placeholder:
      '• Know the steps of the plan\n• Believe that God keeps his word\n• Tell one friend about it',
  },
  {
    field: 'outline',
    title: '📋 Lesson Outline',
    hint: 'Structure your lesson with clear main points and supporting content.',
    rows: 8,
    placeholder: 'I. Introduction  II. The text  III. Its meaning  IV. Our response',
  },
  {
    field: 'questions',
    title: '💬 Discussion Questions',
    hint: 'Questions to engage students and spark meaningful conversation.',
    rows: 4,
    placeholder:
      '1. Who is speaking, and to whom?\n2. What surprised you?\n3. What is hard to accept here?\n4. What would it look like to do this?',
  },
];

/**
 * Not among `SECTIONS`, because the card with the library books stands between them and this one.
 */
const APPLICATION: TextSection = {
  field: 'application',
  title: '🔄 Application Points',
  hint: 'How should this lesson change lives? Be specific and actionable.',
  rows: 3,
  placeholder:
    '• Read the passage again each day\n• Speak to one person about it\n• Put one thing right',
};

/** Who comes to ready-made lines by Tab stands behind the last one, and begins a new one. */
function writeBelow(event: InputEvent<HTMLElement>, draft: string): void {
  const { target, data } = event;
  // One changed character is enough to make the text the teacher's own, and from then on typing is
  // left to the browser.
  if (!(target instanceof HTMLTextAreaElement) || target.value !== draft) return;
  // A caret or selection that begins earlier means an edit within the lines. Only a letter, a
  // digit or a bullet begins a new line; a space or a full stop goes on with the last one.
  // Deleting has no `data`, and is let through as an empty string.
  if (target.selectionStart < draft.length || !/^[\p{L}\p{N}•]/u.test(data ?? '')) return;
  // Without this the browser would put in the character a second time. After "… in response to
  // Grace." a typed P gives a line break and one P.
  event.preventDefault();
  replaceText(target, `\n${data}`);
}

export function StandardLessonPage({ studio }: { studio: Studio }) {
  const lesson = useSelected(studio, ({ standardLesson }) => standardLesson);
  const place = useSelected(studio, ({ standardOrigin }) => standardOrigin?.id ?? 'new lesson');
  const title = useRef<HTMLInputElement>(null);
  /** The lesson before its title was last given. */
  const beforeTitle = useRef<StandardLesson>(undefined);
  const documentId = useSelected(studio, (state) => idOf('standardOrigin', state));
  const source: Lesson = { kind: 'standard', lesson };
  // Starts from the studio's present lesson, so that a change made since the last render isn't
  // lost.
  const set = (changes: Partial<StandardLesson>) =>
    studio.set({ standardLesson: { ...studio.get().standardLesson, ...changes } });
  const copySection = (key: string) => (
    <CopyButton testid={`copy-${key}`} text={() => lessonText(source, key)} />
  );

  // Within this function `title` is the heading of the section and hides the ref to the title
  // field. The draft is worked out anew from the current lesson, so `writeBelow` compares with
  // lines that have the latest title.
  const textCard = ({ field, title, hint, rows, placeholder }: TextSection) => (
    <StudioCard key={field} title={title} hint={hint} action={copySection(field)}>
      <LongText
        label={title}
        lines={rows}
        placeholder={placeholder}
        value={lesson[field]}
        marks={{ [PLACE_OF]: `${place} ${field}` }}
        onBeforeInput={(event) => writeBelow(event, draftsFor(lesson)[field])}
        onChange={(text) => set({ [field]: text })}
      />
    </StudioCard>
  );

  async function save(): Promise<void> {
    // Saves first, also without a title, and then leads to the title field if that is blank.
    await quickSave(studio, 'standardBibleClass');
    if (!lesson.title.trim()) title.current?.focus();
  }

  // The audience is stored as a key and printed by its label: "adults" becomes "Adult Class".
  const print = () =>
    printSections(lesson.title || 'Bible Class Lesson', [
      { label: 'Scripture', value: lesson.scripture },
      { label: 'Audience', value: AUDIENCES[lesson.audience] },
      { label: 'Objectives', value: lesson.objectives },
      { label: 'Outline', value: lesson.outline },
      { label: 'Discussion Questions', value: lesson.questions },
      { label: 'Library Books', value: bookLines(lesson.books) },
      { label: 'Application', value: lesson.application },
    ]);

  const { icon } = CLASS_TYPES.standardBibleClass;
  return (
    <StudioPage
      title={<>{icon} Standard Bible Class Builder</>}
      subtitle="Traditional lesson plan with objectives, outline, and application"
      onBack={() => backToSelector(studio)}
      side={
        <StudioCard title="Lesson Planning Tips">
          {TIPS.map(([title, text]) => (
            <p key={title}>
              <b>
                <EmojiText>{title}</EmojiText>
              </b>
              <br />
              {text}
            </p>
          ))}
        </StudioCard>
      }
    >
      <StudioCard title={<>{icon} Lesson Details</>}>
        <TopicStarterSelect
          onPick={(topic) => {
            // Keeps an earlier snapshot if there is one. Without this line, the next focus would
            // record a lesson that already has the topic's title, and `fillFromTitle` would take
            // its empty sections for ones emptied on purpose.
            beforeTitle.current ??= lesson;
            // Fills the title, passage and questions at most. In a new lesson the objectives,
            // outline and application stay empty until the title field is left.
            set(standardFromTopic(lesson, topic));
          }}
        />
        <TextField
          size="small"
          label="Lesson Title"
          inputRef={title}
          placeholder="e.g., The Plan of Salvation"
          value={lesson.title}
          onChange={({ target }) => set(withHead(lesson, { title: target.value }))}
          onFocus={() => {
            // Emptying the title also takes away its ready-made lines, so they must be remembered
            // from before the first keystroke. `??=` spares the snapshot that a topic has left.
            beforeTitle.current ??= lesson;
          }}
          onBlur={() => {
            // In a new lesson with the title "Grace" this is where all four sections get their
            // lines. Under an earlier title, a section that was empty then stays empty.
            set(fillFromTitle(studio.get().standardLesson, beforeTitle.current));
            // Lets the next visit to the field begin from the lesson as it is then; an old
            // snapshot would bring back sections emptied since.
            beforeTitle.current = undefined;
          }}
        />
        <TextField
          size="small"
          label="Scripture Reference"
          placeholder="e.g., Acts 2:37-47"
          value={lesson.scripture}
          onChange={({ target }) => set(withHead(lesson, { scripture: target.value }))}
        />
        <AudienceSelect value={lesson.audience} onChange={(audience) => set({ audience })} />
      </StudioCard>
      {SECTIONS.map(textCard)}
      <StudioCard
        title="📚 Library Books"
        hint="Books from the library that support this lesson. Tap a chip to open the book at the quoted place."
        action={copySection('books')}
      >
        <LibraryBookChips
          books={lesson.books}
          onChange={(books) => set({ books })}
          onRemove={(book) => removeBook(studio, 'standardLesson', book)}
        />
      </StudioCard>
      {textCard(APPLICATION)}
      <LessonActions lesson={source} documentId={documentId} onSave={save} onPrint={print} />
    </StudioPage>
  );
}
