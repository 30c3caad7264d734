import type { GreekArticles, HebrewLexiconEntry } from '@contract/lexicons';
import type { Language } from '@core/text/wordLanguage';
import { useEffect, useState } from 'react';
import { loadLexiconFile } from './files';
import { loadHebrewLexicon } from './hebrewLexicon';

/** The words of a language by Strong's number, with four digits in Greek. */
export interface WordNames {
  greek: GreekArticles;
  hebrew: Record<string, HebrewLexiconEntry>;
}

const loaders: { [L in Language]: () => Promise<WordNames[L]> } = {
  greek: () => loadLexiconFile('/data/lexicon-greek.json'),
  hebrew: async () => (await loadHebrewLexicon()).lexicon,
};

/** Null when they cannot be had; the next call tries again. */
export async function loadWordNames<L extends Language>(lang: L): Promise<WordNames[L] | null> {
  try {
    return await loaders[lang]();
  } catch (error) {
    console.warn('The word names failed to load:', error);
    return null;
  }
}

/** Undefined while they load, and null when they cannot be had. */
export function useWordNames<L extends Language>(lang: L): WordNames[L] | null | undefined {
  const [loaded, setLoaded] = useState<{ lang: L; names: WordNames[L] | null }>();
  useEffect(() => {
    let isCurrent = true;
    loadWordNames(lang).then((names) => isCurrent && setLoaded({ lang, names }));
    return () => {
      isCurrent = false;
    };
  }, [lang]);
  return loaded?.lang === lang ? loaded.names : undefined;
}
