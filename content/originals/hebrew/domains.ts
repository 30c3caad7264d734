/*
 * Gives the Hebrew words their meanings and semantic domains from the UBS dictionary. The
 * dictionary points to a word by verse and place, so the places are first counted again in its
 * manner, and each reference then goes to the nearest word with a fitting Strong's number. The
 * result has one item for each word, which points into a shared list of entries.
 */
import type { MorphDomainTable } from '@contract/morphology';
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import type { Folder } from '../../step';
import { isHidden } from '../bsb/originals';
import { Indexer } from '../indexer';
import type { HebrewWord } from './words';

type Entry = MorphDomainTable['entries'][number];

interface Meaning {
  entry: Entry;
  /** The Strong's numbers of its word. */
  strongs: ReadonlySet<string>;
  references: string[];
}

const UNWRITTEN = 'NO DATA YET';

/** A word this far from its place in the dictionary is another one. */
const FARTHEST = 4;

/** The meaning that the UBS dictionary gives each word, which it lists by its place in the verse. */
export function domainTable(
  words: HebrewWord[],
  dictionary: Folder,
  domains: MorphDomainTable['domains'],
): MorphDomainTable {
  const verses = placesByVerse(words);
  const entries = new Indexer<Entry>();
  const senses = words.map((): number[] => []);
  for (const { entry, strongs, references } of readMeanings(dictionary)) {
    // In the example below the first nine digits, "001001001", are the key of the verse, and
    // "00004" halved is place 2.
    for (const reference of references) {
      // "00100100100004": book, chapter, verse, and twice the place.
      const place = Number(reference.slice(9, 14)) / 2;
      let nearest: number | undefined;
      let distance = FARTHEST;
      for (const word of verses.get(reference.slice(0, 9)) ?? []) {
        const own = Math.abs(word.place - place);
        // A word must be nearer than the best so far, so a distance of 4 is too far already, and
        // of two equally near words the earlier stays.
        if (own >= distance || !strongs.has(words[word.index]?.word.s ?? '')) continue;
        [nearest, distance] = [word.index, own];
      }
      if (nearest !== undefined) senses[nearest]?.push(entries.indexOf(entry));
    }
  }
  return {
    words: words.length,
    ln: senses.map((found) => {
      // The item is -1 for no meaning, a bare index for one, and a list for several. Two
      // references may bring the same entry to a word, which counts once.
      const unique = [...new Set(found)];
      return unique.length > 1 ? unique : (unique[0] ?? -1);
    }),
    entries: entries.values,
    domains,
    source: 'UBS Dictionary of Biblical Hebrew',
  };
}

/** The dictionary counts prefixes and swallowed articles, and no suffixes. */
function placesByVerse(words: HebrewWord[]): Map<string, { index: number; place: number }[]> {
  const verses = new Map<string, { index: number; place: number }[]>();
  for (const [index, { word, at, morphemes, stem }] of words.entries()) {
    if (isHidden(word)) continue;
    const key = [at.book.id, at.chapter, at.verse]
      .map((number) => String(number).padStart(3, '0'))
      .join('');
    const verse = verses.get(key) ?? [];
    const articles = morphemes.filter(({ code }) => code === 'Rd').length;
    // A first word with one prefix and no article gets 0 + 1 + 1 = 2, and a bare word after it
    // gets 3. Hidden words are passed over above and take no place.
    verse.push({ index, place: (verse.at(-1)?.place ?? 0) + stem + 1 + articles });
    verses.set(key, verse);
  }
  return verses;
}

function readMeanings(dictionary: Folder): Meaning[] {
  const files = dictionary.list().filter((name) => name.endsWith('.xml'));
  return files.flatMap((name) => {
    const xml = dictionary.text(name).normalize();
    const lemma = / Lemma="([^"]*)"/.exec(xml)?.[1] ?? '';
    // Aramaic numbers begin with A there.
    const numbers = matches(xml, /<Strong>[HA]0*(\d+)/g).map((digits) => `H${digits}`);
    const strongs = new Set(numbers);
    // The piece before the first meaning holds only the head of the entry, so it is dropped.
    return xml
      .split('<LEXMeaning ')
      .slice(1)
      .map((meaning): Meaning => {
        const codes = matches(meaning, /<LEXDomain Code="(\d+)"/g);
        const id = / ?Id="(\d+)"/.exec(meaning)?.[1] ?? '';
        // "father > founder" is a figure of speech.
        const glosses = decodeXmlEntities(matches(meaning, /<Gloss>([^<]*)/g).join(', '));
        return {
          entry: [id, codes.length === 1 ? (codes[0] as string) : codes, lemma, glosses],
          strongs,
          references: matches(meaning, /<LEXReference>(\d{14})/g),
        };
      })
      .filter(({ entry: [, , , glosses] }) => glosses !== UNWRITTEN);
  });
}

/** The tree of domains, in the order of its codes. */
export function readDomains(file: string): MorphDomainTable['domains'] {
  type Domain = { Code: string; SemanticDomainLocalizations: { Label: string }[] };
  const domains: Domain[] = JSON.parse(file);
  // Codes are compared as strings, so "001002" comes after "001" and before "002".
  return domains
    .map(({ Code, SemanticDomainLocalizations: [english] }): [string, string] => [
      Code,
      english?.Label ?? '',
    ])
    .sort(([a], [b]) => (a < b ? -1 : 1));
}

/**
 * The pattern needs the g flag, without which matchAll throws, and a group, which is what is
 * returned.
 */
function matches(text: string, pattern: RegExp): string[] {
  return [...text.matchAll(pattern)].map(([, found = '']) => found.trim());
}
