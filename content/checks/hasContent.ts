import type { ContentStatus } from '@contract/contentStatus';

// Read by the bundler, since the page's tests have no file system.
const [status] = Object.values(
  import.meta.glob<ContentStatus>('../../build/content/status.json', {
    eager: true,
    import: 'default',
  }),
);

/** Set by .ci/run, where a test that lacks its source must fail. */
export const isAllContentRequired = import.meta.env.QM_REQUIRE_CONTENT === '1';

/**
 * For `test.runIf(hasContent('/data/bibles/BSB/'))`, in any kind of test: false when a file or
 * folder could not be built on this machine.
 */
export function hasContent(...paths: string[]): boolean {
  const missing = status?.unavailable.map(({ path }) => path) ?? [];
  const isMissing = (path: string) => missing.some((other) => `${path}/`.startsWith(other));
  return isAllContentRequired || !paths.some(isMissing);
}
