/*
 * Lets the user fill in missing words of a verse, grades them, and shows the whole verse on the
 * back. MemoryFlashcard works out the words and how many to blank; Card draws the blanks and holds
 * the answers and the score. Each Blank passes its text up under the place of its word, and Enter
 * in the last one, with none left empty, runs the same check as the button. That reports the score
 * at once, while going on clears the card and reports it again.
 */
import { Button, Chip } from '@mui/material';
import { type KeyboardEvent, useMemo, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { bringIntoView } from '@/kit/bringIntoView';
import { scrollerOf } from '@/kit/userScroll';
import { refHeading } from '@/scripture/verseRef';
import { type MemoryVerse, versionOf } from '@/store/memoryLists';
import { wordParts } from '../wordParts';
import {
  type Answers,
  blanksAskedFor,
  drawBlanks,
  gradeFor,
  isRight,
  type MemoryLevel,
  scoreAnswers,
  wordsOf,
} from './drill';
import { FilledChip } from './FilledChip';
import styles from './MemoryFlashcard.module.css';

interface Props {
  verse: MemoryVerse;
  level: MemoryLevel;
  /** Gets the score, in per cent, as soon as it is shown. */
  onScore(score: number): void;
  /** Gets it again when the user goes on. */
  onComplete(score: number): void;
}

/** A verse to fill in, and on its back the whole of it. Another number of blanks begins it anew. */
export function MemoryFlashcard(props: Props) {
  const { verse, level } = props;
  const words = useMemo(() => wordsOf(verse.text), [verse]);
  // The number serves as the key of Card, so a level that asks for more or fewer blanks drops the
  // answers and draws again. If two levels come to the same number for this verse, the blanks and
  // the answers stay, and only the name and colour of the level change.
  const blankCount = blanksAskedFor(level, words.length);
  return <Card key={blankCount} {...props} words={words} blankCount={blankCount} />;
}

function Card(props: Props & { words: string[]; blankCount: number }) {
  const { verse, level, words, blankCount, onScore, onComplete } = props;
  // Drawn once, when the card is mounted. Drawn at each render, the blanks would jump to other
  // words as the user types.
  const [blanks] = useState(() => drawBlanks(words.join(' '), blankCount));
  // By the place of the word in the verse, not by the number of the blank. A blank has no entry
  // until something is typed in it, and while one has none, the button to check is disabled.
  const [answers, setAnswers] = useState<Answers>({});
  /** None until the answers have been checked. */
  const [score, setScore] = useState<number | null>(null);
  const [isTurned, setTurned] = useState(false);
  const isChecked = score !== null;
  const mainButton = useRef<HTMLButtonElement>(null);

  function check(): void {
    const reached = scoreAnswers(answers, words, blanks);
    // Rendered at once, and not after this handler, so that the grade is already in the page when
    // the button's new place is measured below.
    flushSync(() => setScore(reached));
    onScore(reached);
    // The grade has moved it down, out of a low window.
    const [button, view] = [mainButton.current, scrollerOf(mainButton.current)];
    // The blanks are disabled by now, so the focus cannot stay in one. From the button, another
    // Enter goes on to the next verse.
    button?.focus({ preventScroll: true });
    if (button && view) bringIntoView(view, button, 'nearest');
  }

  function goOn(): void {
    if (score === null) return;
    // Cleared by hand, since a new card does not always follow: after the last verse of a list the
    // same one is shown again, under the same key. The score that is passed on below is still the
    // one of this render.
    setAnswers({});
    setScore(null);
    setTurned(false);
    onComplete(score);
  }

  return (
    <section className={styles.card} data-testid="mem-flashcard" aria-label="Flashcard">
      <div className={styles.faces} data-turned={isTurned || undefined}>
        <div className={styles.front} data-no-autolink>
          <div className={styles.chips}>
            <Chip label={refHeading(verse.ref)} />
            <FilledChip color={level.color} label={level.name} />
          </div>
          <p className={styles.verse}>
            {words.map((word, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a word is known by its place.
              <span key={at}>
                {blanks.includes(at) ? (
                  <Blank
                    word={word}
                    label={`Missing word ${blanks.indexOf(at) + 1} of ${blanks.length}`}
                    answer={answers[at]}
                    isChecked={isChecked}
                    onAnswer={(answer) => setAnswers((others) => ({ ...others, [at]: answer }))}
                    onEnd={check}
                  />
                ) : (
                  word
                )}{' '}
              </span>
            ))}
          </p>
          {score !== null && <Grade score={score} />}
        </div>
        <div className={styles.back}>
          <div className={styles.chips}>
            <Chip label={refHeading(verse.ref)} />
          </div>
          <p className={styles.verse}>&quot;{verse.text}&quot;</p>
          <div className={styles.chips}>
            <Chip size="small" variant="outlined" label={versionOf(verse)} />
          </div>
        </div>
      </div>
      <div className={styles.buttons}>
        {!isTurned && (
          <Button
            ref={mainButton}
            variant="contained"
            disabled={
              words.length === 0 || (!isChecked && blanks.some((at) => answers[at] === undefined))
            }
            onClick={isChecked ? goOn : check}
          >
            {isChecked ? 'Next Verse' : 'Check Answer'}
          </Button>
        )}
        <Button key="turn" variant="outlined" onClick={() => setTurned(!isTurned)}>
          {isTurned ? 'Flip Back' : isChecked ? 'See Full Verse' : 'Flip to Answer'}
        </Button>
      </div>
    </section>
  );
}

interface BlankProps {
  /**
   * As it stands in the verse, with its punctuation.
   */
  word: string;
  label: string;
  /**
   * Undefined until something is typed. Blank then takes '' instead, so that React controls the
   * input from the start.
   */
  answer: string | undefined;
  isChecked: boolean;
  onAnswer(answer: string): void;
  /** Enter was pressed, and no word is missing any more. */
  onEnd(): void;
}

/** The punctuation stands around the box, and is not typed. */
function Blank({ word, label, answer = '', isChecked, onAnswer, onEnd }: BlankProps) {
  // Only the missing part sets the width of the box, at 12px a letter and no less than 80px: 5
  // letters would need 60px and get 80px, 10 letters get 120px.
  const { before, word: missing, after } = wordParts(word);
  // A wrong answer that is empty gives '', not 'wrong'. Such a box gets no data-result, but once
  // checked it is still invalid and marked with a cross.
  const result = isRight(answer, word) ? 'right' : answer && 'wrong';
  return (
    <>
      {before}
      <input
        aria-label={label}
        aria-invalid={isChecked && result !== 'right'}
        data-result={(isChecked && result) || undefined}
        autoComplete="off"
        autoCapitalize="off"
        spellCheck={false}
        disabled={isChecked}
        style={{ minWidth: `max(80px, ${12 * missing.length}px)` }}
        value={answer}
        onChange={({ target }) => onAnswer(target.value)}
        onKeyDown={(event) => goToNextBlank(event, onEnd)}
      />
      {isChecked && <span aria-hidden>{result === 'right' ? '✓' : '✗'}</span>}
      {after}
    </>
  );
}

/** After the last blank, Tab leads to the buttons. */
function goToNextBlank(event: KeyboardEvent<HTMLInputElement>, onEnd: () => void): void {
  // Shift+Tab is left to the browser, which goes back.
  const isForward = event.key === 'Enter' || (event.key === 'Tab' && !event.shiftKey);
  // While text is being composed with an input method, Enter confirms the composition, and must
  // not leave the box.
  if (!isForward || event.nativeEvent.isComposing) return;
  // In the order of the verse, because the paragraph holds its blanks and no other inputs.
  const blanks = [...(event.currentTarget.closest('p')?.querySelectorAll('input') ?? [])];
  const isEnter = event.key === 'Enter';
  const left = isEnter ? blanks.find(({ value }) => !value) : undefined;
  // The blank that follows comes first, even if it is filled. Only from the last one does Enter
  // turn back: of three blanks with the second empty, it goes from the third to the second. Tab
  // has nothing to turn back to, and moves on out of the verse.
  const next = blanks[blanks.indexOf(event.currentTarget) + 1] ?? left;
  // The browser would otherwise move the focus once more for Tab. For Enter, the same key press
  // could go on to the button that check has just focused, and press it.
  if (next || isEnter) event.preventDefault();
  if (next) next.focus();
  else if (isEnter) onEnd();
}

function Grade({ score }: { score: number }) {
  const { grade, color, label } = gradeFor(score);
  return (
    <div className={styles.grade} role="status">
      <FilledChip color={color} label={`${grade} — ${score}%`} />
      {label}
    </div>
  );
}
