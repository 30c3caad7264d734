/*
 * Runs notebooks against a disk that is a map in memory, to check that words typed into a note end
 * up in a file whatever else happens to it. Before a test, disk and store are emptied, two notes
 * are put in and the first is opened. Two notebooks share the disk, the store and the events, and
 * so stand for two tabs. Files change from outside through `pull`, which also sends an event, or
 * by setting the map, which tells nobody. Waiting a second lets a draft be stored before `restart`
 * drops the timers.
 */
import { emit } from '@contract/events';
import type { NoteEdit, NoteEdited } from '@contract/notes';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { isDirty } from '@/shared/editor/notes/editor';
import { kvStore } from '@/store/kvStore';
import { draftPaths, readDrafts, writeDraft } from '@/store/notes/drafts';
import { addMarginNote, chapterMarginNotes } from '@/store/notes/marginNotes';
import type { NoteStorage } from '@/store/notes/noteStorage';
import { notesStore } from '@/store/notes/notesStore';
import { DEFAULT_NOTE_FORMAT } from '@/store/noteText/noteFormat';
import { saveAll } from '@/store/saveAll';
import { createNotebook, type Notebook } from './notebook';

const GRACE = '/notes/Grace.md';
const LAW = '/notes/Law.md';

/**
 * `vi.mock` is lifted above the imports, so what its factory uses must be lifted too.
 */
const disk = vi.hoisted(() => ({
  files: new Map<string, { text: string; modified: number }>(),
  isBroken: false,
}));

vi.mock('@/store/notes/dbNoteStore', () => {
  const { files } = disk;
  const failure = (kind: 'missing' | 'changed' | 'taken' | 'error') => ({
    failure: kind,
    message: kind,
  });
  // The checks come in this order and before any write, so an edit that fails changes nothing on
  // the disk.
  function edit({ path, text, moveTo, expected }: NoteEdit): NoteEdited {
    const old = files.get(path);
    if (disk.isBroken) return failure('error');
    // Without `expected` the edit goes ahead; null asks that there be no file, and a string that
    // the file hold just that text.
    if (expected !== undefined && (old?.text ?? null) !== expected) return failure('changed');
    if (text === null && !old) return failure('missing');
    if (moveTo && files.has(moveTo)) return failure('taken');
    if (text !== null) files.set(path, { text, modified: Date.now() });
    else files.delete(path);
    // `old` is the entry from before the write, so with a new `text` the earlier version lands at
    // `moveTo`, and with null the file is simply moved there.
    if (moveTo && old) files.set(moveTo, old);
    return { size: text?.length ?? 0, modified: Date.now() };
  }
  const storage: NoteStorage = {
    root: '/notes',
    trashFolder: '/trash',
    load: async () => {},
    clear: async () => false,
    makeFolder: async () => true,
    respell: async (_, paths) => paths,
    edit: async (edits) => edits.map(edit),
    list: async (folder) =>
      [...files]
        .filter(([path]) => path.startsWith(folder))
        .map(([path, { text, modified }]) => ({
          relativePath: path.slice(folder.length + 1),
          size: text.length,
          modified,
        })),
    read: async (paths) =>
      paths.map((path) => {
        const file = files.get(path);
        if (disk.isBroken) return failure('error');
        return file ? { ...file, size: file.text.length } : failure('missing');
      }),
  };
  return { dbNoteStore: () => storage };
});

let notebook: Notebook;
let secondTab: Notebook;
let disconnect = () => {};

/** As after a kill: nothing that waited is done. */
async function restart(): Promise<void> {
  vi.clearAllTimers();
  // Goes before `disconnect`, which would save a note that is still open, and a killed program
  // saves nothing. In the first run there are no notebooks yet.
  for (const tab of [notebook, secondTab]) tab?.editor.state.set({ path: null });
  disconnect();
  notebook = createNotebook();
  secondTab = createNotebook();
  const stops = [notebook, secondTab].flatMap((tab) => [tab.connect(), tab.followChanges()]);
  disconnect = () => {
    for (const stop of stops) stop();
  };
  await notebook.start(false);
}

function pull(path: string, text: string): void {
  disk.files.set(path, { text, modified: Date.now() });
  emit('qm-note-mutated', { op: 'pull', path, oldPath: null, deleted: false });
}

const shown = () => notebook.editor.state.get();
const type = (words: string) => notebook.editor.edit({ text: shown().text + words });
/**
 * "/notes/Grace.md" becomes "Grace", while a path in the trash keeps its "/trash/" in front.
 */
