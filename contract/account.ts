import { packInSteps } from './wire';

/**
 * What the workbench and the account service say to each other. Bodies are JSON; a refusal has a
 * status outside the success range and a `Refusal` as its body. 401 means: this token opens nothing.
 */
export interface AccountRequests {
  'POST /request-login-code': {
    request: { email: string };
    response: {
      ok: true;
      /** False where the service has no mail server and shows the code by other means. */
      mailed: boolean;
      /** The length of the code: the long one while somebody is guessing at the address. */
      digits?: number;
      /** The mail server has not taken the mail yet, and may never do so. */
      is_slow?: boolean;
      /** Too many codes were asked for: no new one was sent, and the last one is still good. */
      sent_earlier?: boolean;
    };
  };
  'POST /verify-code': {
    request: { email: string; code: string; client_version: string; client_platform: string };
    response: { token: string };
  };
  /** Revokes the token; the account's other devices stay signed in. */
  'POST /sign-out': { request: { token: string }; response: { ok: true } };

  /** Whose the token is. */
  'GET /account': { request: Record<string, never>; response: { email: string } };

  'POST /kv/push': { request: Push & { items: KvItem[] }; response: Pushed };
  'GET /kv/pull': { request: Since; response: PullPage & { items: KvItem[] } };
  'POST /notes/push': { request: Push & { notes: OutgoingNote[] }; response: Pushed };
  'GET /notes/pull': { request: Since; response: PullPage & { notes: IncomingNote[] } };
  /** The text of one note; null when the account has none. */
  'POST /notes/read': { request: { path: string }; response: { ok: true; content: string | null } };

  /**
   * Names the pictures that the notes show: which of them the account lacks, and how many bytes it
   * would still take. One that nobody names for a month is dropped.
   */
  'POST /pictures/check': {
    request: { names: string[] };
    response: { ok: true; missing: string[]; room: number };
  };
  /** The picture in base64. */
  'POST /pictures/add': {
    request: { name: string; data: string };
    response: { ok: true } | { ok: false; reason: 'no room' };
  };
  /** Null when the account has none of this name. */
  'POST /pictures/read': { request: { name: string }; response: { ok: true; data: string | null } };

  /** An administrator is first answered 409, with `congregation` set. */
  'POST /delete-account': { request: { confirm_congregation: boolean }; response: { ok: true } };

  /** Reads the policy, or saves it when both fields are given. For administrators. */
  'POST /org/web-policy': {
    request: { enabled?: boolean; allowlist?: string[] };
    response: OrgWebPolicy;
  };
  'POST /org/member-web-restricted': {
    request: { email: string; restricted: boolean };
    response: { ok: true };
  };
  'GET /web-policy': { request: { client_platform: string }; response: WebPolicy };
}

export const CODE_DIGITS = 6;
export const LONG_CODE_DIGITS = 16;

export type AccountRequest = keyof AccountRequests;
export type RequestOf<R extends AccountRequest> = AccountRequests[R]['request'];
export type ResponseOf<R extends AccountRequest> = AccountRequests[R]['response'];

export interface Refusal {
  ok: false;
  /** Meant for the user. */
  detail: string;
  congregation?: true;
}

export interface KvItem {
  key: string;
  /** null for a key that was removed. */
  value: string | null;
}

/** The path is relative to the notes folder, with "/" between folders. */
export type OutgoingNote =
  | { path: string; op: 'put'; content: string; modified?: number }
  /** A renamed note is deleted under its old name, and says its new one. */
  | { path: string; op: 'del'; movedTo?: string };

export type IncomingNote = OutgoingNote & { device: string };

export interface Push {
  device: string;
  /**
   * The cursor up to which the device has pulled. If anything has changed after it, nothing is
   * taken: no device writes over what it has not seen.
   */
  since?: string;
  /** By this the device can ask after a push whose answer it never got. */
  id?: string;
}

/** With `since`, the cursor that now lies behind the device's own changes. */
export type Pushed = { ok: true; cursor?: string } | { ok: false; reason: 'behind' };

export interface Since {
  v: '2';
  /** The cursor of the last page; empty for the start. */
  since: string;
  /** The last `head` that the device was given. */
  head?: string;
  /** The id of a push that was never answered. */
  push?: string;
}

/** The newest state of whatever changed after a cursor, oldest change first. */
export interface PullPage {
  ok: true;
  cursor: string;
  /** The cursor behind the newest change of all. */
  head: string;
  /** A page ends at `PULL_PAGE_ITEMS`, or sooner when it has grown to a few MB. */
  more: boolean;
  /** The push that was asked after had been taken. */
  landed?: true;
  /** `since` or `head` is of another history (account, service, backup); this is the first page. */
  restarted?: true;
}

export const PULL_PAGE_ITEMS = 500;
/** The largest body of a push; a larger one is answered 413. */
export const PUSH_LIMIT_BYTES = 32_000_000;

export interface OrgWebPolicy {
  enabled: boolean;
  allowlist: string[];
  /** The addresses of the members who may open approved sites only. */
  restricted: string[];
  members: string[];
}

export interface WebPolicy {
  blocklist: string[];
  trusted: { domain: string; label: string }[];
  /** null when this user is not held to approved sites. */
  allowlist: string[] | null;
}

export const NO_ANSWER = 'The account service does not answer';
const LONGEST_WAIT_MS = 60_000;

/**
 * Sends one request. Where there is no way to the service, or it stays silent, the rejection says so to the
 * user.
 */
export async function sendToService<R extends AccountRequest>(
  ...request: Parameters<typeof send<R>>
): Promise<Response> {
  try {
    return await send(...request);
  } catch (error) {
    if ((error as Error).name === 'TimeoutError') throw new Error(NO_ANSWER, { cause: error });
    // So `fetch` tells every failure of the network; one that was given up has another name.
    if (!(error instanceof TypeError)) throw error;
    // Ignored: without the host's answer, it is out of reach.
    const fault = await globalThis.quillmeridianHost?.invoke('certificate-fault').catch(() => '');
    throw new TypeError(fault || outOfReach(), { cause: error });
  }
}

/** With its address, which may be mistyped. The service of this machine alone has none to tell. */
export function outOfReach(): string {
  const address = globalThis.quillmeridianHost?.settings?.accountService;
  return `The account service cannot be reached${address ? ` at ${address}` : ''}`;
}

/** The fields are the query of a GET or the body of a POST. */
async function send<R extends AccountRequest>(
  address: string,
  request: R,
  fields: RequestOf<R>,
  token?: string,
  signal = AbortSignal.timeout(LONGEST_WAIT_MS),
): Promise<Response> {
  const [method, path] = request.split(' ');
  const headers = {
    'Content-Type': 'application/json',
    ...(token ? { Authorization: `Bearer ${token}` } : {}),
  };
  if (method === 'GET') {
    return fetch(`${address}${path}?${new URLSearchParams(Object.entries(fields))}`, {
      headers,
      signal,
    });
  }
  return fetch(`${address}${path}`, {
    method,
    headers,
    signal,
    body: await packInSteps({ token, ...fields }),
  });
}

/** Addresses are compared in this form. */
export function normalEmail(email: string): string {
  return email.trim().toLowerCase();
}
