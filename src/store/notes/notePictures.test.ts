/*
 * Follows a picture through an import: addPicture finds it a free name in a host kept in a Map,
 * and numberPictures then writes the number of that name into a note's text.
 */
import { expect, test, vi } from 'vitest';
import { addPicture, numberPictures } from './notePictures';

test('a restored picture stands beside another one of its name, and comes once', async () => {
  const files = new Map<string, Uint8Array>();
  vi.stubGlobal('quillmeridianHost', {
    // Any channel but file-write is answered as a read, and null for a missing file is what ends
    // the search for a number.
    async invoke(channel: string, { path, bytes }: { path: string; bytes: Uint8Array }) {
      if (channel === 'file-write') return void files.set(path, bytes);
      const found = files.get(path);
      return found ? { bytes: found } : null;
    },
  });
  const add = (letters: string) =>
    addPicture('Maps/map.1.png', `data:image/png;base64,${btoa(letters)}`, new Map(), '/notes');
  const added = [];
  // One at a time, because each add compares its bytes with the files already written: 'hill'
  // differs from 'hills' and becomes number 2, and its repeat finds itself there.
  for (const letters of ['hills', 'hill', 'hills', 'hill', 'roads']) added.push(await add(letters));
  expect(added).toEqual([true, true, false, false, true]);
  const texts = [...files].map(([path, bytes]) => [path, new TextDecoder().decode(bytes)]);
  expect(texts).toEqual([
    ['/notes/Maps/map.1.png', 'hills'],
    ['/notes/Maps/map.1 2.png', 'hill'],
    ['/notes/Maps/map.1 3.png', 'roads'],
  ]);
});

test.each([
  ['![[map.png|300]] and [[Maps/map.png]]', '![[map 2.png|300]] and [[Maps/map 2.png]]'],
  ['![The map.png](Maps/map.png "map.png")', '![The map.png](Maps/map%202.png "map.png")'],
  ['![](<../Maps/map.png>) map.png', '![](<../Maps/map%202.png>) map.png'],
  ['<img alt="map.png" src="map.png">', '<img alt="map.png" src="map%202.png">'],
  ['![[a map.png]] ![](https://a.example/map.png)', ''],
  ['![[hill.png]] ![[Other/map.png]] [[map]]', ''],
])('the note %s shows the picture that got a number', (text, expected) => {
  // Number 1 means that the name was kept, so hill.png stays as it is in the text.
  const numbers = new Map([
    ['Maps/map.png', 2],
    ['hill.png', 1],
  ]);
  // An empty expectation stands for unchanged text.
  expect(numberPictures(text, 'Lands', numbers)).toBe(expected || text);
});
