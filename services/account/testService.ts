import { randomUUID } from 'node:crypto';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { normalEmail, type ResponseOf, sendToService } from '@contract/account';
import { copySqlite, openSqlite } from '../sqlite';
import { type AccountService, type ServiceOptions, startAccountService } from './service';

export interface TestService extends AccountService {
  folder: string;
  /** The last code that was sent to an address. */
  codeFor(email: string): string;
  /** Goes through both sign-in requests, and gives the token. */
  signIn(email: string): Promise<string>;
  /** Backs the database up, and gives the function that restores it under the running service. */
  backUp(): Promise<() => Promise<void>>;
}

/** The real service on a free port, with a folder of its own and a mailbox that tests can read. */
export async function startTestService(
  options: Partial<ServiceOptions> = {},
): Promise<TestService> {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
  const mailbox = new Map<string, string>();
  const { address, stop } = await startAccountService({
    folder,
    messenger: { usesMail: true, deliver: (email, code) => void mailbox.set(email, code) },
    ...options,
  });
  const codeFor = (email: string) => mailbox.get(normalEmail(email)) ?? '';

  return {
    address,
    folder,
    codeFor,
    async signIn(email) {
      await sendToService(address, 'POST /request-login-code', { email });
      const ask = { email, code: codeFor(email), client_version: '', client_platform: 'web' };
      const reply = await sendToService(address, 'POST /verify-code', ask);
      if (!reply.ok) throw new Error(await reply.text());
      return ((await reply.json()) as ResponseOf<'POST /verify-code'>).token;
    },
    async backUp() {
      const [live, backup] = [join(folder, 'accounts.db'), join(folder, `${randomUUID()}.db`)];
      await copyDatabase(live, backup);
      return () => copyDatabase(backup, live);
    },
    async stop() {
      await stop();
      rmSync(folder, { recursive: true, force: true });
    },
  };
}

async function copyDatabase(from: string, to: string): Promise<void> {
  const source = openSqlite(from);
  await copySqlite(source, to).finally(() => source.close());
}
