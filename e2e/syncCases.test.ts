/*
 * Runs two devices of one account, desk and laptop, against a test service and checks what each
 * holds after syncs in a chosen order. The built program and the service are shared by the whole
 * file, while devices and account are new for each test. A test changes data through act, as the
 * app would, or straight on the disk, as another program would. It then syncs the devices in turn,
 * since the order decides who meets a conflict, and compares the devices, often with the service
 * too. Where two runs must overlap, syncUntilPush halts one before its push and finishSync
 * completes it.
 */
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  symlinkSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { sendToService } from '@contract/account';
import { startTestService } from '@services/account/testService';
import { afterAll, afterEach, beforeEach, expect, test } from 'vitest';
import { buildDevices, type Device, heldByService, makeDevice, textsBelow } from './devices/device';
import { eventually } from './eventually';

/**
 * Building the program and starting the service do not depend on each other, so they run side by
 * side, once for all tests.
 */
const [program, service] = await Promise.all([buildDevices(), startTestService()]);
/**
 * Gives each test an account of its own on the shared service: user1, user2 and so on. It must
 * rise before the devices are made, or they would find the notes of the test before.
 */
let accounts = 0;
let desk: Device;
let laptop: Device;
let token: string;

beforeEach(async () => {
  accounts += 1;
  const email = `user${accounts}@example.org`;
  desk = await makeDevice(program, service, email, 'desk');
  laptop = await makeDevice(program, service, email, 'laptop');
  token = await service.signIn(email);
});

afterEach(() => Promise.all([desk.remove(), laptop.remove()]));

afterAll(async () => {
  await service.stop();
  rmSync(program, { recursive: true });
});

/**
 * Runs one device after the other, never at once. Each run must end well, so a test that expects
 * problems calls act('sync') itself.
 */
async function syncInTurn(...devices: Device[]): Promise<void> {
  for (const device of devices) expect(await device.act('sync')).toMatchObject({ ok: true });
}

/**
 * Sets the common starting point: the desk sends the notes and the laptop fetches them, so later
 * changes on either side are measured against the same text.
 */
async function share(notes: Record<string, string>): Promise<void> {
  for (const [note, text] of Object.entries(notes)) desk.writeOutside(note, text);
  await syncInTurn(desk, laptop);
}

/**
 * Speaks to the service directly, which lets a test send paths that a device would not make
 * itself. The text of each note is "foreign", and the odd device name turns up later in the name
 * of a conflict copy.
 */
function pushFromElsewhere(paths: string[]) {
  const notes = paths.map((path) => ({ path, op: 'put', content: 'foreign' }) as const);
  return sendToService(service.address, 'POST /notes/push', { device: '../x', notes }, token);
}

/**
 * Sorted, so that the order in which the notes are listed does not matter to the tests.
 */
const marginTexts = async (device: Device) =>
  (await device.act('getMarginNotes', 'John', 3, 16)).map(({ text }) => text).sort();

test('a pulled note whose path leads outside writes nothing, and the run says so', async () => {
  const outside = join(desk.profile, 'outside');
  mkdirSync(outside);
  symlinkSync(outside, desk.pathOf('link'));
  // The first four would climb out of the folder, pass through a link, name an absolute path and
  // land in the trash. The fifth is ordinary and must arrive in spite of them.
  await pushFromElsewhere([
    '../../x.md',
    'link/deep/x.md',
    join(outside, 'x.md'),
    '.trash/x.md',
    'good.md',
  ]);

  const { ok, problems } = await desk.act('sync');
  expect(ok).toBe(false);
  expect(problems).toEqual([
    expect.stringMatching(/^notes download: "..\/..\/x.md" was skipped.*and 1 more$/),
  ]);
  // Looks at the places where the skipped notes would have landed: beside the profile's folders,
  // behind the link and in the trash.
  expect([existsSync(join(desk.profile, 'x.md')), readdirSync(outside), desk.trash()]).toEqual([
    false,
    [],
    {},
  ]);
  expect(desk.notes()).toEqual({ 'good.md': 'foreign' });
  // The next run ends well, so the skipped notes do not hold up the account for good.
  await syncInTurn(desk);
});

test('a device that pushes between the other’s pull and push loses nothing', async () => {
  await share({ 'Sermons/Hope.md': 'Hope', 'Same.md': 'old' });
  for (const [device, words] of [
    [desk, ' abides'],
    [laptop, ' endures'],
  ] as const) {
    await device.act('append', device.pathOf('Sermons/Hope.md'), words);
    device.writeOutside('Same.md', 'the same change');
  }
  // The desk has pulled but not pushed when the laptop does a whole run, so what the desk knows of
  // the service is out of date when it goes on.
  await desk.act('syncUntilPush');
  await syncInTurn(laptop);
  // One conflict and not two: Same.md was changed on both sides, but to the same text.
  expect(await desk.act('finishSync')).toMatchObject({
    ok: true,
    notes: { pull: { conflicts: 1 } },
  });
  await syncInTurn(laptop);
  // The desk meets the conflict, so its own words keep the name, and the laptop's go into a copy
  // named after the laptop.
  const both = {
    'Same.md': 'the same change',
    'Sermons/Hope.md': 'Hope abides',
    'Sermons/Hope (conflict from laptop).md': 'Hope endures',
  };
  expect([desk.notes(), laptop.notes()]).toEqual([both, both]);
});

