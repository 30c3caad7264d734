import { minutesValid } from '@services/account/codes';
import { setAsideIfDamaged } from '@services/account/database';
import { mailMessenger } from '@services/account/mail';
import { startAccountService } from '@services/account/service';
import type { Messenger } from '@services/account/signInRoutes';
import type { BackEnds } from '@services/backEnds/backEnds';
import type { AppWindow } from '../desktop/appWindow';
import { APP_ORIGIN } from '../desktop/browser';
import { showMessage } from '../desktop/dialogs';
import { log } from '../log';

interface OwnServiceOptions {
  folder: string;
  /** Gives the window that has asked for this address's code, once. */
  takeAskingWindow(email: string): AppWindow | undefined;
  /** Its account may have been at a service that was given up. */
  hasWork(email: string): boolean;
  backEnds?: BackEnds;
}

/** The services of a machine that was given no other; answers their address. */
export async function startOwnService(options: OwnServiceOptions): Promise<string> {
  const { folder, takeAskingWindow, hasWork, backEnds } = options;
  const inMessage: Messenger = {
    usesMail: false,
    isOnScreen: true,
    deliver(email, code, hasAccount) {
      const window = takeAskingWindow(email);
      // The service then withdraws the code, which counts against nobody.
      if (!window) throw new Error('no sign-in screen has asked for it');
      const isKnown = hasAccount || hasWork(email);
      showCode(window, { email, code, isKnown }).catch((error) =>
        log.warn('[account] no code was shown', error),
      );
    },
  };
  const messenger = mailMessenger(process.env) ?? inMessage;
  // All that this service holds is on the device too, which uploads it again.
  const aside = setAsideIfDamaged(folder);
  if (aside) log.error(`[account] the database was damaged, and is kept as ${aside}`);
  const service = { folder, messenger, pageOrigin: APP_ORIGIN, backEnds };
  return (await startAccountService(service)).address;
}

interface Code {
  email: string;
  code: string;
  isKnown: boolean;
}

async function showCode(window: AppWindow, { email, code, isKnown }: Code): Promise<void> {
  // Behind a mistyped address, one's own work would seem gone.
  const account = isKnown
    ? `The account of ${email} is kept on this computer, so no email is sent.`
    : `A new account for ${email} is made on this computer, so no email is sent. ` +
      'If you have worked here before, check the address.';
  const pressed = await showMessage(window, {
    title: `Your sign-in code is ${code}`,
    text: `${account} The code is good for ${minutesValid(code)} minutes.`,
    buttons: ['Copy the code', 'Close'],
  });
  if (pressed === 0) await window.run(`navigator.clipboard.writeText('${code}')`);
}
