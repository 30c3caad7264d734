import type { ModuleKey, NavDataOf } from '@contract/navigation';
import type { Page } from 'playwright-core';

/** Sends one of the page's own events. */
export function emit(page: Page, event: string, detail: object): Promise<boolean> {
  return page.evaluate(([event, detail]) => dispatchEvent(new CustomEvent(event, { detail })), [
    event,
    detail,
  ] as const);
}

/** Opens a screen as the links of other screens do. */
export function openScreen<K extends ModuleKey>(
  page: Page,
  module: K,
  data?: NavDataOf<K>,
): Promise<boolean> {
  return emit(page, 'qm-navigate-module', { module, data });
}
