import type { CSSProperties } from 'react';
import styles from './GlossLabel.module.css';
import type { Gloss } from './glosses';

interface Props extends Gloss {
  dir?: 'ltr' | 'rtl';
  style?: CSSProperties;
}

/**
 * The gloss under a Greek or Hebrew word. Pointed at or pressed, it shows the whole gloss where that
 * says more. A chapter has a thousand of them, so the style sheet does it, without a listener.
 */
export function GlossLabel({ short, full, dir, style }: Props) {
  if (!short) return null;
  // "[the] beginning" already says all of "beginning".
  const saysMore = full !== '' && full !== short && full !== withoutBrackets(short);
  return (
    <span
      data-testid="il-gloss"
      data-full={full || short}
      data-more={saysMore ? '' : undefined}
      role="note"
      aria-label={saysMore ? `${short} (all senses: ${full})` : short}
      // Out of the tab order: the word above it has the whole gloss in its card.
      tabIndex={saysMore ? -1 : undefined}
      dir={dir}
      className={styles.gloss}
      style={style}
    >
      {short}
    </span>
  );
}

function withoutBrackets(gloss: string): string {
  return gloss
    .replace(/\[[^\]]*\]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
}