test('records are joined one by one, and what was deleted stays so', async () => {
  const record = (id: string) => ({ id, text: id, updatedAt: new Date().toISOString() });
  // The note and the record reach both devices first, so that the laptop's deletion of them is a
  // change to something the desk knows.
  const old = await desk.act('addMarginNote', 'John', 3, 16, 'old');
  await desk.act('putRecords', [record('old')]);
  await syncInTurn(desk, laptop);

  await laptop.act('deleteMarginNote', 'John', 3, old.id);
  await laptop.act('removeRecord', 'old');
  for (const [device, name] of [
    [desk, 'desk'],
    [laptop, 'laptop'],
  ] as const) {
    // Each device adds to the same verse and the same list, which can be joined. The value of
    // qm_prefs is a single word, which cannot.
    await device.act('addMarginNote', 'John', 3, 16, name);
    await device.act('putRecords', [record(name)]);
    await device.act('setItems', [['qm_prefs', name]]);
  }
  // The laptop's run falls between the desk's pull and push again, so the desk has to join lists
  // that changed under it and must not bring "old" back.
  await desk.act('syncUntilPush');
  await syncInTurn(laptop);
  await desk.act('finishSync');
  await syncInTurn(laptop);

  for (const device of [desk, laptop]) {
    expect(await marginTexts(device)).toEqual(['desk', 'laptop']);
    expect((await device.act('listRecords')).map(({ id }) => id).sort()).toEqual([
      'desk',
      'laptop',
    ]);
    expect(await device.act('syncedKeys')).toMatchObject({ qm_prefs: 'desk' });
  }
  // The desk finished last and its value stood; the laptop's was not dropped but set aside there.
  expect(await desk.act('setAside')).toEqual(['laptop']);
});

test('what two people write into one record of any kind is shown on both devices', async () => {
  // The kinds are asked of the program, so a new kind is tested without a change here.
  const kinds = await desk.act('kindNames');
  for (const kind of kinds) await desk.act('addToKind', kind, 'Sentence 1.');
  await syncInTurn(desk, laptop);
  const sentences: string[] = [];
  for (const kind of kinds) {
    const [record] = await desk.act('listKind', kind);
    for (const device of [desk, laptop]) {
      // Sentence 1 is the shared one, so the first edit writes "Sentence 2." and the next
      // "Sentence 3.". The full stop keeps "Sentence 2." from being found within "Sentence 20.".
      const sentence = `Sentence ${sentences.length + 2}.`;
      // A kind that does not take the edit adds nothing to the list, and its number goes to the
      // next one.
      if (await device.act('editInKind', kind, record?.id ?? '', sentence))
        sentences.push(sentence);
    }
  }
  // The desk sends its edits, the laptop joins them with its own, and the desk fetches the joined
  // records.
  await syncInTurn(desk, laptop, desk);

  for (const device of [desk, laptop]) {
    const shown = JSON.stringify(await device.act('listAll'));
    // Comparing the missing sentences with an empty list makes a failure show which words were
    // lost.
    expect(sentences.filter((sentence) => !shown.includes(sentence))).toEqual([]);
    expect(await device.act('setAside')).toEqual([]);
  }
  // Nothing goes to and fro any more.
  await Promise.all([desk.act('takePushed'), laptop.act('takePushed')]);
  await syncInTurn(laptop, desk, laptop);
  expect([await desk.act('takePushed'), await laptop.act('takePushed')]).toEqual([[], []]);
});

test.each(['written in', 'deleted'])(
  'what was typed before its record was %s elsewhere is shown on both devices, whatever its kind',
  async (change) => {
    const expected: string[] = [];
    for (const [at, kind] of (await desk.act('kindNames')).entries()) {
      // Three sentences for each kind, with no number used twice: the first kind has 1 to 3, the
      // second 4 to 6.
      const [first, mine, theirs] = [1, 2, 3].map((n) => `Sentence ${at * 3 + n}.`);
      await desk.act('addToKind', kind, first ?? '');
      await syncInTurn(desk, laptop);
      const id = (await desk.act('listKind', kind))[0]?.id ?? '';
      // The words are typed but not saved yet. A kind in which nothing can be typed this way is
      // passed over.
      if (!(await desk.act('typeInKind', kind, id, `${first} ${mine}`))) continue;
      expected.push(`${mine}`);
      if (change === 'deleted') await laptop.act('removeFromKind', kind, id);
      else {
        // The laptop writes before the shared sentence and the desk typed after it, so both
        // changes can stand in one text.
        await laptop.act('editInKind', kind, id, `${theirs} ${first}`);
        expected.push(`${theirs}`);
      }
      // The laptop goes first, so its change reaches the desk while the typed words are still
      // unsaved. Saving them must then neither overwrite that change nor be lost to the deletion.
      await syncInTurn(laptop, desk);
      await desk.act('saveTyped');
    }
    await syncInTurn(desk, laptop, desk);
    for (const device of [desk, laptop]) {
      const shown = JSON.stringify(await device.act('listAll'));
      expect(expected.filter((sentence) => !shown.includes(sentence))).toEqual([]);
      expect(await device.act('setAside')).toEqual([]);
    }
  },
);

test('a deletion takes no words from any kind of record that its writer had not seen', async () => {
  const kinds = await desk.act('kindNames');
  for (const kind of kinds) await desk.act('addToKind', kind, 'Sentence 1.');
  await syncInTurn(desk, laptop);
  const sentences: string[] = [];
  for (const [at, kind] of kinds.entries()) {
    const id = (await desk.act('listKind', kind))[0]?.id ?? '';
    // The deletion is the first to reach the account, or the last.
    const [writer, deleter] = at % 2 ? [desk, laptop] : [laptop, desk];
    const sentence = `Sentence ${at + 2}.`;
    if (await writer.act('editInKind', kind, id, sentence)) sentences.push(sentence);
    await deleter.act('removeFromKind', kind, id);
  }
  await syncInTurn(desk, laptop, desk);
  for (const device of [desk, laptop]) {
    const shown = JSON.stringify(await device.act('listAll'));
    expect(sentences.filter((sentence) => !shown.includes(sentence))).toEqual([]);
  }
});

test('a deleted record of any kind can be brought back as it was', async () => {
  const kinds = await desk.act('kindNames');
  // Ink is written later, and has an undo of its own.
  for (const kind of kinds.filter((it) => it !== 'qm_bible_ink')) {
    // A second record shows that bringing one back leaves its neighbour alone.
    for (const text of ['Sentence 1.', 'Sentence 2.']) await desk.act('addToKind', kind, text);
    const before = await desk.act('listKind', kind);
    await desk.act('undoRemoval', kind, before[0]?.id ?? '');
    const after = await desk.act('listKind', kind);
    expect(after, kind).toHaveLength(before.length);
    // Equal length and all the old records together mean that none is missing, changed or doubled,
    // while the order is left open. The kind is passed along so that a failure names it.
    expect(after, kind).toEqual(expect.arrayContaining(before));
  }
});

