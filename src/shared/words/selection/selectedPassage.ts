import { closestElement } from '@/utils/closestElement';
import { EDITORS } from '@/utils/isTyping';
import { countEnglish } from './english';
import { LONGEST_TEXT, scriptLanguage, type TextLanguage } from './lookupSelection';
import type { Edges } from './placement';

export interface SelectedPassage {
  text: string;
  /** Between which edges of the window it stands. */
  box: Edges;
  /** The language of the text, as its screen or its letters tell it; empty when neither does. */
  lang: string;
  /** What its Latin letters are to be read as. */
  textLanguage: TextLanguage;
  /** The source of the text, and the word that is marked in it, as its screen names them. */
  cite: string;
  hit: string;
}

const MOST_WORDS = 30;

/** Null when nothing is selected that could be a foreign word or passage. */
export function readSelectedPassage(selection = getSelection()): SelectedPassage | null {
  if (!selection || selection.isCollapsed) return null;
  const range = selection.getRangeAt(0);
  const element = closestElement(range.startContainer);
  const box = range.getBoundingClientRect();
  if (!element || element.closest(EDITORS) || (!box.width && !box.height)) return null;

  const attribute = (name: string) => element.closest(`[${name}]`)?.getAttribute(name) ?? '';
  const marked = attribute('data-qm-lang');
  const words = selectedWords(selection.toString(), marked);
  const text = words.join(' ');
  if (!text || text.length > LONGEST_TEXT || words.length > MOST_WORDS) return null;
  return {
    text,
    box,
    lang: marked || languageOfLetters(text),
    textLanguage: marked === 'latin' || marked === 'german' ? marked : languageAround(element),
    cite: attribute('data-qm-cite'),
    hit: attribute('data-qm-hit'),
  };
}

/** Enough to tell a language by its common words. */
const WORDS_AROUND = 12;
const LEAST_ENGLISH = 0.2;

/** The page itself is English, so a text must show that it is not. */
function languageAround(element: Element): TextLanguage {
  const wordsOf = (text: string | null) => text?.toLowerCase().match(/\p{L}+/gu) ?? [];
  let around = element;
  while (around.parentElement && wordsOf(around.textContent).length < WORDS_AROUND)
    around = around.parentElement;
  const words = wordsOf(around.textContent);
  return countEnglish(words) < LEAST_ENGLISH * words.length ? 'foreign' : 'english';
}

/** In a Greek or Hebrew passage, without the verse labels that are selected along with it. */
function selectedWords(text: string, lang: string): string[] {
  const words = text.trim().split(/\s+/);
  const original = words.filter((word) => scriptLanguage(word) === lang);
  return original.length > 0 ? original : words;
}

/** The script with the most letters, when it is not the Latin one. */
function languageOfLetters(text: string): 'greek' | 'hebrew' | '' {
  const count = (letters: RegExp) => text.match(letters)?.length ?? 0;
  const greek = count(/[\u0370-\u03ff\u1f00-\u1fff]/g);
  const hebrew = count(/[\u0590-\u05ff]/g);
  if (greek === hebrew || Math.max(greek, hebrew) < count(/[a-z]/gi)) return '';
  return greek > hebrew ? 'greek' : 'hebrew';
}
