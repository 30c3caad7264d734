/*
 * Checks the way of a sermon from the text of an answer to the blocks and notes of a document.
 * Most tests give sermonToBlocks an answer with its sources and compare the html of the blocks or
 * the text of the notes. The last one hands the result to insertSermon, which puts it into a
 * document.
 */
import { BY_MODEL, lookedUp, NOT_WHOLE } from '@contract/assistantService';
import { expect, test } from 'vitest';
import { htmlWithWriter } from '../byModel';
import { newWritingBlock, newWritingDoc } from '../document';
import { insertSermon } from './insertSermon';
import { sermonToBlocks } from './sermonToBlocks';
import type { SermonSource } from './sources';

const verse = (n: number, ref: string, text = ''): SermonSource => ({
  n,
  kind: 'verse',
  ref,
  title: ref,
  text,
});
/**
 * The book id is the same for every page, so sources made here count as one work.
 */
const book = (n: number, page: number, text = ''): SermonSource => {
  return { n, kind: 'para', bookId: 59, author: 'Unknown', title: 'The Church', page, text };
};
const textsOf = (answer: string, ...sources: SermonSource[]) =>
  sermonToBlocks(answer, sources).blocks.map(({ html }) => html);
const notesOf = (answer: string, ...sources: SermonSource[]) =>
  sermonToBlocks(answer, sources).notes.map(({ text }) => text);

test('an answer becomes headings, paragraphs, points and quotations', () => {
  // The answer numbers its source 4 and brings a list of its own. The result has one list, in
  // which that source is number 1, and the line about shortening is gone.
  const answer = `# **Grace** & truth ${lookedUp('John 1:14 KJV')}
First *of* all.

- a point
> “Full of grace” [4]
> “Full of truth” (John 1:14) [4]
*(Answer shortened to fit)*
## Sources
[4] John 1:14`;
  const { title, blocks } = sermonToBlocks(answer, [verse(4, 'John 1:14')]);
  expect(title).toBe('**Grace** & truth');
  // The first quotation gets its reference in italics behind the citation. The second names it
  // already, so nothing is added.
  expect(blocks.map(({ kind, html }) => [kind, html])).toEqual([
    ['heading', '<b>Grace</b> &amp; truth'],
    ['paragraph', 'First <i>of</i> all.'],
    ['paragraph', '• a point'],
    ['evidence', '“Full of grace” [1] <i>(John 1:14)</i>'],
    ['evidence', '“Full of truth” (John 1:14) [1]'],
    ['heading', 'Sources'],
    ['paragraph', '[1] <a href="#" data-qm-verse="John 1:14">John 1:14</a>'],
  ]);
});

// Three lines in a row make a repetition, whatever their case or the spaces around them; two do
// not.
test.each([
  ['lines that are said again are left out', 'a\nb\nc\n\nA\nb\n c', ['a', 'b', 'c']],
  ['two lines may be said again', 'a\nb\na\nb', ['a', 'b', 'a', 'b']],
  ['a list of sources with prose stays', '# Sources\nof joy', ['Sources', 'of joy']],
])('%s', (_, answer, texts) => expect(textsOf(answer)).toEqual(texts));

test('citations are numbered in the order of their use, and one work has one number', () => {
  // The numbers are given as they are met: 4 becomes 1, 2 becomes 2, the unknown 7 becomes 3 and 5
  // becomes 4. Source 3 is another page of the same book as 2 and shares its number, so [3–5] ends
  // as [2, 4].
  const answer = 'a [4] b [2, 4] c [4][4] d [7] e [3–5]';
  const sources = [verse(4, 'John 1:1'), book(2, 8), book(3, 9), verse(5, 'John 1:2')];
  // The heading above the list is skipped.
  const [text, , ...list] = textsOf(answer, ...sources);
  expect(text).toBe('a [1] b [2, 1] c [1] d [3] e [2, 4]');
  // Number 3 has no row, since no source came with it; the note below tells the writer so. The two
  // pages of the book stand in one row.
  expect(list.map((html) => html.replace(/<[^>]*>/g, ''))).toEqual([
    '[1] John 1:1',
    '[2] The Church, p. 8; p. 9',
    '[4] John 1:2',
  ]);
  expect(notesOf(answer, ...sources)).toEqual([
    'The sermon cites [7], but ZA Riv sent no source with that number.',
  ]);
});

