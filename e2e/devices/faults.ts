/** What goes wrong next on this device. All of it is counted, never timed, so that it replays. */
export const faults = {
  /** The process is killed in this call of the host from now. */
  callsToKill: 0,
  /** So many files are renamed or removed in that call before the kill. */
  filesBeforeKill: 0,
  /** The network is cut at this request from now. */
  requestsToCut: 0,
  /** The request arrives then, and only its answer is lost. */
  losesAnswer: false,
  /** `pause` is waited for at this point from now. Every call and request has one before and after. */
  pointsToPause: 0,
  pausesBeforePush: false,
  /** Milliseconds by which this device's clock is wrong. */
  clockOffset: 0,
  pause: async () => {},
  /** A web server before the service lets no longer request through, and the page can't read why. */
  longestRequest: Number.POSITIVE_INFINITY,
  /** How many notes or keys each push has carried. */
  pushed: [] as number[],
};

/** Counts a call of the host. For the one in which the kill comes, gives `filesBeforeKill`. */
export function countCall(): number | undefined {
  faults.callsToKill -= 1;
  return faults.callsToKill === 0 ? faults.filesBeforeKill : undefined;
}

export async function withPausePoints<T>(call: () => Promise<T>): Promise<T> {
  if (--faults.pointsToPause === 0) await faults.pause();
  const result = await call();
  if (--faults.pointsToPause === 0) await faults.pause();
  return result;
}

const send = globalThis.fetch;

globalThis.fetch = async (address, options) => {
  if (String(address).endsWith('/push')) {
    const body = await new Response(options?.body).text();
    if (Buffer.byteLength(body) > faults.longestRequest) throw new TypeError('Failed to fetch');
    const { notes, items } = JSON.parse(body);
    faults.pushed.push((notes ?? items).length);
    if (faults.pausesBeforePush) await faults.pause();
  }
  faults.requestsToCut -= 1;
  if (faults.requestsToCut !== 0) return withPausePoints(() => send(address, options));
  if (faults.losesAnswer) await send(address, options);
  throw new TypeError('Failed to fetch');
};
