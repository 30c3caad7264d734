/*
 * Marks statements made by software, so that a reader doesn't take them for reviewed ones. The
 * badge can stand alone beside an outcome, while VerifierNote puts it in a row with the note on a
 * withheld summary, each shown only if the helpers in verifier find a tag that calls for it.
 */
import type { DebateTag } from '@contract/debates';
import type { CSSProperties } from 'react';
import { anyUnverified, anyWithheld, UNVERIFIED_LABEL, WITHHELD_NOTE } from '../verifier';
import styles from './marks.module.css';

const ASSIGNED =
  'This outcome was assigned by software from the cited exchange and has not been reviewed.';
const UNSETTLED =
  'Checked by software against the cited paragraph: the passage does not clearly settle this. Not reviewed.';

interface BadgeProps {
  reviewed?: boolean;
  unverified?: boolean;
  /** The tooltip, in place of the usual one. */
  what?: string;
}

/** Says that no person has looked at what stands beside it. */
export function MachineAssessedBadge({ reviewed, unverified, what }: BadgeProps) {
  // A review outweighs doubt: with both flags set nothing is shown.
  if (reviewed) return null;
  return (
    <span
      className={styles.badge}
      title={what || (unverified ? UNSETTLED : ASSIGNED)}
      data-testid={unverified ? 'machine-unverified' : 'machine-assessed'}
    >
      {unverified ? UNVERIFIED_LABEL : 'machine-assessed'}
    </span>
  );
}

/**
 * An empty text falls back to the usual note too.
 */
export function SummaryWithheldNote({ what }: { what?: string }) {
  return (
    <span role="note" className={styles.withheld} data-testid="summary-withheld">
      {what || WITHHELD_NOTE}
    </span>
  );
}

interface NoteProps {
  /**
   * Read only when tags is undefined; a null tag then counts as an empty list.
   */
  tag?: DebateTag | null;
  tags?: readonly DebateTag[];
  style?: CSSProperties;
}

/** What the verifier took from the tags, and what it left in doubt. */
export function VerifierNote({ tag, tags = tag ? [tag] : [], style }: NoteProps) {
  const isWithheld = anyWithheld(tags);
  const isUnverified = anyUnverified(tags);
  // Leaves no empty row behind when neither mark applies.
  if (!isWithheld && !isUnverified) return null;
  return (
    <span className={styles.row} style={style} data-testid="verifier-note">
      {isWithheld && <SummaryWithheldNote />}
      {isUnverified && <MachineAssessedBadge unverified />}
    </span>
  );
}
