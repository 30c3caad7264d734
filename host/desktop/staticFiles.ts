import { readFile } from 'node:fs/promises';
import { extname, resolve, sep } from 'node:path';

export interface FileAnswer {
  status: number;
  type?: string;
  body: Buffer | string;
}

const NOT_FOUND: FileAnswer = { status: 404, body: 'Not found' };

const TYPES: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
  '.ttf': 'font/ttf',
  '.map': 'application/json',
  '.txt': 'text/plain',
  '.pdf': 'application/pdf',
};

export function getMimeType(path: string): string {
  return TYPES[extname(path).toLowerCase()] ?? 'application/octet-stream';
}

/** The file of an address's path below the root; a path without an extension is a page's own route. */
export async function serveFile(root: string, path: string): Promise<FileAnswer> {
  const name = decode(path);
  if (name === null) return { status: 400, body: 'Bad request' };
  const file = resolve(root, `.${name === '' || name === '/' ? '/index.html' : name}`);
  if (file !== root && !file.startsWith(root + sep)) return NOT_FOUND;
  const body = await readFile(file).catch(() => null);
  if (body) return { status: 200, type: getMimeType(file), body };
  if (extname(file)) return { ...NOT_FOUND, type: 'text/plain' };
  const index = await readFile(resolve(root, 'index.html')).catch(() => null);
  return index ? { status: 200, type: 'text/html', body: index } : NOT_FOUND;
}

function decode(path: string): string | null {
  try {
    const name = decodeURIComponent(path);
    return name.includes('\0') ? null : name;
  } catch {
    return null;
  }
}
