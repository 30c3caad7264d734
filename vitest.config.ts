import { defineConfig } from 'vitest/config';
import { alias } from './setup/aliases.mjs';
import { testReport } from './setup/testReport.ts';
import { WAIT_LIMIT_MS } from './setup/waitLimit.ts';

// Time limits only catch a hang. A test names none of its own.
const timeouts = {
  testTimeout: 300_000,
  hookTimeout: 120_000,
  expect: { poll: { timeout: WAIT_LIMIT_MS } },
};

const core = {
  pool: 'threads' as const,
  environment: 'node',
  include: ['{contract,core}/**/*.test.ts'],
  setupFiles: ['setup/builtContent.ts'],
  // They share no state, so that no file waits for the modules that another has loaded.
  isolate: false,
};
/**
 * In happy-dom, which starts sooner and has all that the dock asks for, DOMPurify lets scripts through:
 * a test of what passes the sanitiser names jsdom in its first line.
 */
const page = {
  pool: 'threads' as const,
  environment: 'happy-dom',
  include: ['src/**/*.test.ts'],
  setupFiles: ['setup/builtContent.ts', 'setup/timeouts.ts'],
};
/** What renders has the ending .tsx: Testing Library takes longer to load than most of the others run. */
const rendered = {
  ...page,
  include: ['src/**/*.test.tsx'],
  setupFiles: [...page.setupFiles, 'setup/testingLibrary.ts'],
};
const host = {
  environment: 'node',
  include: ['{content,host,services,setup}/**/*.test.ts'],
  setupFiles: ['setup/timeouts.ts'],
};
const e2e = {
  environment: 'node',
  include: ['e2e/**/*.test.ts'],
  globalSetup: ['e2e/installBrowser.ts'],
  // In a whole run one late frame of hundreds of windows must not fail them all. What needed a second
  // try is named at the end (testReport.ts): it is a race to be mended.
  retry: process.env.CI ? 1 : 0,
};

export default defineConfig({
  test: {
    // A whole-product run is a host and a browser's processes: one for each core would starve all.
    maxWorkers: '50%',
    reporters: ['default', testReport],
    projects: [
      { resolve: { alias }, test: { name: 'core', ...timeouts, ...core } },
      { resolve: { alias }, test: { name: 'page', ...timeouts, ...page } },
      { resolve: { alias }, test: { name: 'rendered', ...timeouts, ...rendered } },
      { resolve: { alias }, test: { name: 'host', ...timeouts, ...host } },
      { resolve: { alias }, test: { name: 'e2e', ...timeouts, ...e2e } },
    ],
  },
});