test('behind a web server that takes 1 MB, a longer note holds up nothing and is named', async () => {
  await desk.act('planFaults', { longestRequest: 1_000_000 });
  // What counts is the size as sent, not the number of characters. A has 400,000 characters that
  // JSON escapes to 800,000 bytes, and C has 250,000 of three bytes each, 750,000 in all; both
  // fit. B has 600,000 of two bytes, which makes 1,200,000, and D has 2,000,000; neither fits.
  const texts = {
    'A.md': '\n"'.repeat(200_000),
    'B.md': 'é'.repeat(600_000),
    'C.md': '恵'.repeat(250_000),
    'D.md': 'x'.repeat(2_000_000),
    'E.md': 'short',
  };
  for (const [note, text] of Object.entries(texts)) desk.writeOutside(note, text);
  // The margin note must get through although two notes of the same run cannot.
  await desk.act('addMarginNote', 'John', 3, 16, 'behind them');
  const { problems = [] } = await desk.act('sync');
  expect(problems).toEqual([
    expect.stringMatching(/^notes upload: "[BD].md" is.*"[BD].md" is larger/),
  ]);
  await syncInTurn(laptop);
  expect(Object.keys(laptop.notes()).sort()).toEqual(['A.md', 'C.md', 'E.md']);
  expect(await marginTexts(laptop)).toEqual(['behind them']);

  // With the limit gone, the two long notes go out without having been touched again, so they were
  // still waiting.
  await desk.act('planFaults', { longestRequest: Number.MAX_SAFE_INTEGER });
  await syncInTurn(desk, laptop);
  expect(laptop.notes()).toEqual(texts);
});

test.each([0, 30])(
  'behind such a server, the margin notes of many years arrive after %i chapters were sent before',
  async (sent) => {
    const text = 'x'.repeat(50_000);
    // Forty chapters of 50,000 characters make two million under a single key, twice what one
    // request may hold, so they cannot travel in one piece.
    const chapters = Array.from({ length: 40 }, (_, n) => [
      `Psalms:${n + 1}`,
      [{ id: `n${n}`, verse: 1, text }],
    ]);
    const write = (count: number) => {
      const notes = JSON.stringify(Object.fromEntries(chapters.slice(0, count)));
      return desk.act('setItems', [['qm_margin_notes', notes]]);
    };
    // With 30 chapters sent before the limit, only the last ten are new; with none, the key starts
    // as an empty object and all forty have to pass under it.
    await write(sent);
    await syncInTurn(desk, laptop);
    await write(40);
    await desk.act('planFaults', { longestRequest: 1_000_000 });
    await syncInTurn(desk, laptop);
    // The last chapter is changed on the other device, which shows that it arrived whole and that
    // the way back works too.
    await laptop.act('addMarginNote', 'Psalms', 40, 2, 'from the laptop');
    await syncInTurn(laptop, desk);
    for (const device of [desk, laptop]) {
      const notes = Object.values(await device.act('getAllMarginNotes')).flat();
      expect(notes.map((note) => note.text).sort()).toEqual([
        'from the laptop',
        ...Array(40).fill(text),
      ]);
      // Nothing may be left in the queue, even where the texts already agree.
      expect(await device.act('waiting')).toBe(0);
    }
  },
);

test('a push whose answer was lost does not come back as another’s change', async () => {
  const loseAnswer = async (requestsToCut: number) => {
    await desk.act('planFaults', { requestsToCut, losesAnswer: true });
    expect(await desk.act('sync')).toEqual({
      ok: false,
      reason: 'The account service cannot be reached',
    });
    // The process ends before it learns what became of its push, so the next run has only what is
    // on the disk to go by.
    await desk.kill();
  };
  desk.writeOutside('Hope.md', 'Hope');
  await loseAnswer(2);
  // The service may already hold "Hope" from the desk itself. The longer text must follow it as
  // the next version, not meet it as a conflict.
  await desk.act('append', desk.pathOf('Hope.md'), ' abides');
  const { id } = await desk.act('addMarginNote', 'John', 3, 16, 'regretted');
  await loseAnswer(4);
  // The note is deleted after the push whose answer was lost, and must not return from the service
  // as if someone else had written it.
  await desk.act('deleteMarginNote', 'John', 3, id);

  await syncInTurn(desk, laptop);
  expect(laptop.notes()).toEqual({ 'Hope.md': 'Hope abides' });
  expect(await marginTexts(laptop)).toEqual([]);
});

test('a first sync sends everything in batches, and nothing a second time', async () => {
  const many = Array.from({ length: 700 }, (_, n) => n);
  for (const n of many) desk.writeOutside(`${n % 7}/${n}.md`, `Note ${n}`);
  const entries = many.map((n): [string, string] => [`qm_tags:${n}`, `{"id":${n}}`]);
  await desk.act('setItems', entries);
  await syncInTurn(desk, laptop);
  // The numbers are the sizes of the pushes: 700 notes and 700 keys each go as 500 and then 200.
  expect(await desk.act('takePushed')).toEqual([500, 200, 500, 200]);
  expect(laptop.notes()).toEqual(desk.notes());
  expect(await laptop.act('syncedKeys')).toEqual(Object.fromEntries(entries));

  // Writing the same text again touches the file but changes nothing in it, so no push may follow.
  desk.writeOutside('0/0.md', 'Note 0');
  await desk.act('setItems', entries.slice(0, 1));
  await syncInTurn(desk, laptop);
  expect([await desk.act('takePushed'), await laptop.act('takePushed')]).toEqual([[], []]);
});

