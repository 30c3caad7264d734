export interface DownloadSettings {
  /** How long one request may take. */
  timeoutMs: number;
  fetchImpl: (address: string, request: RequestInit) => Promise<Response | undefined>;
}

export async function download(
  address: string,
  { timeoutMs, fetchImpl }: DownloadSettings,
): Promise<Uint8Array<ArrayBuffer>> {
  const cancel = new AbortController();
  const timer = setTimeout(() => cancel.abort(), timeoutMs);
  try {
    const response = await fetchImpl(address, { signal: cancel.signal });
    if (!response) throw new Error(`no response for ${address}`);
    if (!response.ok) throw new Error(`HTTP ${response.status} for ${address}`);
    return new Uint8Array(await response.arrayBuffer());
  } catch (error) {
    if (!cancel.signal.aborted) throw error;
    throw new Error(`timed out after ${Math.round(timeoutMs / 1000)}s: ${address}`);
  } finally {
    clearTimeout(timer);
  }
}
