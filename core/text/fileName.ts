import { oneLine } from './oneLine';

/** Some file systems take 255 bytes, and the rest of the name needs its place too. */
const LONGEST = { characters: 120, bytes: 200 };

/** Windows keeps these for devices, whatever extension follows. */
export const DEVICE_NAME = /^(con|prn|aux|nul|conin\$|conout\$|(com|lpt)[0-9¹²³])(?=\s*(\.|$))/i;

/** Whether every system takes this as the name of a file or a folder. */
export function isPortableName(name: string): boolean {
  return !/[<>:"/\\|?*\p{Cc}]|[. ]$/u.test(name) && !DEVICE_NAME.test(name);
}

/**
 * What to call a file that holds something with this title, without its extension. Letters of every
 * script stay; what some file system forbids gives way to `instead`.
 */
export function fileNameOf(title: string, untitled: string, instead = '-'): string {
  const allowed = title.replace(/\p{Cc}+/gu, ' ').replace(/[\\/:*?"<>|]+/g, instead);
  // A file whose name begins with a dot is hidden.
  const name = oneLine(allowed).replace(/^[. ]+/, '');
  // Its extension brings a dot of its own.
  return fitting(name).replace(/[. ]+$/, '') || untitled;
}

/** The same with hyphens between its words: "Smith-Evans-1841". */
export function hyphenatedFileName(title: string, untitled: string): string {
  const words = title.match(/[\p{L}\p{M}\p{N}]+/gu) ?? [];
  return fileNameOf(words.join('-'), untitled);
}

/** A Greek letter takes two bytes, or three with its accents. */
function fitting(name: string): string {
  const letters = [...name].slice(0, LONGEST.characters);
  while (new TextEncoder().encode(letters.join('')).length > LONGEST.bytes) letters.pop();
  return letters.join('');
}
