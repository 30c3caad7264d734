/*
 * Joins the lists of disputed verses, one for each subject, into the single list that the tests
 * hold the built files against.
 */
import type { DisputedVerse } from './disputedVerse';
import { BAPTISM } from './verses/baptism';
import { CHURCH } from './verses/church';
import { LAST_THINGS } from './verses/lastThings';
import { LAW } from './verses/law';
import { SALVATION } from './verses/salvation';

/**
 * The order counts: the built files must have these verses as their keys, in the same order. A
 * verse may stand in one list only, since a second entry would have no key of its own and the
 * lengths would differ.
 */
export const DISPUTED_VERSES: readonly DisputedVerse[] = [
  ...BAPTISM,
  ...SALVATION,
  ...LAW,
  ...CHURCH,
  ...LAST_THINGS,
];