test('a deletion goes to the other’s trash, gives way to new words, and a restore travels', async () => {
  // Two notes named Gone in different folders must both find a place in the laptop's trash,
  // without one replacing the other.
  await share({ 'a/Gone.md': 'first', 'b/Gone.md': 'second', 'Edited.md': 'old', 'Stays.md': 'x' });
  await desk.act('deleteToTrash', desk.pathOf('a/Gone.md'));
  // These files are removed behind the app's back, unlike the first, so the run has to find out
  // for itself that they are gone.
  for (const note of ['b/Gone.md', 'Edited.md']) rmSync(desk.pathOf(note));
  // The desk deletes this note and the laptop rewrites it. The new words win, and the note returns
  // to the desk.
  laptop.writeOutside('Edited.md', 'new words');
  await syncInTurn(desk, laptop);
  expect(Object.values(laptop.trash()).sort()).toEqual(['first', 'second']);

  await desk.act('restoreFromTrash', desk.pathOf('.trash/a/Gone.md'));
  // A file outside the notes folder must not be queued; the list checked next holds the restored
  // note alone.
  await desk.act('writeNote', join(desk.profile, 'Elsewhere.md'), 'not synced');
  expect(await desk.act('pendingNoteChanges')).toMatchObject([
    { path: desk.pathOf('a/Gone.md'), op: 'put' },
  ]);
  await syncInTurn(desk, laptop);
  const left = { 'Edited.md': 'new words', 'Stays.md': 'x', 'a/Gone.md': 'first' };
  expect([desk.notes(), laptop.notes()]).toEqual([left, left]);
});

test('a note that meets another of its name in the trash, or on its way back, gets a number', async () => {
  // The second round puts another Vine.md into the trash, where it becomes "Vine 2.md" instead of
  // replacing the first.
  for (const text of ['first', 'second']) {
    await desk.act('writeNote', desk.pathOf('Vine.md'), text, { expected: null });
    await desk.act('deleteToTrash', desk.pathOf('Vine.md'));
  }
  // The name differs in its first letter only, and still counts as taken when "Vine.md" is
  // restored.
  desk.writeOutside('vine.md', 'third');
  await desk.act('restoreFromTrash', desk.pathOf('.trash/Vine.md'));
  expect([desk.notes(), desk.trash()]).toEqual([
    { 'vine.md': 'third', 'Vine 2.md': 'first' },
    { 'Vine 2.md': 'second' },
  ]);
});

test.runIf(process.platform === 'linux')(
  'a note goes to the system’s trash, and to the workbench’s own when that fails',
  async () => {
    // Read as a pattern, "[ab].md" would match a.md and b.md. Only the note that bears this very
    // name may go.
    await share({ '[ab].md': 'first', 'a.md': 'second', 'b.md': 'stays' });
    const systemTrash = await desk.offerSystemTrash();
    const trash = (note: string) => desk.act('deleteToTrash', desk.pathOf(note));
    expect(await trash('[ab].md')).toEqual({ ok: true });
    expect(Object.values(textsBelow(join(systemTrash, 'files')))).toEqual(['first']);
    expect(await trash('Missing.md')).toMatchObject({ ok: false });

    // With a file where the folder was, nothing can be put into the system's trash any more, and
    // the app must fall back on its own.
    rmSync(systemTrash, { recursive: true });
    writeFileSync(systemTrash, 'a file in the folder’s place');
    expect(await trash('a.md')).toMatchObject({ ok: true, appTrash: true });
    expect(desk.trash()).toEqual({ 'a.md': 'second' });
    // Two deletions are queued, one for each trash; the attempt on the missing note has added
    // none.
    expect(await desk.act('pendingNoteChanges')).toMatchObject([{ op: 'del' }, { op: 'del' }]);
    await syncInTurn(desk, laptop);
    expect(laptop.notes()).toEqual({ 'b.md': 'stays' });
  },
);

test('a notes folder that has vanished is fetched again, and deletes nothing', async () => {
  await share({ 'Hope.md': 'Hope' });
  rmSync(desk.pathOf(''), { recursive: true });
  // The desk goes first. Had it taken the empty place for deletions, the laptop would lose its
  // note in the same round.
  await syncInTurn(desk, laptop);
  expect([desk.notes(), laptop.notes()]).toEqual([{ 'Hope.md': 'Hope' }, { 'Hope.md': 'Hope' }]);
});

test('a pulled note that cannot be written is kept until it can', async () => {
  // A folder that bears the note's name keeps the file from being written.
  mkdirSync(desk.pathOf('Hope.md'));
  await pushFromElsewhere(['Hope.md']);
  expect((await desk.act('sync')).problems).toEqual([
    expect.stringContaining('"Hope.md" could not be written yet'),
  ]);
  expect(await desk.act('openNote', desk.pathOf('Hope.md'))).toMatchObject({ ok: false });
  // The pulled note has to outlive the process, since the obstacle is cleared only while the
  // program is not running.
  await desk.kill();
  rmSync(desk.pathOf('Hope.md'), { recursive: true });
  desk.writeOutside('Hope.md', 'mine');
  await syncInTurn(desk);
  // By now the user has a note of that name, so the kept one comes beside it as a conflict copy.
  // The device "../x" is named there as "x", since the rest could not stand in a file name.
  expect((await heldByService(service, token)).notes).toEqual({
    'Hope.md': 'mine',
    'Hope (conflict from x).md': 'foreign',
  });
});

test('a name that this disk refuses is shortened here alone, and everything goes on', async () => {
  // On Linux a name may usually have 255 bytes and a path 4096. The first name has more than 300
  // bytes and the second folder 400. In the third path each folder fits with 160, but thirty of
  // them come to over 4,800.
  const refused = [
    `${'Λόγος '.repeat(30)}.md`,
    `${'λ'.repeat(200)}/Hope.md`,
    `${`${'deep'.repeat(40)}/`.repeat(30)}Faith.md`,
  ];
  await pushFromElsewhere([...refused, 'Love.md']);
  await syncInTurn(desk, laptop);
  const here = desk.notes();
  // Both devices arrive at the same short names.
  expect(here).toEqual(laptop.notes());
  expect(Object.values(here)).toEqual(['foreign', 'foreign', 'foreign', 'foreign']);

  for (const path of Object.keys(here)) await desk.act('append', desk.pathOf(path), ' words');
  // After a restart the program must still know which full name each short one belongs to.
  await desk.kill();
  await syncInTurn(desk, laptop, desk);
  const held = await heldByService(service, token);
  // The service keeps the full names, so the short ones never travel.
  expect(Object.keys(held.notes).sort()).toEqual([...refused, 'Love.md'].sort());
  expect(new Set(Object.values(held.notes))).toEqual(new Set(['foreign words']));
  expect(laptop.notes()).toEqual(desk.notes());
  // Four edited notes make one push of four; a short name sent as a new note would raise the
  // number.
  expect(await desk.act('takePushed')).toEqual([4]);

  const [, inLongFolder = ''] = Object.keys(here);
  await laptop.act('deleteToTrash', laptop.pathOf(inLongFolder));
  await syncInTurn(laptop, desk);
  // Deleting the note under its short name removed the one with the long name from the service.
  expect(Object.keys((await heldByService(service, token)).notes)).toHaveLength(3);
  expect(desk.notes()).toEqual(laptop.notes());
});

