import { lookedUp } from '@contract/assistantService';
import { expect, test, vi } from 'vitest';
import { printPage } from '@/kit/printing/printPage';
import type { OnlineResult } from '@/shared/search/backend/results';
import { printAnswer } from './answerExports';

vi.mock('@/kit/printing/printPage');

async function printed(answer: string | null, passages: string[]): Promise<string> {
  const aiContext = passages.map((passage, at) => ({ index: at + 1, source: 'Lee', passage }));
  const result = { query: 'ladders', bibleReferences: [], aiContext } as unknown as OnlineResult;
  await printAnswer(result, answer);
  return vi.mocked(printPage).mock.lastCall?.[2] ?? '';
}

test('a printed source says where its passage goes on', async () => {
  const opening = 'Some say that nobody needs a ladder. ';
  const body = await printed(null, [opening, opening + 'I deny it, since '.repeat(30)]);
  expect(body.match(/“[^<]*/g)).toEqual([`“${opening.trim()}”`, `“${opening.trim()}” …`]);
});

test('a printed answer keeps its lines, and sets off the print below them', async () => {
  const verse = 'John 10:9 KJV: “I am the door.”';
  const doubt = lookedUp('not found');
  const body = await printed(`The door\n\n‘Knock’ ${doubt} [1]\n${lookedUp(verse)}`, []);
  expect(body.match(/<p.*<\/p>/g)).toEqual([
    '<p>The door</p>',
    `<p>‘Knock’ <small class="doubt">${doubt}</small> <b class="mark">1</b></p>`,
    `<p class="below">${verse}</p>`,
  ]);
});
