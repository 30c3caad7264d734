import { addToGroup, groupBy } from '@core/groupBy';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { listAt } from '@core/morphology/corpus/numberLists';
import type { Steps } from '@core/steps';
import { type Language, withFourDigits } from '@core/text/wordLanguage';
import type { WordNames } from '@/shared/lexicon/wordNames';
import type { WordLinks } from '../wordLinksFile';
import { isStopWord, SHORTEST_STEM, toLines, toTokens } from './matchEnglish';

/** A Greek or Hebrew word with all that it is rendered by in English. */
export interface OriginalWord {
  strongs: string;
  lang: Language;
  corpus: MorphCorpus;
  lemma: string;
  gloss: string;
  /** The indexes of its uses in the corpus. */
  uses: Int32Array;
  isName: boolean;
  /** Codes of the senses in which it is used. Other words of a sense share its code. */
  senses: string[];
  domains: string[];
  renderings: Rendering[];
}

export interface Rendering {
  /** Each of its meanings in a line, as `toLines` makes them. */
  lines: string;
  /** 1 for the word's gloss; the rarer a rendering, the nearer to 0.4. */
  share: number;
  /** From the King James Version, and not from a lexicon. */
  isTranslation: boolean;
}

export interface WordTable {
  words: OriginalWord[];
  byNumber: Map<string, OriginalWord>;
  /** The places in `words` of those that have a token in their renderings. */
  byToken: Map<string, number[]>;
  /** The tokens that begin with the same letters. */
  byStart: Map<string, string[]>;
  /** By the code of a Greek sense. */
  senses: Map<string, Sense>;
}

/** A meaning that several words can have, each with a gloss of its own for it. */
export interface Sense {
  words: OriginalWord[];
  /** As lines. */
  glosses: string[];
}

interface WordSources {
  /** The Greek corpus, then the Hebrew one. */
  corpora: MorphCorpus[];
  greek: WordNames['greek'] | null;
  hebrew: WordNames['hebrew'] | null;
  links: WordLinks | null;
}

const GREEK_LEXICON_SHARE = 0.33;
/** "Mt 11:26", "I Jo 2:1" */
const FIRST_PLACE = /\b\p{Lu}\p{Ll}{1,3} \d+:\d/u;
/** Below this share of a word's uses, a translation only stands beside it: "baptism" beside "the". */
const LEAST_TRANSLATION_SHARE = 0.01;

export function* buildWordTable(sources: WordSources): Steps<WordTable> {
  const translations = yield* groupByNumber(sources.links ?? {});
  const words: OriginalWord[] = [];
  for (const corpus of sources.corpora)
    for (const [index, strongs] of corpus.strongs.entries()) {
      yield;
      const uses = listAt(corpus.byStrong, index).filter((use) => !corpus.isKetiv[use]);
      if (/^[GH]\d+$/.test(strongs) && uses.length > 0)
        words.push(describeWord(corpus, index, uses, sources, translations.get(strongs) ?? []));
    }
  const { byToken, byStart } = yield* indexTokens(words);
  const byNumber = new Map(words.map((word) => [word.strongs, word]));
  return { words, byNumber, byToken, byStart, senses: yield* groupBySense(words) };
}

type Translations = [word: string, count: number][];

function* groupByNumber(links: WordLinks): Steps<Map<string, Translations>> {
  const translations = new Map<string, Translations>();
  for (const [word, numbers] of Object.entries(links)) {
    yield;
    if (isStopWord(word.toLowerCase())) continue;
    for (const link of numbers) {
      const [strongs = '', count = 1] = [link].flat() as [string, number?];
      addToGroup(translations, strongs, [word.toLowerCase(), count]);
    }
  }
  return translations;
}