test('a move to another service takes everything along', async () => {
  await desk.act('setItems', [['qm_prefs', 'mine']]);
  await share({ 'Hope.md': 'Hope' });
  const other = await startTestService();
  await desk.signInAt(other);
  await syncInTurn(desk);
  // The token in use elsewhere belongs to the first service, so the same user signs in here for
  // another.
  const held = await heldByService(other, await other.signIn(`user${accounts}@example.org`));
  // Stopped before the comparison, so that a failed check does not leave the second service
  // running.
  await other.stop();
  // Both had been sent to the old service already, and that must not count as sent to this one.
  expect(held).toEqual({ notes: { 'Hope.md': 'Hope' }, keys: { qm_prefs: 'mine' } });
});

test('with a token that opens nothing the run asks for a new sign-in, and all stays', async () => {
  await share({ 'Hope.md': 'Hope' });
  // Deleting the account directly on the service leaves the desk with a token that no longer
  // works, and the desk is not told.
  await sendToService(
    service.address,
    'POST /delete-account',
    { confirm_congregation: false },
    token,
  );
  expect((await desk.act('sync')).problems).toContain('notes download: signed out: sign in again');
  expect(await desk.act('readSession')).toMatchObject({ isForgotten: true });
  expect(desk.notes()).toEqual({ 'Hope.md': 'Hope' });
});

const numberedNotes = (count: number, folder = '') =>
  Object.fromEntries(Array.from({ length: count }, (_, n) => [`${folder}${n}.md`, `Note ${n}.`]));

/**
 * Compares both devices with the service, since two devices may agree with each other while the
 * service holds something else.
 */
async function expectEverywhere(notes: Record<string, string>): Promise<void> {
  const held = await heldByService(service, token);
  expect([desk.notes(), laptop.notes(), held.notes]).toEqual([notes, notes, notes]);
}

test('a restored service that has gone on past the old cursor loses nothing on either side', async () => {
  await share({ 'Grace.md': 'Grace', 'Hope.md': 'Hope' });
  const restore = await service.backUp();
  // The desk sends all of this after the backup, so the restore takes it from the service while
  // the desk believes it delivered.
  desk.writeOutside('Desk.md', 'after the backup');
  desk.writeOutside('Hope.md', 'A living hope');
  await desk.act('addMarginNote', 'John', 3, 16, 'desk');
  await syncInTurn(desk);

  await restore();
  // Three more runs carry the service past the point the desk had reached. The desk therefore
  // cannot notice the restore merely by a cursor that lies ahead of the service.
  for (const words of [' to you', ' and', ' peace']) {
    await laptop.act('append', laptop.pathOf('Grace.md'), words);
    await laptop.act('addMarginNote', 'John', 3, 16, words);
    await syncInTurn(laptop);
  }
  await syncInTurn(desk);
  await desk.act('append', desk.pathOf('Grace.md'), '. Amen');
  await syncInTurn(desk, laptop);

  // The words added to Grace.md line up because the desk fetched the laptop's before adding its
  // own. The service has the old "Hope" again, last sent by the desk, so that text returns as a
  // copy "from desk" beside the newer one.
  await expectEverywhere({
    'Desk.md': 'after the backup',
    'Grace.md': 'Grace to you and peace. Amen',
    'Hope.md': 'A living hope',
    'Hope (conflict from desk).md': 'Hope',
  });
  expect(await marginTexts(laptop)).toEqual([' and', ' peace', ' to you', 'desk']);
});

test('a restore is noticed also when the cursor had not moved past the backup yet', async () => {
  await share({ 'Hope.md': 'Hope' });
  const restore = await service.backUp();
  // Another entry begins with the same words and goes on with "_head"; it is left out, so that
  // only the cursor itself is put back.
  const isCursor = (name: string) => /^qm_notes_sync_cursor(?!_head)/.test(name);
  const cursorFile = join(desk.store, readdirSync(desk.store).find(isCursor) ?? '');
  const cursor = readFileSync(cursorFile);
  desk.writeOutside('Hope.md', 'Hope abides');
  await syncInTurn(desk);
  await desk.kill();
  // Written while the program is stopped, so that it starts with the old cursor. That cursor fits
  // the restored service exactly, and something else must show that "Hope abides" is no longer
  // there.
  writeFileSync(cursorFile, cursor);

  await restore();
  await syncInTurn(desk, laptop);
  await expectEverywhere({ 'Hope.md': 'Hope abides' });
});

// Twenty notes are shared, and the cases lose all of them, the six of a sub-folder, or five single
// ones. An empty name stands for the notes folder itself.
test.each([
  ['the whole folder', ['']],
  ['a sub-folder', ['Sermons']],
  ['five notes', [0, 1, 2, 3, 4].map((n) => `${n}.md`)],
])('when %s vanished and a new note was written, the lost come back', async (_, gone) => {
  const notes = { ...numberedNotes(14), ...numberedNotes(6, 'Sermons/') };
  await share(notes);
  for (const name of gone) rmSync(desk.pathOf(name), { recursive: true });
  // The new note makes sure that there is a folder with something in it, so the loss cannot be
  // told by an empty or missing folder.
  desk.writeOutside('New.md', 'new');
  await syncInTurn(desk, laptop);
  await expectEverywhere({ ...notes, 'New.md': 'new' });
});

