/*
 * Shows the sermon over the whole window and runs one reading of it. useAutoScroll moves the
 * element behind the text ref, and reports the section at the reading line and the seconds that
 * remain. Keys, clicks and chips send the text somewhere through the scroll object, while playing
 * and pausing is state held here. Changes to the settings go up to the parent and come back as
 * props. On closing, the parent receives a ReadingPlace, which it passes in again at the next
 * opening.
 */
import CloseIcon from '@mui/icons-material/Close';
import MirrorIcon from '@mui/icons-material/Flip';
import FullScreenIcon from '@mui/icons-material/Fullscreen';
import ExitFullScreenIcon from '@mui/icons-material/FullscreenExit';
import PauseIcon from '@mui/icons-material/Pause';
import PlayIcon from '@mui/icons-material/PlayArrow';
import { Chip, Dialog, IconButton, Slider, Tooltip } from '@mui/material';
import {
  memo,
  type ReactNode,
  type RefObject,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from 'react';
import type { TextLine } from '@/kit/textLine';
import { failedTo } from '@/utils/errorReports';
import { BoldText } from '../document/BoldText';
import { FONT_SIZES, paceOf, type ReaderSettings, SPEEDS, speedLabel } from './readerSettings';
import { estimateTime, formatClock, type SermonSection } from './speakingTime';
import styles from './TeleprompterView.module.css';
import { useAutoScroll } from './useAutoScroll';
import { useFullScreen } from './useFullScreen';

/**
 * Pixels for one press of an arrow key.
 */
const KEY_STEP = 100;
/** The share of the visible height by which a click and the page keys, which remotes send, move on. */
const PAGE_STEP = 0.6;

/** How far the preacher has read. */
export interface ReadingPlace {
  /**
   * Absent at the beginning, where no line has to be brought back and the text stays at its top.
   */
  line?: TextLine;
  /**
   * An index into the sections, which marks the chip until the scrolling reports another.
   */
  section: number;
  /**
   * Seconds of play, without the pauses.
   */
  elapsed: number;
}

/**
 * The Close button hands this back too, which is how a reading is started over.
 */
export const BEGINNING: ReadingPlace = { section: 0, elapsed: 0 };

interface Props {
  sections: SermonSection[];
  settings: ReaderSettings;
  /** The speaking pace. */
  wpm: number;
  /**
   * Read on mounting only: it gives the first values of state here and of a ref in useAutoScroll,
   * so a later change has no effect.
   */
  place: ReadingPlace;
  onChange(changes: Partial<ReaderSettings>): void;
  /** Gives where the next reading begins. */
  onClose(place: ReadingPlace): void;
}

/** The sermon in large type, moving past a line at which the preacher reads. */
export function TeleprompterView(props: Props) {
  const { sections, settings, wpm, place, onChange, onClose } = props;
  const { speed, fontSize, isMirrored } = settings;
  const [isPlaying, setPlaying] = useState(false);
  const [current, setCurrent] = useState(place.section);
  const text = useRef<HTMLDivElement>(null);
  // While this is true, the dialog's onClose leaves full screen and the reader stays open.
  const [isFullScreen, toggleFullScreen] = useFullScreen();
  const elapsed = useElapsed(isPlaying, place.elapsed);
  useScreenAwake(isPlaying);
  const [remaining, setRemaining] = useState(0);
  // useAutoScroll measures the lines again whenever this array is a new one, so it must not change
  // with every tick of the clocks. A section of 300 words at 150 a minute gives 120 seconds at
  // speed 3 and 60 at speed 6.
  const sectionSeconds = useMemo(
    () => estimateTime(sections, paceOf(speed, wpm)).sections.map(({ seconds }) => seconds),
    [sections, speed, wpm],
  );
  const scroll = useAutoScroll(text, {
    sectionSeconds,
    isPlaying,
    onSection: setCurrent,
    onRemaining: setRemaining,
    from: place.line,
  });

  // In a window 1000 pixels high this moves 600, so 400 pixels of what was in view remain.
  const turnPage = (by: 1 | -1) => scroll.by(by * (text.current?.clientHeight ?? 0) * PAGE_STEP);

  /** An Escape too many, in the middle of a sermon, costs no place. */
  const dismiss = () => onClose({ line: scroll.line(), section: current, elapsed });

  // Sees the isPlaying and scroll of the latest render, although the listener below is added only
  // once.
  const onKey = useEffectEvent((event: KeyboardEvent) => {
    // A held key repeats, and would otherwise flip between play and pause. The scrolling keys do
    // take repeats, which add up.
    const play = () => !event.repeat && setPlaying(!isPlaying);
    const act = {
      ' ': play,
      // The "start" of a remote, which would load the page anew.
      F5: play,
      ArrowUp: () => scroll.by(-KEY_STEP),
      ArrowDown: () => scroll.by(KEY_STEP),
      PageUp: () => turnPage(-1),
      PageDown: () => turnPage(1),
    }[event.key];
    // Other keys, Escape among them, go on to the dialog.
    if (!act) return;
    // Neither a focused button nor a slider takes these keys.
    event.preventDefault();
    // The listener runs in the capture phase on the window, so stopping here keeps the press from
    // reaching any element inside.
    event.stopPropagation();
    act();
  });
  useEffect(() => {
    window.addEventListener('keydown', onKey, { capture: true });
    return () => window.removeEventListener('keydown', onKey, { capture: true });
  }, []);

  return (
    <Dialog
      open
      fullScreen
      onClose={isFullScreen ? toggleFullScreen : dismiss}
      slotProps={{
        paper: { 'aria-label': 'Teleprompter', className: `${styles.reader} qm-noinvert` },
      }}
      data-no-autolink=""
    >
      <div className={styles.controls}>
        <IconButton
          aria-label={isPlaying ? 'Pause' : 'Play'}
          className={isPlaying ? styles.pause : styles.play}
          onClick={() => setPlaying(!isPlaying)}
        >
          {isPlaying ? <PauseIcon /> : <PlayIcon />}
        </IconButton>
        <label>
          Speed
          <Slider
            size="small"
            aria-label="Scroll Speed"
            {...SPEEDS}
            value={speed}
            onChange={(_, value) => onChange({ speed: value })}
          />
          <output>{speedLabel(speed, wpm)}</output>
        </label>
        <label>
          Size
          <Slider
            size="small"
            aria-label="Font Size"
            {...FONT_SIZES}
            value={fontSize}
            onChange={(_, value) => onChange({ fontSize: value })}
          />
          <output>{fontSize}</output>
        </label>
        <Clock label="Elapsed" seconds={elapsed} />
        <Clock label="Remaining" seconds={remaining} />
        <Control
          title="Mirror mode (for reflection)"
          isOn={isMirrored}
          onClick={() => onChange({ isMirrored: !isMirrored })}
        >
          <MirrorIcon />
        </Control>
        <Control title={isFullScreen ? 'Exit fullscreen' : 'Fullscreen'} onClick={toggleFullScreen}>
          {isFullScreen ? <ExitFullScreenIcon /> : <FullScreenIcon />}
        </Control>
        <Control title="Close" onClick={() => onClose(BEGINNING)}>
          <CloseIcon />
        </Control>
      </div>
      <nav className={styles.chips}>
        {sections.map(({ title }, i) => (
          <Chip
            // biome-ignore lint/suspicious/noArrayIndexKey: a section is known by its place alone.
            key={i}
            label={title || `Section ${i + 1}`}
            aria-current={i === current || undefined}
            onClick={() => {
              // While paused, useAutoScroll reports no section for a jump to a chosen one, so the
              // chip is marked here at once.
              scroll.toSection(i);
              setCurrent(i);
            }}
          />
        ))}
      </nav>
      <div className={styles.window}>
        <ReadingText
          text={text}
          sections={sections}
          current={current}
          fontSize={fontSize}
          isMirrored={isMirrored}
          onClick={() => turnPage(1)}
        />
      </div>
      <p className={styles.hint}>
        <b>Space</b> to play/pause • <b>Click</b>, <b>↑↓</b> or <b>Page keys</b> to scroll •{' '}
        <b>Esc</b> to {isFullScreen ? 'exit fullscreen' : 'close'}
      </p>
    </Dialog>
  );
}

interface TextProps {
  /**
   * The scrolling element: useAutoScroll reads and moves it in each frame, and turnPage takes its
   * height.
   */
  text: RefObject<HTMLDivElement | null>;
  sections: SermonSection[];
  current: number;
  fontSize: number;
  isMirrored: boolean;
  onClick(): void;
}

function ReadingText({ text, sections, current, fontSize, isMirrored, onClick }: TextProps) {
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the arrow keys scroll as well.
    // biome-ignore lint/a11y/noStaticElementInteractions: as above.
    <div
      ref={text}
      className={styles.text}
      data-mirrored={isMirrored || undefined}
      style={{ fontSize }}
      onClick={onClick}
    >
      {sections.map((section, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a section is known by its place alone.
        <Section key={i} place={i} {...section} isCurrent={i === current} />
      ))}
      <p className={styles.end}>— END —</p>
    </div>
  );
}

