import type { BdbEntry } from '@contract/lexicons';
import { expandHebrewAbbreviations, hebrewPosLabel } from '@core/morphology/hebrewAbbreviations';
import { type AnyNode, type Element, isTag, isText } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import type { Folder } from '../../step';

type Sense = BdbEntry['senses'][number];
type StemSense = Sense & { stem: string };

const MOST_GLOSSES = 5;
/** These stand where the source leaves out another script's letters. */
const LEFT_OUT = /^(Arabic|Syriac|Ethiopic)$/;

/** The entries of the outline of Brown–Driver–Briggs, by their ids. */
export function readBdb(source: Folder): Map<string, BdbEntry> {
  const document = parseDocument(source.text('BrownDriverBriggs.xml'), { xmlMode: true });
  const read = new Map(
    getElementsByTagName('entry', document).map((element) => [
      element.attribs.id ?? '',
      { element, entry: readEntry(element) },
    ]),
  );
  return new Map(
    [...read].map(([id, { element, entry }]) => {
      if (entry.glosses.length > 0) return [id, entry];
      // "id." and "see חָזַק": the meaning stands in the entry that is named.
      const main = getElementsByTagName('w', element)
        .flatMap(({ attribs }) => read.get(attribs.src ?? '') ?? [])
        .find((other) => other.element !== element);
      return [id, (main && joinEntries([entry, main.entry])) ?? entry];
    }),
  );
}

/** The entries of one number as one: the further ones become senses, each under its headword. */
export function joinEntries([first, ...others]: BdbEntry[]): BdbEntry | undefined {
  if (!first || others.length === 0) return first;
  const added = others.flatMap((entry): Sense[] => {
    const label = hebrewPosLabel(entry.part_of_speech);
    const head = [entry.headword, label && `(${label})`, leadOf(entry)].filter(Boolean).join(' ');
    // Another may have sent the reader on to it already.
    if (first.senses.some(({ text }) => text === head)) return [];
    return [{ number: '', text: head }, ...entry.senses];
  });
  return {
    ...first,
    glosses: unique([first, ...others].flatMap(({ glosses }) => glosses)).slice(0, MOST_GLOSSES),
    full_text: [first.full_text, ...added.map(({ text }) => text)].join(' '),
    senses: [...first.senses, ...added],
  };
}

/** What stands before the senses. */
export function leadOf({ full_text, senses }: BdbEntry): string {
  const rest = senses.map(({ text }) => text).join(' ');
  return full_text.slice(0, full_text.length - rest.length).trim();
}

function readEntry(entry: Element): BdbEntry {
  const [headword] = getElementsByTagName('w', entry);
  const [pos] = getElementsByTagName('pos', entry);
  const isHead = (node: AnyNode) => !isTag(node) || !/^(sense|status)$/.test(node.name);
  const head = entry.children.filter((node) => isHead(node) && node !== headword && node !== pos);
  const lead = withoutEdges(textOf(head).replace(/^[^\p{L}(]+/u, ''));
  const senses = sensesOf(entry);
  const definitions = getElementsByTagName('def', head).map((node) => textOf([node]));
  const ofSenses = getElementsByTagName('def', entry).map((node) => textOf([node]));
  return {
    headword: headword ? textOf([headword]) : '',
    part_of_speech: pos ? knownCode(textOf([pos])) : '',
    glosses: unique(definitions.length > 0 ? definitions : ofSenses).slice(0, MOST_GLOSSES),
    full_text: [lead, ...senses.map(({ text }) => text)].filter(Boolean).join(' '),
    senses,
  };
}

/** Only the first sense of a stem names it: "Qal 1", "2", "Niphal". */
function sensesOf(entry: Element): Sense[] {
  const found = flatten(entry, '', '');
  return found.map(({ stem, number, text }, index) => {
    const isFirst = stem !== found[index - 1]?.stem;
    return { number: isFirst ? `${stem} ${number}`.trim() : number, text };
  });
}

function flatten(parent: Element, outerStem: string, outerNumber: string): StemSense[] {
  return parent.children.flatMap((sense) => {
    if (!isTag(sense) || sense.name !== 'sense') return [];
    const [first] = sense.children.filter((node) => textOf([node]));
    const ownStem = first && isTag(first) && first.name === 'stem' ? first : undefined;
    const stem = ownStem ? stemName(textOf([ownStem])) : outerStem;
    const number = `${outerNumber}${sense.attribs.n ?? ''}`.replace(/(?<=[IV])(?=\d)/, ' ');
    const isOwn = (node: AnyNode) => node !== ownStem && !(isTag(node) && node.name === 'sense');
    const text = withoutEdges(textOf(sense.children.filter(isOwn)));
    const nested = flatten(sense, stem, number);
    return text ? [{ stem, number, text }, ...nested] : nested;
  });
}

/** Without the stops and dashes that join it to the next part; empty when no word is left. */
function withoutEdges(text: string): string {
  const words = text.replace(/^[\s.,;:—–]+|[\s,;:—–]+$/g, '');
  return /\p{L}/u.test(words) && words !== 'v.' ? words : '';
}

function stemName(stem: string): string {
  const [name] = expandHebrewAbbreviations(`${stem.replace(/\.$/, '')}.`);
  return typeof name === 'object' ? name.full : stem;
}

/** Codes that are not written out elsewhere, as ones that are or as words. */
const OTHER_CODES: [pattern: RegExp, code: string][] = [
  [/adv/, 'adv'],
  [/part/, 'particle'],
  [/^pr\.|pron/, 'pron'],
  [/^mark/, 'object marker'],
  [/denom/, 'vb. denom'],
  [/^n|^pl|^du/, 'n'],
];

/** The code, without its last parts as far as they are unknown: "n.m.coll" is "n.m". */
function knownCode(printed: string): string {
  const code = printed.replace(/\.$/, '').replace(/\. /g, '.').replace('vb.denom', 'vb. denom');
  const parts = code.split('.');
  for (let length = parts.length; length > 0; length--) {
    const shorter = parts.slice(0, length).join('.');
    if (hebrewPosLabel(shorter) !== shorter) return shorter;
  }
  return OTHER_CODES.find(([pattern]) => pattern.test(code))?.[1] ?? code;
}

function textOf(nodes: AnyNode[]): string {
  const write = (node: AnyNode): string => {
    if (isText(node)) return node.data;
    if (!isTag(node)) return '';
    return LEFT_OUT.test(textContent(node)) ? '' : node.children.map(write).join('');
  };
  return (
    nodes
      .map(write)
      .join('')
      .replace(/\s+/g, ' ')
      .replace(/ ([,;.)])/g, '$1')
      // The source's own id of another entry.
      .replace(/ ?\[\w\.\w+\.\w+\]/g, '')
      .replace(/\bv\. (?=[א-ת])/g, 'see ')
      .replace(/\( /g, '(')
      .replace(/\(\) ?/g, '')
      .replace(/[,;.]\.(?!\.)/g, '.')
      .replace(/,,/g, ',')
      .replace(/\bc\. (?=\d)/g, 'about ')
      .replace(/\b(I{1,2}) (?=(?:S|K|Ch) \d)/g, (_, numeral: string) => `${numeral.length} `)
      .trim()
  );
}

function unique(texts: string[]): string[] {
  return [...new Set(texts.filter(Boolean))];
}
