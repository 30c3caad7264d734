import type { WordList } from '@contract/lexicons';
import type { Folder } from '../../step';

const LONGEST_WORD = 14;
const MOST_MEANINGS = 4;
/** Labels of a field of knowledge, like "[techn.]", but for those of the humanities. */
const TECHNICAL =
  /\[(?!relig|phil|hist|ling|lit|mus|psych|soc|pol|ugs|geh|übtr|pej|veralt|obs|alter)[a-zü]+\.?\]/;
const NOTES = /\s*(?:\[[^\]]*\]|\([^)]*\)|\{[^}]*\})/g;

/** A line has German words and their English ones: "Haus {n}; Heim {n} | Häuser {pl} :: house; home | houses". */
export function germanWords(source: Folder): WordList {
  const meanings = new Map<string, Set<string>>();
  for (const line of source.text('de-en').split('\n')) {
    const [german = '', english] = line.split(' :: ');
    if (!english || line.startsWith('#') || TECHNICAL.test(german.split('|')[0] ?? '')) continue;
    const translations = english.split('|');
    for (const [index, group] of german.split('|').entries()) {
      const [meaning = ''] = (translations[index] ?? '').replace(NOTES, '').split(';');
      for (const word of group.replace(NOTES, '').split(';')) {
        const key = word.trim().toLowerCase();
        if (!meaning.trim() || !/^[a-zäöüß-]+$/.test(key) || key.length > LONGEST_WORD) continue;
        meanings.set(key, (meanings.get(key) ?? new Set()).add(meaning.trim()));
      }
    }
  }
  return Object.fromEntries(
    [...meanings].map(([word, found]) => [word, [...found].slice(0, MOST_MEANINGS).join('; ')]),
  );
}
