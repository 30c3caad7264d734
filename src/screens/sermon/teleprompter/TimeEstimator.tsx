/*
 * Shows the estimated length of the sermon, how it compares with the target, and the share of each
 * section. The pace belongs to the parent: the slider reports a new one through onWpmChange, it
 * returns as a prop, and all figures are worked out again from it. The reader's scroll speed plays
 * no part in them.
 */
import { plural } from '@core/text/plural';
import CheckIcon from '@mui/icons-material/CheckCircle';
import { Chip, Slider } from '@mui/material';
import { compareWithTarget, estimateTime, formatClock, type SermonSection } from './speakingTime';
import styles from './Teleprompter.module.css';

/**
 * The outer marks match the slider's own min and max, and have to move with them.
 */
const PACES = [
  { value: 80, label: 'Slow (80)' },
  { value: 150, label: 'Normal (150)' },
  { value: 220, label: 'Fast (220)' },
];

interface Props {
  sections: SermonSection[];
  wpm: number;
  targetMinutes: number;
  onWpmChange(wpm: number): void;
}

/** How long the sermon takes at the speaker's pace. */
export function TimeEstimator({ sections, wpm, targetMinutes, onWpmChange }: Props) {
  // At 150 words a minute, 3000 words take 1200 seconds, shown as 20:00. Against a target of 30
  // minutes that reads "10 minutes short".
  const total = estimateTime(sections, wpm);
  // With a target of 30 minutes, 28:00 up to exactly 30:00 is on target. The verdict also goes
  // into data-verdict, and picks whether the check mark appears.
  const { verdict, text } = compareWithTarget(total.seconds, targetMinutes);
  return (
    <section className={styles.card}>
      <h3>Time Estimator</h3>
      <div className={styles.setting}>
        <span>Speaking Pace</span>
        <Chip size="small" label={`${wpm} WPM`} />
      </div>
      <div className={styles.paces}>
        <Slider
          aria-label="Speaking Pace"
          min={80}
          max={220}
          step={5}
          marks={PACES}
          value={wpm}
          onChange={(_, value) => onWpmChange(value)}
        />
      </div>
      <div className={styles.result} data-verdict={verdict}>
        <div>
          <small>Estimated Duration</small>
          <b>{formatClock(total.seconds)}</b>
          <small>{plural(total.words, 'word')}</small>
        </div>
        <div>
          <strong>
            {verdict === 'onTarget' && <CheckIcon fontSize="small" />}
            {text}
          </strong>
          <small>{`Target: ${plural(targetMinutes, 'minute')}`}</small>
        </div>
      </div>
      <h4>SECTION BREAKDOWN</h4>
      <ol className={styles.breakdown}>
        {total.sections.map(({ title, words, seconds }, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a section is known by its place alone.
          <li key={i}>
            <span>{title}</span>
            <span>{formatClock(seconds)}</span>
            <meter max={total.words} value={words} />
            <small>{plural(words, 'word')}</small>
          </li>
        ))}
      </ol>
    </section>
  );
}
