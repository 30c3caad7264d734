import type { WordList } from '@contract/lexicons';
import type { ChapterMap } from '@core/bible/text';
import { latinDictionaryForms } from '@core/text/latinDictionaryForms';
import type { Folder } from '../../step';

/**
 * The English words that one of the other lists also has, or that look like a form of a Latin one.
 * English is what English Bibles have, and what the German dictionary gives as a translation.
 */
export function englishWords(
  bibles: Folder,
  germanDictionary: Folder | undefined,
  lists: Record<'latin' | 'french' | 'german', WordList>,
): WordList {
  const isForeign = (word: string) =>
    Object.values(lists).some((list) => list[word]) ||
    latinDictionaryForms(word).some((form) => lists.latin[form]);
  const english = new Set([
    ...wordsOfBibles(bibles),
    ...(germanDictionary ? wordsOfTranslations(germanDictionary) : []),
  ]);
  return Object.fromEntries([...english].filter(isForeign).map((word) => [word, 'English']));
}

function wordsOfBibles(bibles: Folder): string[] {
  const paths = bibles.list().filter((path) => /\/bibles\/\w+\/\w+\.json$/.test(path));
  return paths.flatMap((path) => {
    const book: ChapterMap = JSON.parse(bibles.text(path));
    const text = Object.values(book).flatMap(({ verses }) => verses.map((verse) => verse.text));
    return [
      ...new Set(
        text
          .join(' ')
          .toLowerCase()
          .match(/[a-z]+/g),
      ),
    ];
  });
}

/** "angel" of "Engel {m} :: angel", but not "ablaut" of "Ablaut {m} :: ablaut". */
function wordsOfTranslations(dictionary: Folder): string[] {
  const words: string[] = [];
  for (const line of dictionary.text('de-en').split('\n')) {
    const [german = '', english = ''] = line.toLowerCase().split(' :: ');
    for (const [, word = ''] of english.matchAll(
      /(?:^|[;|])\s*(?:(?:to|an?|the) )?([a-z]+)\s*(?=$|[;|([{])/g,
    ))
      if (!german.includes(word)) words.push(word);
  }
  return words;
}
