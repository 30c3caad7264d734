/** Both dictionaries of Strong's concordance. An article gives a word's sense, and how the KJV renders it. */
import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import type { Run } from '../book';
import { type Article, paragraphOf } from './articles';

/** The entry's number, and a list of the words that it refers to. */
const UNPRINTED = /^(?:strongs|see)$/;

/** The word of a number, "G25" or "H1", in either language. */
export type StrongsWords = Map<string, string>;

export function greekWords(xml: string): [number: string, word: string][] {
  return entriesOf(xml).flatMap((entry) => {
    const word = childrenNamed(entry, 'greek')[0]?.attribs.unicode;
    return word ? [[numberOf('G', entry.attribs.strongs), word]] : [];
  });
}

export function hebrewWords(xml: string): [number: string, word: string][] {
  return entriesOf(xml).map((entry) => [
    numberOf('H', entry.attribs.id?.slice(1)),
    childrenNamed(entry, 'w').map(textContent).join(),
  ]);
}

export function readStrongsGreek(xml: string, words: StrongsWords): Article[] {
  return entriesOf(xml).flatMap((entry) => {
    const number = numberOf('G', entry.attribs.strongs);
    const headword = words.get(number);
    // The concordance gives a hundred numbers to no word.
    if (!headword) return [];
    const [greek] = childrenNamed(entry, 'greek');
    const [said] = childrenNamed(entry, 'pronunciation');
    const [usage] = childrenNamed(entry, 'kjv_def');
    const nodes = entry.children.filter((node) => !isTag(node) || !UNPRINTED.test(node.name));
    const senseAt = nodes.indexOf((said ?? greek) as ChildNode) + 1;
    const usageAt = usage ? nodes.indexOf(usage) : nodes.length;
    const textOf = (part: ChildNode[]) => part.map((node) => greekText(node, words)).join('');
    return articleOf(
      number,
      headword,
      [greek?.attribs.translit, said && `(${said.attribs.strongs})`, number],
      [
        textOf(nodes.slice(senseAt, usageAt)),
        textOf(nodes.slice(usageAt)).replace(/^\s*:--/, 'King James Version: '),
      ],
    );
  });
}

function greekText(node: ChildNode, words: StrongsWords): string {
  if (isText(node)) return node.data;
  if (!isTag(node)) return '';
  const { name, attribs, children } = node;
  if (name === 'strongsref') {
    return citedWord(numberOf(attribs.language === 'HEBREW' ? 'H' : 'G', attribs.strongs), words);
  }
  if (name === 'greek') return attribs.unicode ?? '';
  if (name === 'pronunciation') return `(${attribs.strongs})`;
  return children.map((child) => greekText(child, words)).join('');
}

/** By the codes of the Hebrew dictionary. */
const PARTS_OF_SPEECH = new Map(
  `a adjective, a-f adjective feminine, a-gent gentilic adjective, a-m adjective masculine,
  adv adverb, conj conjunction, d demonstrative pronoun, dp demonstrative particle,
  i interrogative pronoun, inj interjection, n noun, n-f noun feminine, n-m noun masculine,
  n-pr proper name, n-pr-f proper name feminine, n-pr-loc proper name location,
  n-pr-m proper name masculine, np negative particle, p personal pronoun, prep preposition,
  pron pronoun, prt particle, r relative pronoun, v verb, x indefinite pronoun`
    .split(/,\s+/)
    .map((entry) => [entry.split(' ', 1)[0], entry.replace(/^\S+ /, '')]),
);

/** The source calls “they” a place. */
const MISTAKEN_CODES: Record<string, string> = { H1992: 'p' };

export function readStrongsHebrew(xml: string, words: StrongsWords): Article[] {
  return entriesOf(xml).flatMap((entry) => {
    const { pos = '', pron, xlit } = childrenNamed(entry, 'w')[0]?.attribs ?? {};
    const number = numberOf('H', entry.attribs.id?.slice(1));
    const codes = (MISTAKEN_CODES[number] ?? pos).split(' ');
    const classNames = codes.map((code) => PARTS_OF_SPEECH.get(code) ?? code);
    const text = (name: string) =>
      childrenNamed(entry, name)
        .map((element) => hebrewText(element, words))
        .join(' ');
    const usage = text('usage');
    return articleOf(
      number,
      words.get(number) ?? '',
      [xlit, pron && `(${pron})`, `${number},`, classNames.join(' or ')],
      [`${text('source')} ${text('meaning')}`, usage && `King James Version: ${usage}`],
    );
  });
}

function hebrewText(node: ChildNode, words: StrongsWords): string {
  if (isText(node)) return node.data;
  if (!isTag(node) || node.name === 'note') return '';
  const { src, xlit, pron } = node.attribs;
  if (src) return citedWord(numberOf('H', src.slice(1)), words);
  const text = node.children.map((child) => hebrewText(child, words)).join('');
  return xlit && pron ? `${text} ${xlit} (${pron})` : text;
}

function articleOf(
  number: string,
  headword: string,
  head: (string | undefined)[],
  [sense = '', usage = '']: string[],
): Article {
  const paragraphs: Run[][] = [
    [{ text: headword, strong: true }, { text: ` ${head.filter(Boolean).join(' ')}: ${sense}` }],
  ];
  if (usage.trim()) paragraphs.push([{ text: usage }]);
  return {
    headword,
    strongs: [number],
    lemmas: [headword.normalize()],
    paragraphs: paragraphs.map((runs) => paragraphOf(runs)),
  };
}

function citedWord(number: string, words: StrongsWords): string {
  const word = words.get(number);
  return word ? `${word} (${number})` : number;
}

function entriesOf(xml: string): Element[] {
  return getElementsByTagName('entry', parseDocument(xml, { xmlMode: true }));
}

function childrenNamed(entry: Element, name: string): Element[] {
  return entry.children.filter(isTag).filter((child) => child.name === name);
}

function numberOf(letter: 'G' | 'H', digits = ''): string {
  return letter + digits.replace(/^0+/, '');
}
