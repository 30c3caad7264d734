import { hasContent } from '@content/checks/hasContent';
import { SPEAKERS_FILE } from '@contract/speakers';
import { expect, test } from 'vitest';
import { followBible } from '../../../content/followBible';
import { createSpeakers } from './whoSays';

const { whoSays } = createSpeakers(followBible('build/content'));

test.runIf(hasContent(SPEAKERS_FILE, '/data/bibles/BSB/')).each([
  // Two speak in the verse, and who speaks is named elsewhere in the version that has the marks.
  ['I have sinned against the LORD', '2 Samuel 12:13', 'David'],
  ['thou shalt not die', '2 Samuel 12:13', 'Nathan'],
  ['thou knowest that I love thee', 'John 21:17', 'Peter'],
  ['hold ye your peace', '2 Kings 2:5', 'Elisha'],
  ['Do not interpretations belong to God?', 'Genesis 40:8', 'Joseph'],
  ['have ye any meat? They answered him, No', 'John 21:5', ''],
  // One quotes another: his words alone, or with those that lead up to them.
  ['neither shall ye touch it, lest ye die', 'Genesis 3:3', 'God, in the words of Eve'],
  ['Man shall not live by bread alone', 'Matthew 4:4', 'Scripture, in the words of Jesus'],
  ['It is written, Man shall not live by bread alone', 'Matthew 4:4', 'Jesus'],
  ['It profiteth a man nothing', 'Job 34:9', 'Job, in the words of Elihu'],
  ['My grace is sufficient for thee', '2 Corinthians 12:9', 'Jesus, in the words of Paul'],
  ['Yet ye say, Wherein hast thou loved us?', 'Malachi 1:2', 'the LORD'],
  ['O God of my father Abraham, and God of my father Isaac', 'Genesis 32:9', 'Jacob'],
  ['The slothful man saith, There is a lion in the way', 'Proverbs 26:13', 'the slacker'],
  ['And said, Naked came I out of my mother’s womb', 'Job 1:21', 'Job'],
  ['The fool hath said in his heart, There is no God', 'Psalms 14:1', 'in a psalm of David'],
  ['and so it is', 'Luke 12:54', ''],
  ['Thou shalt love thy neighbour, and hate thine enemy', 'Matthew 5:43', ''],
  // The other version has it in another order.
  ['then mayest thou for me defeat the counsel of Ahithophel', '2 Samuel 15:34', ''],
  // Nobody is quoted by himself, nor by whoever only makes him say it.
  ['Lodge not this night in the plains of the wilderness', '2 Samuel 17:16', 'Hushai'],
  ['My little finger shall be thicker', '1 Kings 12:10', 'the young men around Rehoboam'],
  // Over several verses.
  ['and I will give you rest. Take my yoke upon you', 'Matthew 11:28-29', 'Jesus'],
  ['And he said, Who art thou, Lord? And the Lord said, I am Jesus', 'Acts 9:4-5', ''],
  // A letter, and a psalm in which it isn't certain who speaks.
  ['Whatsoever is commanded by the God of heaven', 'Ezra 7:23', 'Artaxerxes'],
  [
    'The LORD hath sworn, and will not repent, Thou art a priest',
    'Psalms 110:4',
    'in a psalm of David',
  ],
  // Nobody speaks, and the writer is known or not.
  ['when I am weak, then am I strong', '2 Corinthians 12:10', 'in Paul’s letter'],
  ['Lord, thou hast been our dwelling place', 'Psalms 90:1', 'in a psalm of Moses'],
  ['In the beginning was the Word', 'John 1:1', ''],
])('“%s” (%s): %s', (words, ref, who) => {
  const [, book = '', chapter = '', verse = '', rangeEnd = null] =
    /^(.+) (\d+):(\d+)(?:-(\d+))?$/.exec(ref) ?? [];
  expect(whoSays(words, { book, chapter, verse, rangeEnd })).toBe(who);
});
