import { groupBy } from '@core/groupBy';
import type { Element } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import type { Folder } from '../step';
import { readStrongsFile } from './strongsMisprints';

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

export interface GreekStrongsEntry extends StrongsWord {
  /** The renderings of the King James Version. */
  translations: string;
}

export function readStrongsGreek(source: Folder): GreekStrongsEntry[] {
  return entriesOf(readStrongsFile(source, 'strongsgreek.xml')).flatMap((entry) => {
    const [greek] = getElementsByTagName('greek', entry.children, false);
    const [pronunciation] = getElementsByTagName('pronunciation', entry.children, false);
    const translations = getElementsByTagName('kjv_def', entry.children, false);
    if (!greek) return [];
    return {
      translations: textContent(translations),
      strongs: `G${Number(entry.attribs.strongs)}`,
      word: (greek.attribs.unicode ?? '').normalize(),
      transliteration: (greek.attribs.translit ?? '').normalize(),
      pronunciation: pronunciation?.attribs.strongs ?? '',
    };
  });
}

/** Here the index has another word, or other points than the text. */
const HEADWORDS: Record<string, string> = {
  H62: 'אָבֵל בֵּית־מַעֲכָה',
  H341: 'אֹיֵב',
  H657: 'אֶפֶס',
  H1008: 'בֵּית־אֵל',
  H1157: 'בְּעַד',
};

/**
 * Strong's dictionary has misprinted the points of some 300 nouns and particles, as in אֶמֶת for truth.
 * The index that joins it to Brown–Driver–Briggs has them right; of verbs it has other forms.
 */
function readHeadwords(source: Folder, entries: { word: Element; strongs: string }[]) {
  const index = source.text('LexicalIndex.xml').split('</entry>');
  const indexed = groupBy(
    index.flatMap((entry) => {
      const [, text = ''] = /<w[^>]*>([^<]*)/.exec(entry) ?? [];
      const [, number] = /strong="(\d+)"/.exec(entry) ?? [];
      return number && VOWEL.test(text) ? { strongs: `H${number}`, text: pointsOf(text) } : [];
    }),
    ({ strongs }) => strongs,
  );
  return new Map(
    entries.map(({ word, strongs }): [string, string] => {
      const printed = pointsOf(textContent(word));
      const words = (indexed.get(strongs) ?? []).map(({ text }) => text);
      // Of some names the index has the form before a pause.
      const paused = printed.replace(/[\u05b6\u05b7](?=[^\u05b6\u05b7]*$)/, '\u05b8').normalize();
      const isName = word.attribs.pos?.startsWith('n-pr');
      const isRight =
        word.attribs.pos === 'v' || words.includes(printed) || (isName && words.includes(paused));
      const other = words.find((one) => lettersOf(one) === lettersOf(printed));
      return [strongs, HEADWORDS[strongs] ?? ((!isRight && other) || textContent(word))];
    }),
  );
}

const VOWEL = /[\u05b1-\u05bb]/;

function lettersOf(word: string): string {
  return word.normalize('NFD').replace(/\p{M}/gu, '');
}

/** Without accents, and the hyphen of words that lean on the next. */
export function pointsOf(word: string): string {
  return word
    .normalize('NFD')
    .replace(/[\u0591-\u05af\u05bd\u05bf]|־$/g, '')
    .normalize();
}

/** `cite` names another word in the text of an entry. */
export function readStrongsHebrew(
  source: Folder,
  cite = (strongs: string, word = '') => `${word} (${strongs})`,
): HebrewStrongsEntry[] {
  const entries = entriesOf(readStrongsFile(source, 'HebrewStrong.xml')).flatMap((entry) => {
    const [word] = getElementsByTagName('w', entry.children, false);
    return word ? { entry, word, strongs: entry.attribs.id ?? '' } : [];
  });
  const headwords = readHeadwords(source, entries);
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
