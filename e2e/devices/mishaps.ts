/** What goes wrong next on this device. */
export const mishaps = {
  /** The process is killed soon after so many more calls of the host. */
  callsToKill: 0,
  /** The network is cut at this request from now. */
  requestsToCut: 0,
  /** The request arrives then, and only its answer is lost. */
  losesAnswer: false,
  /** The next push waits for this. */
  beforePush: undefined as (() => Promise<void>) | undefined,
  /** How many notes or keys each push has carried. */
  pushed: [] as number[],
};

/** Counts a call of the host, and tells whether the kill follows it. */
export function isLastCall(): boolean {
  mishaps.callsToKill -= 1;
  return mishaps.callsToKill === 0;
}

const send = globalThis.fetch;

globalThis.fetch = async (address, options) => {
  if (String(address).endsWith('/push')) {
    const { beforePush } = mishaps;
    const { notes, items } = JSON.parse(String(options?.body));
    mishaps.pushed.push((notes ?? items).length);
    mishaps.beforePush = undefined;
    await beforePush?.();
  }
  mishaps.requestsToCut -= 1;
  if (mishaps.requestsToCut !== 0) return send(address, options);
  if (mishaps.losesAnswer) await send(address, options);
  throw new TypeError('Failed to fetch');
};
