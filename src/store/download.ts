export interface DownloadSettings {
  /** How long one request may take. */
  timeoutMs: number;
  fetchImpl: (address: string, request: RequestInit) => Promise<Response | undefined>;
}

export type Bytes = Uint8Array<ArrayBuffer>;

export function download(address: string, settings: DownloadSettings): Promise<Bytes> {
  return request(address, settings, async (answer) => new Uint8Array(await answer.arrayBuffer()));
}

/** As they arrive: to join many megabytes into one buffer holds up the page. */
export function downloadChunks(address: string, settings: DownloadSettings): Promise<Bytes[]> {
  return request(address, settings, async ({ body }) => {
    const chunks: Bytes[] = [];
    await body?.pipeTo(new WritableStream({ write: (chunk) => void chunks.push(chunk) }));
    return chunks;
  });
}

async function request<Body>(
  address: string,
  { timeoutMs, fetchImpl }: DownloadSettings,
  read: (response: Response) => Promise<Body>,
): Promise<Body> {
  const cancel = new AbortController();
  const timer = setTimeout(() => cancel.abort(), timeoutMs);
  try {
    const response = await fetchImpl(address, { signal: cancel.signal });
    if (!response) throw new Error(`no response for ${address}`);
    if (!response.ok) throw new Error(`HTTP ${response.status} for ${address}`);
    return await read(response);
  } catch (error) {
    if (!cancel.signal.aborted) throw error;
    throw new Error(`timed out after ${Math.round(timeoutMs / 1000)}s: ${address}`);
  } finally {
    clearTimeout(timer);
  }
}