test('a new note under the name of a lost one does not replace it', async () => {
  await share(numberedNotes(2));
  rmSync(desk.pathOf(''), { recursive: true });
  desk.writeOutside('0.md', 'new');
  await syncInTurn(desk, laptop);
  // The new text keeps the name it was written under, and the lost one comes back beside it from
  // the service.
  await expectEverywhere({
    '0.md': 'new',
    '0 (conflict from desk).md': 'Note 0.',
    '1.md': 'Note 1.',
  });
});

test('a note that vanishes before its edit or its new name is sent comes back', async () => {
  await share(numberedNotes(9));
  await desk.act('append', desk.pathOf('0.md'), ' More.');
  await desk.act('renameNote', desk.pathOf('1.md'), 'Renamed');
  // Both changes are still waiting to be sent when their files vanish. The words " More." existed
  // nowhere else, so the notes return with their old text and old name.
  for (const name of ['0.md', 'Renamed.md']) rmSync(desk.pathOf(name));
  await syncInTurn(desk, laptop);
  await expectEverywhere(numberedNotes(9));
});

test.each(['desk', 'laptop'] as const)(
  'a note renamed on the desk and edited on the laptop stays one when the %s syncs first',
  async (first) => {
    await share({ 'Hope.md': 'Hope', 'Love.md': 'One\nLove', 'Peace.md': 'Peace' });
    await desk.act('renameNote', desk.pathOf('Hope.md'), 'Faith');
    // Love.md is renamed and edited here and edited on the laptop as well, while Hope.md is
    // renamed on one side and edited on the other. Only the first can conflict.
    await desk.act('renameNote', desk.pathOf('Love.md'), 'Grace');
    await desk.act('append', desk.pathOf('Grace.md'), ' abides');
    await laptop.act('append', laptop.pathOf('Hope.md'), ' endures');
    await laptop.act('append', laptop.pathOf('Love.md'), ' endures');
    await syncInTurn(...(first === 'desk' ? [desk, laptop, desk] : [laptop, desk, laptop]));
    // Where both have written, both versions bear the new name.
    const texts = ['One\nLove abides', 'One\nLove endures'];
    // The device that syncs second meets the conflict and keeps its own text under the plain name.
    // When the desk is first, that is the laptop with "endures", and "abides" goes into the copy.
    if (first === 'desk') texts.reverse();
    await expectEverywhere({
      'Faith.md': 'Hope endures',
      'Grace.md': texts[0] ?? '',
      [`Grace (conflict from ${first}).md`]: texts[1] ?? '',
      'Peace.md': 'Peace',
    });
  },
);

type Texts = Record<string, string>;

// The desk's step is a function because the table is read before beforeEach has made a desk.
test.each<[string, links: Texts, onDesk: () => Promise<unknown>, newText: string, Texts]>([
  [
    'a note that both devices rename is one, and the notes that link to it have no second copy',
    { 'Prayer.md': 'See [[Hope]].', 'Sunday.md': '[[Hope|It]] abides.' },
    () => desk.act('renameInNotes', desk.pathOf('Hope.md'), 'Faith'),
    'On [[Trust]]',
    {
      'Faith.md': 'Hope',
      'New.md': 'On [[Faith]]',
      'Prayer.md': 'See [[Faith]].',
      'Sunday.md': '[[Faith|It]] abides.',
    },
  ],
  [
    'a note that arrives links to the new name here, and a new link to the old name stays',
    {},
    () => desk.act('createNote', desk.pathOf(''), 'Theirs', '', 'See [[Hope]]'),
    'To do: [[Hope]]',
    { 'New.md': 'To do: [[Hope]]', 'Theirs.md': 'See [[Trust]]', 'Trust.md': 'Hope' },
  ],
])('%s', async (_, links, onDesk, newText, expected) => {
  await share({ 'Hope.md': 'Hope', 'Stays.md': 'stays', ...links });
  await onDesk();
  await laptop.act('renameInNotes', laptop.pathOf('Hope.md'), 'Trust');
  await laptop.act('createNote', laptop.pathOf(''), 'New', '', newText);
  // The desk's new name arrives first. In the first case Faith therefore wins over Trust, and
  // links to Trust follow it. In the second only the laptop renames, so the link in the arriving
  // note is changed, while its own note written after the renaming keeps [[Hope]].
  await syncInTurn(desk, laptop, desk);
  await expectEverywhere({ 'Stays.md': 'stays', ...expected });
});

test.each(['desk', 'laptop'] as const)(
  'what is written on the laptop stays one with the links that a new name on the desk has changed when the %s syncs first',
  async (first) => {
    await share({ 'Hope.md': 'Hope', 'Prayer.md': 'See [[Hope]].', 'Stays.md': 'stays' });
    // This also rewrites the link in Prayer.md, so that note changes on both devices: in the link
    // here, at its end on the laptop. The two must be joined without a conflict copy.
    await desk.act('renameInNotes', desk.pathOf('Hope.md'), 'Faith');
    await laptop.act('append', laptop.pathOf('Prayer.md'), ' Amen.');
    await syncInTurn(...(first === 'desk' ? [desk, laptop, desk] : [laptop, desk, laptop]));
    await expectEverywhere({
      'Faith.md': 'Hope',
      'Prayer.md': 'See [[Faith]]. Amen.',
      'Stays.md': 'stays',
    });
  },
);

test.each(['desk', 'laptop'] as const)(
  'two notes made on one form stay two when one is deleted and the %s syncs first',
  async (first) => {
    // The new note begins with the whole text of the deleted one, so the pair looks much like a
    // renaming. Taken for one, the desk's words for Joel would end up in Amos.
    const form = '# Class\n\nText:\n\nAim:\n\nQuestions:\n';
    await share({ 'Joel.md': form, 'Stays.md': 'stays' });
    await laptop.act('deleteToTrash', laptop.pathOf('Joel.md'));
    await laptop.act('createNote', laptop.pathOf(''), 'Amos', '', `${form}Justice`);
    await desk.act('append', desk.pathOf('Joel.md'), 'Locusts');
    await syncInTurn(...(first === 'desk' ? [desk, laptop, desk] : [laptop, desk, laptop]));
    // What was deleted before its new words arrived comes back beside its old name.
    const joel = first === 'desk' ? 'Joel (conflict from desk).md' : 'Joel.md';
    await expectEverywhere({
      'Amos.md': `${form}Justice`,
      [joel]: `${form}Locusts`,
      'Stays.md': 'stays',
    });
  },
);

