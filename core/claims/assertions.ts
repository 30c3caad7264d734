import type { Assertion } from './assertion';
import { AUTHORITY } from './assertions/authority';
import { CHRISTOLOGY } from './assertions/christology';
import { COMMUNION } from './assertions/communion';
import { ECCLESIOLOGY } from './assertions/ecclesiology';
import { ESCHATOLOGY } from './assertions/eschatology';
import { SOTERIOLOGY } from './assertions/soteriology';
import { WORSHIP } from './assertions/worship';

export const ASSERTIONS: readonly Assertion[] = [
  ...SOTERIOLOGY,
  ...ECCLESIOLOGY,
  ...WORSHIP,
  ...COMMUNION,
  ...AUTHORITY,
  ...CHRISTOLOGY,
  ...ESCHATOLOGY,
];

/** Every passage that a claim cites, as it is written there. */
export const CHAPTER_AND_VERSE_REFS: ReadonlySet<string> = new Set(
  ASSERTIONS.flatMap(({ evidence, counterevidence = [] }) =>
    [...evidence, ...counterevidence].flatMap(({ refs }) => refs),
  ),
);
