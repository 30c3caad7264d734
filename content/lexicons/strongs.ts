import type { Element } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import type { Folder } from '../step';

export interface StrongsWord {
  /** "G26", "H430" */
  strongs: string;
  word: string;
  transliteration: string;
  pronunciation: string;
}

export interface HebrewStrongsEntry extends StrongsWord {
  /** "n-m", "n-pr-loc" */
  partOfSpeech: string;
  definition: string;
  /** The renderings of the King James Version. */
  translations: string;
  etymology: string;
}

export function readStrongsGreek(source: Folder): StrongsWord[] {
  return entriesOf(source.text('strongsgreek.xml')).flatMap((entry) => {
    const [greek] = getElementsByTagName('greek', entry.children, false);
    const [pronunciation] = getElementsByTagName('pronunciation', entry.children, false);
    if (!greek) return [];
    return {
      strongs: `G${Number(entry.attribs.strongs)}`,
      word: (greek.attribs.unicode ?? '').normalize(),
      transliteration: (greek.attribs.translit ?? '').normalize(),
      pronunciation: pronunciation?.attribs.strongs ?? '',
    };
  });
}

/** The source has misprinted their points. */
const HEADWORDS: Record<string, string> = {
  H62: 'אָבֵל בֵּית־מַעֲכָה',
  H1705: 'דָּבְרַת',
  H4397: 'מַלְאָךְ',
  H6956: 'קְהָתִי',
};

/** `cite` names another word in the text of an entry. */
export function readStrongsHebrew(
  source: Folder,
  cite = (strongs: string, word = '') => `${word} (${strongs})`,
): HebrewStrongsEntry[] {
  const entries = entriesOf(source.text('HebrewStrong.xml')).flatMap((entry) => {
    const [word] = getElementsByTagName('w', entry.children, false);
    return word ? { entry, word, strongs: entry.attribs.id ?? '' } : [];
  });
  const headwords = new Map(
    entries.map(({ word, strongs }) => [strongs, HEADWORDS[strongs] ?? textContent(word)]),
  );
  return entries.map(({ entry, word, strongs }) => {
    for (const other of getElementsByTagName('w', entry)) {
      const number = other.attribs.src;
      if (number) other.children = parseDocument(cite(number, headwords.get(number))).children;
    }
    const { pos = '', pron = '', xlit = '' } = word.attribs;
    return {
      strongs,
      word: (headwords.get(strongs) ?? '').normalize(),
      transliteration: xlit.normalize(),
      pronunciation: pron,
      partOfSpeech: pos,
      definition: textIn(entry, 'meaning'),
      translations: textIn(entry, 'usage'),
      etymology: textIn(entry, 'source'),
    };
  });
}

function entriesOf(xml: string): Element[] {
  return getElementsByTagName('entry', parseDocument(xml, { xmlMode: true }));
}

/** Without the signs for idioms, and the stop that joins it to the next part of the entry. */
function textIn(entry: Element, name: string): string {
  const text = textContent(getElementsByTagName(name, entry)).replace(/\s+/g, ' ').trim();
  return text
    .replace(/[×+] ?/g, '')
    .replace(/\( /g, '(')
    .replace(/\(\) ?/g, '')
    .replace(/ ([,;.)])/g, '$1')
    .replace(/^; |[;,]( i\.e\.)?$/g, '');
}
