import type { Reporter } from 'vitest/node';

/** Names the tests that this machine could not run, or not at once; the usual report only counts them. */
export const testReport: Reporter = {
  onTestRunEnd(modules) {
    for (const { children, project, relativeModuleId } of modules) {
      for (const test of children.allTests('passed')) {
        if (test.diagnostic()?.flaky)
          console.log(`Passed at the second try: ${relativeModuleId} > ${test.fullName}`);
      }
      if (project.vitest.getGlobalTestNamePattern()) continue;
      for (const { fullName } of children.allTests('skipped')) {
        console.log(`Skipped: ${relativeModuleId} > ${fullName}`);
      }
    }
  },
};