// The cases with null are sentences a preacher may well say, close in wording to the remarks above
// them.
test.each([
  [NOT_WHOLE, 'This answer broke off, and is not whole.'],
  ['Note: check the date.', 'check the date.'],
  ['**(Writer’s note — the year is a guess.)**', 'the year is a guess.'],
  ['(The sources say little of him.)', 'The sources say little of him.'],
  [
    'The provided excerpts do not contain his reply.',
    'The provided excerpts do not contain his reply.',
  ],
  ['The library has nothing on Rhoda.', 'The library has nothing on Rhoda.'],
  ['The passages provided do not name him.', 'The passages provided do not name him.'],
  ...[
    'I could not find a statement by Alexander Campbell on this point.',
    'We were unable to verify the statement.',
    'No direct quotation was found.',
    'There is no record available.',
    'His own words are not quoted here.',
  ].map((line): [string, string] => [line, line]),
  [
    '*(This draws on three excerpts; check their pages.)*',
    'This draws on three excerpts; check their pages.',
  ],
  ['[Writer: add an illustration here.]', 'Writer: add an illustration here.'],
  ['The sources of the Jordan are not far from Dan.', null],
  ['The sources say little of him [3].', null],
  ['The passage does not say that the boy washed first.', null],
  ['There is no source of joy but this, and it is found in him.', null],
  ['The body was not found here.', null],
  ['The library is a quiet place.', null],
  ['(He went home.)', null],
])('%s speaks to the writer: %j', (line, note) => {
  // The source is there for the case that cites [3].
  const { blocks, notes } = sermonToBlocks(line, [verse(3, 'John 1:1')]);
  // Notes of other types are left out, so only remarks taken from the answer count.
  const remarks = notes.filter(({ type }) => type === 'generator').map(({ text }) => text);
  expect(remarks).toEqual(note === null ? [] : [note]);
  // A line goes to one place: as a remark it leaves no block behind, and otherwise it stays in the
  // sermon.
  expect(blocks.length > 0).toBe(note === null);
});

test('what is in no print is noted, and the print stands below what quotes it', () => {
  // Wording that differs from the print, stands in no text or has other words before it in the
  // print is to be looked up. The quotations “promised” and “He ran” stand in their prints and
  // give no note.
  const answer = `He said, ‘I am (…) a way’ ${lookedUp('worded otherwise in John 14:6')}. Henry is plain.

Titus 1:2 – God may lie. ${lookedUp('in no text here')}
${lookedUp('Titus 1:2 KJV: “God cannot lie. He promised.”')}

Titus 1:2 says that he “promised” ${lookedUp('Titus 1:2 KJV')}.

Moses said, “kill” ${lookedUp('God, Exodus 20:13 KJV, after ‘Thou shalt not’')}.
${lookedUp('Exodus 20:13 KJV: “Thou shalt not kill.”')}

“He ran” ${lookedUp('in Ann Ames [3]')}
${lookedUp('Ann Ames, *Sons*: “The father slept. He ran.”')}`;
  const { blocks, notes } = sermonToBlocks(answer, [verse(3, 'Luke 15:20')]);
  // A note names the sentence in question and not its neighbour: "Henry is plain." is missing from
  // the first.
  expect(notes.map(({ text }) => text)).toEqual([
    'Look this up before you preach it: He said, ‘I am (…) a way’ (worded otherwise in John 14:6).',
    'Look this up before you preach it: Titus 1:2 – God may lie. (in no text here)',
    'Look this up before you preach it: Moses said, “kill” (God, Exodus 20:13 KJV, after ‘Thou shalt not’).',
  ]);
  const texts = blocks.map(({ kind, html }) => [kind, html]);
  // The first paragraph and what follows the last print are left out. A looked-up print on its own
  // line becomes a quote block, while one behind a sentence stays in that paragraph in round
  // brackets.
  expect(texts.slice(1, 8)).toEqual([
    ['paragraph', 'Titus 1:2 – God may lie. (in no text here)'],
    ['quote', 'Titus 1:2 KJV: “God cannot lie. He promised.”'],
    ['paragraph', 'Titus 1:2 says that he “promised” (Titus 1:2 KJV).'],
    ['paragraph', 'Moses said, “kill” (God, Exodus 20:13 KJV, after ‘Thou shalt not’).'],
    ['quote', 'Exodus 20:13 KJV: “Thou shalt not kill.”'],
    ['paragraph', '“He ran” (in Ann Ames [1])'],
    ['quote', 'Ann Ames, <i>Sons</i>: “The father slept. He ran.”'],
  ]);
});

