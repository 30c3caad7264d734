import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Runs before each unit test file of the page, and stands in for the host's server: /content/…,
 * /data/…, /lexicon/… and /xml-v3/… are answered from what `npm run content` has built, for `fetch`
 * and for blocking reads.
 */
const FOLDER = 'build/content';

function builtFile(address: string): Buffer<ArrayBuffer> | null | undefined {
  const { pathname } = new URL(address, 'http://localhost');
  const path = /^(?:\/content)?(\/(?:data|lexicon|xml-v3)\/.*)/.exec(pathname)?.[1];
  if (!path) return undefined;
  if (!existsSync(FOLDER)) throw new Error('No content is built yet: run `npm run content`.');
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
