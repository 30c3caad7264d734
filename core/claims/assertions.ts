/*
 * Joins the claims of seven subject areas into one list, and derives from it the set of passages
 * open to study in stages. The set takes the references of evidence and counterevidence alike,
 * then adds the disputed verses. Both are built once, when the module loads, so a claim added to a
 * subject's list reaches them without a change here.
 */
import type { Assertion } from './assertion';
import { AUTHORITY } from './assertions/authority';
import { CHRISTOLOGY } from './assertions/christology';
import { COMMUNION } from './assertions/communion';
import { ECCLESIOLOGY } from './assertions/ecclesiology';
import { ESCHATOLOGY } from './assertions/eschatology';
import { SOTERIOLOGY } from './assertions/soteriology';
import { WORSHIP } from './assertions/worship';

/**
 * The order of the spreads is the order of the claims, and of the references in the set below.
 * That set compares whole strings: "Acts 20:7", cited by two claims, is kept once, but "Matthew
 * 5:17" and "Matthew 5:17-19" remain two passages.
 */
export const ASSERTIONS: readonly Assertion[] = [
  ...SOTERIOLOGY,
  ...ECCLESIOLOGY,
  ...WORSHIP,
  ...COMMUNION,
  ...AUTHORITY,
  ...CHRISTOLOGY,
  ...ESCHATOLOGY,
];

/** Much-disputed verses that no claim cites. */
const DISPUTED_REFS = [
  'Genesis 17:7',
  'Exodus 20:10',
  'Leviticus 18:18',
  'Job 19:26',
  'Daniel 12:2',
  'Matthew 5:17',
  'Matthew 19:14',
  'Matthew 25:46',
  'Matthew 26:26',
  'Mark 2:27',
  'John 1:9',
  'John 3:5',
  'John 3:16',
  'John 5:28',
  'John 10:28',
  'Acts 2:39',
  'Acts 8:38',
  'Acts 13:48',
  'Acts 15:10',
  'Romans 6:4',
  'Romans 9:13',
  'Romans 14:5',
  '1 Corinthians 7:14',
  '1 Corinthians 14:34',
  '1 Corinthians 15:22',
  'Ephesians 2:8',
  'Colossians 2:16',
  '1 Timothy 2:4',
  '1 Timothy 3:2',
  '2 Timothy 3:16',
  'Hebrews 2:9',
  'Hebrews 4:9',
  'Hebrews 6:4',
  'James 2:10',
  '1 John 3:9',
  'Revelation 20:4',
];

/** The passages that can be studied in stages. Those that a claim cites are written as there. */
export const CHAPTER_AND_VERSE_REFS: ReadonlySet<string> = new Set([
  ...ASSERTIONS.flatMap(({ evidence, counterevidence = [] }) =>
    [...evidence, ...counterevidence].flatMap(({ refs }) => refs),
  ),
  ...DISPUTED_REFS,
]);