interface SectionProps extends SermonSection {
  place: number;
  isCurrent: boolean;
}

/**
 * One element of each section carries data-spoken: the paragraph, or the heading if the content is
 * blank. timedLines pairs these elements with sectionSeconds by position, so a missing or second
 * one would shift the times of the sections after it. Thanks to memo, when the current section
 * goes from 2 to 3 only those two render again.
 */
const Section = memo(({ place, title, content, isCurrent }: SectionProps) => (
  <section data-section-index={place} data-current={isCurrent || undefined}>
    <h2 data-spoken={content.trim() ? undefined : ''}>{title || `Section ${place + 1}`}</h2>
    <p data-spoken={content.trim() ? '' : undefined}>
      <BoldText text={content} />
    </p>
  </section>
));

function Clock({ label, seconds }: { label: string; seconds: number }) {
  return (
    <span className={styles.clock}>
      <small>{label}</small>
      <time>{formatClock(seconds)}</time>
    </span>
  );
}

interface ControlProps {
  title: string;
  /**
   * Left out for a control that is not a toggle, which then has no aria-pressed.
   */
  isOn?: boolean;
  onClick(): void;
  children: ReactNode;
}

function Control({ title, isOn, onClick, children }: ControlProps) {
  return (
    <Tooltip title={title}>
      <IconButton color="inherit" aria-pressed={isOn} onClick={onClick}>
        {children}
      </IconButton>
    </Tooltip>
  );
}

/** Whole seconds of play. */
function useElapsed(isPlaying: boolean, before: number): number {
  // The earlier time is only the starting value; a later change of it is not taken up.
  const [elapsed, setElapsed] = useState(before);
  useEffect(() => {
    if (!isPlaying) return;
    // Each play starts a new interval, so a begun second is lost at a pause: 2.5 seconds of play
    // count as 2.
    const timer = setInterval(() => setElapsed((seconds) => seconds + 1), 1000);
    return () => clearInterval(timer);
  }, [isPlaying]);
  return elapsed;
}

/** Nobody touches the keys during a sermon: the screen would go dark in the middle of it. */
function useScreenAwake(isPlaying: boolean): void {
  useEffect(() => {
    if (!isPlaying) return;
    // Where the browser offers no wake lock this is undefined, and the cleanup does nothing.
    const locking = navigator.wakeLock
      ?.request('screen')
      .catch(failedTo('keep the screen on', null));
    // A pause can come before the request is settled. Waiting for the promise releases a lock that
    // is granted late.
    return () => void locking?.then((lock) => lock?.release());
  }, [isPlaying]);
}
