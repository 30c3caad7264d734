/*
 * Checks the plain text and the printed page that are made from one research result. The helpers
 * build a small result and catch the HTML body that would go to the printer.
 */
import { lookedUp } from '@contract/assistantService';
import { expect, test, vi } from 'vitest';
import { printPage } from '@/kit/printing/printPage';
import type { OnlineResult } from '@/shared/search/backend/results';
import { answerText, printAnswer } from './answerExports';

// Vitest replaces the module's functions with mocks, so nothing is printed and the arguments can
// be read.
vi.mock('@/kit/printing/printPage');

function resultFrom(passages: string[]): OnlineResult {
  // Numbers start at 1, as the marks in an answer do. The cast allows a result with just the
  // fields that the exports read.
  const aiContext = passages.map((passage, at) => ({ index: at + 1, source: 'Lee', passage }));
  return { query: 'ladders', bibleReferences: [], aiContext } as unknown as OnlineResult;
}

async function printed(answer: string | null, passages: string[]): Promise<string> {
  await printAnswer(resultFrom(passages), answer);
  // The third argument of printPage is the body.
  return vi.mocked(printPage).mock.lastCall?.[2] ?? '';
}

// The first passage ends in a space, which must not count as more text. The second runs on for 510
// characters without ending a sentence, so the quotation stops after the opening and gets an
// ellipsis outside its marks.
test('a printed source says where its passage goes on', async () => {
  const opening = 'Some say that nobody needs a ladder. ';
  const body = await printed(null, [opening, opening + 'I deny it, since '.repeat(30)]);
  expect(body.match(/“[^<]*/g)).toEqual([`“${opening.trim()}”`, `“${opening.trim()}” …`]);
});

// An answer lists what it cites, one without marks lists nothing, and a missing answer lists every
// source.
test.each([
  ['Climb [2].', ['[2] Lee']],
  ['Climb.', []],
  [null, ['[1] Lee', '[2] Lee']],
])('of the sources that were read for "%s" a copy and a print list %j', async (answer, listed) => {
  const passages = ['One climbs.', 'Another falls.'];
  const copied = answerText(resultFrom(passages), answer);
  expect(copied.match(/^\[\d\] Lee$/gm) ?? []).toEqual(listed);
  expect(copied.includes('SOURCES')).toBe(listed.length > 0);
  expect((await printed(answer, passages)).match(/\[\d\] Lee/g) ?? []).toEqual(listed);
});

// The blank line is dropped. A looked-up note within a line keeps its marks and is styled as a
// doubt, while one that fills its line loses them and becomes a paragraph below.
test('a printed answer keeps its lines, and sets off the print below them', async () => {
  const verse = 'John 10:9 KJV: “I am the door.”';
  const doubt = lookedUp('not so in John 10:9');
  const body = await printed(`The door\n\n‘Knock’ ${doubt} [1]\n${lookedUp(verse)}`, []);
  expect(body.match(/<p.*<\/p>/g)).toEqual([
    '<p>The door</p>',
    `<p>‘Knock’ <small class="doubt">${doubt}</small> <b class="mark">1</b></p>`,
    `<p class="below">${verse}</p>`,
  ]);
});
