import { fileNameForKey, isHashedFileName } from './storeFileNames';
import type { StoreText } from './storeFiles';

/** A file with a hashed name holds its key in its first line. */
export function toContent(file: string, key: string, text: StoreText): StoreText {
  return text !== null && isHashedFileName(file) ? `${JSON.stringify(key)}\n${text}` : text;
}

/** Without a key for a plain name, and for a file that has lost its first line. */
export function fromContent(file: string, content: string): { key?: string; text: string } {
  if (!isHashedFileName(file)) return { text: content };
  const end = content.indexOf('\n');
  const key = parseKey(content.slice(0, Math.max(end, 0)));
  const isNamed = key !== undefined && fileNameForKey(key) === file;
  return isNamed ? { key, text: content.slice(end + 1) } : { text: content };
}

function parseKey(line: string): string | undefined {
  try {
    const key: unknown = JSON.parse(line);
    return typeof key === 'string' ? key : undefined;
  } catch {
    return undefined;
  }
}
