import type { AccountRequest, IncomingNote, Push, ResponseOf } from '@contract/account';
import { readTime } from '@core/readTime';
import type { Database } from '../sqlite';
import { type Account, openAccounts } from './accounts';
import { type ChangeLog, type Entry, openChangeLog, type StoredEntry } from './changeLog';
import { openCongregation } from './congregation';
import { email, type Fields, flag, list, Refused, record, site, text } from './fields';
import { openMembers } from './members';
import { openPictures, pictureName } from './pictures';
import { type SignInOptions, signInRoutes } from './signInRoutes';

export interface RouteOptions extends SignInOptions {
  /** Sites that no member's Web Viewer opens. */
  blockedSites?: string[];
}

type Route<R extends AccountRequest> = (
  fields: Fields,
  caller: Account | undefined,
) => ResponseOf<R> | Promise<ResponseOf<R>>;

export interface Routes {
  accountOf(token: string, request?: string): Account | undefined;
  handlers: { [R in AccountRequest]: Route<R> };
}

/** What is left to somebody who is no longer a member. */
const OPEN_TO_ALL_ACCOUNTS = ['POST /sign-out', 'POST /delete-account'];

export function createRoutes(database: Database, options: RouteOptions): Routes {
  const { administrators = [], blockedSites = [] } = options;
  const accounts = openAccounts(database);
  const { isMember } = openMembers(database, options);
  const congregation = openCongregation(database, isMember);
  const keys = openChangeLog(database, 'kv');
  const notes = openChangeLog(database, 'notes');
  const pictures = openPictures(database);

  function checkAdministrator(caller: Account | undefined): void {
    if (administrators.includes(signedIn(caller).email)) return;
    throw new Refused(403, 'Only an administrator of the congregation can do this.');
  }

  function accountOf(token: string, request = ''): Account | undefined {
    const account = accounts.accountOf(token);
    if (!account || OPEN_TO_ALL_ACCOUNTS.includes(request)) return account;
    return isMember(account.email) ? account : undefined;
  }

  const handlers: Routes['handlers'] = {
    ...signInRoutes(database, options),

    'GET /account': (_, caller) => ({ email: signedIn(caller).email }),

    'POST /kv/push'(fields, caller) {
      return keys.push(signedIn(caller), pushOf(fields), list(fields.items).map(entryOfKey));
    },
    'GET /kv/pull'(fields, caller) {
      const { entries, ...page } = pageOf(keys, fields, caller);
      return { ...page, items: entries.map(({ name, text }) => ({ key: name, value: text })) };
    },
    'POST /notes/push'(fields, caller) {
      return notes.push(signedIn(caller), pushOf(fields), list(fields.notes).map(entryOfNote));
    },
    'GET /notes/pull'(fields, caller) {
      const { entries, ...page } = pageOf(notes, fields, caller);
      return { ...page, notes: entries.map(noteOfEntry) };
    },
    'POST /notes/read': ({ path }, caller) => ({
      ok: true,
      content: notes.textOf(signedIn(caller), text(path)),
    }),

    'POST /pictures/check'({ names }, caller) {
      return { ok: true, ...pictures.check(signedIn(caller), list(names).map(pictureName)) };
    },
    'POST /pictures/add'({ name, data }, caller) {
      const bytes = Buffer.from(text(data), 'base64');
      const isAdded = pictures.add(signedIn(caller), pictureName(name), bytes);
      return isAdded ? { ok: true } : { ok: false, reason: 'no room' };
    },
    'POST /pictures/read'({ name }, caller) {
      const bytes = pictures.read(signedIn(caller), pictureName(name));
      return { ok: true, data: bytes?.toString('base64') ?? null };
    },

    'POST /delete-account'(fields, caller) {
      const account = signedIn(caller);
      if (administrators.includes(account.email) && fields.confirm_congregation !== true) {
        const detail = 'This account administers a congregation, whose web policy stays in force.';
        throw new Refused(409, detail, { congregation: true });
      }
      accounts.remove(account);
      return { ok: true };
    },

    'POST /org/web-policy'({ enabled, allowlist }, caller) {
      checkAdministrator(caller);
      const isSaving = enabled !== undefined || allowlist !== undefined;
      if (isSaving) congregation.savePolicy(flag(enabled), list(allowlist).map(site));
      return congregation.policy();
    },
    'POST /org/member-web-restricted'(fields, caller) {
      checkAdministrator(caller);
      if (congregation.restrict(email(fields.email), flag(fields.restricted))) return { ok: true };
      throw new Refused(404, 'The congregation has no member with that address.');
    },
    'GET /web-policy': (_, caller) => ({
      blocklist: blockedSites,
      trusted: [],
      allowlist: caller ? congregation.allowlistOf(caller.email) : null,
    }),
  };
  return { accountOf, handlers };
}

export function signedIn(caller: Account | undefined): Account {
  if (caller) return caller;
  throw new Refused(401, 'Please sign in again.');
}

function pushOf({ device, since, id }: Fields): Push {
  return {
    device: text(device),
    since: since === undefined ? since : text(since),
    id: text(id ?? ''),
  };
}

function pageOf(log: ChangeLog, { since, head, push }: Fields, caller: Account | undefined) {
  const query = { since: text(since ?? ''), head: text(head ?? ''), push: text(push ?? '') };
  return log.pull(signedIn(caller), query);
}

function entryOfKey(item: unknown): Entry {
  const { key, value } = record(item);
  return { name: text(key), text: value === null ? null : text(value) };
}

function entryOfNote(note: unknown): Entry {
  const { path, op, content, modified, movedTo } = record(note);
  const name = text(path);
  if (op === 'del')
    return { name, text: null, movedTo: movedTo === undefined ? null : text(movedTo) };
  return { name, text: text(content), modified: readTime(modified) ?? null };
}

function noteOfEntry(entry: StoredEntry): IncomingNote {
  const { name: path, text: content, device, modified, movedTo } = entry;
  if (content === null) return { path, op: 'del', device, ...(movedTo && { movedTo }) };
  return { path, op: 'put', content, device, ...(modified && { modified }) };
}
