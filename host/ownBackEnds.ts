import { Refused } from '@services/account/fields';
import type { BackEnds } from '@services/backEnds/backEnds';
import { handle } from './desktop/channels';

/** For pages whose congregation's service is away. Whoever is signed in to a page may ask. */
export function serveOwnBackEnds(backEnds: BackEnds): void {
  handle('own-back-ends', async ({ name, fields }) => {
    const caller = { account: 'own', mayUseModel: true, signal: new AbortController().signal };
    try {
      return { status: 200, body: await backEnds.handle(name, fields, caller) };
    } catch (error) {
      if (!(error instanceof Refused)) throw error;
      const { status, message } = error;
      return { status, body: { success: false, error: message, detail: message } };
    }
  });
}
