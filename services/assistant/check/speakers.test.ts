/*
 * Runs placeSaid on real verses from the built content and compares the text that remarkOf makes
 * of its result. Each row gives one place and at most one name, so the outcome rests on who speaks
 * in that verse and on who wrote the book. The rows are skipped where the content has not been
 * built.
 */
import { hasContent } from '@content/checks/hasContent';
import { SPEAKERS_FILE } from '@contract/speakers';
import { expect, test } from 'vitest';
import { followBible } from '../../content/followBible';
import { createSpeakers, remarkOf } from './speakers';

const placeSaid = createSpeakers(followBible('build/content'));

// An empty remark means that there is nothing to object to, as when “devil” matches the serpent
// through ALSO_CALLED.
test.runIf(hasContent(SPEAKERS_FILE, '/data/bibles/BSB/')).each([
  // Two speak in the verse.
  ['I have sinned against the LORD', '2 Samuel 12:13', 'david', ''],
  ['I have sinned against the LORD', '2 Samuel 12:13', 'nathan', 'said there by David'],
  ['thou shalt not die', '2 Samuel 12:13', 'nathan', ''],
  ['Lovest thou me?', 'John 21:17', 'peter', 'said there by Jesus'],
  ['You will not surely die', 'Genesis 3:4', 'devil', ''],
  // The writer of the book tells it.
  ['I AM THAT I AM', 'Exodus 3:14', 'moses', 'said there by God'],
  ['In the beginning was the Word', 'John 1:1', 'jesus', 'not said there by Jesus'],
  ['In the beginning was the Word', 'John 1:1', 'john', ''],
  // He quotes what he teaches, and what he rejects.
  ['Be ye angry, and sin not', 'Ephesians 4:26', 'paul', ''],
  ['Man shall not live by bread alone', 'Matthew 4:4', 'jesus', ''],
  ['and hate thine enemy', 'Matthew 5:43', 'jesus', expect.stringContaining('said there by')],
  [
    'God, I thank thee, that I am not as other men are',
    'Luke 18:11',
    'jesus',
    expect.stringContaining('Pharisee'),
  ],
  ['thou never gavest me a kid', 'Luke 15:29', 'younger son', expect.stringContaining('older')],
  // Nobody is named, and the words mislead.
  [
    'Soul, thou hast much goods laid up for many years',
    'Luke 12:19',
    '',
    expect.stringContaining('fool'),
  ],
  ['The LORD is my shepherd', 'Psalms 23:1', '', ''],
  // Only the King James Version has them there.
  ['Lord, what wilt thou have me to do?', 'Acts 9:6', 'saul', ''],
])('“%s” (%s), by “%s”: %s', (words, ref, name, remark) => {
  const [, book = '', chapter = '', verse = ''] = /^(.+) (\d+):(\d+)$/.exec(ref) ?? [];
  // No name must give an empty list, since remarkOn takes another path when there are no sayers.
  // “younger son” stays one name of two words.
  const sayers = name ? [name.split(' ')] : [];
  const said = placeSaid(words, [{ book, chapter, verse }], {
    sayers,
    lead: '',
    near: '',
  });
  // toEqual is needed here, as toBe would not apply the stringContaining matchers.
  expect(said && remarkOf(said)).toEqual(remark);
});
