import { setTimeout as sleep } from 'node:timers/promises';
import { LONG_CODE_DIGITS } from '@contract/account';
import type { Database } from '../sqlite';
import { openAccounts } from './accounts';
import { HOUR_MS, openCodes } from './codes';
import { email, type Fields, Refused, text } from './fields';
import { type MemberOptions, openMembers } from './members';

/** Beyond this only known addresses get codes: the service must not be of use for mailing strangers. */
const ALL_CODES_PER_HOUR = 300;

const ANSWERED_WITHIN_MS = 20_000;

/** Brings a sign-in code to the person who asked for it. */
export interface Messenger {
  usesMail: boolean;
  /** The person sits before this computer, and is shown the code. */
  isOnScreen?: boolean;
  deliver(email: string, code: string, hasAccount: boolean): void | Promise<void>;
  /** Fails where no code could be delivered now. */
  check?(): Promise<void>;
}

export interface SignInOptions extends MemberOptions {
  messenger: Messenger;
}

export function signInRoutes(database: Database, options: SignInOptions) {
  const { messenger } = options;
  const accounts = openAccounts(database);
  const codes = openCodes(database);

  const members = openMembers(database, options);
  let warnedAt = 0;

  const isKnown = (address: string) =>
    accounts.withEmail(address) !== undefined || members.isListed(address);

  /** Mail to "anna+1@…" reaches Anna: by a new one she would be back after she was removed. */
  const isSecondAddress = (address: string) =>
    Boolean(options.members?.length) && address.includes('+') && !isKnown(address);

  function admittedAddress(fields: Fields): string {
    const address = email(fields.email);
    if (members.isMember(address) && !isSecondAddress(address)) return address;
    throw new Refused(403, 'This address has no account here. Ask your congregation to add it.');
  }

  /** False where it is not known yet whether the code goes out. */
  async function deliver(address: string, code: string): Promise<boolean> {
    const delivery = (async () => {
      try {
        await messenger.deliver(address, code, accounts.withEmail(address) !== undefined);
      } catch (error) {
        codes.withdraw(address, code);
        console.error('[account-service] a code was not sent:', (error as Error).message);
        throw new Refused(502, 'Could not send login code. Please try again.');
      }
      return true;
    })();
    // A mail server may take its time, and the code is to be typed once it comes.
    return Promise.race([delivery, sleep(ANSWERED_WITHIN_MS, false, { ref: false })]);
  }

  /** Once an hour: who sends the flood could fill the log too. */
  function warnOfFlood(): void {
    if (Date.now() - warnedAt < HOUR_MS) return;
    warnedAt = Date.now();
    console.warn(
      `[account-service] ${ALL_CODES_PER_HOUR} codes were asked for within the hour: addresses without an account, or a line of their own in QM_MEMBERS, get none until then`,
    );
  }

  return {
    async 'POST /request-login-code'(fields: Fields) {
      const address = admittedAddress(fields);
      if (!isKnown(address) && codes.countOfLastHour() >= ALL_CODES_PER_HOUR) {
        warnOfFlood();
        throw new Refused(429, 'Too many sign-in attempts. Please try again later.');
      }
      const code = codes.issue(address, !messenger.isOnScreen);
      const is_slow = code !== null && !(await deliver(address, code));
      const digits = code?.length ?? LONG_CODE_DIGITS;
      return {
        ok: true as const,
        mailed: messenger.usesMail,
        digits,
        is_slow,
        sent_earlier: !code,
      };
    },
    'POST /verify-code'(fields: Fields) {
      const address = admittedAddress(fields);
      if (codes.redeem(address, text(fields.code))) return { token: accounts.issueToken(address) };
      throw new Refused(
        400,
        'That code is wrong, has run out or was mistyped too often. Check it, or ask for a new one.',
      );
    },
    'POST /sign-out'(fields: Fields) {
      accounts.revokeToken(text(fields.token));
      return { ok: true as const };
    },
  };
}