const texts = () =>
  Object.fromEntries(
    [...disk.files].map(([path, { text }]) => [path.replace('/notes/', '').slice(0, -3), text]),
  );
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(async () => {
  // With `Date` faked the clock stands still between waits; timers that are not named here, such
  // as setInterval, stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  disk.isBroken = false;
  disk.files.clear();
  kvStore.clearAll();
  pull(GRACE, 'By grace.');
  pull(LAW, 'The law.');
  await restart();
  await notebook.open(GRACE);
});

afterEach(() => vi.useRealTimers());

test('a note of another program keeps its bytes, and its line ends when it is changed', async () => {
  // The lines end in CRLF but for the one after "mixed". Saving the note unchanged keeps that odd
  // one, and a change to the text writes every end as CRLF, as the first line has it.
  const file = '---\r\ntags: [a]\r\n---\r\n\r\n- [ ] one\r\nmixed\nend';
  pull(LAW, file);
  await notebook.open(LAW);
  await notebook.editor.save();
  expect(texts().Law).toBe(file);
  type('\nmore');
  await notebook.editor.close();
  expect(texts().Law).toBe(`${file.replace('mixed\n', 'mixed\r\n')}\r\nmore`);
});

test('closing the tab of a note saves it, and whoever waits for the saves waits for this one', async () => {
  type(' Saved.');
  disconnect();
  await saveAll();
  expect(texts().Grace).toBe('By grace. Saved.');
});

test.each([
  ['the program closes', () => saveAll()],
  ['another program comes to the front', () => window.dispatchEvent(new Event('blur'))],
])('the file has the words of an open note when %s', async (_, leave) => {
  type(' Written.');
  await leave();
  // `dispatchEvent` returns before a save is done, so that case has to wait; `vi.waitFor` moves
  // the faked clock between its tries.
  await vi.waitFor(() => expect(texts().Grace).toBe('By grace. Written.'));
});

test('a key that was pressed over a whole note takes nothing that the trash does not have', async () => {
  type(' Through faith, and that not of yourselves.');
  await notebook.editor.save();
  const whole = shown().text;
  notebook.editor.edit({ text: whole.replace('Through', 'By') });
  await saveAll();
  // A change of one word puts nothing into the trash; one letter in place of the whole text does.
  expect(await notesStore.listTrash()).toEqual([]);
  await wait(5000);
  notebook.editor.edit({ text: 'a' });
  await saveAll();
  expect(texts().Grace).toBe('a');
  const [kept] = await notesStore.listTrash();
  const { title = '', fullPath = '' } = kept ?? {};
  expect([title, await notesStore.readNote(fullPath)]).toEqual([
    'Grace',
    whole.replace('Through', 'By'),
  ]);
});

test('the format is written as front matter, and the default one as none', async () => {
  notebook.editor.edit({ format: { ...DEFAULT_NOTE_FORMAT, fontSize: 20 } });
  await notebook.editor.save();
  expect(texts().Grace).toMatch(/^---\n.*fontSize: 20.*---\nBy grace\.$/s);
  // A copy, so the default format must be known by its values and not as the same object.
  notebook.editor.edit({ format: { ...DEFAULT_NOTE_FORMAT } });
  await notebook.editor.save();
  expect(texts().Grace).toBe('By grace.');
});

test('a pulled version is shown while the note is clean, and joined or kept as a copy while it is not', async () => {
  pull(GRACE, 'First pull.');
  await wait(300);
  expect(shown().text).toBe('First pull.');
  type(' Mine.');
  pull(GRACE, 'Second pull.');
  await wait(300);
  expect(shown().text).toBe('First pull. Mine.');
  // The save joins three texts: starting from "First pull.", one side changed the first word and
  // the other added " Mine.", and both changes fit.
  await notebook.editor.save();
  expect([shown().text, texts()]).toEqual([
    'Second pull. Mine.',
    { Grace: 'Second pull. Mine.', Law: 'The law.' },
  ]);
  type(' More.');
  pull(GRACE, '');
  await notebook.editor.save();
  expect(texts().Grace).toBe('Second pull. Mine. More.');
  // Both sides now replace the whole text, so nothing can be joined: ours stays in the file and
  // theirs goes into a copy.
  notebook.editor.edit({ text: 'All mine.' });
  pull(GRACE, 'Third pull.');
  await notebook.editor.save();
  expect(texts()).toMatchObject({
    Grace: 'All mine.',
    'Grace (conflict from another device)': 'Third pull.',
  });
});

