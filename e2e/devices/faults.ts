/** What goes wrong next on this device. */
export const faults = {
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
  faults.callsToKill -= 1;
  return faults.callsToKill === 0;
}

const send = globalThis.fetch;

globalThis.fetch = async (address, options) => {
  if (String(address).endsWith('/push')) {
    const { beforePush } = faults;
    const { notes, items } = JSON.parse(String(options?.body));
    faults.pushed.push((notes ?? items).length);
    faults.beforePush = undefined;
    await beforePush?.();
  }
  faults.requestsToCut -= 1;
  if (faults.requestsToCut !== 0) return send(address, options);
  if (faults.losesAnswer) await send(address, options);
  throw new TypeError('Failed to fetch');
};
