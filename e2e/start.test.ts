/*
 * Checks how the program starts and ends as a process: the first window, a start during the
 * ending, a second start of a running profile, a refused start and a page whose process dies.
 * Hosts that should end by themselves are started directly with `startHost` and judged by their
 * exit code; the others come from the fixture.
 */
import { once } from 'node:events';
import { startHost } from './application';
import { eventually, expect, test } from './fixture';

test('the window shows the workbench and opens its first screen', async ({ page }) => {
  await page.getByRole('button', { name: 'Credits & Sources' }).click();
  await page.getByRole('heading', { name: 'Credits & Sources' }).waitFor();
  await page.getByRole('button', { name: 'Home' }).click();
  await page.getByRole('heading', { name: /Quillmeridian/ }).waitFor();
});

test('who starts the program again while it is ending gets it when it has ended', async ({
  launch,
}) => {
  const app = await launch();
  // Kept before the new start, so that the exit code read below is that of the host being ended.
  // It is null while a process runs, so 0 also shows that the new start waited for it.
  const { host } = app;
  host.kill('SIGTERM');
  await app.start();
  expect(host.exitCode).toBe(0);
});

test('a second start of the same profile ends and leaves the first window alone', async ({
  app,
}) => {
  const second = startHost({ QM_TEST_MODE: '1', QM_USER_DATA: app.profile });
  const [code] = await once(second, 'exit');
  expect(code).toBe(0);
  await eventually(() => app.page.title()).toBe('Quillmeridian');
});

test('a test without a profile of its own is refused', async () => {
  const refused = startHost({ QM_TEST_MODE: '1', QM_USER_DATA: '' });
  let errors = '';
  refused.stderr?.on('data', (text) => {
    errors += text;
  });
  // Waits for `close` and not `exit`, since output may still arrive after the exit. At `close` the
  // streams have ended and `errors` is complete.
  const [code] = await once(refused, 'close');
  expect(code).toBe(2);
  expect(errors).toContain(
    'QM_TEST_MODE needs its own QM_USER_DATA (not empty, not the real userData): (empty)',
  );
});

test('a page whose process dies is loaded again, and the log says so', async ({ app }) => {
  const page = await app.crashPage();
  await page.getByRole('main').waitFor();
  // `match` gives null until the line is written, so this polls. Exactly one entry is wanted for
  // one crash.
  await eventually(() => app.log().match(/\[renderer\] gone .*"crashed"/g)).toHaveLength(1);
});
