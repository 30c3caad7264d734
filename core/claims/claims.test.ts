/*
 * Checks how evidence becomes a confidence level, and that the real list of claims keeps to those
 * rules. The first tests build small made-up claims with item and weigh and pass them through
 * evaluate, so their results do not change when a real claim is edited. The later ones read
 * ASSERTIONS, directly or through claimsForVerse, and have to be updated when claims are added,
 * moved or given other references. The last test joins the two halves by running evaluate over
 * every claim in the list.
 */
import { expect, test } from 'vitest';
import type { Assertion, Evidence, EvidenceType } from './assertion';
import { ASSERTIONS } from './assertions';
import { claimsForVerse } from './claimsForVerse';
import { normalizeConfidence } from './confidence';
import { evaluate } from './evaluate';
import { PROFILES, type ProfileId } from './profiles';

/**
 * Gathers any number of references into one piece of evidence, so item('explicit', 'Acts 2:38',
 * 'Romans 6:4') is a single item with two refs, not two items. Called with a type alone it gives
 * an empty refs array, which is how silence is built below.
 */
const item = (type: EvidenceType, ...refs: string[]): Evidence => ({ type, refs, notes: '' });

/**
 * Puts the evidence into an otherwise fixed claim, evaluates it under the named profile and
 * returns the four results as an array that can be compared in one step. The stated confidence is
 * 'high' unless more replaces it, which matters for the status: a result of medium or low comes
 * out weakened in the table because it falls short of that 'high'. As more is spread last, its
 * fields win over the defaults, and the counter-evidence and stated confidence of the later test
 * come in that way.
 */
function weigh(profileId: ProfileId, evidence: Evidence[], more: Partial<Assertion> = {}) {
  const profile = PROFILES.find(({ id }) => id === profileId);
  // An id that matches no profile stops the test with that id as the message; without this check
  // evaluate could not be given the result of find, which may be undefined.
  if (!profile) throw new Error(profileId);
  const assertion: Assertion = {
    id: 'claim',
    claim: 'A claim',
    domain: 'worship',
    subdomain: 'assembly',
    confidence: 'high',
    evidence,
    geographic: [],
    ...more,
  };
  const { evalConf, score, status, refCount } = evaluate(assertion, profile);
  // The order is level, score, status, number of references. The table rows list their expected
  // values in this order, and the counter-evidence test picks out level by index 0 and status by
  // index 2.
  return [evalConf, score, status, refCount];
}

/**
 * The profile takes in more than its id says: in the table below references to John and Revelation
 * count under it, while Proverbs 30:6 gives a score of 0 and no references.
 */
const FULL = 'acts_and_epistles';
/**
 * One explicit verse is the base case, worth 73 and high under acts_and_epistles. Several rows add
 * one more item to it, so the difference from the first row shows what that item does.
 */
const saying = item('explicit', 'Acts 2:38');
const silence = item('silence');

// Level and score move separately. A second verse from Acts 2 leaves the level at high, while an
// example from Acts 8 lifts it to very_high although the score falls from 73 to 63; seven verses
// of John 1 reach 100 and still earn only high. Under acts_only an item counts if one of its
// references is in Acts, and both are then counted, hence 2. Acts 2:42 cited by two items counts
// once. The cast keeps each profile id typed as ProfileId, which weigh requires.
test.each([
  ['one saying', FULL, [saying], ['high', 73, 'supported', 1]],
  ['one chapter', FULL, [saying, item('explicit', 'Acts 2:41')], ['high', 73, 'supported', 2]],
  ['two chapters', FULL, [saying, item('example', 'Acts 8:38')], ['very_high', 63, 'supported', 2]],
  [
    'whole chapters',
    FULL,
    [saying, item('explicit', 'Revelation 2-3')],
    ['very_high', 73, 'supported', 2],
  ],
  [
    'another book',
    'acts_only',
    [item('explicit', 'Romans 6:4')],
    ['not_reconstructable', 0, 'nr', 0],
  ],
  [
    'one book of two',
    'acts_only',
    [item('explicit', 'Acts 2:38', 'Romans 6:4')],
    ['high', 80, 'supported', 2],
  ],
  ['Old Testament', FULL, [item('explicit', 'Proverbs 30:6')], ['not_reconstructable', 0, 'nr', 0]],
  ['silence', 'ceni', [silence], ['not_reconstructable', 7, 'nr', 0]],
  ['silence not admitted', 'strict_explicit', [silence], ['not_reconstructable', 0, 'nr', 0]],
  ['pattern', FULL, [item('pattern', 'Acts 2:42')], ['low', 33, 'weakened', 1]],
  [
    'pattern and inference',
    FULL,
    [item('pattern', 'Acts 2:42'), item('necessary_inference', 'Acts 2:42')],
    ['medium', 37, 'weakened', 1],
  ],
  [
    'many verses',
    FULL,
    [item('explicit', ...Array.from({ length: 7 }, (_, index) => `John 1:${index + 1}`))],
    ['high', 100, 'supported', 7],
  ],
] as [string, ProfileId, Evidence[], unknown[]][])(
  '%s under %s',
  (_name, profile, evidence, result) => {
    expect(weigh(profile, evidence)).toEqual(result);
  },
);

