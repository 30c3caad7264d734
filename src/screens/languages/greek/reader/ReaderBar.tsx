import { type ChapterRef, stepChapter } from '@core/bible/chapters';
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import LinkIcon from '@mui/icons-material/Link';
import LinkOffIcon from '@mui/icons-material/LinkOff';
import IconButton from '@mui/material/IconButton';
import { findGreekBook, listGreekBooks } from '@/scripture/originalChapters';
import type { OptionControls } from './options';
import styles from './ReaderBar.module.css';
import { WordColourMenu } from './WordColours';

interface Props extends OptionControls {
  place: ChapterRef;
  onMove(place: ChapterRef): void;
  /** Absent where there is no other pane to be linked with. */
  link?: { isOn: boolean; toggle(): void };
}

/** Across the ends of books; undefined beyond Matthew and Revelation. */
export function stepInGreek(place: ChapterRef, delta: 1 | -1): ChapterRef | undefined {
  const next = stepChapter(place, delta);
  return next && findGreekBook(next.book) ? next : undefined;
}

export function ReaderBar({ place, onMove, link, ...controls }: Props) {
  const { book, chapter } = place;
  const chapters = findGreekBook(book)?.chapters ?? 1;
  const step = (delta: 1 | -1) => onMove(stepInGreek(place, delta) ?? place);

  return (
    <div className={`${styles.bar} qm-module-toolbar`}>
      <select
        aria-label="Book"
        value={book}
        onChange={({ target }) => onMove({ book: target.value, chapter: 1 })}
      >
        {listGreekBooks().map(({ name }) => (
          <option key={name}>{name}</option>
        ))}
      </select>
      <IconButton
        size="small"
        aria-label="Previous chapter"
        title="Previous chapter"
        onClick={() => step(-1)}
      >
        <PreviousIcon fontSize="small" />
      </IconButton>
      <select
        aria-label="Ch."
        value={chapter}
        onChange={({ target }) => onMove({ book, chapter: Number(target.value) })}
      >
        {Array.from({ length: chapters }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the index is the chapter
          <option key={index}>{index + 1}</option>
        ))}
      </select>
      <IconButton
        size="small"
        aria-label="Next chapter"
        title="Next chapter"
        onClick={() => step(1)}
      >
        <NextIcon fontSize="small" />
      </IconButton>
      <b className={styles.place}>
        {book} {chapter}
      </b>
      <span className={styles.gap} />
      <OptionButtons {...controls} />
      {link && (
        <IconButton
          size="small"
          color={link.isOn ? 'success' : 'default'}
          title={link.isOn ? 'Disable Bible sync' : 'Enable Bible sync'}
          aria-label={link.isOn ? 'Disable Bible sync' : 'Enable Bible sync'}
          onClick={link.toggle}
        >
          {link.isOn ? <LinkIcon fontSize="small" /> : <LinkOffIcon fontSize="small" />}
        </IconButton>
      )}
    </div>
  );
}

export function OptionButtons({ options, change }: OptionControls) {
  const { isRunningText, hasGlosses, isColored } = options;
  return (
    <>
      <button
        type="button"
        className={styles.toggle}
        aria-pressed={isRunningText}
        onClick={() => change({ isRunningText: !isRunningText })}
      >
        {isRunningText ? 'Reading' : 'Interlinear'}
      </button>
      <Toggle
        label="Glosses"
        isOn={hasGlosses}
        onClick={() => change({ hasGlosses: !hasGlosses })}
      />
      <Toggle
        label="Color POS"
        isOn={isColored}
        onClick={() => change({ isColored: !isColored })}
      />
      <WordColourMenu isColored={isColored} onColor={(on) => change({ isColored: on })} />
    </>
  );
}

function Toggle({ label, isOn, onClick }: { label: string; isOn: boolean; onClick(): void }) {
  return (
    <button
      type="button"
      className={styles.toggle}
      aria-pressed={isOn}
      data-testid={`ol-toggle-${label.toLowerCase().replace(' ', '-')}`}
      onClick={onClick}
    >
      {label} {isOn ? 'On' : 'Off'}
    </button>
  );
}
