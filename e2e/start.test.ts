import { once } from 'node:events';
import { afterAll, beforeAll, expect, test } from 'vitest';
import {
  type Application,
  makeProfile,
  removeProfile,
  startApplication,
  startHost,
} from './application';

const profile = makeProfile();
let application: Application;

beforeAll(async () => {
  application = await startApplication(profile);
});

afterAll(async () => {
  await application.stop();
  removeProfile(profile);
});

test('the window shows the workbench and opens its first screen', async () => {
  const { page } = application;
  await page.getByRole('button', { name: 'Credits & Sources' }).click();
  await page.getByRole('heading', { name: 'Credits & Sources' }).waitFor();
  await page.getByRole('button', { name: 'Home' }).click();
  await page.getByRole('heading', { name: /Quillmeridian/ }).waitFor();
});

test('a second start of the same profile ends and leaves the first window alone', async () => {
  const second = startHost({ QM_TEST_MODE: '1', QM_USER_DATA: profile });
  const [code] = await once(second, 'exit');
  expect(code).toBe(0);
  expect(await application.page.title()).toBe('Quillmeridian');
});

test('a test without a profile of its own is refused', async () => {
  const refused = startHost({ QM_TEST_MODE: '1', QM_USER_DATA: '' });
  let errors = '';
  refused.stderr?.on('data', (text) => {
    errors += text;
  });
  const [code] = await once(refused, 'close');
  expect(code).toBe(2);
  expect(errors).toContain(
    'QM_TEST_MODE needs its own QM_USER_DATA (not empty, not the real userData): (empty)',
  );
});

test('a page whose process dies is loaded again, and the log says so', async () => {
  const page = await application.crashPage();
  await page.getByRole('main').waitFor();
  expect(application.log().match(/\[renderer\] gone .*"crashed"/g)).toHaveLength(1);
});
