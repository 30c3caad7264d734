import { once } from 'node:events';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type AccountRequest, PUSH_LIMIT_BYTES, type Refusal } from '@contract/account';
import { BACK_END_ACCESS } from '../backEnds/access';
import type { BackEnds } from '../backEnds/backEnds';
import { copyEveryNight } from './backups';
import { openDatabase } from './database';
import { isFull } from './diskReserve';
import { type Fields, malformed, Refused, record } from './fields';
import { createRoutes, type RouteOptions, type Routes, signedIn } from './routes';

/** A workbench may send at 10 KB a second. */
const LONGEST_UPLOAD_MS = PUSH_LIMIT_BYTES / 10;
/** Only a caller whose token stands in the header may send more. */
const SMALL_BODY_BYTES = 100_000;
/** A conversation comes with its token in the body. */
const CONVERSATION_BYTES = 1_000_000;

export interface ServiceOptions extends RouteOptions {
  /** Where the service keeps its data. */
  folder: string;
  /** Where it keeps a copy of each night. */
  copies?: string;
  /** The loopback interface unless another is named. */
  hostname?: string;
  /** A free one unless another is named. */
  port?: number;
  /** When given, pages of any other origin are turned away. */
  pageOrigin?: string;
  /** Without them, their requests are not known here. */
  backEnds?: BackEnds;
}

export interface AccountService {
  address: string;
  stop(): Promise<void>;
}

export async function startAccountService(options: ServiceOptions): Promise<AccountService> {
  const { folder, copies, hostname = '127.0.0.1', port = 0, pageOrigin, backEnds } = options;
  const database = openDatabase(folder);
  const routes = createRoutes(database, options);
  const countStranger = limitStrangers();

  function handle(request: IncomingMessage, response: ServerResponse): Promise<object> {
    const name = `${request.method} ${request.url?.split('?')[0]}`;
    if (!backEnds || !Object.hasOwn(BACK_END_ACCESS, name)) {
      return handleRequest(routes, name, request);
    }
    const gone = new AbortController();
    response.on('close', () => gone.abort());
    const isOwn = Boolean(pageOrigin);
    const asked = { routes, backEnds, name, isOwn, countStranger };
    return askBackEnd(asked, request, gone.signal);
  }

  const server = createServer({ requestTimeout: LONGEST_UPLOAD_MS }, (request, response) => {
    const { origin } = request.headers;
    if (pageOrigin && origin && origin !== pageOrigin) response.writeHead(403).end();
    else if (request.method === 'OPTIONS') response.writeHead(204, CORS_HEADERS).end();
    else {
      handle(request, response).then(
        (body) => send(response, 200, body),
        (error) => refuse(response, error),
      );
    }
  });
  await once(server.listen(port, hostname), 'listening');
  const stopCopying = copies ? copyEveryNight(database, copies) : undefined;

  return {
    address: `http://${hostname}:${(server.address() as AddressInfo).port}`,
    async stop() {
      server.close().closeAllConnections();
      await once(server, 'close');
      backEnds?.stop();
      stopCopying?.();
      database.close();
    },
  };
}

/** No cookie opens anything here, so a page gains nothing by being allowed to ask. */
const CORS_HEADERS = {
  'access-control-allow-origin': '*',
  'access-control-allow-headers': 'authorization, content-type',
  'access-control-max-age': '7200',
};

async function handleRequest(
  { handlers, accountOf }: Routes,
  name: string,
  request: IncomingMessage,
): Promise<object> {
  if (!Object.hasOwn(handlers, name)) throw new Refused(404, 'Not found');

  const callerOf = (token: unknown) =>
    typeof token === 'string' ? signedIn(accountOf(token, name)) : undefined;
  const limit = callerOf(bearerOf(request)) ? PUSH_LIMIT_BYTES : SMALL_BODY_BYTES;
  const fields = await readFields(request, limit);
  // Asked again: the account may have been deleted while the body came.
  const caller = callerOf(tokenOf(request, fields));
  return handlers[name as AccountRequest](fields, caller);
}

