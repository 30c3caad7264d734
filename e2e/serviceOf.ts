import type { Page } from 'playwright-core';
import { eventually } from './eventually';

/**
 * The account service's address, and the token that it has given to this page. At the first start the
 * host has the token once the page has taken it out of the test's session, in an idle moment.
 */
export async function serviceOf(page: Page): Promise<[address: string, token: string]> {
  const read = () =>
    page.evaluate(
      async (): Promise<[string, string]> => [
        (await quillmeridianHost?.invoke('account-service', {})) ?? '',
        (await quillmeridianHost?.invoke('token-read')) ?? '',
      ],
    );
  await eventually(async () => (await read())[1]).not.toBe('');
  return read();
}
