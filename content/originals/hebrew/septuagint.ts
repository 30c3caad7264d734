import type { BookInfo } from '@core/bible/books';
import { type Bible, mapVerses, type VerseRef } from '../../formats/bible';
import type { Folder } from '../../step';
import type { SourceWord } from './oshbText';

/** A word of the Septuagint by its dictionary form, and its Strong's number without the letter. */
export interface GreekEquivalent {
  lemma: string;
  strongs: string;
}

/** A noun, verb, adjective or adverb: it renders the others by endings, by many words or not at all. */
function isRendered(source: SourceWord): boolean {
  return source.word.s !== '' && /^[NVAD]/.test(stemCode(source));
}

function isName(source: SourceWord): boolean {
  return stemCode(source) === 'Np';
}

function stemCode({ word, prefixes }: SourceWord): string {
  return word.m.slice(1).split('/')[prefixes.length] ?? '';
}

/** The Greek words that say nothing of a noun or verb. */
const SMALL_WORDS = new Set(
  'ο και δε αυτος εγω συ ος ουτος εκεινος τις τις.1 οστις οσος εν εις επι εκ απο δια προς κατα μετα παρα περι υπο υπερ αντι προ συν ου μη οτι εαν ει γαρ αν αλλα η ουδε εως ως.1 ινα τε δη ουν εμου μου μοι με σου σοι σε.1 ημεις υμεις ημων υμων ημιν υμιν ημας υμας εαυτου'.split(
    ' ',
  ),
);

/** A pair must meet this much oftener than by chance. */
const LEAST_LIFT = 1.5;
/** A pair that is not known must stand together in this share of its verses. */
const LEAST_OVERLAP = 0.25;
/** A word whose own equivalent is missing is not tied to what is left over. */
const LEAST_OF_BEST = 0.5;
const MOST_WORDS = 2 ** 16;

/** The books whose files have other names: "Qoh.1.1". */
const NAMES: Record<string, string> = {
  Eccl: 'Qoh',
  Song: 'Cant',
  Ezra: '2Esdr',
  Neh: '2Esdr',
  Dan: 'DanTh',
};

/** Hebrew chapters that the Septuagint has in another place: from a verse on, which is that verse there. */
const MOVED: Record<
  string,
  [chapter: number, from: number, greekChapter: number, greekFrom: number][]
> = {
  '1Kgs': [
    [20, 1, 21, 1],
    [21, 1, 20, 1],
  ],
  Ps: [
    [10, 1, 9, 22],
    [115, 1, 113, 9],
    [116, 10, 115, 1],
    [116, 1, 114, 1],
    [147, 12, 147, 1],
    [147, 1, 146, 1],
  ],
  Jer: [
    [25, 15, 32, 1],
    [44, 1, 51, 1],
    [45, 1, 51, 31],
    [46, 1, 26, 1],
    [47, 1, 29, 1],
    [48, 1, 31, 1],
    [49, 34, 25, 14],
    [49, 28, 30, 23],
    [49, 23, 30, 29],
    [49, 7, 30, 1],
    [49, 1, 30, 17],
    [50, 1, 27, 1],
    [51, 1, 28, 1],
  ],
};

/** Chapters that only have another number. */
const SHIFTED: Record<string, [first: number, last: number, by: number]> = {
  Ps: [11, 146, -1],
  Jer: [26, 43, 7],
  Neh: [1, 13, 10],
};

/** Chapters whose verses stand there in another order. */
const REORDERED: Record<string, number[]> = { Exod: [36, 37, 38, 39], Prov: [30] };

function greekKey({ book, chapter, verse }: VerseRef): string {
  if (REORDERED[book.abbrev]?.includes(chapter)) return '';
  const name = NAMES[book.abbrev] ?? book.abbrev;
  const moved = MOVED[book.abbrev]?.find(([from, first]) => from === chapter && verse >= first);
  if (moved) return `${name}.${moved[2]}.${verse - moved[1] + moved[3]}`;
  const [first = 0, last = 0, by = 0] = SHIFTED[book.abbrev] ?? [];
  return `${name}.${chapter >= first && chapter <= last ? chapter + by : chapter}.${verse}`;
}

/**
 * The Greek word behind each Hebrew one. There is no word-by-word alignment, so it is inferred: of
 * the words in the Greek verse the one that stands most often where the Hebrew word does, if it is
 * tied to no other Hebrew word of the verse as closely. So "left" is not "right", beside which it stands.
 */
