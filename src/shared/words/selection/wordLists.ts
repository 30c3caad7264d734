import { fetchContentBytes, isContentAvailable, loadContentManifest } from '@/store/content';
import type { ListedWord, ListLanguage, ListRequest } from './listRequests';

let worker: Worker | undefined;
const loads = new Map<ListLanguage, Promise<boolean>>();

/**
 * The first of these words that the language's list has. The list is loaded when first needed; one
 * that did not come is asked for again the next time.
 */
export async function findInWordList(
  lang: ListLanguage,
  words: string[],
): Promise<ListedWord | null> {
  const load = loads.get(lang) ?? loadList(lang);
  loads.set(lang, load);
  if (await load) return askWorker<ListedWord | null>({ lang, words });
  loads.delete(lang);
  return null;
}

async function loadList(lang: ListLanguage): Promise<boolean> {
  const path = `/data/lexica/${lang}.json`;
  await loadContentManifest();
  if (!isContentAvailable(path)) return false;
  const file = await fetchContentBytes(path, { tries: 1 }).catch(() => null);
  return file !== null && askWorker<boolean>({ lang, file });
}

function askWorker<Reply>(request: ListRequest): Promise<Reply> {
  worker ??= new Worker(new URL('./wordLists.worker.ts', import.meta.url), { type: 'module' });
  const { port1, port2 } = new MessageChannel();
  worker.postMessage(request, [port2]);
  return new Promise((resolve) => {
    port1.onmessage = ({ data }) => {
      port1.close();
      resolve(data);
    };
  });
}