test.each(['', ' Unsaved.'])(
  'an open note follows the name that another device gives it, and keeps what is typed: "%s"',
  async (words) => {
    await share({ 'Obadiah.md': 'Edom.', 'Stays.md': 'stays' });
    // With no words the note is merely open; with some it has text that no file holds yet.
    await desk.act('typeInNotes', desk.pathOf('Obadiah.md'), words);
    await laptop.act('renameNote', laptop.pathOf('Obadiah.md'), 'Lent');
    // Two renamings before one sync: the desk goes from the first name straight to the last.
    await laptop.act('renameNote', laptop.pathOf('Lent.md'), 'Obadiah for Lent');
    await syncInTurn(laptop, desk);
    const path = desk.pathOf('Obadiah for Lent.md');
    await eventually(() => desk.act('shownInNotes')).toEqual({ path, text: `Edom.${words}` });
    // Saving must write to the new name. If the editor still held the old path, Obadiah.md would
    // come back as a second note.
    await desk.act('saveNotes');
    await syncInTurn(desk, laptop);
    await expectEverywhere({ 'Obadiah for Lent.md': `Edom.${words}`, 'Stays.md': 'stays' });
  },
);

test.each([
  ['damaged', '\0'.repeat(30)],
  ['emptied', ' \n'],
])('the words of an open note outlive its file, which is %s', async (_, bytes) => {
  await share({ 'Hope.md': 'Hope\nabides.', 'Stays.md': 'stays' });
  // The typed words are saved before the file is spoilt, so the disk had them once and the open
  // editor still has them.
  await desk.act('typeInNotes', desk.pathOf('Hope.md'), '\nMine.');
  await desk.act('saveNotes');
  desk.writeOutside('Hope.md', bytes);
  // The clocks of the disk and of the device may differ by a moment.
  const later = new Date(Date.now() + 1000);
  utimesSync(desk.pathOf('Hope.md'), later, later);
  await syncInTurn(desk);
  const text = 'Hope\nabides.\nMine.';
  await eventually(() => desk.act('shownInNotes')).toMatchObject({ text });
  // The text goes back into the file from the device itself; the laptop has not seen these words
  // yet.
  await eventually(() => desk.notes()).toMatchObject({ 'Hope.md': text });
  await syncInTurn(desk, laptop);
  // A backup may or may not have been made, hence the force; it is cleared away before the notes
  // are compared.
  rmSync(desk.pathOf('Hope.md.bak'), { force: true });
  await expectEverywhere({ 'Hope.md': text, 'Stays.md': 'stays' });
});

test('another program may move many notes and delete a few, which are kept in the trash', async () => {
  await share({ ...numberedNotes(8, 'Old/'), 'Gone.md': 'gone', 'Stays.md': 'stays' });
  // Eight of ten notes vanish from their old paths at once, but their texts turn up under New, so
  // this is a move and no loss. The single deletion beside it is carried out.
  renameSync(desk.pathOf('Old'), desk.pathOf('New'));
  rmSync(desk.pathOf('Gone.md'));
  await syncInTurn(desk, laptop);
  await expectEverywhere({ ...numberedNotes(8, 'New/'), 'Stays.md': 'stays' });
  // The other program left no copy of the note, yet its text is in the desk's trash.
  expect(desk.trash()).toEqual({ 'Gone.md': 'gone' });
});

const GREETING = 'Grüße “grace”';

test.each([
  ['Windows-1252', Buffer.from('Gr\xfc\xdfe \x93grace\x94', 'latin1')],
  ['UTF-16, low byte first', Buffer.from(`\ufeff${GREETING}`, 'utf16le')],
  ['UTF-16, high byte first', Buffer.from(`\ufeff${GREETING}`, 'utf16le').swap16()],
])('a note in %s syncs as it reads, and its bytes outlive every write', async (_, bytes) => {
  const names = ['Pulled.md', 'Saved.md', 'Unchanged.md'];
  for (const name of names) desk.writeOutside(name, bytes);
  await syncInTurn(desk, laptop);
  expect(Object.values(laptop.notes())).toEqual([GREETING, GREETING, GREETING]);

  await laptop.act('append', laptop.pathOf('Pulled.md'), '!');
  await desk.act('writeNote', desk.pathOf('Saved.md'), 'new');
  // The text is the same as what the file already reads as, so the file must keep its bytes and
  // needs no backup.
  await desk.act('writeNote', desk.pathOf('Unchanged.md'), GREETING);
  await syncInTurn(laptop, desk);
  expect(desk.notes()).toMatchObject({ 'Pulled.md': `${GREETING}!`, 'Saved.md': 'new' });
  // Where new text was written, by a sync or by a save, the old bytes are in the backup; the third
  // note still has them itself.
  const kept = ['Pulled.md.bak', 'Saved.md.bak', 'Unchanged.md'];
  expect(kept.map((name) => readFileSync(desk.pathOf(name)))).toEqual([bytes, bytes, bytes]);
});

