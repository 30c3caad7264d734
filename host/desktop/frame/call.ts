import { packBody, packInSteps, unpack } from '@contract/wire';

/** The host's refusal. Any other error means that it could not be reached. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
    this.name = 'Refusal';
  }
}

/** Calls channels of the host with the key that the host gave to this script alone. */
export function createCaller(key: string) {
  // Taken before any code of the page could put something else in its place.
  const request = window.fetch.bind(window);
  const headers = { 'x-qm-key': key };

  async function call(channel: string, payload?: unknown, keepalive = false): Promise<unknown> {
    const body = channel === 'store-write' ? await packInSteps(payload) : packBody(payload);
    const options = { method: 'POST', headers, body, keepalive };
    const response = await request(`/host/${channel}`, options);
    const bytes = new Uint8Array(await response.arrayBuffer());
    if (!response.ok) throw new Refusal(response.status, new TextDecoder().decode(bytes));
    return unpack(bytes);
  }

  function callSync(channel: string, payload?: unknown): unknown {
    const request = new XMLHttpRequest();
    request.open('POST', `/host/${channel}`, false);
    request.setRequestHeader('x-qm-key', key);
    request.send(packBody(payload));
    if (request.status !== 200) throw new Refusal(request.status, request.responseText);
    return JSON.parse(request.responseText);
  }

  return { call, callSync };
}
