import type { Page } from 'playwright-core';
import type { kvStore } from '@/store/kvStore';
import { injectModule } from './injectModule';

declare global {
  /** The page's store, where a test has injected it. */
  var pageStore: typeof kvStore;
}

/**
 * Gives the page a store of the same code as its own, which no global names, as `pageStore`. It is
 * one more reader and writer of the window's bridge.
 */
export function injectStore(page: Page): Promise<void> {
  return injectModule(page, 'src/store/kvStore.ts', 'kvStore', 'pageStore');
}
