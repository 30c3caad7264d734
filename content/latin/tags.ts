import { type BookInfo, books } from '@core/bible/books';
import { pairWords } from '../originals/greek/pairing';
import { Tally } from '../originals/tally';
import type { Folder } from '../step';
import { spellingKey } from './spelling';

/** The lemma as the tagged text spells it ("uerbum", "dico2"), and a code such as "N-ABL-SG". */
export interface Tag {
  lemma: string;
  code: string;
  superlative?: boolean;
  /** The lemma as the dictionary spells it, and its declension or conjugation. */
  spelled?: string;
  group?: string;
}

const PARTS_OF_SPEECH: [start: string, code: string][] = [
  ['NOM', 'N'],
  ['VER', 'V'],
  ['ADJadv', 'ADV'],
  ['ADJcar', 'NUM'],
  ['ADJ', 'A'],
  ['ADV', 'ADV'],
  ['PRE', 'PREP'],
  ['CON', 'CONJ'],
  ['PRO', 'P'],
  ['INJ', 'INTERJ'],
];

/** In the order in which a code has them. A gerund has no code of its own. */
const FEATURES: [name: string, codes: Record<string, string>][] = [
  ['Tense', { Pres: 'PRES', Impa: 'IMPF', Perf: 'PERF', Pqp: 'PLUP', Fut: 'FUT', FutAnt: 'FUTP' }],
  ['Voice', { Act: 'ACT', Pass: 'PASS', Dep: 'PASS', SemDep: 'PASS' }],
  [
    'Mood',
    { Ind: 'IND', Sub: 'SUB', Imp: 'IMP', Inf: 'INF', Par: 'PTCP', Sup: 'SUP', Adj: 'GERV' },
  ],
  ['Person', { 1: '1', 2: '2', 3: '3' }],
  ['Case', { Nom: 'NOM', Gen: 'GEN', Dat: 'DAT', Acc: 'ACC', Abl: 'ABL', Voc: 'VOC', Loc: 'LOC' }],
  ['Numb', { Sing: 'SG', Plur: 'PL' }],
  ['Gend', { Masc: 'M', Fem: 'F', Neut: 'N', Com: 'C' }],
  ['Deg', { Comp: 'COMP' }],
];

/** The tagged text often takes one "cum" for the other. */
const WITH: Tag = { lemma: 'cum2', code: 'PREP' };
const WHEN: Tag = { lemma: 'cum3', code: 'CONJ' };

/** Finds the tag of each word of a chapter in another edition: by its place, else by its form. */
export class TaggedVulgate {
  readonly #chapters = new Map<string, { keys: string[]; tags: Tag[] }>();
  readonly #byForm = new Tally();

  constructor(source: Folder) {
    for (const path of source.list().filter((name) => name.endsWith('.xml'))) {
      const book = books[38 + Number(/tlg0031.tlg0(\d\d)/.exec(path)?.[1])];
      const words = source
        .text(path)
        .matchAll(
          /<w [^>]*n="(\d+)\.\d+" pos="(\w+)[^"]*" msd="([^"]*)" lemma="([^"]+)">([^<{[]+)</g,
        );
      for (const [, chapter = '', pos = '', msd = '', lemma = '', form = ''] of words) {
        const tag = readTag(pos, msd, lemma);
        const key = spellingKey(form);
        if (!tag || !key) continue;
        this.#byForm.add(key, JSON.stringify(tag));
        const place = `${book?.name} ${chapter}`;
        const found = this.#chapters.get(place) ?? { keys: [], tags: [] };
        found.keys.push(key);
        found.tags.push(tag);
        this.#chapters.set(place, found);
      }
    }
  }

  tagsOf(book: BookInfo, chapter: number, words: string[]): (Tag | undefined)[] {
    const keys = words.map(spellingKey);
    const tagged = this.#chapters.get(`${book.name} ${chapter}`) ?? { keys: [], tags: [] };
    const partners = pairWords(keys, tagged.keys);
    const tags = keys.map((key, index): Tag | undefined => {
      const partner = partners[index];
      if (partner !== undefined) return tagged.tags[partner];
      const usual = this.#byForm.usual(key);
      return usual ? JSON.parse(usual) : undefined;
    });
    return tags.map((tag, index) => {
      if (keys[index] !== 'cum') return tag;
      // With an ablative, a numeral or a name without cases.
      const isWith = /-(?:ABL|DAT)|^(?:NUM|N)$/.test(tags[index + 1]?.code ?? '');
      return isWith ? WITH : WHEN;
    });
  }
}

function readTag(pos: string, msd: string, lemma: string): Tag | undefined {
  const first = PARTS_OF_SPEECH.find(([start]) => pos.startsWith(start))?.[1];
  if (!first) return undefined;
  const values = Object.fromEntries(msd.split('|').map((feature) => feature.split('=')));
  const features = FEATURES.flatMap(([name, codes]) => codes[values[name] ?? ''] ?? []);
  const code = [first, ...features].join('-');
  // A verb always has a form: without its features the code would call it indeclinable.
  if (code === 'V') return undefined;
  return { lemma, code, superlative: values.Deg === 'Sup' || undefined };
}
