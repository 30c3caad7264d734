import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Runs before each unit test file of the page, and stands in for the host's server: /content/…,
 * /data/…, /lexicon/… and /xml-v3/… are answered from the built content, for `fetch` and for blocking
 * reads. Most tests never ask, and need not wait until it is built.
 */
const FOLDER = 'build/content';

function builtFile(address: string): Buffer<ArrayBuffer> | null | undefined {
  const { pathname } = new URL(address, 'http://localhost');
  const path = /^(?:\/content)?(\/(?:data|lexicon|xml-v3)\/.*)/.exec(pathname)?.[1];
  if (!path) return undefined;
  if (!process.env.QM_CONTENT_IS_BUILT) {
    execFileSync(process.execPath, ['setup/content.mjs'], { stdio: 'inherit' });
    process.env.QM_CONTENT_IS_BUILT = '1';
  }
  return existsSync(join(FOLDER, path)) ? readFileSync(join(FOLDER, path)) : null;
}

const fetchElsewhere = globalThis.fetch;
globalThis.fetch = async (address, request) => {
  const file = builtFile(String(address));
  if (file === undefined) return fetchElsewhere(address, request);
  return new Response(file, { status: file ? 200 : 404 });
};

class BlockingRequest {
  status = 0;
  responseText = '';
  #address = '';

  open(_method: string, address: string): void {
    this.#address = address;
  }

  send(): void {
    const file = builtFile(this.#address);
    this.status = file ? 200 : 404;
    this.responseText = file?.toString() ?? '';
  }
}
Object.assign(globalThis, { XMLHttpRequest: BlockingRequest });
