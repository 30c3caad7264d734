/**
 * Ids and file names come from links, records and databases, and go into paths and addresses.
 * Whatever fails this check names no file.
 */
export function isSafeFileName(name: unknown): name is string {
  return typeof name === 'string' && /^[\w.-]+$/.test(name) && !name.includes('..');
}

/** `folder` ends in a slash. Null for an unsafe name; a safe one is its own URL encoding. */
export function safeFilePath(folder: string, name: unknown, extension = ''): string | null {
  const text = typeof name === 'number' ? String(name) : name;
  return isSafeFileName(text) ? folder + text + extension : null;
}

/**
 * A whole content path, such as "/xml-v3/a-book.xml", of which every part is a safe name. Some are
 * named by a Greek letter.
 */
export function isSafeContentPath(path: string): boolean {
  const isSafePart = (name: string) => /^[\p{L}\d_.-]+$/u.test(name) && !name.includes('..');
  return path.startsWith('/') && path.slice(1).split('/').every(isSafePart);
}
