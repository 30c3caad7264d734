// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { chooseSavePath } from './fileDialog';
import type { Folders } from './folders';

/**
 * Listed folders are empty here, so only `locate` tells that a name is taken.
 */
const folders: Folders = {
  quickFolders: async () => [{ name: 'Documents', path: '/docs' }],
  list: async (path) => ({ path, parent: null, entries: [] }),
  make: async (parent, name) => `${parent}/${name}`,
  async locate(folder, name) {
    // Joins without tidying up: a folder that ends in a slash gives the double slashes expected
    // further down.
    const path = /^[/~]/.test(name) ? name : `${folder}/${name}`;
    const isFolder = /^(?:\/docs\/old|~)\/?$/.test(path);
    // Just the bare name counts as an existing file, and it is what the suggested "John 3:16"
    // becomes once the colon is replaced and the extension added.
    return { path, kind: isFolder ? 'folder' : name === 'John 3-16.pdf' ? 'file' : null };
  },
};
const options = {
  title: 'Save',
  suggestedName: 'John 3:16',
  filters: [{ name: 'PDF', extensions: ['pdf'] }],
};

const trees: ShadowRoot[] = [];
const attachShadow = Element.prototype.attachShadow;
// A closed shadow root cannot be had from its element, so each is collected as it is made. The
// real method was taken beforehand; calling it by name here would run into this mock again.
vi.spyOn(Element.prototype, 'attachShadow').mockImplementation(function (this: Element, init) {
  const root = attachShadow.call(this, init);
  trees.push(root);
  return root;
});

/** Presses a button of the dialog in front. */
async function press(label: string) {
  // Closed dialogs leave the page, so the newest tree still connected is the one in front. A label
  // that is not found presses nothing, and the test then fails at its expectation.
  const front = trees.findLast(({ host }) => host.isConnected);
  const buttons = [...(front?.querySelectorAll('button') ?? [])];
  buttons.find(({ textContent }) => textContent === label)?.click();
  await settled();
}

/**
 * A timer runs after the promise callbacks already waiting, so the answers of the fake folders
 * have arrived by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

test('a file is replaced only after the user agreed', async () => {
  const answered = vi.fn();
  chooseSavePath(options, folders).then(answered);
  await settled();

  // The name is taken, so this opens a question instead of answering. Cancel then closes the
  // question alone, and the save dialog can be used again.
  await press('Save');
  expect(answered).not.toHaveBeenCalled();
  await press('Cancel');
  expect(answered).not.toHaveBeenCalled();

  await press('Save');
  await press('Replace');
  expect(answered).toHaveBeenCalledWith('/docs/John 3-16.pdf');
});

test('what is saved twice on one day gets a name of its own', async () => {
  const answered = vi.fn();
  const entry = { name: 'John 3-16.pdf', path: '/docs/John 3-16.pdf', isFolder: false };
  // This time the folder lists the file, so the suggestion itself moves on to "(2)". That name is
  // free, and saving asks nothing.
  const list = async (path: string) => ({ path, parent: null, entries: [entry as never] });
  chooseSavePath(options, { ...folders, list }).then(answered);
  await settled();
  await press('Save');
  expect(answered).toHaveBeenCalledWith('/docs/John 3-16 (2).pdf');
});

test('a dismissed dialog answers null', async () => {
  const answer = chooseSavePath(options, folders);
  // Pressed at once, without waiting for the folders to load.
  await press('Cancel');
  expect(await answer).toBeNull();
});

// A path may be absolute, relative to the folder shown, or start at the home folder. A slash that
// leads to no folder becomes a dash in "Grace / Law", while "/gone/Grace" is not saved at all.
test.each([
  ['/docs/old/Grace', '/docs/old//Grace.pdf'],
  ['old/Grace.pdf', '/docs/old//Grace.pdf'],
  ['~/Grace', '~//Grace.pdf'],
  ['Grace / Law', '/docs/Grace - Law.pdf'],
  ['/gone/Grace', undefined],
])('%j is saved as %j', async (typed, path) => {
  const answered = vi.fn();
  chooseSavePath(options, folders).then(answered);
  await settled();
  const name = trees.at(-1)?.querySelector<HTMLInputElement>('#name');
  if (name) name.value = typed;
  await press('Save');
  if (path) expect(answered).toHaveBeenCalledWith(path);
  else expect(answered).not.toHaveBeenCalled();
  await press('Cancel');
});