// Full stops inside the quotation, a line break in it, and those in "III." and "p. 5" must not cut
// the sentence short.
test.each([
  `He wrote, “Mercy is free. Take it.” ${lookedUp('found in Ann Ames, *Sons*: III. Home, p. 5, without Lee’s name')}`,
  `He sang, ‘The hill is high.\nThe vale is low.’ ${lookedUp('in no text here')}`,
])('what is to be looked up is named with its whole quotation: %s', (sentence) => {
  // Turns the sentence into the form of a note: on one line, without asterisks, and with round
  // brackets for the marks of lookedUp. Each replace with a plain string changes the first match
  // only, which is enough for one mark.
  const note = sentence.replace('\n', ' ').replace(/[*]/g, '').replace('‹', '(').replace('›', ')');
  expect(notesOf(`It is late. ${sentence} He went home.`)).toEqual([
    `Look this up before you preach it: ${note}`,
  ]);
});

test('a block that is taken out of an answer brings its verses, and says who wrote it', () => {
  const [isaiah, job] = ['Isaiah 10:21 KJV: “The remnant shall return.”', 'Job 5:12 KJV: “He is.”'];
  // The answer holds a plain line, a quotation over two lines, a list point and a table, with
  // prints below the last two.
  const { blocks, notes } = sermonToBlocks(
    `He waits.\n> ‘The hill is high,\n> The vale’ ${lookedUp('in no text here')}\n- Isaiah 10:21: They build.\n${lookedUp(isaiah)}\n\n| Job 5:12 | No |\n| Job 5:13 | Yes |\n${lookedUp(job)}\n\n${BY_MODEL}`,
    [],
  );
  // Only the quotation that stands in no text gives a note.
  expect(notes.map(({ type }) => type)).toEqual(['mismatch']);
  // The point and both table rows carry the print that stands below them, and the line on who
  // wrote it comes last. The prints themselves do not get that line, as their words are not the
  // model's, and the line that already says it is not doubled.
  expect(blocks.map(htmlWithWriter)).toEqual([
    `He waits.<br>${BY_MODEL}`,
    `‘The hill is high,<br>The vale’ (in no text here)<br>${BY_MODEL}`,
    `• Isaiah 10:21: They build.<br>${isaiah}<br>${BY_MODEL}`,
    isaiah,
    `Job 5:12 – No<br>${job}<br>${BY_MODEL}`,
    `Job 5:13 – Yes<br>${job}<br>${BY_MODEL}`,
    job,
    BY_MODEL,
  ]);
});

test('a sermon is inserted once, and gives an empty document its title', () => {
  const sermon = sermonToBlocks('# Grace\nWe are saved.\nNote: too short.', []);
  // The sermon's title becomes that of the document, so its heading is dropped, and the note comes
  // without its label.
  const empty = insertSermon(newWritingDoc(), sermon);
  expect(empty).toMatchObject({
    title: 'Grace',
    blocks: [{ html: 'We are saved.' }],
    writerNotes: [{ type: 'generator', text: 'too short.' }],
  });
  // The same object must come back, not an equal copy.
  expect(insertSermon(empty, sermon)).toBe(empty);

  // This document has its own title, which stays; "Grace" therefore remains as a heading among the
  // blocks.
  const written = { ...newWritingDoc(), title: 'Mercy', blocks: [newWritingBlock('claim', 'a')] };
  const { title, blocks } = insertSermon(written, sermon);
  expect([title, ...blocks.map(({ html }) => html)]).toEqual([
    'Mercy',
    'a',
    'Grace',
    'We are saved.',
  ]);
  // The mark of a title serves the conversion only and must not get into the document.
  expect(blocks[1]).not.toHaveProperty('isTitle');

  // A picture has no text, yet the document is not blank, so the picture must not be replaced.
  const pictured = { ...newWritingDoc(), blocks: [newWritingBlock('paragraph', '<img>')] };
  expect(insertSermon(pictured, sermon).blocks[0]?.html).toBe('<img>');
});
