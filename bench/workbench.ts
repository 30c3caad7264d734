import { type ChildProcess, spawn } from 'node:child_process';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { findBrowser } from '../host/desktop/findBrowser';

/** The browser picks a free port and writes it down in its folder. */
export const INSPECT_PORT = '0';

/**
 * Starts the workbench as a user does: a test run would be slower, for its requests are watched. So
 * the port that looks into its window comes by way of the browser program.
 */
export function startWorkbench(profile: string): ChildProcess {
  mkdirSync(profile, { recursive: true });
  const program = join(profile, 'browser.sh');
  const command = `exec '${findBrowser()}' --remote-debugging-port=${INSPECT_PORT} "$@"`;
  writeFileSync(program, `#!/bin/sh\n${command}\n`, { mode: 0o755 });
  return spawn(process.execPath, ['setup/start.mjs'], {
    env: { ...process.env, QM_USER_DATA: profile, QM_BROWSER: program },
    stdio: 'ignore',
  });
}

/** The first window's page, once the browser has had its time to start unwatched. */
export async function inspect(profile: string): Promise<Page> {
  await new Promise((resolve) => setTimeout(resolve, 2500));
  const [port] = readFileSync(join(profile, 'browser', 'DevToolsActivePort'), 'utf8').split('\n');
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  const page = browser.contexts()[0]?.pages()[0];
  if (!page) throw new Error('the browser shows no window');
  return page;
}
