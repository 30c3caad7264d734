/*
 * The toolbar of the Greek reader: a chapter chooser confined to the Greek books, an optional
 * button for linking with another pane, and the switches for how the text is drawn. It holds no
 * state of its own; moves go out through onMove and switches through change, and the new values
 * come back as props. GreekChapterBar and OptionButtons are exported as well, so that either can
 * be used without the whole bar.
 */
import { type ChapterRef, stepChapter } from '@core/bible/chapters';
import LinkIcon from '@mui/icons-material/Link';
import LinkOffIcon from '@mui/icons-material/LinkOff';
import IconButton from '@mui/material/IconButton';
import type { ReactNode } from 'react';
import { findGreekBook, listGreekBooks } from '@/scripture/originalChapters';
import { ChapterBar } from '../../interlinear/ChapterBar';
import type { OptionControls } from './options';
import { WordColourMenu } from './WordColours';

interface ChapterProps {
  place: ChapterRef;
  onMove(place: ChapterRef): void;
  children?: ReactNode;
}

interface Props extends OptionControls, ChapterProps {
  /** Absent where there is no other pane to be linked with. */
  link?: { isOn: boolean; toggle(): void };
}

/** Across the ends of books; undefined beyond Matthew and Revelation. */
export function stepInGreek(place: ChapterRef, delta: 1 | -1): ChapterRef | undefined {
  // The step itself may lead into a book outside the Greek ones, so its result is looked up before
  // it is returned. Mark 1 with -1 gives Matthew 28, while Matthew 1 with -1 gives undefined.
  const next = stepChapter(place, delta);
  return next && findGreekBook(next.book) ? next : undefined;
}

/** Chooses a chapter of the Greek New Testament. */
export function GreekChapterBar({ place, onMove, children }: ChapterProps) {
  // The same function decides where a step leads and whether there is one, so the ends shown by
  // isFirst and isLast cannot disagree with the move. A step past an end falls back to the present
  // place.
  return (
    <ChapterBar
      books={listGreekBooks()}
      place={place}
      onMove={onMove}
      onStep={(delta) => onMove(stepInGreek(place, delta) ?? place)}
      isFirst={!stepInGreek(place, -1)}
      isLast={!stepInGreek(place, 1)}
    >
      {children}
    </ChapterBar>
  );
}

/**
 * What remains in controls after the named props is options and change, passed on together to the
 * buttons.
 */
export function ReaderBar({ place, onMove, link, ...controls }: Props) {
  return (
    <GreekChapterBar place={place} onMove={onMove}>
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
      <OptionButtons {...controls} />
    </GreekChapterBar>
  );
}

export function OptionButtons({ options, change }: OptionControls) {
  // Each button sends just the field it flips, and change merges that into the rest. The first
  // button is labelled with the mode that is on now, not with the one a press leads to.
  const { isRunningText, hasGlosses, isColored } = options;
  return (
    <>
      <button
        type="button"
        className="qm-choice"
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

/**
 * The test id is made from the label: 'Color POS' becomes ol-toggle-color-pos. Rewording a label
 * therefore changes the id that tests look for.
 */
function Toggle({ label, isOn, onClick }: { label: string; isOn: boolean; onClick(): void }) {
  return (
    <button
      type="button"
      className="qm-choice"
      aria-pressed={isOn}
      data-testid={`ol-toggle-${label.toLowerCase().replace(' ', '-')}`}
      onClick={onClick}
    >
      {label} {isOn ? 'On' : 'Off'}
    </button>
  );
}
