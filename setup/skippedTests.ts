import type { Reporter } from 'vitest/node';

/** Names the tests that this machine could not run; the usual report only counts them. */
export const skippedTests: Reporter = {
  onTestRunEnd(modules) {
    for (const { children, project, relativeModuleId } of modules) {
      if (project.vitest.getGlobalTestNamePattern()) return;
      for (const { fullName } of children.allTests('skipped')) {
        console.log(`Skipped: ${relativeModuleId} > ${fullName}`);
      }
    }
  },
};
