/*
 * Brings the single checks together under short names and runs those asked for, in the order
 * given, as one list of faults. LookCheck is derived from the table, so a check added there can be
 * asked for at once.
 */
import { findContrastFaults } from './contrast';
import { findCutFaults } from './cut';
import type { LookFault } from './elements';
import { findFontFaults } from './fonts';
import { findOverlapFaults } from './overlap';
import { findRowFaults } from './rows';
import { findShadowFaults } from './shadows';
import { findTargetFaults } from './targets';

const lookChecks = {
  font: findFontFaults,
  contrast: findContrastFaults,
  shadow: findShadowFaults,
  target: findTargetFaults,
  cut: findCutFaults,
  rows: findRowFaults,
  overlap: findOverlapFaults,
};
export type LookCheck = keyof typeof lookChecks;

/** Runs in the page: what is at fault in all that it shows now. */
export function findLookFaults(checks: LookCheck[]): LookFault[] {
  return checks.flatMap((check) => lookChecks[check]());
}
