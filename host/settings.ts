import type { HostSettings } from '@contract/channels';
import { ENCYCLOPEDIA_URL, KNOWLEDGE_BASE_URL } from '@contract/encyclopedia';
import { serviceAddress } from '@contract/serviceAddress';

/** What a congregation or a tester sets up through the environment. */
export function readSettings(environment: Record<string, string | undefined>): HostSettings {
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