test.each([
  ['of NULs', Buffer.alloc(200)],
  ['cut off by NULs', Buffer.from(`Hope\n${'\0'.repeat(50)}`)],
  ['of random bytes', Buffer.from('9f1be80c77d21a03b4ff0e96c55a08e1927d13ca40f71c', 'hex')],
  ['emptied by another program', Buffer.alloc(0)],
  ['emptied but for its line ends', Buffer.from('   \n\n')],
])('a note that is %s goes to no other device, and comes back', async (_, bytes) => {
  const notes = { 'Grace.md': 'Grace', 'Hope.md': 'Hope\nabides' };
  await share(notes);
  desk.writeOutside('Hope.md', bytes);
  desk.writeOutside('New.md', 'new');
  await syncInTurn(desk, laptop, desk);
  const backup = desk.pathOf('Hope.md.bak');
  // trim removes spaces and line ends but no NULs. The first three cases therefore leave a backup
  // of the damaged bytes, and the two emptied ones leave none.
  const hasBytes = bytes.toString().trim() !== '';
  expect(existsSync(backup) ? readFileSync(backup) : null).toEqual(hasBytes ? bytes : null);
  rmSync(backup, { force: true });
  await expectEverywhere({ ...notes, 'New.md': 'new' });
});

test('the user can empty a note, here or in another program, and its text stays elsewhere', async () => {
  await share({ 'Grace.md': 'Grace', 'Hope.md': 'Hope', 'Love.md': 'Love' });
  // Emptied through the app, which shows that the user meant it; the one below is emptied by
  // another program, which may be an accident.
  await desk.act('writeNote', desk.pathOf('Grace.md'), '');
  await desk.act('writeNote', desk.pathOf('Love.md'), '\n');
  desk.writeOutside('Hope.md', '');
  await syncInTurn(desk);
  // The first time, the note emptied from outside gets its text back, while the two emptied in the
  // app stay empty.
  expect(desk.notes()).toEqual({ 'Grace.md': '', 'Hope.md': 'Hope', 'Love.md': '\n' });
  // Emptied from outside once more, it is taken at its word and stays empty.
  desk.writeOutside('Hope.md', '');
  await syncInTurn(desk, laptop, desk);
  expect(desk.notes()).toEqual({ 'Grace.md': '', 'Hope.md': '', 'Love.md': '\n' });
  // An empty text is not sent on, so the laptop keeps all three.
  expect(laptop.notes()).toEqual({ 'Grace.md': 'Grace', 'Hope.md': 'Hope', 'Love.md': 'Love' });
});

test('a note of broken UTF-16 is neither opened nor sent', async () => {
  // The first two bytes are the mark of UTF-16, low byte first, and a single byte follows where a
  // character needs two.
  desk.writeOutside('Broken.md', Buffer.from([0xff, 0xfe, 0x41]));
  expect(await desk.act('openNote', desk.pathOf('Broken.md'))).toMatchObject({ ok: false });
  expect((await desk.act('sync')).problems).toEqual([expect.stringContaining('could not be read')]);
});

test('names that differ only in letter case are one name, but a note may change its own', async () => {
  await share({ 'Old/Psalms.md': 'first', 'Old/Hope.md': 'hope' });
  // The folder "old" is found as "Old", and "psalms" counts as taken by "Psalms", so the new note
  // gets a number.
  const made = await desk.act('createNote', desk.pathOf(''), 'psalms', 'old', 'second');
  expect(made).toMatchObject({ note: { relativePath: 'Old/psalms 2.md' } });
  expect(await desk.act('renameNote', desk.pathOf('Old/Hope.md'), 'PSALMS')).toEqual({
    ok: false,
    error: 'A note named "PSALMS" already exists.',
  });
  // The only note in the way is the note itself, so a change of letter case alone is allowed.
  await desk.act('renameNote', desk.pathOf('Old/Psalms.md'), 'PSALMS');
  await syncInTurn(desk, laptop);
  renameSync(laptop.pathOf('Old'), laptop.pathOf('OLD'));
  await syncInTurn(laptop, desk, laptop);
  await expectEverywhere({
    'OLD/PSALMS.md': 'first',
    'OLD/psalms 2.md': 'second',
    'OLD/Hope.md': 'hope',
  });
  // The folder itself has taken the new spelling; on a disk that tells case apart, "Old" must not
  // be left beside it.
  expect(readdirSync(desk.pathOf('')).sort()).toEqual(['.trash', 'OLD']);
});

test('twins that arrive by the sync get names that can stand side by side', async () => {
  desk.writeOutside('Psalms.md', 'desk');
  desk.writeOutside('Sermons/Advent.md', 'advent');
  // The é is one character here. On the laptop it is an e followed by a combining accent, which
  // looks the same but has other bytes.
  desk.writeOutside('Café.md', 'composed');
  laptop.writeOutside('psalms.md', 'laptop');
  laptop.writeOutside('sermons/Easter.md', 'easter');
  laptop.writeOutside('Cafe\u0301.md', 'decomposed');
  await syncInTurn(desk, laptop, desk, laptop);
  // The laptop's files keep their names and the desk's become the copies. The two Sermons folders
  // hold different notes, so these merely come together under one spelling.
  await expectEverywhere({
    'Psalms (conflict from desk).md': 'desk',
    'psalms.md': 'laptop',
    'sermons/Advent.md': 'advent',
    'sermons/Easter.md': 'easter',
    'Café (conflict from desk).md': 'composed',
    'Cafe\u0301.md': 'decomposed',
  });
});

test('a power cut brings back no older text than the disk has taken since', async () => {
  // Adds words to the one margin note, or makes it the first time, and returns the whole text
  // expected so far. The text grows from round to round, so a fall back to any earlier state
  // shows.
  const type = async (words: string) => {
    const [note] = await desk.act('listKind', 'qm_margin_notes');
    if (note) await desk.act('editInKind', 'qm_margin_notes', note.id, note.text + words);
    else await desk.act('addToKind', 'qm_margin_notes', words);
    return (note?.text ?? '') + words;
  };
  for (const linesLost of [0, 1, 2, 3, 4, 6]) {
    // Two writes are refused, then the disk takes two more. The later texts contain the refused
    // words as well, so nothing typed may be missing after the cut.
    desk.breakDisk('store read-only');
    await type('refused,');
    await type('again,');
    desk.healDisk();
    await type('taken,');
    const text = await type('last,');
    await desk.cutPower(linesLost);
    // Exactly one note with the latest text: neither an older state nor a second note may appear,
    // however many lines are lost.
    expect((await desk.act('listKind', 'qm_margin_notes')).map((note) => note.text)).toEqual([
      text,
    ]);
  }
});
