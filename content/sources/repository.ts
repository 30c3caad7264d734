/**
 * Downloads the archive of a module by its name into memory, and throws where the server is silent
 * or answers with an error status.
 */
const REPOSITORY = 'https://www.crosswire.org/ftpmirror/pub/sword/packages/rawzip/';
const ANSWER_WITHIN_MS = 5000;
const DOWNLOAD_WITHIN_MS = 300_000;

/** Fetches SWORD modules; a repository that did not answer once is not waited for again. */
export function swordRepository(address = REPOSITORY): (name: string) => Promise<Buffer> {
  let isReachable = true;

  async function ask(name: string): Promise<Response | undefined> {
    const silence = new AbortController();
    // Limits only the wait for the response to begin; once it has, a slow body may take up to 300
    // seconds from the start of the request.
    const timer = setTimeout(() => silence.abort(), ANSWER_WITHIN_MS);
    const signal = AbortSignal.any([silence.signal, AbortSignal.timeout(DOWNLOAD_WITHIN_MS)]);
    const response = await fetch(address + name, { signal }).catch(() => undefined);
    clearTimeout(timer);
    // A 404 still counts as reachable. Only a fetch that failed or was cut off makes the next call
    // throw without a request.
    isReachable = response !== undefined;
    return response;
  }

  return async (name) => {
    const response = isReachable ? await ask(name) : undefined;
    if (!response) throw new Error('the SWORD repository cannot be reached');
    if (!response.ok) throw new Error(`the SWORD repository answers ${response.status}`);
    return Buffer.from(await response.arrayBuffer());
  };
}
