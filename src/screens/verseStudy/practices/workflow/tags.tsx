/*
 * Gives confidence and evidence values a label and a colour, and draws them as small tags. The
 * tables are `Record`s over the union types, so a value added to a union does not compile until it
 * has a label here. `ConfidenceTag` looks its text up in `CONFIDENCES` and passes the result to
 * `Tag`, which has `toneOf` turn the colour into a style.
 */
import type { ClaimConfidence } from '@contract/verseStudy';
import type { EvidenceType } from '@core/claims/assertion';
import type { Confidence } from '@core/claims/confidence';
import { ownValue } from '@core/ownValue';
import { type Label, toneOf } from '../labels';
import styles from './Stages.module.css';

const [DEEP_GREEN, GREEN, AMBER, RED, VIOLET, GREY, BLUE] = [
  '#1b5e20',
  '#4caf50',
  '#ff9800',
  '#f44336',
  '#7b2fbe',
  '#607d8b',
  '#1976d2',
];

const MODERATE = { label: 'Moderate', color: AMBER };
const CONFIDENCES: Record<ClaimConfidence, Label> = {
  'very high': { label: 'Very High', color: DEEP_GREEN },
  high: { label: 'High', color: GREEN },
  strong: { label: 'Strong', color: GREEN },
  medium: { label: 'Medium', color: AMBER },
  moderate: MODERATE,
  low: { label: 'Low', color: RED },
  weak: { label: 'Weak', color: RED },
  debated: { label: 'Debated', color: VIOLET },
};

/** Of a claim that cites the verse. */
export const RATINGS: Record<Confidence, Label> = {
  very_high: CONFIDENCES['very high'],
  high: CONFIDENCES.high,
  medium: CONFIDENCES.medium,
  low: CONFIDENCES.low,
  not_reconstructable: { label: 'N/R', color: GREY },
};

export const EVIDENCE: Record<EvidenceType, Label> = {
  explicit: { label: 'Explicit', color: BLUE },
  example: { label: 'Example', color: GREEN },
  pattern: { label: 'Pattern', color: AMBER },
  necessary_inference: { label: 'Necessary Inference', color: VIOLET },
  silence: { label: 'Silence', color: GREY },
};

export function Tag({ label, color, testId }: Label & { testId?: string }) {
  return (
    <span className={styles.tag} style={toneOf(color)} data-testid={testId}>
      {label}
    </span>
  );
}

export function ConfidenceTag({ confidence }: { confidence: string }) {
  // Any string may come in, and one that is no key is shown as Moderate. The key has a space here:
  // 'very high' is found, 'very_high' is not.
  return <Tag {...(ownValue(CONFIDENCES, confidence) ?? MODERATE)} />;
}
