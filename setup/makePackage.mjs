/**
 * Makes a package: an archive that runs where it is unpacked, and the feed's entry for it, by which
 * installed copies find it and trust it.
 */
import { execFileSync } from 'node:child_process';
import { createHash, createPublicKey, sign } from 'node:crypto';
import {
  copyFileSync,
  createReadStream,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  statSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join, resolve } from 'node:path';

/** Unpacked by root, the program belongs to root, and to no user who has the same number as we. */
const OWNED_BY_ROOT =
  process.platform === 'linux' ? ['--owner=0', '--group=0'] : ['--uid=0', '--gid=0'];

const LAUNCHER = process.platform === 'win32' ? 'quillmeridian.cmd' : 'quillmeridian';

/** `parts` names the files and folders of the program, and where each is to be found here. */
export async function makePackage({
  version,
  parts,
  settings = {},
  authorities,
  feed,
  downloadPage,
  signingKey,
  folder,
}) {
  const system = `${process.platform}-${process.arch}`;
  const file = `quillmeridian-${version}-${system}.tar.gz`;
  const key = readFileSync(signingKey);
  const publicKey = createPublicKey(key).export({ type: 'spki', format: 'pem' });

  mkdirSync(folder, { recursive: true });
  const staging = mkdtempSync(join(folder, 'staging-'));
  try {
    const home = join(staging, 'quillmeridian');
    const program = join(home, 'versions', version);
    mkdirSync(program, { recursive: true });
    writeFileSync(join(home, 'current'), `${version}\n`);
    writeFileSync(join(program, 'updates.json'), JSON.stringify({ feed, publicKey, downloadPage }));
    writeFileSync(join(program, 'settings.json'), JSON.stringify(settings));
    // The launcher names it to Node.js, also when it is empty.
    writeFileSync(join(program, 'authorities.pem'), authorities ? certificatesIn(authorities) : '');
    // Nothing is copied: the archive takes what the links lead to.
    link(`setup/launcher/${LAUNCHER}`, join(home, LAUNCHER));
    for (const [name, source] of Object.entries(parts)) link(source, join(program, name));
    const tar = [...OWNED_BY_ROOT, '-czhf', join(folder, file), '-C', staging, 'quillmeridian'];
    execFileSync('tar', tar);
  } finally {
    rmSync(staging, { recursive: true });
  }

  const archive = join(folder, file);
  const { size } = statSync(archive);
  const release = JSON.stringify({ version, file, size, sha256: await checksum(archive) });
  const signature = sign(null, Buffer.from(release), key).toString('base64');
  writeFileSync(join(folder, `${system}.json`), JSON.stringify({ release, signature }));
  copyFileSync('setup/download.html', join(folder, 'download.html'));
  return archive;
}

/** Everybody downloads them, and the same file may hold a private key. */
export function certificatesIn(file) {
  const certificates = /-----BEGIN CERTIFICATE-----.+?-----END CERTIFICATE-----\n?/gs;
  return readFileSync(file, 'utf8').match(certificates)?.join('') ?? '';
}

function link(source, path) {
  mkdirSync(dirname(path), { recursive: true });
  symlinkSync(resolve(source), path, 'junction');
}

async function checksum(file) {
  const hash = createHash('sha256');
  for await (const chunk of createReadStream(file)) hash.update(chunk);
  return hash.digest('hex');
}
