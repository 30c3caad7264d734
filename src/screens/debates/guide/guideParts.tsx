/*
 * Small controls and labels that the parts of the guide share: link-like buttons, chips, tabs,
 * selects and a filter by speaker. They keep no state: the chosen value comes in as a prop and a
 * click or change goes out through a callback, so the caller must pass the new value back for the
 * control to move.
 */
import type { SpeechPoint } from '@core/debates/outline';
import type { DebateSpeech } from '@core/debates/speeches';
import { Button, TextField, ToggleButton, ToggleButtonGroup } from '@mui/material';
import type { ComponentProps } from 'react';
import { moveFocusInGrid } from '@/kit/gridKeys';
import { Quotation } from '@/kit/Quotation';
import styles from './guide.module.css';

export const READ_FULL_TEXT = 'Summary — read the full text';

/** Reads as a link. Drawn by the hundred, and so a plain element, like `Chip`. */
export function LinkButton({ className = '', ...rest }: ComponentProps<'button'>) {
  // The default of '' keeps the word "undefined" out of the class list. `rest` comes last, so a
  // caller's own `type` would win over "button".
  return <button type="button" className={`${styles.link} ${className}`} {...rest} />;
}

export function Chip({ className = '', ...rest }: ComponentProps<'button'>) {
  return <button type="button" className={`${styles.chip} ${className}`} {...rest} />;
}

/** A full-width row that opens what stands below it. */
export function Toggle({ open, children, ...rest }: ComponentProps<'button'> & { open: boolean }) {
  // `open` is taken out of the props so that it does not reach the DOM as an attribute. The arrow
  // is hidden from screen readers because `aria-expanded` already tells them the state. A
  // `className` in `rest` replaces the toggle's own class instead of joining it.
  return (
    <button type="button" className={styles.toggle} aria-expanded={open} {...rest}>
      <span aria-hidden="true">{open ? '▾ ' : '▸ '}</span>
      {children}
    </button>
  );
}

interface TabButtonsProps<Key extends string> {
  /** The list's accessible name. */
  label: string;
  tabs: readonly { key: Key; label: string }[];
  /**
   * Null leaves every tab unselected.
   */
  chosen: Key | null;
  /**
   * `NoInfer` lets only `tabs` and `chosen` settle the type of the key, so a handler for other
   * keys is a type error and does not widen it.
   */
  onChoose(key: NoInfer<Key>): void;
  testId(key: NoInfer<Key>): string;
}

export function TabButtons<Key extends string>(props: TabButtonsProps<Key>) {
  const { label, tabs, chosen, onChoose, testId } = props;
  return (
    <div role="tablist" aria-label={label} className={styles.strip} onKeyDown={moveFocusInGrid}>
      {tabs.map((tab) => (
        <Button
          key={tab.key}
          role="tab"
          size="small"
          variant={tab.key === chosen ? 'contained' : 'outlined'}
          aria-selected={tab.key === chosen}
          data-testid={testId(tab.key)}
          onClick={() => onChoose(tab.key)}
        >
          {tab.label}
        </Button>
      ))}
    </div>
  );
}

interface ChoiceProps {
  label: string;
  testId: string;
  value: string;
  options: readonly (readonly [value: string, label: string])[];
  onChange(value: string): void;
}

/** A select of the system: some debates have a thousand verses and speeches. */
export function Choice({ label, testId, value, options, onChange }: ChoiceProps) {
  // The label is held in its raised position because a native select can show an option's text
  // while its value is '', and a resting label would lie over that text. The test id goes on the
  // select element itself, where a test can change the value.
  return (
    <TextField
      select
      className={styles.choice}
      variant="standard"
      label={label}
      value={value}
      slotProps={{
        select: { native: true },
        inputLabel: { shrink: true },
        htmlInput: { 'data-testid': testId },
      }}
      onChange={({ target }) => onChange(target.value)}
    >
      {options.map(([key, name]) => (
        <option key={key} value={key}>
          {name}
        </option>
      ))}
    </TextField>
  );
}

/** The summary of a point or, where no check supported one, the words that it marks. */
export function PointWords({
  point,
}: {
  point: Pick<SpeechPoint, 'kind' | 'text' | 'excerpt' | 'wordsBy'>;
}) {
  // Any kind other than 'summary' is shown as a quotation with the name of whoever said the words,
  // so a debater's words are not taken for a summary.
  return point.kind === 'summary' ? (
    point.text
  ) : (
    <Quotation words={point.excerpt} by={point.wordsBy} />
  );
}

export function speakerLabel({ speaker, interjection }: Omit<DebateSpeech, 'items'>): string {
  return interjection ? `${speaker} (interjection)` : speaker;
}

interface FilterProps {
  speeches: readonly { speaker: string }[];
  /** Empty for everyone. */
  speaker: string;
  /**
   * Clicking the chosen button again makes an exclusive group report null. The current speaker is
   * then sent back, so one choice stays in force; '' is the one for everyone.
   */
  onChange(speaker: string): void;
  testId: string;
}

/** Draws nothing when only one person speaks. */
export function SpeakerFilter({ speeches, speaker, onChange, testId }: FilterProps) {
  // A set keeps the order of first appearance, so the buttons follow the order in which people
  // first speak. An empty list of speeches also draws nothing.
  const speakers = [...new Set(speeches.map((speech) => speech.speaker))];
  if (speakers.length < 2) return null;
  return (
    <ToggleButtonGroup
      exclusive
      size="small"
      className={styles.choices}
      aria-label="Filter by speaker"
      value={speaker}
      onChange={(_, chosen: string | null) => onChange(chosen ?? speaker)}
    >
      {['', ...speakers].map((name) => (
        <ToggleButton key={name} value={name} data-testid={testId}>
          {name || 'Everyone'}
        </ToggleButton>
      ))}
    </ToggleButtonGroup>
  );
}
