/** The paragraph reader in a thread of its own: forty books of megabytes would hold up the page. */
import { contentUrl, loadContentManifest } from '@/store/content';
import type { ParagraphReader } from './paragraphReader';

type Method = keyof ParagraphReader;

export interface ReaderRequest {
  id: number;
  method: Method;
  values: unknown[];
}

interface Answer {
  id: number;
  value?: unknown;
  error?: unknown;
}

type Settle = (answer: Answer) => void;

const waiting = new Map<number, Settle>();
let worker: Worker | undefined;
let lastId = 0;

function startWorker(): Worker {
  const started = new Worker(new URL('./paragraphs.worker.ts', import.meta.url), {
    type: 'module',
  });
  started.onmessage = ({ data }: MessageEvent<Answer>) => settle(data);
  // Its code could not be loaded.
  started.onerror = ({ message }) => {
    worker = undefined;
    for (const id of [...waiting.keys()]) settle({ id, error: new Error(message) });
  };
  return started;
}

function settle(answer: Answer): void {
  waiting.get(answer.id)?.(answer);
  waiting.delete(answer.id);
}

function ask<Name extends Method>(method: Name, ...values: Parameters<ParagraphReader[Name]>) {
  worker ??= startWorker();
  const id = ++lastId;
  const answered = new Promise((resolve, reject) => {
    waiting.set(id, (answer) => ('error' in answer ? reject(answer.error) : resolve(answer.value)));
  });
  worker.postMessage({ id, method, values } satisfies ReaderRequest);
  return answered as ReturnType<ParagraphReader[Name]>;
}

/** Asks about a content file. */
export async function askReader<Name extends Exclude<Method, 'clear'>>(
  method: Name,
  path: string,
  value: Parameters<ParagraphReader[Name]>[1],
) {
  await loadContentManifest();
  const values = [contentUrl(path), value] as unknown as Parameters<ParagraphReader[Name]>;
  return ask(method, ...values);
}

/** Another tab may be reading, so the thread goes on. */
export function clearReader(): void {
  if (worker) void ask('clear');
}
