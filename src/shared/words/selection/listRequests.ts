import { isPlainObject } from '@core/isPlainObject';
import { decodeText } from '@core/text/decodeText';

export type ListLanguage = 'latin' | 'french' | 'german' | 'greek' | 'hebrew';

/** The English list has the words that are also found in another one. */
export type ListName = ListLanguage | 'english';

/** Brings a language's list, or asks for the first of some words that the list has. */
export type ListRequest = { lang: ListName } & ({ file: Uint8Array } | { words: string[] });

export interface ListedWord {
  word: string;
  gloss: string;
}

const lists = new Map<ListName, Record<string, unknown>>();

/** Whether the list can be read; or the word, if there is one. */
export function handleRequest(request: ListRequest): boolean | ListedWord | null {
  const { lang } = request;
  return 'file' in request ? readList(lang, request.file) : findWord(lang, request.words);
}

function readList(lang: ListName, file: Uint8Array): boolean {
  try {
    const list: unknown = JSON.parse(decodeText(file));
    if (isPlainObject(list)) lists.set(lang, list);
    return isPlainObject(list);
  } catch {
    // Ignored: the page logs it.
    return false;
  }
}

function findWord(lang: ListName, words: string[]): ListedWord | null {
  const list = lists.get(lang) ?? {};
  for (const word of words) {
    // Any text may be selected, "constructor" too.
    const gloss = Object.hasOwn(list, word) ? glossOf(list[word]) : '';
    if (gloss) return { word, gloss };
  }
  return null;
}

/** Some lexicons have a record for each word. */
function glossOf(value: unknown): string {
  const texts = isPlainObject(value) ? [value.text, value.def, value.definition] : [value];
  return texts.find((text): text is string => typeof text === 'string' && text !== '') ?? '';
}
