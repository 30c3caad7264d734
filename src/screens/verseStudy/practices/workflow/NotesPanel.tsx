/*
 * Draws the foldable note of one stage. It keeps no text of its own: the notes object from the
 * parent supplies the text, takes each edit and tells whether it is saved, and the parent also
 * decides whether the panel is open.
 */
import ArrowIcon from '@mui/icons-material/ExpandMore';
import NoteIcon from '@mui/icons-material/StickyNote2';
import { useSteadyCaret } from '@/kit/steadyCaret';
import { TEXT_OF } from '@/kit/textUndo';
import type { Stage } from './stages';
import type { useStageNotes } from './useStageNotes';
import styles from './VerseWorkflow.module.css';

interface Props {
  stage: Stage;
  verseRef: string;
  /**
   * Typed from the hook's own return value, so a change to the hook shows up here when types are
   * checked.
   */
  notes: ReturnType<typeof useStageNotes>;
  isOpen: boolean;
  onToggle(): void;
}

export function NotesPanel({ stage, verseRef, notes, isOpen, onToggle }: Props) {
  const { number, label } = stage;
  // The text area grows with the lines of the note within bounds: 1 line gives 4 rows, 6 give 6
  // and 20 give 8. A note of blanks alone shows no character count in the header, but otherwise
  // the count includes blanks at the ends.
  const text = notes.noteOf(number);
  const caret = useSteadyCaret(text);
  return (
    <div className={styles.notes}>
      <button type="button" aria-expanded={isOpen} onClick={onToggle}>
        <NoteIcon />
        <b>
          Notes — Stage {number}: {label}
        </b>
        {text.trim() && (
          <span>
            {text.length} chars{notes.isSaved && ' saved'}
          </span>
        )}
        <ArrowIcon />
      </button>
      {isOpen && (
        <div>
          <textarea
            {...caret}
            rows={Math.min(8, Math.max(4, text.split('\n').length))}
            aria-label={`Notes for Stage ${number}`}
            placeholder={`Notes for Stage ${number} (${label}) on ${verseRef}. Saved automatically.`}
            value={text}
            {...{ [TEXT_OF]: notes.key }}
            onChange={(event) => notes.write(event.target.value)}
          />
          <p>
            {notes.isSaved && (
              <>
                Saved to <code>{notes.key}</code>.{' '}
              </>
            )}
            Each stage has its own note. All notes feed the upcoming "second brain" graph.
          </p>
        </div>
      )}
    </div>
  );
}
