/*
 * Checks which facts of a web item a freshly read page may fill in, and which stay as they were.
 */
import type { WebItem } from '@contract/studySheet';
import { expect, test } from 'vitest';
import { webSheetItem } from '@/store/study/sheetItems';
import { refreshed } from './refreshWebItem';

const URL = 'https://a.example/grace';
const page = { image: 'a picture', meta: { url: URL, title: 'On Grace', authors: ['Ann Reader'] } };

// The first item has no title of its own, so title and citation come from the page. The second has
// both and keeps them.
test.each<[string, WebItem, Partial<WebItem>]>([
  [
    'put on the sheet while it could not be read gets its title and citation',
    webSheetItem({ url: URL, citation: `“${URL},” a.example` }),
    { title: 'On Grace', citation: expect.stringMatching(/Ann Reader, “On Grace/) },
  ],
  [
    'that was read before keeps them',
    webSheetItem({ meta: { url: URL, title: 'Grace' }, citation: 'Reader, “Grace”' }),
    { title: 'Grace', citation: 'Reader, “Grace”' },
  ],
])('a page %s', (_, item, expected) => {
  // The picture is replaced in either case. toMatchObject leaves fields such as snapshotAt, which
  // holds the present time, unchecked.
  expect(refreshed(item, page)).toMatchObject({ ...expected, snapshot: 'a picture' });
});
