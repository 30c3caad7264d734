/*
 * Checks how an encyclopedia article's HTML becomes text and Bible references. The first table
 * gives links as the source has them and expects the references that remain after `articleSection`
 * has mended them and `markReferences` has read the words left without a link. The second gives
 * shortened book names within sentences and expects the printed wording.
 */
import { expect, test } from 'vitest';
import { verseExists } from '../../checks/built';
import { runsOf } from '../book';
import { markReferences } from '../inlineXml';
import { articleSection } from './articles';

/**
 * Attributes stand in the order that the patterns in `articles.ts` look for; changed, the lists
 * would no longer be found.
 */
const link = (ref: string, words: string) => `<a class="ref" data-ref="${ref}">${words}</a>`;

// Each row has the HTML and its references in order. "Ac 20:6-16; 21" shows a chapter linked as a
// verse: `Acts 20:21` is first made `21:1`, and since its words name no verse, it ends as `Acts
// 21`. A link that disagrees with its words, like "Ge 9:22" to Genesis 1:23, is dropped and read
// anew.
test.each([
  [
    `(1 ${link('John 3:22', 'Joh 3:22')}; ${link('John 5:15', '5:15')})`,
    ['1 John 3:22', '1 John 5:15'],
  ],
  [
    `${link('John 1:1', 'Joh 1:1')}, and 2 ${link('John 1:5', 'Joh 1:5')}`,
    ['John 1:1', '2 John 1:5'],
  ],
  [
    `${link('1 Peter 3:18', '1Pe 3:18')}; ${link('1 Peter 3:1', '1')} ${link('John 2:2', 'Joh 2:2')}. In I ${link('John 3:9', 'Joh 3:9')}`,
    ['1 Peter 3:18', '1 John 2:2', '1 John 3:9'],
  ],
  [
    `${link('Judges 7:16', 'Jud 7:16')},${link('Revelation 7:2', '19')}; ${link('Revelation 15:1', '16:1')}`,
    ['Judges 7:16, 19', 'Judges 16:1'],
  ],
  [
    `${link('Acts 6:8', 'Ac 6:8-8:1')}; ${link('Acts 9:1', '9-12')}; ${link('Acts 13:1', '1-3')}`,
    ['Acts 6:8-8:1', 'Acts 9-12', 'Acts 13:1-3'],
  ],
  [
    `${link('Genesis 1:23', 'Ge 9:22')} ${link('Genesis 1:3', 'Ge 1:3-2:4')}`,
    ['Genesis 9:22', 'Genesis 1:3-2:4'],
  ],
  [
    `${link('1 Chronicles 9:22', '1Ch 9:22')}; ${link('1 Chronicles 9:1', '1')} Esdras 8:23`,
    ['1 Chronicles 9:22'],
  ],
  [
    `${link('Ezekiel 28:13', 'Eze 28:13')}: ${link('Ezekiel 28:2', '2')}nd stone`,
    ['Ezekiel 28:13'],
  ],
  [
    `${link('Acts 20:6', 'Ac 20:6-16')}; ${link('Acts 20:21', '21')}; ${link('Acts 20:27', '27')}`,
    ['Acts 20:6-16', 'Acts 21', 'Acts 27'],
  ],
  [`${link('Hebrews 1:1', 'Heb 1:1')} ${link('John 1:2', 'Joh 1:2')}`, ['Hebrews 1:1', 'John 1:2']],
])('%s', (html, refs) => {
  const { blocks } = articleSection({ term: 'Prayer', html: `<p>As it says ${html}.</p>` });
  const runs = blocks.flatMap((block) =>
    'text' in block ? markReferences(runsOf(block.text), { verseExists, listsChapters: true }) : [],
  );
  expect(runs.flatMap((run) => run.ref ?? [])).toEqual(refs);
});

// The last row must stay unchanged: "De" follows no word such as "in" or "of", "Joh" has a full
// stop, and "Ge" is part of a longer word. "Da" is Daniel only after words like "Book of".
test.each([
  ['the hand of Ru the Moabitess', 'the hand of Ruth the Moabitess'],
  ['from Da to Beersheba; the Book of Da', 'from Dan to Beersheba; the Book of Daniel'],
  ['Joe says in Ac that De is older', 'Joel says in Acts that Deuteronomy is older'],
  ['the legislation in Le (17) and of Ge', 'the legislation in Leviticus (17) and of Ge'],
  [
    "from 'El (`ayin is another), in 'the rugged hills'",
    "from ’El (`ayin is another), in 'the rugged hills'",
  ],
  ['Tertullian, De Idol.; Joh. Weiss; Ge`ez', 'Tertullian, De Idol.; Joh. Weiss; Ge`ez'],
])('"%s" is printed as "%s"', (written, printed) => {
  const { blocks } = articleSection({ term: 'Names', html: `<p>${written}</p>` });
  // None of these paragraphs has a link, so the first run holds the whole text.
  const [text] = blocks.flatMap((block) => ('text' in block ? runsOf(block.text) : []));
  expect(text?.text).toBe(printed);
});
