import { defineConfig } from 'vitest/config';
import { alias } from './setup/aliases.mjs';
import { skippedTests } from './setup/skippedTests.ts';

// Time limits only catch a hang. A test names none of its own.
const timeouts = {
  testTimeout: 300_000,
  hookTimeout: 120_000,
  expect: { poll: { timeout: 60_000 } },
};

const unit = {
  environment: 'happy-dom',
  include: ['{contract,core,src}/**/*.test.{ts,tsx}'],
  setupFiles: ['setup/builtContent.ts', 'setup/timeouts.ts', 'setup/unmountAfterTest.ts'],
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
};

export default defineConfig({
  test: {
    // A whole-product run is a host and a browser's processes: one for each core would starve all.
    maxWorkers: '50%',
    reporters: ['default', skippedTests],
    projects: [
      { resolve: { alias }, test: { name: 'page', ...timeouts, ...unit } },
      { resolve: { alias }, test: { name: 'host', ...timeouts, ...host } },
      { resolve: { alias }, test: { name: 'e2e', ...timeouts, ...e2e } },
    ],
  },
});
