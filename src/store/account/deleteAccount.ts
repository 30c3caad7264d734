import { normalEmail, type Refusal, sendToService } from '@contract/account';
import { emit } from '@contract/events';
import { failedTo } from '@/utils/errorReports';
import { kvStore } from '../kvStore';
import { replyErrorText } from './backEnd';
import { backendBaseUrl } from './backendBaseUrl';
import { ownedBySignedIn } from './owner';
import { clearSession, lastToken, readSession } from './session';
import { hasRefusedWork } from './signIn';

const FAILED = 'Deletion failed. Please try again or contact support.';
const SHUT_OUT =
  'The account service no longer lets you in. If it still holds your account, only your congregation can delete it there.';
const ADMINISTERS = 'This account administers a congregation.';

/**
 * Has the account service delete the account, then removes what this device keeps of it and signs
 * out. Gives a warning, with nothing deleted, when the user must first confirm it.
 */
export async function deleteAccount(isConfirmed: boolean): Promise<string | null> {
  const token = (await lastToken()) ?? undefined;
  const fields = { confirm_congregation: isConfirmed };
  const reply = await sendToService(await backendBaseUrl(), 'POST /delete-account', fields, token);
  const email = normalEmail(readSession()?.email ?? '');
  // Who was removed, or has signed out since, may still take the work off this device.
  const isShutOut = reply.status === 401 && (await hasRefusedWork(email));
  if (isShutOut && !isConfirmed) return SHUT_OUT;
  if (!reply.ok && !isShutOut) {
    const refusal: Partial<Refusal> | null = await reply
      .clone()
      .json()
      .catch(failedTo('delete the account', null));
    const detail = await replyErrorText(reply);
    if (reply.status === 409 && refusal?.congregation) return detail ?? ADMINISTERS;
    throw new Error(detail ?? FAILED);
  }
  const problems = await removeLocalData(email);
  if (problems.length > 0) console.warn('[delete-account] local wipe issues:', problems);
  emit('qm-signout');
  return null;
}

/** Another account's data stays, though this one's user was let in to it. */
async function removeLocalData(email: string): Promise<string[]> {
  const isOwn = ownedBySignedIn();
  // No window may take the data back for the session while it goes.
  clearSession();
  try {
    const host = globalThis.quillmeridianHost;
    if (host) return await host.invoke('account-delete', { email });
    await (await import('./browserStash')).removeStash(email);
    return isOwn ? kvStore.clearAll().errors : [];
  } catch (error) {
    return [`store: ${(error as Error).message}`];
  }
}
