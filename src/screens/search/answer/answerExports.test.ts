import { expect, test, vi } from 'vitest';
import { printPage } from '@/kit/printing/printPage';
import type { OnlineResult } from '@/shared/search/backend/results';
import { printAnswer } from './answerExports';

vi.mock('@/kit/printing/printPage');

test('a printed source says where its passage goes on', async () => {
  const opening = 'Some say that nobody needs a ladder. ';
  const passages = [opening, opening + 'I deny it, since '.repeat(30)];
  const aiContext = passages.map((passage, at) => ({ index: at + 1, source: 'Lee', passage }));
  await printAnswer(
    { query: 'ladders', bibleReferences: [], aiContext } as unknown as OnlineResult,
    null,
  );
  const [[, , body = ''] = []] = vi.mocked(printPage).mock.calls;
  expect(body.match(/“[^<]*/g)).toEqual([`“${opening.trim()}”`, `“${opening.trim()}” …`]);
});
