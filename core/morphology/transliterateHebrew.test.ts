import { expect, test } from 'vitest';
import { transliterateHebrew } from './transliterateHebrew';

test.each([
  ['רֵאשִׁית', 'reshit'],
  ['שָׁאוּל', 'shaʾul'],
  ['בָּאוּ', 'baʾu'],
  ['צְבָאוֹת', 'tsəvaʾot'],
  ['צִיּוֹן', 'tsiyon'],
  ['עָוֺן', 'ʿawon'],
  ['הוּא', 'hu'],
  ['בָּנָיו', 'banayw'],
])('%s sounds %s', (word, sound) => {
  expect(transliterateHebrew(word)).toBe(sound);
});
