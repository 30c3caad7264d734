import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, renameSync, rmSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { workFolder } from '../workFolder';

const PACKAGE = 'bibledit-cloud-data';
const DATA_IN_PACKAGE = 'usr/share/bibledit-cloud';
const IMPATIENT = ['-qq', '-o', 'Acquire::Retries=0', '-o', 'Acquire::http::Timeout=5'];

/** Takes files out of the Debian package, which is downloaded once and never installed. */
export function debianPackage(cache: string, say: (line: string) => void) {
  const folder = resolve(cache, PACKAGE);
  let wasTried = false;

  return (paths: string[]): string => {
    const missing = () => paths.filter((path) => !existsSync(join(folder, path)));
    if (!wasTried && missing().length > 0) {
      wasTried = true;
      say(`Fetching the Debian package ${PACKAGE}…`);
      unpack(missing(), folder);
    }
    if (missing().length > 0) throw new Error(`the Debian package ${PACKAGE} cannot be had`);
    return folder;
  };
}

function unpack(paths: string[], folder: string): void {
  const work = workFolder(folder);
  const archive = download(work);
  if (archive && run(work, 'dpkg-deb', '--extract', archive, '.')) {
    for (const path of paths) {
      mkdirSync(dirname(join(folder, path)), { recursive: true });
      renameSync(join(work, DATA_IN_PACKAGE, path), join(folder, path));
    }
  }
  rmSync(work, { recursive: true });
}

function download(work: string): string | undefined {
  const apt = (...words: string[]) => run(work, 'apt-get', ...IMPATIENT, ...words);
  if (!apt('download', PACKAGE)) {
    // The machine's package lists may be old or absent; lists of our own leave them as they are.
    mkdirSync(join(work, 'lists', 'partial'), { recursive: true });
    const ownLists = ['-o', `Dir::State::Lists=${work}/lists`, '-o', `Dir::Cache=${work}`];
    if (!apt(...ownLists, 'update') || !apt(...ownLists, 'download', PACKAGE)) return undefined;
  }
  return readdirSync(work).find((name) => name.endsWith('.deb'));
}

function run(cwd: string, program: string, ...words: string[]): boolean {
  return spawnSync(program, words, { cwd, stdio: 'ignore' }).status === 0;
}
