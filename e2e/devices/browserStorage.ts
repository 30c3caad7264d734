import { appendFileSync, existsSync, readFileSync, writeFileSync } from 'node:fs';

type Batch = Record<string, string | null>;

/**
 * The browser's own storage. Each task's changes are a line of its file, so that a power cut can take
 * the last ones back. What the disk refuses is written with the next change; without a file, nothing is.
 */
export function openBrowserStorage(file: string): Storage {
  const storage = Object.create({
    getItem: (key: string) => (Object.hasOwn(storage, key) ? storage[key] : null),
    setItem: (key: string, text: string) => change(key, String(text)),
    removeItem: (key: string) => change(key, null),
  });
  let unwritten: Batch = {};
  let isQueued = false;

  function change(key: string, text: string | null): void {
    if (text === null) delete storage[key];
    else storage[key] = text;
    unwritten[key] = text;
    if (!isQueued) queueMicrotask(write);
    isQueued = true;
  }

  function write(): void {
    isQueued = false;
    try {
      appendFileSync(file, `${JSON.stringify(unwritten)}\n`);
      unwritten = {};
    } catch {
      // As a browser does, it goes on in memory.
    }
  }

  for (const [key, text] of Object.entries(fold(linesOf(file)))) storage[key] = text;
  return storage;
}

/** Makes the file one line, which no power cut takes back. */
export function settleBrowserStorage(file: string): void {
  const lines = linesOf(file);
  if (lines.length > 1) writeFileSync(file, `${JSON.stringify(fold(lines))}\n`);
}

/** Gives the lines that are gone. */
export function takeBackStorage(file: string, count: number): string {
  const lines = linesOf(file);
  const kept = Math.max(1, lines.length - count);
  writeFileSync(
    file,
    lines
      .slice(0, kept)
      .map((line) => `${line}\n`)
      .join(''),
  );
  return lines.slice(kept).join('\n');
}

function linesOf(file: string): string[] {
  return existsSync(file) ? readFileSync(file, 'utf8').split('\n').filter(Boolean) : [];
}

function fold(lines: string[]): Batch {
  const all: Batch = Object.assign({}, ...lines.map((line) => JSON.parse(line)));
  return Object.fromEntries(Object.entries(all).filter(([, text]) => text !== null));
}
