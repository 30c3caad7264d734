/*
 * Each row asks createSayers about one place and one name, and compares the remark it returns. The
 * Bible is a stub that answers from VERSES, so the rows need no built content.
 */
import { expect, test } from 'vitest';
import type { Bible } from '../../content/followBible';
import { createSayers, SEE_WHO } from './sayers';

const VERSES: Record<string, { speakers: string[]; text: string }> = {
  'Genesis 4:9': { speakers: ['LORD', 'Cain'], text: '“Where is he?” “Am I his keeper?”' },
  'Acts 5:29': { speakers: ['Peter', 'apostles'], text: 'They replied, “We must obey God.”' },
  'Matthew 27:54': { speakers: ['centurion'], text: 'The centurion said, “Truly …”' },
  'Luke 12:19': { speakers: ['Jesus', 'man'], text: 'I will say, “Soul, …”' },
  'Matthew 16:16': { speakers: ['Peter'], text: 'Peter answered, “You are the Christ.”' },
};

// Undefined means no remark at all. Genesis 4:9 has two speakers and two quotations, so even a
// right name gets SEE_WHO; Acts 5:29 has two speakers but one quotation, and Peter passes.
test.each([
  ['Genesis 4:9', 'god', SEE_WHO],
  ['Genesis 4:9', 'cain', SEE_WHO],
  ['Genesis 4:9', 'adam', 'said there by the LORD or Cain'],
  ['Acts 5:29', 'peter', undefined],
  ['Matthew 16:16', 'simon', undefined],
  ['Matthew 16:16', 'andrew', 'said there by Peter'],
  ['Matthew 27:54', 'pilate', 'said there by the centurion'],
  ['Matthew 27:54', 'longinus', SEE_WHO],
  ['Luke 12:19', 'fool', SEE_WHO],
])('a place says no more of its speaker than is known: %s, %s', (ref, name, remark) => {
  const bible = {
    // Pilate speaks in 27:24, so he can be ruled out at 27:54, while Longinus speaks nowhere in
    // the stub.
    speakersIn: (_, chapter, number) =>
      chapter === '27' && number === '24' ? ['Pilate'] : (VERSES[ref]?.speakers ?? []),
    readVerse: () => VERSES[ref]?.text ?? '',
    booksWith: () => ['Luke', 'Matthew'],
  } as Partial<Bible> as Bible;
  const [, book = '', chapter = '', verse = ''] = /^(.+) (\d+):(\d+)$/.exec(ref) ?? [];
  expect(createSayers(bible)([{ book, chapter, verse }], [[name]])?.remark).toBe(remark);
});
