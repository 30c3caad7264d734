/**
 * The `test` of every whole-product test. Ask for `app` or `page` to get the file's application,
 * signed in and reset to a first start; ask for `launch` to get one of the test's own. Whatever was
 * started is stopped, and a failed test leaves screenshots and logs in build/failures.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { startTestService, type TestService } from '@services/account/testService';
import type { Page } from 'playwright-core';
import { test as base, type TestContext } from 'vitest';
import { Application, type Environment, type StartOptions } from './application';
import { makeProfile, removeProfile } from './profile';
import { reset } from './reset';
import { keepSession, TEST_ACCOUNT } from './signedIn';

export { expect } from 'vitest';
export { eventually } from './eventually';

interface LaunchOptions extends StartOptions {
  /** A folder from `newFolder`, with files put there beforehand; otherwise an empty one. */
  profile?: string;
  /** Signs in at this service, in place of the host's own: a second device of one account. */
  service?: TestService;
}

interface Fixtures {
  /** Of every application in the file; set it with `test.override({ environment })`. */
  environment: Environment;
  /** Leave it under its own account: a test that signs out takes `launch`. */
  app: Application;
  /** The main window of `app`, until that restarts or crashes. */
  page: Page;
  launch: (options?: LaunchOptions) => Promise<Application>;
  /** Makes an empty folder that is removed after the test. */
  newFolder: () => string;
  service: TestService;
}

/** The file's application, while it is fit for the next test. */
interface Shared {
  app?: Application;
}

export const test = base.extend<{ $file: { shared: Shared }; $test: Fixtures }>({
  environment: {},

  shared: [
    // biome-ignore lint/correctness/noEmptyPattern: Vitest reads a fixture's needs from this pattern.
    async ({}, use) => {
      const shared: Shared = {};
      await use(shared);
      await discard(shared);
    },
    { scope: 'file' },
  ],

  async app({ shared, environment, task }, use) {
    const options = { environment };
    const isReusable =
      shared.app?.isRunning &&
      !shared.app.page.isClosed() &&
      isDeepStrictEqual(shared.app.options, options);
    if (!isReusable) await discard(shared);
    shared.app ??= new Application(makeProfile(), options);
    // A fixture that fails is not set up again by the test's second try, so it has its own.
    await (isReusable ? reset(shared.app) : shared.app.start()).catch(async (error) => {
      console.error(error);
      if (shared.app) await saveFailure(task, [shared.app]);
      await discard(shared);
      shared.app = new Application(makeProfile(), options);
      await shared.app.start();
    });
    const { app } = shared;
    await use(app);
    if (!hasFailed(task)) return;
    await saveFailure(task, [app]);
    await discard(shared);
  },

  page: ({ app }, use) => use(app.page),

  async launch({ environment, newFolder, task }, use) {
    const apps: Application[] = [];
    await use(async ({ profile = newFolder(), service, ...options } = {}) => {
      if (service) keepSession(profile, TEST_ACCOUNT, await service.signIn(TEST_ACCOUNT));
      const address: Environment = service ? { QM_ACCOUNT_SERVICE: service.address } : {};
      const app = new Application(profile, {
        ...options,
        environment: { ...environment, ...address, ...options.environment },
      });
      apps.push(app);
      await app.start();
      return app;
    });
    if (hasFailed(task)) await saveFailure(task, apps);
    await Promise.all(apps.map((app) => app.stop()));
  },

  // biome-ignore lint/correctness/noEmptyPattern: as above.
  async newFolder({}, use) {
    const folders: string[] = [];
    await use(() => {
      const folder = makeProfile();
      folders.push(folder);
      return folder;
    });
    folders.forEach(removeProfile);
  },

  // biome-ignore lint/correctness/noEmptyPattern: as above.
  async service({}, use) {
    const service = await startTestService();
    await use(service);
    await service.stop();
  },
});

async function discard(shared: Shared): Promise<void> {
  const { app } = shared;
  shared.app = undefined;
  if (!app) return;
  await app.stop();
  removeProfile(app.profile);
}

function hasFailed(task: TestContext['task']): boolean {
  return task.result?.state === 'fail';
}

async function saveFailure(task: TestContext['task'], apps: Application[]): Promise<void> {
  const title = task.name.replace(/\W+/g, '-').slice(0, 80);
  const folder = join('build', 'failures', basename(task.file.name, '.test.ts'), title);
  mkdirSync(folder, { recursive: true });
  for (const app of apps) {
    const name = join(folder, basename(app.profile));
    writeFileSync(`${name}.log`, `${app.log()}\n${app.output}`);
    const pages = app.isRunning && app.page ? app.pages() : [];
    for (const [i, page] of pages.entries()) {
      // A page that has crashed or hangs gives no picture.
      await page.screenshot({ path: `${name}-${i}.png`, timeout: 10_000 }).catch(() => {});
    }
  }
  console.error(`Screenshots and logs are in ${folder}`);
}