test('a damaged file gets back the words of the open note, and of its draft', async () => {
  const damage = (text: string) => disk.files.set(GRACE, { text, modified: Date.now() });
  type(' Saved.');
  await notebook.editor.save();
  damage('\0\0\0');
  await notebook.refresh();
  expect([shown().text, texts().Grace]).toEqual(['By grace. Saved.', 'By grace. Saved.']);
  type(' Typed.');
  // Gives the draft time to be stored; the restart drops whatever still waits.
  await wait(1000);
  damage('\0\0\0');
  await restart();
  await notebook.open(GRACE);
  await notebook.editor.close();
  expect(texts()).toEqual({ Grace: 'By grace. Saved. Typed.', Law: 'The law.' });
});

test.each([
  ['mended', 'By grace.', 'By faith. Mine.'],
  ['mended with news', 'By grace.\nTheirs.', 'Theirs.\nBy grace. Mine.'],
] as const)(
  'the words of an open note outlive its damaged file, which the sync has %s',
  async (damage, theirs, joined) => {
    // Ours is the last line of `joined`: "By grace. Mine." in the second case, where "Theirs."
    // must come from the sync.
    notebook.editor.edit({ text: joined.split('\n').at(-1) ?? '' });
    await notebook.editor.save();
    const change = { op: 'writeNote', path: GRACE, oldPath: null, deleted: false };
    emit('qm-note-mutated', { ...change, damage: 'found' });
    // In the first case this is the text from before our edit, which brings nothing new, so ours
    // stands as it is.
    disk.files.set(GRACE, { text: theirs, modified: Date.now() });
    await notebook.refresh();
    emit('qm-note-mutated', { ...change, damage });
    await wait(300);
    expect([shown().text, texts().Grace]).toEqual([joined, joined]);
  },
);

test('an open note that is deleted elsewhere says so', async () => {
  await notesStore.deleteToTrash(GRACE);
  await wait(300);
  expect(shown().path).toBeNull();
  expect(notebook.view.get().warning).toContain('"Grace" was closed');
});

test('typing that never pauses comes back after a kill', async () => {
  // 33 letters at 100 ms take 3.3 seconds without a pause, so a draft that waited for one would
  // not be written. The text expected below ends ten letters early: the last second may be lost.
  for (const letter of ' Through faith, and not of works.') {
    type(letter);
    await wait(100);
  }
  await restart();
  expect([shown().text, isDirty(shown())]).toEqual([
    expect.stringContaining('Through faith, and not'),
    true,
  ]);
});

test('a draft never beats a newer file', async () => {
  // The clock has not moved since the file was written, so this draft is one millisecond older. It
  // becomes a note of its own instead of being dropped.
  writeDraft(LAW, { content: 'An old draft.', at: Date.now() - 1 });
  await notebook.open(LAW);
  expect(shown().text).toBe('The law.');
  expect(texts()['Law (unsaved draft)']).toBe('An old draft.');
});

test('a failed save keeps the draft and says so, and an unreadable note is not opened', async () => {
  type(' Mine.');
  disk.isBroken = true;
  expect(await notebook.open(LAW)).toBe(false);
  expect([shown().path, shown().status]).toEqual([GRACE, 'Error: error']);
  await notebook.editor.close();
  expect(notebook.view.get().warning).toContain('"Grace" was not saved');
  disk.isBroken = false;
  await notebook.open(GRACE);
  expect(shown().text).toBe('By grace. Mine.');
});

