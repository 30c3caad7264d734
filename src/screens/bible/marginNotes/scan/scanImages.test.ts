/*
 * Tests the reading, deleting and saving of scans against a mocked host, whose recorded calls show
 * which files were touched. The host is put in place before the imports run, and its answers are
 * set anew before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { deleteScanImage, readScanImage, saveMarginScanImage } from './scanImages';

/**
 * The scans are expected beside the notes folder that the host names below, not inside it.
 */
const FOLDER = '/home/me/Quillmeridian/MarginScans';

const invoke = vi.hoisted(() => {
  const invoke = vi.fn();
  globalThis.quillmeridianHost = {
    invoke,
    on: () => () => {},
    folders: { notes: '/home/me/Quillmeridian/Notes', profile: '' },
  } as never;
  return invoke;
});
vi.mock('@/store/kvStore', () => ({ kvStore: { getItem: () => null } }));

/**
 * The paths asked for on one channel, in the order of the calls.
 */
const calls = (channel: string) =>
  invoke.mock.calls.flatMap(([name, request]) => (name === channel ? request.path : []));

beforeEach(() => {
  // Also takes away the rejection that the last test sets, which would otherwise outlive it.
  invoke.mockReset();
  invoke.mockImplementation(async (channel: string) => {
    if (channel === 'file-read') return { bytes: new Uint8Array([1]) };
    // Every channel but `file-read` gets this listing, `file-delete` included, where the answer
    // goes unused.
    return [
      { name: 'John-3-16-1.png', isFile: true },
      { name: 'link.png', isFile: false },
      { name: 'secret.md', isFile: true },
    ];
  });
});

// The first two paths come from other devices, yet their file name is in the listing, so the local
// file of that name is used. `link.png` is listed but is no file, and `secret.md` is a file but no
// picture.
test.each([
  ['/Users/her/Documents/MarginScans/John-3-16-1.png', true],
  ['C:\\Scans\\John-3-16-1.png', true],
  ['/home/me/Quillmeridian/Notes/Sermon.md', false],
  ['../secret.md', false],
  ['link.png', false],
  ['../../photos/other.png', false],
  ['', false],
])('of the path %s only a picture among the scans is read or deleted: %s', async (path, isScan) => {
  expect((await readScanImage(path)) !== null).toBe(isScan);
  await deleteScanImage(path);
  // The path handed to the host is built from the local folder, never the one that was passed in.
  const own = isScan ? [`${FOLDER}/John-3-16-1.png`] : [];
  expect([calls('file-read'), calls('file-delete')]).toEqual([own, own]);
});

test('a picture is named after its verse; one that can’t be written has no path', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The space in the book's name is dropped, and the 13 digits are the time in milliseconds.
  const save = () => saveMarginScanImage(new Blob(['x']), '1 John', 2, 1);
  expect(await save()).toMatch(/\/MarginScans\/1John-2-1-\d{13}\.png$/);
  invoke.mockRejectedValue(new Error('disk full'));
  expect(await save()).toBeNull();
});
