/** The pictures that notes show: files in the notes folder, as other programs put them there. */

import { isPictureName } from '@contract/notePictures';
import type { NoteStamp } from '@contract/notes';
import { cutAtSpans, type Span, textOf } from '@core/text/spans';
import { failedTo } from '@/utils/errorReports';
import { toDataAddress } from '../backup/scans';
import { decodeAddress, readWikiLinks } from '../noteText/noteLinks';
import { isSyncPath } from './noteNames';
import { notesFolderPath } from './notesStore';

export interface PictureFile extends NoteStamp {
  /** Below the folder that was listed. */
  path: string;
}

const IN_MARKDOWN = /!\[[^\]\n]*\]\(\s*(?:<([^<>\n]+)>|([^\s<>()]+(?:\([^\s()]*\)[^\s<>()]*)*))/g;
const IN_HTML = /<img\b[^>]*?\bsrc\s*=\s*["']([^"']+)/gi;
const ELSEWHERE = /^(?:[a-z][\w+.-]*:|\/)/i;

/** Their paths below the folder. */
export async function listPictures(root = notesFolderPath()): Promise<string[]> {
  return (await listPictureFiles(root)).map(({ path }) => path);
}

export async function listPictureFiles(folder: string): Promise<PictureFile[]> {
  const host = globalThis.quillmeridianHost;
  const listing = host?.invoke('notes-list', { folder, pictures: true });
  const files = await listing?.catch(failedTo('list the pictures', []));
  return (files ?? [])
    .map(({ relativePath: path, ...stamp }) => ({ path, ...stamp }))
    .filter(({ path }) => isPicturePath(path));
}

export function isPicturePath(path: string): boolean {
  return isPictureName(path) && isSyncPath(`${path}.md`);
}

/** As the note names them. */
export function findPictureNames(text: string): string[] {
  return findShownPictures(text).map(({ name }) => name);
}

/** The spans are those of the names. In an address, a space is written as "%20". */
function findShownPictures(text: string): (Span & { name: string; space: string })[] {
  const linked = readWikiLinks(text).flatMap((it) => {
    if (it.kind !== 'file') return [];
    const { name } = it;
    return { name, space: ' ', index: text.indexOf(name, it.index), length: name.length };
  });
  const drawn = [...text.matchAll(IN_MARKDOWN), ...text.matchAll(IN_HTML)].flatMap((match) => {
    const address = match[1] ?? match[2] ?? '';
    if (ELSEWHERE.test(address)) return [];
    const index = match.index + match[0].lastIndexOf(address);
    return { name: decodeAddress(address), space: '%20', index, length: address.length };
  });
  return [...linked, ...drawn].filter(({ name }) => isPictureName(name));
}

/** The text of a note from elsewhere, once `addPicture` has given its pictures these numbers. */
export function numberPictures(
  text: string,
  noteFolder: string,
  numbers: ReadonlyMap<string, number>,
): string {
  const known = [...numbers.keys()];
  const numbered = findShownPictures(text).flatMap((shown) => {
    const number = numbers.get(findPicture(known, shown.name, noteFolder) ?? '') ?? 1;
    return number === 1 ? [] : { ...shown, number };
  });
  return cutAtSpans(text, numbered)
    .map((piece) =>
      typeof piece === 'string'
        ? piece
        : withNumber(textOf(text, piece), `${piece.space}${piece.number}`),
    )
    .join('');
}

function withNumber(name: string, number: string): string {
  return name.replace(/(?=\.\w+$)/, number);
}

/** Beside the note, from the notes folder on, or anywhere below it. */
export function findPicture(known: readonly string[], name: string, noteFolder: string) {
  const beside = pathFrom(noteFolder, name);
  const plain = pathFrom('', name);
  const below = `/${plain}`;
  return (
    known.find((path) => path === beside) ??
    known.find((path) => path === plain) ??
    known.find((path) => path.endsWith(below))
  );
}

function pathFrom(folder: string, name: string): string {
  const parts = folder.split('/').filter(Boolean);
  for (const part of name.split('/')) {
    if (part === '..') parts.pop();
    else if (part !== '.') parts.push(part);
  }
  return parts.join('/');
}

/** By its full path. */
export async function readPicture(path: string): Promise<Uint8Array<ArrayBuffer> | null> {
  const file = await globalThis.quillmeridianHost?.invoke('file-read', { path });
  return (file?.bytes as Uint8Array<ArrayBuffer>) ?? null;
}

/** Those of the folder that the notes show, by path, as data addresses. */
export async function readShownPictures(
  notes: readonly { content: string; folder: string }[],
  root = notesFolderPath(),
): Promise<Record<string, string>> {
  const listed = await listPictures(root);
  const shown = new Set<string>();
  for (const { content, folder } of listed.length > 0 ? notes : []) {
    for (const name of findPictureNames(content)) {
      const path = findPicture(listed, name, folder);
      if (path) shown.add(path);
    }
  }
  const pictures: Record<string, string> = {};
  for (const path of shown) {
    const bytes = await readPicture(`${root}/${path}`);
    if (bytes) pictures[path] = await toDataAddress(bytes, mediaType(path));
  }
  return pictures;
}

function mediaType(path: string): string {
  const extension = path.slice(path.lastIndexOf('.') + 1).toLowerCase();
  return `image/${extension === 'jpg' ? 'jpeg' : extension}`;
}

/**
 * Beside another picture of its name it gets a number, which `numbers` then has by its path. Tells
 * whether it was missing until now.
 */
export async function addPicture(
  path: string,
  data: unknown,
  numbers: Map<string, number>,
  root = notesFolderPath(),
): Promise<boolean> {
  const host = globalThis.quillmeridianHost;
  const isPicture = typeof data === 'string' && /^data:image\/[a-z]+;base64,/.test(data);
  if (!host || !isPicture || !isPicturePath(path)) return false;
  const letters = atob(data.slice(data.indexOf(',') + 1));
  const bytes = Uint8Array.from(letters, (it) => it.charCodeAt(0));
  for (let number = 1; ; number += 1) {
    const file = `${root}/${number === 1 ? path : withNumber(path, ` ${number}`)}`;
    numbers.set(path, number);
    const found = await readPicture(file);
    if (!found) {
      await host.invoke('file-write', { path: file, bytes });
      return true;
    }
    if (found.length === bytes.length && found.every((byte, at) => byte === bytes[at]))
      return false;
  }
}
