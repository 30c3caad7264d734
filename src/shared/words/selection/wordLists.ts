import { fetchContentBytes, isThere } from '@/store/content';
import { failedTo, logFailure } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';
import type { ListedWord, ListName, ListRequest } from './listRequests';

let worker: Worker | undefined;
const loadInWorker = loadOnce(loadList, { isWhole: (isLoaded) => isLoaded });

/**
 * The first of these words that the language's list has. The list is loaded when first needed; one
 * that did not come is asked for again the next time.
 */
export async function findInWordList(lang: ListName, words: string[]): Promise<ListedWord | null> {
  return (await loadInWorker(lang)) ? askWorker<ListedWord | null>({ lang, words }) : null;
}

async function loadList(lang: ListName): Promise<boolean> {
  const path = `/data/lexica/${lang}.json`;
  if (!(await isThere(path))) return false;
  const file = await fetchContentBytes(path, { tries: 1 }).catch(
    failedTo('load the word list', null),
  );
  if (!file) return false;
  const isRead = await askWorker<boolean>({ lang, file });
  if (!isRead) logFailure('load content', new Error(`unavailable: ${path} (no list of words)`));
  return isRead;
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
