/*
 * Checks how a passage is signed, cited and stored on a study sheet, and how tabs are shortened.
 * The main concern is whose words they are: a speaker's own, those of another writer, a reporter's
 * account, or a quotation. Citation and snapshot share the same signature, so a change to it shows
 * in both.
 */
import { hasContent } from '@content/checks/hasContent';
import { asPrinted } from '@core/printed';
import { versionFile } from '@core/search/indexFiles';
import { expect, test } from 'vitest';
import { loadScripture } from '@/shared/library/citations/citedWriter';
import { citationLine, paragraphSheetItem, passageSnapshot, shortTabLabel } from './records';

const debate = { id: 'deb-x', title: 'The Debate' };

test('a citation names what is known', () => {
  // An empty title becomes “Debate”, and index 0 still gives ¶1, because only undefined leaves the
  // paragraph out.
  expect(citationLine({ debate: { id: 'x', title: '' }, item: {}, paraIndex: 0 })).toBe(
    '“Debate”, ¶1.',
  );
  // The one who interjects goes before the speaker of the paragraph, and pageStart before page.
  const item = { speaker: 'Hart', interjection: { speaker: 'Audience' }, page: 3, pageStart: 12 };
  expect(citationLine({ debate, item, sessionTitle: 'Day 1', paraIndex: 2 })).toBe(
    'Audience, “The Debate”, Day 1, p. 12, ¶3.',
  );
});

test('what a debate’s book collects from others is signed by them', () => {
  // A writer also puts "quoted in" before the title.
  const item = { writer: 'Mr. Ames', text: asPrinted('Ladders are old.') };
  expect(citationLine({ debate, item })).toBe('Mr. Ames, quoted in “The Debate”.');
});

test('what a reporter tells of a debater is not signed as his words', () => {
  const item = { speaker: 'John Hart', text: asPrinted('He denyed the Major.') };
  expect(passageSnapshot({ debate, item })).toContain('Told of John Hart, “The Debate”');
});

test('words that the content signs otherwise are not signed as the speaker’s', () => {
  const item = { speaker: 'John Hart', text: asPrinted('Swear not at all.') };
  // A given wordsBy is taken as it is, apart from its capital, before the text itself is examined.
  const passage = { debate, item, words: item.text, wordsBy: 'quoted by John Hart' };
  expect(citationLine(passage)).toBe('Quoted by John Hart, “The Debate”.');
});

// Runs only where the content file is present, since it needs real Scripture text to compare with.
test.runIf(hasContent(versionFile('kjv')))(
  'a verse that is read without quotation marks is not signed as the reader’s own',
  async () => {
    // Has to finish first: the verse carries no quotation marks, so only the loaded text can show
    // that it is read out.
    await loadScripture();
    const verse = asPrinted(
      'Except a man be borne of water and of the Spirit, he cannot enter into the kingdome of God.',
    );
    const text = asPrinted(
      `I prove by our Saviour’s words that infants must be baptized: ${verse}`,
    );
    const item = { speaker: 'John Hart', text };
    // The verse alone is a quotation; the whole paragraph, with his argument around it, is his
    // own.
    expect(citationLine({ debate, item, words: verse })).toBe('Quoted by John Hart, “The Debate”.');
    expect(citationLine({ debate, item })).toBe('John Hart, “The Debate”.');
  },
);

test('a long paragraph is quoted whole, with the answer to what it begins with', () => {
  // Over 2,400 characters, so a limit on length would lose the answer at the end.
  const argument = 'Your Majesty says that nothing was retained but what is old. '.repeat(40);
  const text = asPrinted(`${argument}I answer that it was not so in the beginning.`);
  expect(passageSnapshot({ debate, item: { text } })).toBe(`“${text}” — “The Debate”.`);
});

test('a sheet holds a paragraph under one id', () => {
  const place = { debate, item: { text: asPrinted('Yes.') }, sessionIndex: 1, paraIndex: 4 };
  // The id and the navigation count from 0, the title from 1: index 4 is ¶5. Fields that hold the
  // current time are left out.
  expect(paragraphSheetItem(place)).toMatchObject({
    sourceId: 'debate:deb-x:1:4',
    title: '“The Debate”, ¶5',
    nav: { module: 'DEBATES', data: { debateId: 'deb-x', sessionIndex: 1, paragraphIndex: 4 } },
  });
});

test.each([
  ['Day 3: the church', 'Day 3'],
  ['Monday, October 12, 1843, forenoon', 'October 12'],
  ['The second conference held', 'The second conference…'],
  ['', 'Part 5'],
])('the tab "%s" is short "%s"', (title, label) => {
  // The third title has 26 characters, more than 22, so 21 are kept and an ellipsis is added.
  // Position 4 names an untitled tab "Part 5".
  expect(shortTabLabel({ title }, 4)).toBe(label);
});
