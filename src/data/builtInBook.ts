import type { ChapterMap } from '../../contract/bible/text';

const read = new Map<string, ChapterMap | undefined>();

/** A book of the KJV or the ASV, read at its first use; undefined where it is not installed. */
export function builtInBook(version: 'KJV' | 'ASV', code: string): ChapterMap | undefined {
  const address = `/content/data/bibles/${version}/${code}.json`;
  if (!read.has(address)) read.set(address, readNow(address));
  return read.get(address);
}

/** Blocks for a few milliseconds: the host is on this machine, whatever the content store is. */
function readNow(address: string): ChapterMap | undefined {
  const request = new XMLHttpRequest();
  request.open('GET', address, false);
  request.send();
  if (request.status === 404) return undefined;
  if (request.status !== 200) throw new Error(`HTTP ${request.status} for ${address}`);
  return JSON.parse(request.responseText);
}
