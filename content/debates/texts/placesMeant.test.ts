/*
 * Tests the marking of misprinted scripture places with the King James text on disk. Short
 * paragraphs go through the marker and then through scriptureUsage, whose cites must name the
 * verse that the words beside the place come from, or the printed one where those words settle
 * nothing. For the corrections listed by hand, the built texts of the debates are searched
 * instead. Either group is skipped where hasContent does not find its folder.
 */
import { readFileSync } from 'node:fs';
import { type DebateText, debateFile } from '@contract/debates';
import { normalizeDebateContent } from '@core/debates/readingText';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt, readOnce, verseExists } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';
import { createMarkPlacesMeant, MISPRINTS } from './placesMeant';
import { scriptureUsage } from './scriptureUsage';

const markPlacesMeant = readOnce(() =>
  createMarkPlacesMeant({ text: (path) => readFileSync(FOLDER + path, 'utf8') }, verseExists),
);

/** Books are counted from 0. */
test.runIf(hasContent('/data/bibles/KJV/')).each([
  ['Iob. 21.16. Feed my sheep, &c.', [[42, 21, 16, 0]]],
  ['See Mark 1:23: “The LORD is my shepherd; I shall not want.”', [[40, 1, 23, 0]]],
  [
    '“Now we see through a glass, darkly; but then face to face” (1 Cor. 12:13).',
    [[45, 13, 12, 0]],
  ],
  [
    'The promise is great, Jer. 31. 31. I have loved thee with an everlasting love.',
    [[23, 31, 3, 0]],
  ],
  // Where a man runs on.
  [
    'See Gal. 3. 24. speaking of both the sons, which things are an allegorie, for these are the two covenants, the one from mount Sinai',
    [[47, 4, 24, 0]],
  ],
  [
    'See Gal. 3. 24. The law was then our schoolmaster to bring us unto Christ, and that which things are an allegorie, for these are the two covenants',
    [[47, 3, 24, 0]],
  ],
  // The words of the place before it, words that its verse has in another wording, and none at all.
  [
    'Joh. 11.35. Jesus wept. Luk. 4.8. and so on.',
    [
      [42, 11, 35, 0],
      [41, 4, 8, 0],
    ],
  ],
  ['“I will not give my glory to another” (Isaiah 42:8).', [[22, 42, 8, 0]]],
  ['They argued from Acts 15. 10. after this manner.', [[43, 15, 10, 0]]],
])('the words beside a place tell which verse is meant: %s', (text, places) => {
  const content = [{ speaker: 'Ann Ames', text: asPrinted(text) }];
  // No key is given, so MISPRINTS has no part in this: the words alone must turn "Iob. 21.16",
  // which is Job, book 17, into John, book 42.
  markPlacesMeant()(content);
  const { cites } = scriptureUsage({ transcript: [{ content }] }, verseExists);
  expect(cites.map((cite) => cite.slice(0, 4))).toEqual(places);
});

/** Elsewhere in the debate somebody may mean the place as it is printed. */
test.runIf(hasContent('/data/debates/text/')).each(Object.entries(MISPRINTS))(
  'each misprint of %s stands in one of its paragraphs',
  (key, misprints) => {
    const text = readBuilt<DebateText>(debateFile('text', `deb-${key}`));
    const items = normalizeDebateContent(text).flatMap(({ content }) => content);
    for (const [printed, meant] of Object.entries(misprints)) {
      // A listed correction applies wherever its debate cites that printed place. None found means
      // that the entry no longer fits the text; two, that it also changes a paragraph which may be
      // right.
      expect(items.filter(({ placesMeant = {} }) => placesMeant[printed] === meant)).toHaveLength(
        1,
      );
    }
  },
);
