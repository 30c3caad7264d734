/*
 * Turns the strings of an environment, or of the settings file in an installed program, into the
 * host's settings, with defaults for some that are missing.
 */
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { HostSettings } from '@contract/channels';
import { ENCYCLOPEDIA_URL, KNOWLEDGE_BASE_URL } from '@contract/encyclopedia';
import { serviceAddress } from '@contract/serviceAddress';

type Environment = Record<string, string | undefined>;

/** What `npm run package` has written into an installed program; the environment goes before it. */
export function packagedSettings(program: string): Environment {
  // A missing file gives no settings, but one that does not hold valid JSON throws.
  const file = join(program, 'settings.json');
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
}

/** What a congregation or a tester sets up through the environment. */
export function readSettings(environment: Environment): HostSettings {
  const { QM_CONTENT_BASE, QM_ACCOUNTS_CLOSED_TO_TESTS, QM_BACK_END_HOSTS } = environment;
  const accounts = (QM_ACCOUNTS_CLOSED_TO_TESTS ?? '').toLowerCase().split(/[\s,]+/);
  return {
    contentBase: (QM_CONTENT_BASE ?? 'http://quillmeridian.localhost/content').replace(/\/+$/, ''),
    accountsClosedToTests: accounts.filter((account) => account !== ''),
    backEndHosts: QM_BACK_END_HOSTS ?? '',
    accountService: serviceAddress(environment.QM_ACCOUNT_SERVICE),
    verseService: serviceAddress(environment.QM_VERSE_SERVICE),
    searchService: serviceAddress(environment.QM_SEARCH_SERVICE),
    encyclopediaBaseUrl: (environment.QM_ENCYCLOPEDIA || ENCYCLOPEDIA_URL).replace(/\/+$/, ''),
    knowledgeBaseUrl: (environment.QM_KNOWLEDGE_BASE || KNOWLEDGE_BASE_URL).replace(/\/+$/, ''),
    supportAddress: (environment.QM_SUPPORT_ADDRESS ?? '').trim(),
    devDock: environment.QM_DEV_DOCK ?? '',
  };
}
