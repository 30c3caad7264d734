/*
 * Sends writes through `namePictures` and `insertPictures`, checking that long pictures become
 * names and come back, and that a missing picture gives null.
 */
import { expect, test } from 'vitest';
import { insertPictures, namePictures, newPictureName } from './pictureNames';

test('a write names the pictures that the host has, and arrives whole', () => {
  const known = `data:image/webp;base64,${'a'.repeat(20_000)}`;
  const unknown = 'data:image/webp;base64,b';
  const name = newPictureName();
  const text = JSON.stringify({
    html: `<img src="${known}">–<img src="${unknown}"><img src="${known}">`,
  });
  const write = {
    changes: [
      { file: 'a.json', text },
      { file: 'b.json', text: null },
    ],
    dependsOn: [],
  };
  const named = namePictures(write, (it) => (it.startsWith(known) ? name : it));
  // JSON writes a quotation mark as `\"`, so each picture, cut at the mark, ends in a backslash:
  // hence the 1 here, and `startsWith` above.
  expect(named.changes[0]?.text).toHaveLength(text.length - 2 * (known.length + 1 - name.length));
  expect(insertPictures(named, new Map([[name, `${known}\\`]]))).toEqual(write);
  // Never stored as the mere name of a picture.
  expect(insertPictures(named, new Map())).toBeNull();
});

test('a text that only looks like a name stays', () => {
  const text = `${newPictureName()}${'.'.repeat(20_000)}`;
  // This write lists no `pictures`, so nothing is looked up and the empty map is no failure.
  const write = { changes: [{ file: 'a.json', text }] };
  expect(insertPictures(write, new Map())).toEqual(write);
});
