import { isAssistantRequest } from '@contract/testMode';
import { readSession } from '@/store/account/session';

type Fetch = typeof fetch & { refusesLiveAi?: true };

interface TestRun {
  testMode: boolean;
  /** Of the stored sign-in, if there is one. */
  email: string | null;
}

/** Why a request must not go out, or null when it may. */
export function aiGuardMessage(
  request: string | URL | { url: string },
  { testMode, email }: TestRun,
): string | null {
  if (!testMode) return null;
  const { backEndHosts = '', accountsClosedToTests = [] } =
    globalThis.quillmeridianHost?.settings ?? {};
  const address = typeof request === 'object' && 'url' in request ? request.url : String(request);
  if (!isAssistantRequest(address, backEndHosts)) return null;

  const refusal = `AI call refused in test mode: mocks only, no live AI calls (${request})`;
  return email && accountsClosedToTests.includes(email.toLowerCase())
    ? `${refusal} (session ${email} is an account tests must never use)`
    : refusal;
}

/** Keeps test runs from calling the live assistant or search: those requests fail unsent. */
export function installAiGuard(): void {
  const send: Fetch | undefined = globalThis.fetch;
  if (!send || send.refusesLiveAi) return;

  const aiGuard: Fetch = async (request, options) => {
    const refusal = aiGuardMessage(request, {
      testMode: globalThis.__QM_TEST_MODE === true,
      email: readSession()?.email ?? null,
    });
    if (refusal === null) return send(request, options);
    console.error(`[aiGuard] ${refusal}`);
    throw new Error(refusal);
  };
  aiGuard.refusesLiveAi = true;
  globalThis.fetch = aiGuard;
}
