/*
 * Reads each papyrus in the documentary folder once, gathers its counted words by dictionary form,
 * then writes usage entries for those New Testament lemmas that the papyri have. The first pass
 * fills the table of texts, the words per century and the uses of each form; lemmas can be matched
 * and uses condensed only after it. Both passes take the century from the same stored year of a
 * text, so their counts by century agree. Entries go out by first letter, and the table of texts
 * goes into one index with the totals.
 */
import type { PapyriIndex, PapyriUsage } from '@contract/wordStudy';
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { addToGroup, groupBy } from '@core/groupBy';
import type { Folder, Output } from '../../step';
import { createFindLemma } from '../findLemma';
import { markedText, writeShards } from './shards';

interface Use {
  text: string;
  line: string;
  /** The words of the line, and which of them it is. */
  forms: string[];
  index: number;
}

const MOST_LINES = 12;
const MOST_SAMPLES = 4;

const METHOD = `558 letters, contracts, petitions and receipts on papyrus and potsherds, a small sample of those that are published: the PapyGreek Treebanks.

The dictionary forms were given by hand. The spelling is the one to which the editors correct it.

A word counts when at least half of its letters are preserved. A text that is dated between two years counts in the century of the middle one.`;

export function writePapyriUsage(source: Folder, lemmas: string[], output: Output): void {
  const docs: PapyriIndex['docs'] = {};
  const centuryTokens: Record<string, number> = {};
  const uses = new Map<string, Use[]>();
  for (const path of source.list().filter((name) => /^documentary\/.*\.xml$/.test(name))) {
    const xml = source.text(path);
    const doc = readDoc(xml);
    const id = path.replace(/.*\/|\.xml$/g, '');
    docs[id] = doc;
    const century = centuryOf(doc[4]);
    for (const { lemma, ...use } of usesIn(xml, id)) {
      // Counts each word that usesIn returns, whether or not the New Testament has its lemma, so
      // the sum is larger than that of the entries.
      centuryTokens[century] = (centuryTokens[century] ?? 0) + 1;
      addToGroup(uses, lemma, use);
    }
  }

  const findLemma = createFindLemma(uses.keys(), new Set(lemmas));
  const entries = lemmas.flatMap((lemma): [string, PapyriUsage][] => {
    const found = uses.get(findLemma(lemma)?.lemma ?? '');
    return found ? [[lemma, usageOf(found, docs)]] : [];
  });
  writeShards(output, 'papyri', entries);
  const index: PapyriIndex = {
    label: `A small sample: ${Object.keys(docs).length} texts`,
    method: METHOD,
    docs,
    centuryTokens,
  };
  output.json('/data/wordstudy/papyri/index.json', index);
  console.log(`Papyri: ${entries.length} of ${lemmas.length} words of the New Testament`);
}

/**
 * The space before the name keeps "name" from matching inside "place_name". A missing attribute
 * gives empty text.
 */
function attributeOf(element: string, name: string): string {
  return decodeXmlEntities(new RegExp(` ${name}="([^"]*)"`).exec(element)?.[1] ?? '');
}

function readDoc(xml: string): PapyriIndex['docs'][string] {
  const [meta = ''] = /<document_meta [^>]*>/.exec(xml) ?? [];
  const [type = ''] = /<text_type [^>]*>/.exec(xml) ?? [];
  const id = attributeOf(meta, 'tm_id');
  const years = ['date_not_before', 'date_not_after']
    .map((name) => attributeOf(meta, name))
    .filter(Boolean)
    .map(Number);
  // The years -257 and -255 give -256, and one date alone is its own middle. Without dates this is
  // 0 / 0, so the list's length is tested below; a middle of 0 becomes 1, as there is no year 0.
  const middle = Math.round(years.reduce((sum, year) => sum + year, 0) / years.length);
  return [
    titleOf(attributeOf(meta, 'name')),
    id,
    attributeOf(type, 'subcategory') || attributeOf(type, 'category'),
    // "Egypt: U21" names a district by a code.
    attributeOf(meta, 'place_name').replace(/: [LU]?\d+\w?$/, ''),
    years.length > 0 ? middle || 1 : null,
    `https://www.trismegistos.org/text/${id}`,
  ];
}

