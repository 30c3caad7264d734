import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { startTestService } from '@services/account/testService';
import { afterAll, expect, test } from 'vitest';
import {
  type Application,
  eventually,
  makeProfile,
  removeProfile,
  startApplication,
} from './application';
import { heldByService } from './devices/device';
import { bringStore } from './pageStore';
import { keepSession, TEST_ACCOUNT } from './signedIn';

const service = await startTestService();
const [desk, laptop] = [makeProfile(), makeProfile()];
const running: Application[] = [];

afterAll(async () => {
  await Promise.all(running.map((application) => application.stop()));
  await service.stop();
  for (const profile of [desk, laptop]) removeProfile(profile);
});

const notesFolder = (profile: string) => join(profile, 'Documents', 'Quillmeridian', 'Notes');

function noteTexts(profile: string): string[] {
  const notes = readdirSync(notesFolder(profile)).filter((name) => name.endsWith('.md'));
  return notes.map((name) => readFileSync(join(notesFolder(profile), name), 'utf8')).sort();
}

async function startWithNote(profile: string, text: string): Promise<Application> {
  mkdirSync(notesFolder(profile), { recursive: true });
  writeFileSync(join(notesFolder(profile), 'Advent.md'), text);
  keepSession(profile, TEST_ACCOUNT, await service.signIn(TEST_ACCOUNT));
  const application = await startApplication(profile, { QM_ACCOUNT_SERVICE: service.address });
  running.push(application);
  return application;
}

test('two workbenches meet by themselves, also over what is written in a study window', async () => {
  const token = await service.signIn(TEST_ACCOUNT);
  const held = () => heldByService(service, token);
  const both = ['Written at the desk', 'Written on the train'];

  const { page, nextPage } = await startWithNote(desk, 'Written at the desk');
  await eventually(held).toMatchObject({ notes: { 'Advent.md': 'Written at the desk' } });
  const other = await startWithNote(laptop, 'Written on the train');
  await eventually(async () => Object.values((await held()).notes).sort()).toEqual(both);
  expect(noteTexts(laptop)).toEqual(both);

  const opened = nextPage();
  await page.keyboard.press('ControlOrMeta+N');
  const study = await opened;
  await study.getByRole('main').waitFor();
  await bringStore(study);
  await study.evaluate(() => pageStore.setItem('qm_prefs', 'from the study window'));
  await eventually(held).toMatchObject({ keys: { qm_prefs: 'from the study window' } });
  expect(noteTexts(desk)).toEqual(both);

  const prefsOnLaptop = async () => {
    await other.page.evaluate(() => dispatchEvent(new Event('focus')));
    return existsSync(join(laptop, 'qm-store', 'qm_prefs.json'));
  };
  await eventually(prefsOnLaptop).toBe(true);
}, 120_000);
