/*
 * Runs two instances of the application, each with its own profile, against one service and one
 * account. Text travels from the desk to the service and on to the laptop, first as two notes with
 * the same file name, then as a stored key that is set in a second window of the desk.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Application } from './application';
import { heldByService } from './devices/device';
import { eventually, test } from './fixture';
import { injectStore } from './pageStore';
import { notesFolderOf } from './profile';
import { TEST_ACCOUNT } from './signedIn';
import { returnTo } from './sync';
import { skipSyncBackoff } from './timers';

function noteTexts({ notesFolder }: Application): string[] {
  // Other entries of the folder are left out, and sorting the texts makes the result independent
  // of the file names under which they were kept.
  const notes = readdirSync(notesFolder).filter((name) => name.endsWith('.md'));
  return notes.map((name) => readFileSync(join(notesFolder, name), 'utf8')).sort();
}

test('two workbenches meet by themselves, also over what is written in a study window', async ({
  launch,
  newFolder,
  service,
}) => {
  async function launchWithNote(text: string): Promise<Application> {
    const profile = newFolder();
    mkdirSync(notesFolderOf(profile), { recursive: true });
    // The note has to be on the disk before the launch, so that the application finds it there at
    // its start.
    writeFileSync(join(notesFolderOf(profile), 'Advent.md'), text);
    const app = await launch({ profile, service });
    await skipSyncBackoff(app.page);
    return app;
  }
  const token = await service.signIn(TEST_ACCOUNT);
  const held = () => heldByService(service, token);
  // Stands in sorted order, "at" before "on", because it is compared with sorted lists.
  const both = ['Written at the desk', 'Written on the train'];

  const desk = await launchWithNote('Written at the desk');
  await eventually(held).toMatchObject({ notes: { 'Advent.md': 'Written at the desk' } });
  // The laptop starts only when the service holds the desk's Advent.md, so its own Advent.md is
  // sure to meet a different text of the same name. Both texts must survive.
  const laptop = await launchWithNote('Written on the train');
  await eventually(async () => Object.values((await held()).notes).sort()).toEqual(both);
  await eventually(() => noteTexts(laptop)).toEqual(both);

  const study = await desk.openWindow();
  await injectStore(study);
  await study.evaluate(() => pageStore.setItem('qm_prefs', 'from the study window'));
  // A change that falls into a run waits for a later one.
  const heldAfterSync = async () => {
    await returnTo(desk);
    return held();
  };
  await eventually(heldAfterSync).toMatchObject({ keys: { qm_prefs: 'from the study window' } });
  await eventually(() => noteTexts(desk)).toEqual(both);

  const prefsOnLaptop = async () => {
    // Repeated with every poll, so that the laptop gets a new occasion to fetch until the value
    // has come.
    await returnTo(laptop);
    return laptop.stored('qm_prefs');
  };
  await eventually(prefsOnLaptop).toBe('from the study window');
});
