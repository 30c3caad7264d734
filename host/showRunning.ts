import { existsSync } from 'node:fs';
import { notifyProfileOwner } from './desktop/singleInstance';
import { resolveProfile } from './profile';

/** For `npm start`: true when an application has this launch's profile, and now comes forward. */
export async function showRunning(): Promise<boolean> {
  const { folder } = resolveProfile(process.env);
  return existsSync(folder) && notifyProfileOwner(folder);
}
