import { CODE_MINUTES } from '@services/account/accounts';
import { mailMessenger } from '@services/account/mail';
import type { Messenger } from '@services/account/routes';
import { startAccountService } from '@services/account/service';
import type { AppWindow } from '../desktop/appWindow';
import { APP_ORIGIN } from '../desktop/browser';
import { showMessage } from '../desktop/dialogs';

/** The account service of a machine that was given no other; answers its address. */
export async function startOwnService(
  folder: string,
  askingWindow: () => AppWindow,
): Promise<string> {
  const inMessage: Messenger = {
    usesMail: false,
    deliver: (email, code) => void showCode(askingWindow(), email, code).catch(() => {}),
  };
  const messenger = mailMessenger(process.env) ?? inMessage;
  const { address } = await startAccountService({ folder, messenger, pageOrigin: APP_ORIGIN });
  return address;
}

async function showCode(window: AppWindow, email: string, code: string): Promise<void> {
  const pressed = await showMessage(window, {
    title: `Your sign-in code is ${code}`,
    text:
      `The account of ${email} is kept on this computer, so no email is sent. ` +
      `The code is good for ${CODE_MINUTES} minutes.`,
    buttons: ['Copy the code', 'Close'],
  });
  if (pressed === 0) await window.run(`navigator.clipboard.writeText('${code}')`);
}
