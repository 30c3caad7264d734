import type { InterlinearWord } from '@contract/interlinear';
import { type Bible, mapVerses, type VerseRef } from '../../formats/bible';
import type { Folder } from '../../step';
import { codeOf, type SourceWord } from './oshbText';

/** A noun, verb, adjective or adverb: it renders the others by endings, by many words or not at all. */
function isRendered(source: SourceWord): boolean {
  return source.word.s !== '' && /^[NVAD]/.test(codeOf(source));
}

function isName(source: SourceWord): boolean {
  return codeOf(source) === 'Np';
}

/** The Greek words that say nothing of a noun or verb. */
const SMALL_WORDS = new Set(
  'ὁ καί δέ αὐτός ἐγώ σύ ἡμεῖς ὑμεῖς ὅς οὗτος ἐκεῖνος τίς τις ὅστις ὅσος ἑαυτοῦ ἐμαυτοῦ σεαυτοῦ ἐμός σός ἐν εἰς ἐπί ἐκ ἀπό διά πρός κατά μετά παρά περί ὑπό ὑπέρ ἀντί πρό σύν ἕως οὐ μή οὐδέ μηδέ ὅτι ἐάν εἰ γάρ ἄν ἀλλά ἤ ὡς ἵνα τέ δή οὖν'.split(
    ' ',
  ),
);

const NOT = /^H(369|408|1077|1097|1115|3808|3809)$/;

/** A pair must meet this much oftener than by chance. */
const LEAST_LIFT = 1.5;
/** A pair that is not known must stand together in this share of its verses. */
const LEAST_OVERLAP = 0.25;
/** Another word that is tied to it so closely may as well be the one that is rendered. */
const MOST_OF_RIVAL = 0.8;
const MOST_WORDS = 2 ** 16;

/**
 * The Greek word behind each Hebrew one, where it is sure. There is no word-by-word alignment, so it is
 * inferred: the two stand in the same verses far oftener than by chance, and in this verse neither
 * could as well belong to another word.
 */
export function findEquivalents(
  hebrew: Bible<SourceWord[]>,
  septuagintAt: (hebrew: VerseRef) => InterlinearWord[],
  equivalents: Folder,
): Bible<(InterlinearWord | undefined)[]> {
  const known = new Set(
    equivalents
      .text('resources/lxx_bridge.tsv')
      .split('\n')
      .map((line) => line.split('\t'))
      .map(([hebrew = '', greek = '']) => `${plain(hebrew)} ${plain(greek)}`),
  );
  /** Where only the Greek denies, "not want" is one word in Hebrew: "refuse". */
  const greekAt = (words: SourceWord[], ref: VerseRef) => {
    const isDenying = words.some(({ word }) => NOT.test(word.s));
    return septuagintAt(ref).filter(
      ({ l }, at, all) =>
        l && !SMALL_WORDS.has(l) && (isDenying || !/^(οὐ|μή)$/.test(all[at - 1]?.l ?? '')),
    );
  };

  const together = new PairCounts();
  let verses = 0;
  mapVerses(hebrew, (words, ref) => {
    const greek = greekAt(words, ref);
    if (greek.length === 0) return;
    verses++;
    together.add(new Set(words.map(({ word }) => word.s)), new Set(greek.map(({ l }) => l)));
  });

  const tie = (number: string, { l, s }: InterlinearWord) => {
    const { both, left, right } = together.of(number, l);
    // How much oftener the two meet than words that have nothing to do with each other.
    const lift = (both * verses) / (left * right);
    if (both < 2 || lift < LEAST_LIFT) return 0;
    const overlap = (2 * both) / (left + right);
    return known.has(`${number} ${s}`) || overlap > LEAST_OVERLAP
      ? (both / left) * Math.log(lift)
      : 0;
  };
  return mapVerses(hebrew, (words, ref) => {
    const greek = greekAt(words, ref);
    const numbers = words.filter(isRendered).map(({ word }) => word.s);
    const ties = new Map(numbers.map((number) => [number, greek.map((word) => tie(number, word))]));
    return words.map((source) => {
      const number = source.word.s;
      const own = (isRendered(source) && ties.get(number)) || [];
      const best = Math.max(0, ...own);
      const found = greek[own.indexOf(best)];
      if (!found || best === 0) return undefined;
      const isFound = (at: number) => greek[at]?.l === found.l;
      const others = [
        ...own.filter((_, at) => !isFound(at)),
        ...[...ties].flatMap(([other, its]) =>
          other === number ? [] : its.filter((_, at) => isFound(at)),
        ),
      ];
      const isSure =
        Math.max(0, ...others) < MOST_OF_RIVAL * best &&
        numbers.filter((one) => one === number).length <= own.filter((_, at) => isFound(at)).length;
      const isItsName =
        !isName(source) || known.has(`${number} ${found.s}`) || soundsLike(source, found);
      return isSure && isItsName ? found : undefined;
    });
  });
}

/** Letters that stand for each other in names. */
const SOUNDS = ['בפβπφ', 'גכקךγκχ', 'דטתδτθ', 'זסצשץσςζ', 'לλ', 'מםμ', 'נןν', 'רρ'];

/** Two names that always stand together are not one: Naphish and Kedemah. */
function soundsLike({ word }: SourceWord, { l }: InterlinearWord): boolean {
  const soundsOf = (text: string) =>
    new Set(
      [...text.normalize('NFD').toLowerCase()]
        .map((letter) => SOUNDS.findIndex((one) => one.includes(letter)))
        .filter((sound) => sound >= 0),
    );
  const [hebrew, greek] = [soundsOf(word.t), [...soundsOf(l)]];
  return 2 * greek.filter((sound) => hebrew.has(sound)).length > greek.length || greek.length === 0;
}

/** In how many verses each Hebrew number and each Greek word stands, and each pair of them. */
class PairCounts {
  readonly #ids = new Map<string, number>();
  readonly #single: number[] = [];
  readonly #pairs = new Map<number, number>();

  add(numbers: Iterable<string>, keys: Iterable<string>): void {
    const greek = [...keys].map((key) => this.#count(key));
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

function plain(strongs: string): string {
  return strongs.trim().replace(/^([GH])0+/, '$1');
}
