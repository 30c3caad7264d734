import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { readModelSettings } from '../assistant/modelSettings';
import { backEndsInThread } from '../backEnds/thread';
import { sqliteCode } from '../sqlite';
import { administrate } from './administration';
import { checkDatabase } from './backups';
import { databaseIn, openDatabase } from './database';
import { mailMessenger } from './mail';
import { checkMembers } from './members';
import { startAccountService } from './service';
import { readDataFolder, readLists } from './settings';
import type { Messenger } from './signInRoutes';

const environment = process.env;
const folder = readDataFolder(environment);
const copies = join(folder, 'copies');

/** Without a mail server, whoever runs the service passes the codes on. */
const byHand: Messenger = {
  usesMail: false,
  deliver: (email, code) => console.log(`The sign-in code for ${email} is ${code}`),
};

async function start(): Promise<void> {
  checkDatabase(folder, copies);
  const lists = readLists(environment);
  const messenger = mailMessenger(environment) ?? byHand;
  const contentFolder = fileURLToPath(new URL('../content', import.meta.url));
  const port = Number(environment.QM_SERVICE_PORT || 8750);
  if (!Number.isInteger(port) || port < 1 || port > 65_535)
    throw new Error(`QM_SERVICE_PORT is "${environment.QM_SERVICE_PORT}", which is no port`);
  const service = await startAccountService({
    folder,
    copies,
    hostname: environment.QM_SERVICE_HOST || undefined,
    port,
    messenger,
    ...lists,
    backEnds: backEndsInThread(new URL('backEndWorker.js', import.meta.url), {
      contentFolder,
      model: readModelSettings(environment),
    }),
  }).catch((error: NodeJS.ErrnoException) => {
    if (error.code === 'EADDRINUSE')
      throw new Error(`Another program uses port ${port}: set QM_SERVICE_PORT to a free one`);
    if (error.code === 'EACCES')
      throw new Error(
        `The service may not use port ${port}: set QM_SERVICE_PORT to one above 1023`,
      );
    if (['ENOTFOUND', 'EADDRNOTAVAIL', 'EAI_AGAIN'].includes(error.code ?? ''))
      throw new Error(
        `QM_SERVICE_HOST is "${environment.QM_SERVICE_HOST}", no address of this machine`,
      );
    throw error;
  });
  const database = openDatabase(folder);
  for (const complaint of checkMembers(database, lists)) console.error(complaint);
  database.close();
  for (const signal of ['SIGINT', 'SIGTERM']) {
    // The content build would keep the program running.
    process.once(signal, () => service.stop().then(() => process.exit()));
  }

  console.log(`The account service listens at ${service.address} and keeps its data in ${folder}`);
  const domains = lists.members.filter((it) => it.startsWith('@')).join(', ');
  if (domains || lists.members.length === 0)
    console.log(
      `QM_MEMBERS names ${domains || 'nobody'}: whoever has an email address ${domains && 'there '}can have an account here.`,
    );
  messenger.check?.().catch((error: Error) => {
    console.error(`QM_SMTP_URL: no sign-in code can be sent now. ${error.message}`);
  });
  if (!messenger.usesMail) console.log('QM_SMTP_URL is not set: sign-in codes will be shown here.');
}

const words = process.argv.slice(2);
try {
  if (words.length > 0) console.log(await administrate(folder, words));
  else await start();
} catch (error) {
  // The database's own errors don't say where it lies, nor that its disk may be full.
  const isOfDatabase = sqliteCode(error) !== undefined;
  const about = isOfDatabase ? `${databaseIn(folder)} cannot be used. Is its disk full? ` : '';
  console.error(about + (error as Error).message);
  process.exit(1);
}