// The two passages lie in different chapters, Acts 2 and Romans 6, so the evidence is of the kind
// that can reach very_high. What holds a claim back is then either an admitted item on the other
// side or a stated level above the earned one.
test('counter-evidence and the stated confidence keep a claim down', () => {
  const evidence = [saying, item('explicit', 'Romans 6:4')];
  const counterevidence = [silence];
  // The same evidence and the same opposing silence go to two profiles. In the table ceni gives
  // silence a score of 7 and strict_explicit gives it 0, and here the silence keeps the level at
  // high under the first and leaves it at very_high under the second.
  expect(weigh('ceni', evidence, { counterevidence })[0]).toBe('high');
  expect(weigh('strict_explicit', evidence, { counterevidence })[0]).toBe('very_high');
  // A single saying earns high, one step below the stated 'very high', so the claim is weakened
  // although nothing speaks against it.
  expect(weigh(FULL, [saying], { confidence: 'very high' })[2]).toBe('weakened');
  // The word is no confidence level, but it is the name of a property that every ordinary object
  // inherits. A careless lookup in a plain object would find a function under it; the claim must
  // instead be treated as stating no level it could fall short of.
  expect(weigh(FULL, [saying], { confidence: 'constructor' })[2]).toBe('supported');
});

test('a stated confidence is read as a key', () => {
  // Numbers and words both occur as input. 85 is the lowest number tried that gives high, and 84.9
  // shows that a value just under it is not rounded up. The two spellings of very high cover outer
  // and doubled spaces, capitals and a hyphen.
  const values = [85, 84.9, 69, '  Very  High ', 'Very-High', undefined];
  // A number that is too low gets the lowest level, whereas a missing value gives an empty key, so
  // the two cases stay apart.
  expect(values.map(normalizeConfidence)).toEqual([
    'high',
    'medium',
    'not_reconstructable',
    'very_high',
    'very_high',
    '',
  ]);
});

// Reads the real claims, so citing Acts 2:46 in another claim, or dropping it from one of these
// two, changes the expected list. Both cite it as counter-evidence, which shows that the search
// does not stop at the supporting passages.
test('a verse finds the claims that cite it, on either side', () => {
  const uses = claimsForVerse('Acts 2:46');
  expect(uses.map(({ assertionId, isCounter }) => [assertionId, isCounter])).toEqual([
    ['first_day_meeting', true],
    ['weekly_supper', true],
  ]);
  // Other verses of the same chapter are cited, Acts 2:41 among them, so an empty result shows
  // that a match needs the verse and not just the chapter. A verse without claims gives an empty
  // array.
  expect(claimsForVerse('Acts 2:1')).toEqual([]);
});

test('the claims stand in the order of their domains and subdomains', () => {
  // A Map gives back its keys in the order they were first set, so each pair of domain and
  // subdomain takes the place of its first claim in ASSERTIONS. That is what lets one comparison
  // check both order and counts.
  const counts = new Map<string, number>();
  for (const { domain, subdomain } of ASSERTIONS) {
    const key = `${domain} ${subdomain}`;
    // The first claim of a pair finds no count and starts from 0; setting a key again raises its
    // count without moving it.
    counts.set(key, (counts.get(key) ?? 0) + 1);
  }
  expect([...counts].map(([key, count]) => `${key} ${count}`)).toEqual([
    'soteriology baptism 8',
    'soteriology salvation 3',
    'soteriology holy_spirit 1',
    'soteriology perseverance 1',
    'ecclesiology eldership 3',
    'ecclesiology deacons 1',
    'ecclesiology organization 2',
    'ecclesiology gender_roles 1',
    'ecclesiology unity 1',
    'ecclesiology priesthood 1',
    'ecclesiology discipline 1',
    'ecclesiology identity 1',
    'ecclesiology origin 1',
    'ecclesiology membership 1',
    'worship singing 2',
    'worship assembly 3',
    'worship giving 1',
    'worship prayer 1',
    'worship teaching 1',
    'communion frequency 1',
    'communion elements 1',
    'communion meaning 1',
    'communion practice 3',
    'authority scripture 1',
    'authority creeds 1',
    'authority covenants 1',
    'authority mission 1',
    'authority hermeneutics 1',
    'authority unity 1',
    'christology headship 1',
    'christology mediation 1',
    'eschatology return 1',
    'eschatology judgment 1',
  ]);
  // A Set drops repeats, so a repeated id makes it smaller than the list. Ids have to be unique
  // because claimsForVerse reports a claim by its id.
  expect(new Set(ASSERTIONS.map(({ id }) => id)).size).toBe(ASSERTIONS.length);
});

// Guards the stated confidence of every claim. If an edit raises a level or removes evidence so
// that the claim is no longer supported under acts_and_epistles, this test fails.
test('no claim states more than the whole New Testament earns it', () => {
  const profile = PROFILES.find(({ id }) => id === FULL);
  // Supported claims add nothing to the array, and others add their id with the level they earned,
  // so a failure shows which claim to look at and how far it got. If the profile were not found,
  // result would be undefined and each claim would be listed, so the test cannot pass by
  // evaluating nothing.
  const weakened = ASSERTIONS.flatMap((assertion) => {
    const result = profile && evaluate(assertion, profile);
    return result?.status === 'supported' ? [] : [`${assertion.id} ${result?.evalConf}`];
  });
  expect(weakened).toEqual([]);
});