/** "p.cair.zen.1.59001.xml" as "P.Cair.Zen. 1 59001", and "bgu.4.1204.xml" as "BGU 4 1204". */
function titleOf(file: string): string {
  const [, series = '', numbers = ''] = /^([a-z]+(?:\.[a-z]+)*)\.(.*)\.xml$/.exec(file) ?? [];
  const inCapitals = series.replace(/(^|\.)\w/g, (start) => start.toUpperCase());
  const isShort = /^[a-z]{2,3}$/.test(series);
  // The last point is added only where the series has one inside: "P.Cair.Zen" becomes
  // "P.Cair.Zen.", but a longer single word stays bare.
  const name = isShort ? series.toUpperCase() : inCapitals.replace(/(?<=\..*)$/, '.');
  return `${name} ${numbers.replaceAll('.', ' ')}`.trim();
}

function centuryOf(year: number | null): string {
  if (year === null) return 'undated';
  // Before Christ the century is negative: -100 gives -(0 + 1) = -1, and -101 gives -(1 + 1) = -2.
  // There is no century 0.
  const century = year < 0 ? -(Math.floor((-year - 1) / 100) + 1) : Math.floor(year / 100) + 1;
  return String(century);
}

function usesIn(xml: string, text: string): (Use & { lemma: string })[] {
  // All uses on a line share one array, which goes on growing as later words are pushed. A use
  // found early therefore still ends up with the whole line; a copy would be cut off at its own
  // word.
  const lines = new Map<string, string[]>();
  return [...xml.matchAll(/<word [^>]*>/g)].flatMap(([word]) => {
    const form = withoutSigns(attributeOf(word, 'form_reg'));
    const line = attributeOf(word, 'line_n').replace(/,.*/, '');
    if (word.includes(' artificial="') || !form) return [];
    const forms = lines.get(line) ?? [];
    lines.set(line, forms);
    const index = forms.push(form) - 1;
    const lemma = attributeOf(word, 'lemma_reg').normalize();
    // The word is already on its line by now, so one that is not counted still shows in the
    // samples and keeps the later positions right.
    if (!/\p{L}/u.test(lemma) || !isPreserved(attributeOf(word, 'orig_form'))) return [];
    return { lemma, text, line, forms, index };
  });
}

/** Without the dots under damaged letters, line breaks inside a word, and what the writer struck out. */
function withoutSigns(form: string): string {
  // A dotted letter can be one character, so NFD first splits off the dot; the last step joins the
  // accents again.
  return form
    .normalize('NFD')
    .replace(/\u0323|\||〚[^〛]*〛/g, '')
    .normalize();
}

/** What the editors restore stands in square brackets. */
function isPreserved(form: string): boolean {
  const letters = (text: string) => text.match(/\p{L}/gu)?.length ?? 0;
  // "[στρα]τηγός" keeps 5 of 9 letters and counts, "[στρατ]ηγός" keeps 4 and does not. A bracket
  // left open runs to the end of the word.
  return letters(form.replace(/\[[^\]]*\]?/g, '')) >= letters(form) / 2;
}

function usageOf(uses: Use[], docs: PapyriIndex['docs']): PapyriUsage {
  const byText = groupBy(uses, ({ text }) => text);
  const centuries: Record<string, number> = {};
  for (const use of uses) {
    const century = centuryOf(docs[use.text]?.[4] ?? null);
    centuries[century] = (centuries[century] ?? 0) + 1;
  }
  const lengthOf = ({ forms }: Use) => forms.length;
  // Each text gives its longest line, the first one if two are equal, so the samples come from
  // different texts.
  const samples = [...byText.values()]
    .map((found) => found.reduce((best, use) => (lengthOf(use) > lengthOf(best) ? use : best)))
    .sort((a, b) => lengthOf(b) - lengthOf(a))
    .slice(0, MOST_SAMPLES);
  return {
    n: uses.length,
    docs: [...byText].map(([text, found]) => [
      text,
      found.length,
      [...new Set(found.map(({ line }) => line))].slice(0, MOST_LINES),
    ]),
    centuries,
    samples: samples.map(({ text, line, forms, index }) => ({
      d: text,
      line,
      text: markedText(forms, index),
    })),
  };
}
