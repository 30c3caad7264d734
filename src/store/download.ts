/**
 * Fetches a file whole, as one array of bytes or as the chunks in which it came. Both ways ask
 * once as usual, and a second time past the cache if the end of a JSON or XML file looks cut off;
 * a second cut is an error. A failed request is not repeated: its error leaves the loop at once.
 * Each attempt has a timer of its own, so two attempts may take twice the timeout.
 */
export interface DownloadSettings {
  /** How long one request may take. */
  timeoutMs: number;
  fetchImpl: (address: string, request: RequestInit) => Promise<Response | undefined>;
}

export const DOWNLOAD_DEFAULTS: DownloadSettings = {
  timeoutMs: 45_000,
  fetchImpl: (address, request) => fetch(address, request),
};

export type Bytes = Uint8Array<ArrayBuffer>;

export function download(address: string, settings: DownloadSettings): Promise<Bytes> {
  return requestWhole(
    address,
    settings,
    async (response) => new Uint8Array(await response.arrayBuffer()),
    (bytes) => bytes,
  );
}

/** As they arrive, for who reads many megabytes piece by piece. */
export function downloadChunks(address: string): Promise<Bytes[]> {
  return requestWhole(
    address,
    DOWNLOAD_DEFAULTS,
    async ({ body }) => {
      const chunks: Bytes[] = [];
      // This settles only when the body has ended, and fails if the stream breaks, so no half list
      // is returned. A response without a body gives an empty list.
      await body?.pipeTo(new WritableStream({ write: (chunk) => void chunks.push(chunk) }));
      return chunks;
    },
    (chunks) => chunks.at(-1),
  );
}

/** What was cut off is fetched again past the browser's cache, which would keep it for a year. */
async function requestWhole<Body>(
  address: string,
  settings: DownloadSettings,
  read: (response: Response) => Promise<Body>,
  endOf: (body: Body) => Bytes | undefined,
): Promise<Body> {
  for (const options of [{}, { cache: 'reload' }] as const) {
    const body = await request(address, settings, options, read);
    if (!isCutOff(address, endOf(body))) return body;
  }
  throw new Error(`cut off: ${address}`);
}

function isCutOff(address: string, end?: Bytes): boolean {
  const [, type] = /\.(json|xml)(?:\?|$)/.exec(address) ?? [];
  // Sixteen bytes are enough, as only the last character after trimming counts: '[1,2' fails,
  // '[1,2]' passes. A character split at the start of the slice does no harm.
  const text = new TextDecoder().decode(end?.subarray(-16)).trimEnd();
  return Boolean(type && text) && !(type === 'xml' ? />$/ : /[\]}]$/).test(text);
}

async function request<Body>(
  address: string,
  { timeoutMs, fetchImpl }: DownloadSettings,
  options: RequestInit,
  read: (response: Response) => Promise<Body>,
): Promise<Body> {
  const cancel = new AbortController();
  const timer = setTimeout(() => cancel.abort(), timeoutMs);
  try {
    const response = await fetchImpl(address, { ...options, signal: cancel.signal });
    if (!response) throw new Error(`no response for ${address}`);
    if (!response.ok) throw new Error(`HTTP ${response.status} for ${address}`);
    // Without the await, the timer would be cleared before the body was read, and a failure while
    // reading would miss the catch.
    return await read(response);
  } catch (error) {
    if (!cancel.signal.aborted) throw error;
    throw new Error(`timed out after ${Math.round(timeoutMs / 1000)}s: ${address}`);
  } finally {
    clearTimeout(timer);
  }
}
