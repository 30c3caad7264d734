/*
 * Turns the XML of the Greek dictionary into entries whose derivation and definition are lists of
 * text and references. The entries are gone through twice: first to collect the word of each
 * number, then to build the entries, whose references take their words from that collection.
 * Nested elements are flattened on the way, and the pieces are tidied last.
 */
import type { StrongsGreekEntry, StrongsPart } from '@contract/wordStudy';
import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import { getElementsByTagName } from 'domutils';
import { parseDocument } from 'htmlparser2';

/** By the number with four digits. */
export function readGreekEntries(
  xml: string,
  hebrewWords: Map<string, string>,
): Record<string, StrongsGreekEntry> {
  const elements = getElementsByTagName('entry', parseDocument(xml, { xmlMode: true }));
  // Filled before any entry is built, since a reference may point to an entry further down.
  const greekWords = new Map(
    elements.flatMap((entry) => {
      const word = child(entry, 'greek')?.attribs.unicode;
      return word ? [[Number(entry.attribs.strongs), word.normalize()]] : [];
    }),
  );

  function partsOf(node: ChildNode): StrongsPart[] {
    if (isText(node)) return [node.data.replace(/\s+/g, ' ')];
    if (!isTag(node)) return [];
    const { name, attribs, children } = node;
    if (name === 'greek') return [(attribs.unicode ?? '').normalize()];
    if (name === 'pronunciation') return [`(${attribs.strongs})`];
    if (name !== 'strongsref') return children.flatMap(partsOf);
    const number = Number(attribs.strongs);
    // The word is undefined when the number has no entry with a word.
    if (attribs.language === 'GREEK') return [{ g: `G${number}`, w: greekWords.get(number) }];
    const hebrew = `H${number}`;
    // A Hebrew reference ends as plain text, the word and then its number. When the word is
    // unknown the number stands alone, as in "H430".
    return [{ h: [hebrewWords.get(hebrew), hebrew].filter(Boolean).join(' ') }];
  }

  return Object.fromEntries(
    elements.flatMap((entry) => {
      const number = Number(entry.attribs.strongs);
      const w = greekWords.get(number);
      // The concordance gives a hundred numbers to no word.
      if (!w) return [];
      const [derivation, definition] = ['strongs_derivation', 'strongs_def'].map((name) => {
        const element = child(entry, name);
        return element && tidy(partsOf(element));
      });
      // Keys are padded and references are not: number 26 has the key "G0026", but is referred to
      // as "G26".
      const key = `G${String(number).padStart(4, '0')}`;
      return [[key, { w, d: derivation, def: definition }]];
    }),
  );
}

/**
 * Looks at direct children alone, so a Greek word quoted deeper inside a definition is not taken
 * for the headword.
 */
function child(entry: Element, name: string): Element | undefined {
  return entry.children.filter(isTag).find((element) => element.name === name);
}

/** With neighbouring texts joined, and no blank at the ends. */
function tidy(parts: StrongsPart[]): StrongsPart[] | undefined {
  const joined: StrongsPart[] = [];
  for (const part of parts) {
    const last = joined.at(-1);
    // Joining comes before blanks are collapsed, so that "a " and " b" from two nodes end as "a
    // b".
    if (typeof part === 'string' && typeof last === 'string') joined.splice(-1, 1, last + part);
    else joined.push(part);
  }
  const end = joined.length - 1;
  // Only the outer ends are trimmed, because a blank beside a reference separates it from the
  // text. Colons go from the end too: "love: " becomes "love".
  const trimmed = joined.map((part, at) => {
    if (typeof part !== 'string') return part;
    const text = part.replace(/ +/g, ' ');
    const fromStart = at === 0 ? text.trimStart() : text;
    return at === end ? fromStart.replace(/[\s:]+$/, '') : fromStart;
  });
  const full = trimmed.filter((part) => part !== '');
  return full.length > 0 ? full : undefined;
}
