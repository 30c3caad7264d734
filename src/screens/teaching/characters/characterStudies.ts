import { kjvVerse } from '../kjvText';
import type { CharacterStudy } from './characterStudy';
import { memoryVerseText } from './memoryVerseText';
import { APOSTLES } from './studies/apostles';
import { CHURCHES } from './studies/churches';
import { ENCOUNTERS } from './studies/encounters';
import { EXILE } from './studies/exile';
import { GENESIS } from './studies/genesis';
import { GOSPELS } from './studies/gospels';
import { JUDGES } from './studies/judges';
import { KINGS } from './studies/kings';

/** The 52 weeks of the course, in their order. */
export const CHARACTER_STUDIES: readonly CharacterStudy[] = [
  ...GENESIS,
  ...JUDGES,
  ...KINGS,
  ...EXILE,
  ...GOSPELS,
  ...APOSTLES,
  ...ENCOUNTERS,
  ...CHURCHES,
].map((study) => ({ ...study, memoryVerse: kjvVerse(study.memoryVerse, memoryVerseText) }));
