import { normalEmail, type Refusal } from '@contract/account';
import { siteOf } from '@contract/sitePolicy';

/** A request that is turned down, with words for the user. */
export class Refused extends Error {
  constructor(
    readonly status: number,
    detail: string,
    readonly extra: Partial<Refusal> = {},
  ) {
    super(detail);
  }
}

/** What a caller sent: nothing in it is trusted before one of the readers below has seen it. */
export type Fields = Record<string, unknown>;

/**
 * One plain address, with nothing that a mail program could read as a name, a second one or a whole domain.
 * Mail to "eve%elsewhere.org@example.org" or "elsewhere.org!eve@example.org" may go on to Eve elsewhere.
 */
const ADDRESS = /^(?!\*@)[\p{L}\p{N}.#$&'*+/=?^_`{|}~-]+@[\p{L}\p{N}-]+(\.[\p{L}\p{N}-]+)*$/u;
const LONGEST_ADDRESS = 254;

export function isEmail(address: string): boolean {
  return address.length <= LONGEST_ADDRESS && ADDRESS.test(address);
}

export function email(value: unknown): string {
  const address = typeof value === 'string' ? normalEmail(value) : '';
  if (isEmail(address)) return address;
  throw new Refused(422, 'That does not look like an email address.');
}

export function text(value: unknown): string {
  return typeof value === 'string' ? value : malformed();
}

export function site(value: unknown): string {
  const written = text(value);
  const host = siteOf(written);
  if (host) return host;
  throw new Refused(422, `"${written}" is not the address of a web site.`);
}

export function flag(value: unknown): boolean {
  return typeof value === 'boolean' ? value : malformed();
}

export function list(value: unknown): unknown[] {
  return Array.isArray(value) ? value : malformed();
}

export function record(value: unknown): Fields {
  return typeof value === 'object' && value !== null ? (value as Fields) : malformed();
}

export function malformed(): never {
  throw new Refused(400, 'The request is not in the expected form.');
}