/** The library is free to all, but strangers must not take the search from the members. */
const STRANGERS_SEARCHES_PER_MINUTE = 60;

/** For all strangers together: behind a web server they have one address. */
function limitStrangers(): () => void {
  let minute = 0;
  let searches = 0;
  return () => {
    const now = Math.floor(Date.now() / 60_000);
    searches = now === minute ? searches + 1 : 1;
    minute = now;
    if (searches > STRANGERS_SEARCHES_PER_MINUTE) {
      throw new Refused(429, 'Too many searches. Please sign in, or try again in a minute.');
    }
  };
}

interface BackEndRequest {
  routes: Routes;
  backEnds: BackEnds;
  name: string;
  /** The service is that of its own machine. */
  isOwn: boolean;
  countStranger(): void;
}

async function askBackEnd(
  { routes, backEnds, name, isOwn, countStranger }: BackEndRequest,
  request: IncomingMessage,
  signal: AbortSignal,
): Promise<object> {
  const bearer = bearerOf(request);
  if (bearer) signedIn(routes.accountOf(bearer));
  const fields = await readFields(request, bearer ? PUSH_LIMIT_BYTES : CONVERSATION_BYTES);
  // The page sends an empty token for a user who is signed out.
  const token = tokenOf(request, fields);
  const account = token ? signedIn(routes.accountOf(String(token))) : undefined;
  const access = BACK_END_ACCESS[name];
  const mayUseModel = isOwn || account !== undefined;
  if (access === 'member' || (access === 'model' && !mayUseModel)) signedIn(account);
  if (!isOwn && !account && request.method === 'POST') countStranger();
  const { token: _, ...rest } = fields;
  return backEnds.handle(name, rest, { account: account?.id, mayUseModel, signal });
}

function bearerOf(request: IncomingMessage): string | undefined {
  return /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
}

/** In the header or the body, but not in an address, which ends up in logs. */
function tokenOf(request: IncomingMessage, fields: Fields): unknown {
  return bearerOf(request) ?? (request.method === 'GET' ? undefined : fields.token);
}

async function readFields(request: IncomingMessage, limit: number): Promise<Fields> {
  if (request.method !== 'GET') return readBody(request, limit);
  return Object.fromEntries(new URLSearchParams(request.url?.split('?')[1]));
}

async function readBody(request: IncomingMessage, limit: number): Promise<Fields> {
  const chunks: Buffer[] = [];
  let size = 0;
  // Read to its end in any case, or the caller would see a broken connection in place of the answer.
  for await (const chunk of request) {
    size += chunk.length;
    if (size <= limit) chunks.push(chunk);
  }
  if (size > limit) throw new Refused(413, 'The request is too large.');
  try {
    return record(JSON.parse(Buffer.concat(chunks).toString()));
  } catch {
    return malformed();
  }
}

function refuse(response: ServerResponse, error: Error): void {
  if (response.destroyed) return;
  const { status, message, extra } = error instanceof Refused ? error : refusalOf(error);
  // The search's own replies name a failure by `success` and `error`.
  const failure = { ...extra, ok: false, detail: message } satisfies Refusal;
  send(response, status, { ...failure, success: false, error: message });
}

function refusalOf(error: Error): Refused {
  if (isFull(error)) {
    console.error(
      '[account-service] The disk is full. Make room on it: until then, what members write stays on their devices.',
    );
    return new Refused(507, 'The disk of the account service is full.');
  }
  console.error('[account-service]', error);
  return new Refused(500, 'The account service has failed.');
}

function send(response: ServerResponse, status: number, body: object): void {
  const headers = { 'content-type': 'application/json', 'cache-control': 'no-store' };
  response.writeHead(status, { ...CORS_HEADERS, ...headers }).end(JSON.stringify(body));
}
