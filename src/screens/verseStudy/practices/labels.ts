/*
 * Gives the keys of the claims model their printed words and colors. The tables are typed as
 * records over those keys, so a key that is added to the model fails the type check until it has a
 * label here. Components look up an entry and hand its color to `toneOf`, which passes it on to
 * the style sheet.
 */
import type { Domain, EvidenceType } from '@core/claims/assertion';
import type { Confidence } from '@core/claims/confidence';
import type { EvaluatedAssertion } from '@core/claims/evaluate';
import type { CSSProperties } from 'react';

export interface Label {
  label: string;
  /**
   * Any color that CSS understands, as it is passed on unchanged.
   */
  color: string;
}

/** In the order of their chips. */
export const DOMAINS: Record<Domain, Label> = {
  soteriology: { label: 'Soteriology', color: '#1976d2' },
  ecclesiology: { label: 'Ecclesiology', color: '#ed6c02' },
  worship: { label: 'Worship', color: '#9c27b0' },
  communion: { label: 'Communion', color: '#DC143C' },
  authority: { label: 'Authority', color: '#2e7d32' },
  christology: { label: 'Christology', color: '#0097a7' },
  eschatology: { label: 'Eschatology', color: '#5d4037' },
};

export const EVIDENCE_TYPES: Record<EvidenceType, Label> = {
  explicit: { label: 'Explicit', color: '#4caf50' },
  example: { label: 'Example', color: '#1976d2' },
  necessary_inference: { label: 'Inference', color: '#ff9800' },
  pattern: { label: 'Pattern', color: '#9c27b0' },
  silence: { label: 'Silence', color: '#607d8b' },
};

export const RATINGS: Record<Confidence, Label> = {
  very_high: { label: 'VERY HIGH', color: '#2e7d32' },
  high: { label: 'HIGH', color: '#4caf50' },
  medium: { label: 'MED', color: '#ff9800' },
  low: { label: 'LOW', color: '#f44336' },
  not_reconstructable: { label: 'N/R', color: '#607d8b' },
};

/**
 * The keys are taken from the type of an evaluated claim, so they can't drift apart. Their order
 * here is the order of the counts on the page.
 */
export const STATUSES: Record<EvaluatedAssertion['status'], Label> = {
  supported: { label: 'Supported', color: '#4caf50' },
  weakened: { label: 'Weakened', color: '#ff9800' },
  nr: { label: 'Not Reconstructable', color: '#607d8b' },
};

/** For the style sheet, which draws with `--tone`. */
export function toneOf(color: string): CSSProperties {
  // The cast is needed because `CSSProperties` knows no custom properties. "#4caf50" becomes `{
  // '--tone': '#4caf50' }`, which elements within inherit unless they set their own.
  return { '--tone': color } as CSSProperties;
}
