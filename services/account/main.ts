import { homedir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { readModelSettings } from '../assistant/modelSettings';
import { backEndsInThread } from '../backEnds/thread';
import { mailMessenger } from './mail';
import { startAccountService } from './service';
import type { Messenger } from './signInRoutes';

const environment = process.env;
const listed = (setting = '') =>
  setting
    .toLowerCase()
    .split(/[\s,]+/)
    .filter(Boolean);

/** Without a mail server, whoever runs the service passes the codes on. */
const byHand: Messenger = {
  usesMail: false,
  deliver: (email, code) => console.log(`The sign-in code for ${email} is ${code}`),
};

const folder = environment.QM_SERVICE_DATA || join(homedir(), 'quillmeridian-accounts');
const messenger = mailMessenger(environment) ?? byHand;
const contentFolder = fileURLToPath(new URL('../content', import.meta.url));
const service = await startAccountService({
  folder,
  hostname: environment.QM_SERVICE_HOST || undefined,
  port: Number(environment.QM_SERVICE_PORT || 8750),
  messenger,
  administrators: listed(environment.QM_ADMINISTRATORS),
  members: listed(environment.QM_MEMBERS),
  blockedSites: listed(environment.QM_BLOCKED_SITES),
  backEnds: backEndsInThread(new URL('backEndWorker.js', import.meta.url), {
    contentFolder,
    model: readModelSettings(environment),
  }),
});
for (const signal of ['SIGINT', 'SIGTERM']) {
  // The content build would keep the program running.
  process.once(signal, () => service.stop().then(() => process.exit()));
}

console.log(`The account service listens at ${service.address} and keeps its data in ${folder}`);
if (!messenger.usesMail) console.log('QM_SMTP_URL is not set: sign-in codes will be shown here.');