export function findEquivalents(
  hebrew: Bible<SourceWord[]>,
  lemmas: Folder,
  equivalents: Folder,
): Bible<(GreekEquivalent | undefined)[]> {
  const greekVerses = readVerses(lemmas, [...hebrew.keys()]);
  const greekWords = readWordList(lemmas);
  const known = new Set(
    equivalents
      .text('resources/lxx_bridge.tsv')
      .split('\n')
      .map((line) => line.split('\t'))
      .map(([hebrew = '', greek = '']) => `${plain(hebrew)} ${plain(greek).slice(1)}`),
  );

  const isKnown = (number: string, greek: GreekEquivalent | undefined) =>
    known.has(`${number} ${greek?.strongs}`);

  const together = new PairCounts();
  let verses = 0;
  mapVerses(hebrew, (words, ref) => {
    const keys = greekVerses.get(greekKey(ref));
    if (!keys) return;
    verses++;
    together.add(new Set(words.map(({ word }) => word.s)), keys);
  });

  const tie = (number: string, key: string) => {
    const { both, left, right } = together.of(number, key);
    // How much oftener the two meet than words that have nothing to do with each other.
    const lift = (both * verses) / (left * right);
    if (both < 2 || lift < LEAST_LIFT) return 0;
    const overlap = (2 * both) / (left + right);
    return isKnown(number, greekWords.get(key)) || overlap > LEAST_OVERLAP
      ? (both / left) * Math.log(lift)
      : 0;
  };
  return mapVerses(hebrew, (words, ref) => {
    const keys = greekVerses.get(greekKey(ref)) ?? [];
    const numbers = [...new Set(words.filter(isRendered).map(({ word }) => word.s))];
    const ties = new Map(numbers.map((one) => [one, keys.map((key) => tie(one, key))]));
    const strongest = keys.map((_, at) =>
      Math.max(...[...ties.values()].map((own) => own[at] ?? 0)),
    );
    return words.map((source) => {
      const own = (isRendered(source) && ties.get(source.word.s)) || [];
      const atHome = own.map((strength, at) => (strength === strongest[at] ? strength : 0));
      const best = Math.max(0, ...atHome);
      const at = atHome.indexOf(best);
      const greek = best > LEAST_OF_BEST * Math.max(0, ...own) && greekWords.get(keys[at] ?? '');
      return greek &&
        (!isName(source) || isKnown(source.word.s, greek) || soundsLike(source, greek))
        ? greek
        : undefined;
    });
  });
}

/** Letters that stand for each other in names. */
const SOUNDS = ['בפβπφ', 'גכקךγκχ', 'דטתδτθ', 'זסצשץσςζ', 'לλ', 'מםμ', 'נןν', 'רρ'];

/** Two names that always stand together are not one: Naphish and Kedemah. */
function soundsLike({ word }: SourceWord, { lemma }: GreekEquivalent): boolean {
  const soundsOf = (text: string) =>
    new Set(
      [...text.normalize('NFD').toLowerCase()]
        .map((letter) => SOUNDS.findIndex((one) => one.includes(letter)))
        .filter((sound) => sound >= 0),
    );
  const [hebrew, greek] = [soundsOf(word.t), [...soundsOf(lemma)]];
  return 2 * greek.filter((sound) => hebrew.has(sound)).length > greek.length || greek.length === 0;
}

/** In how many verses each Hebrew number and each Greek word stands, and each pair of them. */
class PairCounts {
  readonly #ids = new Map<string, number>();
  readonly #single: number[] = [];
  readonly #pairs = new Map<number, number>();

  add(numbers: Iterable<string>, keys: string[]): void {
    const greek = keys.map((key) => this.#count(key));
    for (const number of numbers) {
      const id = this.#count(number) * MOST_WORDS;
      for (const key of greek) this.#pairs.set(id + key, (this.#pairs.get(id + key) ?? 0) + 1);
    }
  }

  of(number: string, key: string) {
    const [left = 0, right = 0] = [this.#ids.get(number), this.#ids.get(key)];
    return {
      both: this.#pairs.get(left * MOST_WORDS + right) ?? 0,
      left: this.#single[left] ?? 0,
      right: this.#single[right] ?? 0,
    };
  }

  #count(item: string): number {
    const id = this.#ids.get(item) ?? this.#ids.size;
    this.#ids.set(item, id);
    this.#single[id] = (this.#single[id] ?? 0) + 1;
    return id;
  }
}

/** The keys of the words in each verse, without the commonest. */
function readVerses(source: Folder, books: BookInfo[]): Map<string, string[]> {
  const names = new Set(books.map(({ abbrev }) => NAMES[abbrev] ?? abbrev));
  const verses = new Map<string, string[]>();
  for (const path of source.list().filter((name) => /^LxxLemmas\/.*\.js$/.test(name))) {
    const file: Record<string, { key: string }[]> = JSON.parse(source.text(path));
    for (const [ref, words] of Object.entries(file)) {
      if (!names.has(ref.split('.')[0] ?? '')) continue;
      const keys = words.map(({ key }) => key).filter((key) => !SMALL_WORDS.has(key));
      verses.set(ref, [...new Set([...(verses.get(ref) ?? []), ...keys])]);
    }
  }
  return verses;
}

/** Lines such as `"αγαπη": {"lemma": "ἀγάπη", "strong": "26", …},`. */
function readWordList(source: Folder): Map<string, GreekEquivalent> {
  const lines = source
    .text('GreekWordList.js')
    .matchAll(/^\t"([^"]+)": \{"lemma": "([^"]+)"(.*)/gm);
  return new Map(
    [...lines].map(([, key = '', lemma = '', rest = '']) => [
      key,
      { lemma, strongs: /"strong": "(\d+)"/.exec(rest)?.[1] ?? '' },
    ]),
  );
}

function plain(strongs: string): string {
  return strongs.trim().replace(/^([GH])0+/, '$1');
}