test('the links to a renamed note follow, in files, in open texts and in every form', async () => {
  const links = (grace: string, file = `${grace}.md`) =>
    `[[${grace}]] [[${grace}#Outline\\|see there]] ![[map.png|300]] [there](<${file}#a>) [[Graces]]`;
  disk.files.set(LAW, { text: links('grace', 'Grace.md'), modified: 1 });
  disk.files.set('/notes/Old/Hope.md', {
    text: '[[/Grace|g]] [x](../Grace.md) [y](Grace.md) [[Grace]] https://a.org/Grace.md [[ Favour ]]',
    modified: 1,
  });
  // Because of this note, `Grace.md` and `[[Grace]]` in Hope stay as they are, while `../Grace.md`
  // and `/Grace` mean the one above and follow the rename.
  disk.files.set('/notes/Old/Grace.md', { text: '', modified: 0 });
  disk.files.set(GRACE, { text: '---\naliases: Favour\n---\nOn [[Grace]]', modified: 2 });
  await notebook.editor.open(LAW);
  // Not saved yet, so the rename by the other notebook has to reach the text in the editor as well
  // as the files.
  notebook.editor.edit({ text: `${shown().text} typed [[Grace]]` });
  const inMargin = addMarginNote('Luke', 15, 20, 'See <b>[[Grace]]</b>, Rom 8');
  const other = createNotebook();
  await other.editor.rename(GRACE, 'Faith: a (start)');
  await notebook.editor.saveFirst();

  // The file name has "∶" for the colon, which is %E2%88%B6 in an address. Round brackets are
  // escaped too, as they could end a Markdown link early.
  const file = 'Faith%E2%88%B6%20a%20%28start%29.md';
  expect(disk.files.get(LAW)?.text).toBe(
    `${links('Faith: a (start)', file)} typed [[Faith: a (start)]]`,
  );
  expect(disk.files.get('/notes/Old/Hope.md')?.text).toBe(
    `[[/Faith: a (start)|g]] [x](../${file}) [y](Grace.md) [[Grace]] https://a.org/Grace.md [[ Favour ]]`,
  );
  expect(disk.files.get('/notes/Faith∶ a (start).md')?.text).toMatch(
    /On \[\[Faith: a \(start\)\]\]$/,
  );
  expect([...disk.files]).toHaveLength(4);
  expect(chapterMarginNotes('Luke', 15)).toMatchObject([
    { id: inMargin.id, text: 'See <b>[[Faith: a (start)]]</b>, Rom 8' },
  ]);

  // In double brackets it would be the chapter.
  await other.editor.rename('/notes/Faith∶ a (start).md', 'Romans 8');
  expect(disk.files.get('/notes/Romans 8.md')?.text).toMatch(/On \[Romans 8\]\(Romans%208\.md\)$/);
});

test('a draft follows a rename, and goes with its note', async () => {
  type(' Mine.');
  await wait(1000);
  await notebook.editor.rename(GRACE, 'Faith');
  expect(draftPaths()).toEqual(['/notes/Faith.md']);
  expect(readDrafts('/notes/Faith.md')[0]?.content).toBe('By grace. Mine.');
  await notebook.editor.remove('/notes/Faith.md', true);
  expect([shown().path, draftPaths()]).toEqual([null, []]);
});

test.each(['types', 'saves', 'only saves', 'trashes'])(
  'unsaved words outlive a kill after a second tab on the note %s',
  async (action) => {
    const { editor } = secondTab;
    await editor.open(GRACE);
    type(' Mine.');
    await wait(1000);
    const isTyping = action === 'types' || action === 'saves';
    if (isTyping) editor.edit({ text: `${editor.state.get().text} Theirs.` });
    await wait(1000);
    if (action.endsWith('saves')) await editor.save();
    if (action === 'trashes') await editor.remove(GRACE, false);
    await restart();
    await notebook.editor.close();
    // Takes in copies and the trash too: the words may end up in any file.
    const all = Object.values(texts()).join();
    expect([all.includes('Mine.'), all.includes('Theirs.')]).toEqual([true, isTyping]);
    expect(draftPaths()).toEqual([]);
  },
);

test('two tabs on one note show and keep one text, whichever is typed in, saved, hidden or closed', async () => {
  const other = secondTab.editor;
  const typeThere = (words: string) => other.edit({ text: other.state.get().text + words });
  type(' One.');
  await wait(1000);
  await other.open(GRACE);
  typeThere(' Two.');
  other.flushDraft();
  expect(shown().text).toBe('By grace. One. Two.');
  // Both within the same second, as in two windows.
  type(' Three.');
  typeThere(' Four.');
  await wait(1000);
  expect(shown().text).toBe(other.state.get().text);
  await other.saveFirst();
  type(' Five.');
  await wait(2000);
  expect(texts().Grace).not.toContain('Five');
  await restart();
  await notebook.editor.close();
  expect(Object.keys(texts())).toEqual(['Grace', 'Law']);
  // The sentences of two tabs may be joined in any order, so the words are sorted, and each must
  // be there once. Capitals sort before small letters, which puts "grace." last.
  expect(texts().Grace?.split(' ').sort().join(' ')).toBe('By Five. Four. One. Three. Two. grace.');
  expect(draftPaths()).toEqual([]);
});

