import type { ButtonHTMLAttributes, CSSProperties } from 'react';
import styles from './ToneChip.module.css';

interface Props extends ButtonHTMLAttributes<HTMLButtonElement> {
  isOn: boolean;
  tone?: string;
  /** Behind it while it is off. */
  ground?: string;
  /** Keeps its colour on a light ground when it is on. */
  isSoft?: boolean;
  /** There is nothing behind it. */
  isFaded?: boolean;
}

/** A choice among kinds, each in its colour. */
export function ToneChip({ isOn, tone, ground, isSoft, isFaded, ...button }: Props) {
  return (
    <button
      type="button"
      className={styles.chip}
      aria-pressed={isOn}
      data-soft={isSoft || undefined}
      data-faded={isFaded || undefined}
      style={
        {
          '--tone': tone,
          '--on-tone': tone && 'var(--qm-white)',
          '--ground': ground,
        } as CSSProperties
      }
      {...button}
    />
  );
}
