import type { ContentStatus } from '@contract/contentStatus';

// Read by the bundler, since the page's tests have no file system.
const [status] = Object.values(
  import.meta.glob<ContentStatus>('../../build/content/status.json', {
    eager: true,
    import: 'default',
  }),
);
const [manifest] = Object.values(
  import.meta.glob<{ hashes: object }>('../../build/content/data/content-manifest.json', {
    eager: true,
    import: 'default',
  }),
);
const files = Object.keys(manifest?.hashes ?? {});

/** Set by .ci/run, where a test that lacks its source must fail. */
export const isAllContentRequired = import.meta.env.QM_REQUIRE_CONTENT === '1';

/**
 * For `test.runIf(hasContent('/data/bibles/BSB/'))`, in any kind of test: false when a file or
 * folder could not be built on this machine.
 */
export function hasContent(...paths: string[]): boolean {
  const isBuilt = (path: string) => files.some((file) => file.startsWith(path));
  return isAllContentRequired || paths.every(isBuilt);
}

/** For a test that counts on all that a step, or a folder of steps, makes of its sources. */
export function hasEverySource(steps: string): boolean {
  const isMissing = status?.missingSources?.some(({ step }) => step.startsWith(steps));
  return isAllContentRequired || !isMissing;
}

/** A text that could not be built on this machine is asked for in vain; a channel of the host is not. */
export const mayBeMissing = (url: string) => !isAllContentRequired && !url.includes('/host/');

/** For a test that counts on all the books, not on one. */
export const hasWholeLibrary = hasContent('/xml-v3/') && hasEverySource('library');
