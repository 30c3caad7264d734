import { homedir } from 'node:os';
import { join } from 'node:path';

type Environment = Record<string, string | undefined>;

export interface Profile {
  /** The user data folder of this launch: the store, the browser's storage and the log. */
  folder: string;
  /** The folder that holds the notes. */
  documents: string;
}

export function settleProfile(environment: Environment): Profile {
  const { QM_USER_DATA, QM_NO_UPDATE } = environment;
  const isTestBuild = Boolean(QM_USER_DATA) || QM_NO_UPDATE === '1';
  const usual = usualProfileFolder(environment);
  const folder = QM_USER_DATA || (QM_NO_UPDATE === '1' ? `${usual}-test` : usual);
  const documents = join(isTestBuild ? folder : homedir(), 'Documents', 'Quillmeridian');
  return { folder, documents };
}

/** Where a normal launch keeps the user's work. */
export function usualProfileFolder({ APPDATA, XDG_CONFIG_HOME }: Environment): string {
  const home = homedir();
  const applicationData = {
    win32: APPDATA || join(home, 'AppData', 'Roaming'),
    darwin: join(home, 'Library', 'Application Support'),
  }[process.platform as string];
  return join(applicationData || XDG_CONFIG_HOME || join(home, '.config'), 'quillmeridian');
}