test("another program's front matter stays at the top of a note that gets a format", async () => {
  const page = '---\ntags:\n  - torah\n---\nThe law.';
  pull(LAW, `\uFEFF${page}`);
  await notebook.open(LAW);
  notebook.editor.edit({ format: { ...DEFAULT_NOTE_FORMAT, fontSize: 20 } });
  await notebook.editor.save();
  // The format goes in above the `tags` of the other program, behind the byte order mark, as one
  // key with five indented lines.
  expect(texts().Law).toMatch(
    /^\uFEFF---\nqm_format:\n(?: {2}.*\n){5}tags:\n {2}- torah\n---\nThe law\.$/,
  );
  expect(shown().text).toBe(page);
  notebook.editor.edit({ format: { ...DEFAULT_NOTE_FORMAT } });
  await notebook.editor.save();
  expect(texts().Law).toBe(`\uFEFF${page}`);
});

test.each([1, 2, 3, 4, 5])(
  'random work loses no sentence that stood for a second (seed %i)',
  async (seed) => {
    let state = seed;
    const random = (below: number) => {
      // A linear congruential generator on 32 bits, so a seed gives the same row of numbers again.
      // Seed 1 first gives 1015568748, which is 0.236 of 2 ** 32; of the 14 steps that picks index
      // 3, opening a note.
      state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
      return Math.floor((state / 2 ** 32) * below);
    };
    const pathsIn = (folder: string) =>
      [...disk.files.keys()].filter((it) => it.startsWith(folder));
    const some = (folder: string) =>
      pathsIn(folder)[random(pathsIn(folder).length)] ?? '/notes/None.md';
    const typed = new Map<string, number>();

    function typeSentence(sentence: string): void {
      if (!shown().path) return;
      type(sentence);
      typed.set(sentence, Date.now());
    }
    const steps: ((sentence: string) => unknown)[] = [
      typeSentence,
      typeSentence,
      typeSentence,
      () => notebook.open(some('/notes')),
      async (sentence) => {
        const opening = notebook.open(some('/notes'));
        // Lets up to 11 microtasks pass, so the sentence is typed at varying points of the
        // opening.
        for (let turns = random(12); turns > 0; turns -= 1) await null;
        typeSentence(sentence);
        await opening;
      },
      () => (random(2) ? notebook.editor.save() : notebook.editor.close()),
      () => notebook.create('New'),
      async () => {
        const { path } = shown();
        // The user turns to the other tab, about half the time to the same note, so two tabs come
        // to edit one text.
        [notebook, secondTab] = [secondTab, notebook];
        if (path && random(2)) await notebook.open(path);
      },
      (sentence) => notebook.editor.rename(shown().path ?? some('/notes'), sentence.slice(1, -1)),
      () => notebook.editor.remove(some('/notes'), false),
      () => notesStore.restoreFromTrash(some('/trash')),
      (sentence) => {
        const path = shown().path ?? some('/notes');
        pull(path, (disk.files.get(path)?.text ?? '') + sentence);
        // Time 0 makes it old at once: it is in a file already, so even a kill right after must
        // not lose it.
        typed.set(sentence, 0);
      },
      async () => {
        // Deleted on another device.
        const path = shown().path ?? some('/notes');
        await notesStore.deleteToTrash(path);
      },
      () => {
        // A kill may lose what was typed in the last second, so those sentences are no longer
        // asked for.
        for (const [sentence, at] of typed) if (Date.now() - at < 1000) typed.delete(sentence);
        return restart();
      },
    ];
    for (let number = 0; number < 1500; number += 1) {
      // The brackets keep "(sentence 1)" from being found in "(sentence 12)".
      await steps[random(steps.length)]?.(`(sentence ${number})`);
      await wait(random(500));
    }

    // Makes the last sentences a second old, so they too must outlive the restart.
    await wait(1000);
    await restart();
    for (const path of pathsIn('/notes')) await notebook.open(path);
    await notebook.editor.close();
    const all = [...disk.files.values()].map(({ text }) => text).join();
    expect(typed.size).toBeGreaterThan(80);
    expect([...typed.keys()].filter((sentence) => !all.includes(sentence))).toEqual([]);
  },
);

test('a note that another device names opens here, where the notes folder has another path', async () => {
  notebook.openWhenListed('/home/ada/Notes/Law.md', 'Law.md');
  await wait(0);
  expect(shown().path).toBe(LAW);
});

test('a link finds a note that has come since the notes were listed', async () => {
  // Set without an event, so `find` must read the folder again; it also has to look past the
  // capital.
  disk.files.set('/notes/Hope.md', { text: 'An anchor.', modified: Date.now() });
  expect(await notebook.list.find('hope')).toMatchObject({ fullPath: '/notes/Hope.md' });
});
