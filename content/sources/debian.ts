import { execFile } from 'node:child_process';
import { mkdirSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { promisify } from 'node:util';

const APT_OPTIONS = ['-qq', '-o', 'Acquire::Retries=0', '-o', 'Acquire::http::Timeout=5'];

/** Downloads a Debian package and unpacks it into an empty folder. Nothing is installed. */
export async function unpackDebianPackage(
  name: string,
  folder: string,
  signal?: AbortSignal,
): Promise<void> {
  const run = (program: string, ...words: string[]) =>
    promisify(execFile)(program, words, { cwd: folder, signal }).then(
      () => true,
      ({ code }) => {
        if (code !== 'ENOENT') return false;
        throw new Error(`the package ${name} is for Debian and its relatives only`);
      },
    );
  const apt = (...words: string[]) => run('apt-get', ...APT_OPTIONS, ...words);

  if (!(await apt('download', name))) {
    // The machine's package lists may be old or absent; lists of our own leave them as they are.
    mkdirSync(join(folder, 'lists', 'partial'), { recursive: true });
    const ownLists = ['-o', `Dir::State::Lists=${folder}/lists`, '-o', `Dir::Cache=${folder}`];
    if (await apt(...ownLists, 'update')) await apt(...ownLists, 'download', name);
  }
  const archive = readdirSync(folder).find((file) => file.endsWith('.deb'));
  if (!archive || !(await run('dpkg-deb', '--extract', archive, '.'))) {
    throw new Error(`the Debian package ${name} cannot be had`);
  }
}