function describeWord(
  corpus: MorphCorpus,
  index: number,
  uses: Int32Array,
  { greek, hebrew }: WordSources,
  translations: Translations,
): OriginalWord {
  const strongs = corpus.strongs[index] ?? '';
  const gloss = corpus.glosses?.[index] ?? '';
  const { senses, domains, glosses } = readSenses(corpus, uses);
  // How often each text renders the word; a gloss always does.
  if (corpus.hebrew) glosses.set(hebrew?.[strongs]?.gloss ?? '', uses.length);
  else {
    const { gloss = '', article = '' } = greek?.[withFourDigits(strongs)] ?? {};
    const inLexicon = [gloss, meaningsIn(article)].filter(Boolean).join(', ');
    glosses.set(inLexicon, GREEK_LEXICON_SHARE * uses.length);
  }
  glosses.set(gloss, uses.length);
  glosses.delete('');

  const usual = translations.filter(([, count]) => count >= LEAST_TRANSLATION_SHARE * uses.length);
  const shareOf = (count: number) => 0.4 + 0.6 * Math.min(1, count / uses.length);
  return {
    strongs,
    lang: corpus.hebrew ? 'hebrew' : 'greek',
    corpus,
    lemma: corpus.hebrew ? (hebrew?.[strongs]?.hebrew ?? '') : commonestLemma(corpus, uses),
    gloss,
    uses,
    isName: 2 * uses.filter((use) => isNameAt(corpus, use)).length > uses.length,
    senses,
    domains,
    renderings: [
      ...[...glosses].map(([text, count]) => {
        return { lines: toLines(text), share: shareOf(count), isTranslation: false };
      }),
      ...usual.map(([word, count]) => {
        return { lines: toLines(word), share: shareOf(count), isTranslation: true };
      }),
    ],
  };
}

/** What an article says before the first place that it names: the rest tells of single uses. */
function meaningsIn(article: string): string {
  const [meanings = ''] = article.replace(/\[[^\]]*\]/g, ' ').split(FIRST_PLACE);
  return meanings
    .replace(/\p{Script=Greek}+/gu, ' ')
    .replace(/\(([^()]*)\)/g, (_, words) => (/[a-z]{3}/i.test(words) ? ` ${words} ` : ' '))
    .replace(/[-–—:*†\s]+/g, ' ')
    .trim();
}

function readSenses({ dom, hebrew }: MorphCorpus, uses: Int32Array) {
  const counts = new Map<number, number>();
  if (dom)
    for (const use of uses)
      for (const sense of listAt(dom.sensesOf, use))
        counts.set(sense, (counts.get(sense) ?? 0) + 1);

  const senses = new Set<string>();
  const domains = new Set<string>();
  const glosses = new Map<string, number>();
  for (const [sense, count] of counts) {
    const [code = '', ofSense = [], , gloss = ''] = dom?.entries[sense] ?? [];
    if (!hebrew) senses.add(code);
    for (const domain of [ofSense].flat()) domains.add(domain);
    glosses.set(gloss, (glosses.get(gloss) ?? 0) + count);
  }
  return { senses: [...senses], domains: [...domains], glosses };
}

function commonestLemma({ lemmas, lemmaOf }: MorphCorpus, uses: Int32Array): string {
  const counts = new Map<number, number>();
  for (const use of uses) {
    const lemma = lemmaOf[use] ?? -1;
    counts.set(lemma, (counts.get(lemma) ?? 0) + 1);
  }
  const [[commonest] = [-1]] = [...counts].sort(([, a], [, b]) => b - a);
  return lemmas[commonest] ?? '';
}

function isNameAt({ parsings, parsingOf, feats }: MorphCorpus, use: number): boolean {
  const parsing = parsings[parsingOf[use] ?? -1] ?? [];
  return parsing.some((index) => feats[index]?.type?.startsWith('proper'));
}

function* indexTokens(words: OriginalWord[]): Steps<Pick<WordTable, 'byToken' | 'byStart'>> {
  const byToken = new Map<string, number[]>();
  for (const [place, { renderings }] of words.entries()) {
    yield;
    const tokens = renderings.flatMap(({ lines }) => toTokens(lines));
    for (const token of new Set(tokens)) addToGroup(byToken, token, place);
  }
  const longTokens = [...byToken.keys()].filter(({ length }) => length >= SHORTEST_STEM);
  return { byToken, byStart: groupBy(longTokens, (token) => token.slice(0, SHORTEST_STEM)) };
}

function* groupBySense(words: OriginalWord[]): Steps<Map<string, Sense>> {
  const senses = new Map<string, Sense>();
  const senseOf = (code: string) => {
    const sense = senses.get(code) ?? { words: [], glosses: [] };
    senses.set(code, sense);
    return sense;
  };
  for (const word of words) for (const code of word.senses) senseOf(code).words.push(word);
  const greek = words.find(({ lang }) => lang === 'greek')?.corpus;
  for (const [code, , , gloss] of greek?.dom?.entries ?? []) {
    yield;
    senseOf(code).glosses.push(toLines(gloss));
  }
  return senses;
}
