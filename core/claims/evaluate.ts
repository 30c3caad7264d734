/*
 * Weighs a claim by the evidence that one canon profile lets in. Items are first admitted or shut
 * out by kind and by book. The admitted ones are then rated by their kinds and scored in percent,
 * and the rating is measured against what the profile and the claim ask for. Rating and score are
 * worked out apart, so a change of the weights moves the score but not the status.
 */
import type { Assertion, Evidence, EvidenceType } from './assertion';
import { CONFIDENCE_RANKS, type Confidence, isConfidence, normalizeConfidence } from './confidence';
import type { CanonProfile } from './profiles';

export interface EvaluatedAssertion extends Assertion {
  /** What the admitted evidence earns. */
  evalConf: Confidence;
  /** The mean strength of an admitted item, in percent of the strongest possible. */
  score: number;
  admitted: Evidence[];
  excluded: Evidence[];
  /** The admitted counter-evidence. */
  counter: Evidence[];
  /** How many different references the admitted evidence has. */
  refCount: number;
  /** "nr" is not reconstructable. */
  status: 'supported' | 'weakened' | 'nr';
}

const WEIGHTS: Record<EvidenceType, number> = {
  explicit: 10,
  example: 7,
  necessary_inference: 5,
  pattern: 4,
  silence: 1,
};
const MOST_COUNTED_REFS = 5;
const STRONGEST = WEIGHTS.explicit + MOST_COUNTED_REFS;

/** Weighs a claim by the evidence that the profile admits. */
export function evaluate(assertion: Assertion, profile: CanonProfile): EvaluatedAssertion {
  const { evidence, counterevidence = [] } = assertion;
  const admitted = evidence.filter((item) => isAdmitted(item, profile));
  const counter = counterevidence.filter((item) => isAdmitted(item, profile));
  const evalConf = rate(admitted, counter, profile);
  return {
    ...assertion,
    evalConf,
    score: scoreOf(admitted),
    admitted,
    excluded: evidence.filter((item) => !admitted.includes(item)),
    counter,
    refCount: new Set(admitted.flatMap(({ refs }) => refs)).size,
    status: statusOf(evalConf, assertion, profile),
  };
}

function isAdmitted({ type, refs }: Evidence, profile: CanonProfile): boolean {
  const { silence, patterns, inference } = profile.rules;
  if (type === 'silence' && !silence) return false;
  if (type === 'pattern' && !patterns) return false;
  if (type === 'necessary_inference' && !inference) return false;
  // One reference in a counted book lets in the whole item, along with its other references. An
  // item without references gets in only as silence.
  return refs.length ? refs.some((ref) => counts(ref, profile)) : type === 'silence';
}

function counts(ref: string, { sources }: CanonProfile): boolean {
  // The optional digit keeps numbered books apart: "1 Corinthians 13:4" gives "1 corinthians",
  // "Acts 2:38" gives "acts".
  const book = (/^\d?\s?[a-z]+/i.exec(ref)?.[0] ?? ref).trim().toLowerCase();
  return sources.some((source) => source.toLowerCase() === book);
}

function rate(
  admitted: readonly Evidence[],
  counter: readonly Evidence[],
  profile: CanonProfile,
): Confidence {
  const has = (type: EvidenceType) => admitted.some((item) => item.type === type);
  if (has('explicit')) {
    const direct = admitted.filter(({ type }) => type === 'explicit' || type === 'example');
    // An admitted item may also cite books outside the profile, so those references are dropped
    // before passages are counted. "Acts 2:38" and "Acts 2:41" are one passage and earn "high";
    // with "Acts 8:12" there are two, which earn "very_high" unless counter-evidence is admitted.
    const refs = direct.flatMap((item) => item.refs).filter((ref) => counts(ref, profile));
    const passages = new Set(refs.map(passageOf));
    return passages.size >= 2 && !counter.length ? 'very_high' : 'high';
  }
  if (has('example') || (has('pattern') && has('necessary_inference'))) return 'medium';
  return has('pattern') || has('necessary_inference') ? 'low' : 'not_reconstructable';
}

/** Verses of one chapter are one passage: "acts 2" for "Acts 2:38-41". */
function passageOf(ref: string): string {
  return (/^\d?\s?[a-z]+\s+\d+/i.exec(ref)?.[0] ?? ref).toLowerCase();
}

function scoreOf(admitted: readonly Evidence[]): number {
  // Without items the mean below would divide by zero.
  if (!admitted.length) return 0;
  const strengths = admitted.map(
    ({ type, refs }) => WEIGHTS[type] + Math.min(refs.length, MOST_COUNTED_REFS),
  );
  const sum = strengths.reduce((total, strength) => total + strength, 0);
  // An explicit item with 2 references has 12 and a pattern with 1 has 5: 17 of 30, so 57.
  return Math.round((sum * 100) / (STRONGEST * admitted.length));
}

/** Supported is a claim that earns both what the profile asks and what the data states. */
function statusOf(evalConf: Confidence, { confidence }: Assertion, { rules }: CanonProfile) {
  if (evalConf === 'not_reconstructable') return 'nr';
  const key = normalizeConfidence(confidence);
  // A stated text that names no confidence is held to "high".
  const stated = isConfidence(key) ? key : 'high';
  // The stricter demand wins: a profile that asks for "medium" (2) and a claim stated at 85,
  // "high" (3), need 3, so an earned "medium" is weakened.
  const needed = Math.max(CONFIDENCE_RANKS[rules.min_confidence], CONFIDENCE_RANKS[stated]);
  return CONFIDENCE_RANKS[evalConf] < needed ? 'weakened' : 'supported';
}
