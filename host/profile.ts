import { mkdir, mkdtemp, rmdir } from 'node:fs/promises';
import { homedir } from 'node:os';
import { join } from 'node:path';

type Environment = Record<string, string | undefined>;

export interface Profile {
  /** The user data folder of this launch: the store, the browser's storage and the log. */
  folder: string;
  /** The folder that holds the notes. */
  documents: string;
}

export function resolveProfile(environment: Environment): Profile {
  const { QM_USER_DATA, QM_NO_UPDATE } = environment;
  const isTestBuild = Boolean(QM_USER_DATA) || QM_NO_UPDATE === '1';
  const usual = usualProfileFolder(environment);
  const folder = QM_USER_DATA || (QM_NO_UPDATE === '1' ? `${usual}-test` : usual);
  const documents = join(isTestBuild ? folder : homedir(), 'Documents', 'Quillmeridian');
  return { folder, documents };
}

/** Makes the profile's folders. In one that it cannot write, the browser ends without saying why. */
export async function ensureWritable(profileFolder: string): Promise<void> {
  for (const folder of [profileFolder, join(profileFolder, 'browser')]) {
    try {
      await mkdir(folder, { recursive: true });
      await rmdir(await mkdtemp(join(folder, '.write-test-')));
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException;
      throw new Error(
        `Quillmeridian cannot write to the folder ${folder} (${code}). Make it writable, or name another in QM_USER_DATA.`,
      );
    }
  }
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
