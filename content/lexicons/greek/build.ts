/*
 * Joins the lemmas of the Greek New Testament with the articles of Abbott-Smith and the entries of
 * Dodson, and writes the result as JSON. Each lemma becomes a `GreekEntry` with a part of speech,
 * a gloss and a definition. The lemmas arrive with the commonest first, and that order carries
 * through the list, the shards and the rich entries, so all three must be made from the same
 * `listed`. The base words are written apart, but still count in the articles by number and in the
 * printed share.
 */
import type {
  BaseGreekEntry,
  GreekArticles,
  LemmaRow,
  LemmaShard,
  LemmaShardEntry,
} from '@contract/lexicons';
import { readGreekCode } from '@core/bible/greekCodes';
import { withFourDigits } from '@core/text/wordLanguage';
import { Tally } from '../../originals/tally';
import type { StepContext } from '../../step';
import { findMainArticles } from '../mainArticles';
import { type AbbottSmithEntry, readAbbottSmith } from './abbottSmith';
import { type GreekLemma, listForms, readGreekLemmas } from './corpus';
import { type DodsonEntry, readDodson } from './dodson';
import { createFindEntry } from './findEntry';
import { richEntries } from './richEntries';
import type { greekLexicon } from './step';
import { transliterateLemma } from './transliterateLemma';

const SHARD_SIZE = 150;
const BASE_CHAPTERS = 30;
/** The article, "or" and "O": the list leaves them out. */
const BASE_NUMBERS = ['G3588', 'G2228', 'G5599'];

const PARTS_OF_SPEECH: Record<string, string> = {
  N: 'noun',
  V: 'verb',
  A: 'adjective',
  ADV: 'adverb',
  ART: 'article',
  P: 'pronoun',
  R: 'pronoun',
  PREP: 'preposition',
  CONJ: 'conjunction',
  PRT: 'particle',
  INJ: 'interjection',
};

export interface GreekEntry extends GreekLemma {
  pos: string;
  gloss: string;
  definition: string;
}

export function build({ sources, outputOf, output }: StepContext<typeof greekLexicon>): void {
  const { abbottSmith, dodson, ubsGreek, openBible } = sources;
  const articles = readAbbottSmith(abbottSmith);
  const lemmas = readGreekLemmas(outputOf('originals/greek'));
  // Tells `createFindEntry` which words have a number of their own, so that it won't hand a lemma
  // the entry of another one.
  const numbers = new Map(lemmas.map(({ lemma, strongs }) => [lemma, strongs]));
  const mainArticleOf = findMainArticles(articles, ({ lemma, article, definition }) => ({
    lemma,
    text: article,
    hasMeaning: definition.includes('**'),
  }));
  const findArticle = createFindEntry(articles, numbers);
  // Dodson is optional. Without it the list is empty, no lemma has a `brief`, and gloss and
  // definition come from the other sources.
  const findDodson = createFindEntry(dodson ? readDodson(dodson) : [], numbers);
  // The gloss is Dodson's brief one, else the article's, else the usual gloss in the text; `||`
  // lets an empty string fall through as well. An article that depends on a main one gets that
  // one's definition appended, and empty parts are filtered out, so a lemma with no source ends
  // with an empty definition.
  const all = lemmas.map((lemma): GreekEntry => {
    const article = findArticle(lemma.lemma, lemma.strongs);
    const main = article && mainArticleOf(article);
    const brief = findDodson(lemma.lemma, lemma.strongs);
    return {
      ...lemma,
      pos: partOfSpeech(lemma),
      gloss: brief?.brief || article?.gloss || lemma.glosses.usual(lemma.lemma) || '',
      definition: [
        defined(article?.definition, brief),
        main && `See ${main.lemma}:\n\n${main.definition}`,
      ]
        .filter(Boolean)
        .join('\n\n'),
    };
  });
  const isBase = ({ strongs }: GreekEntry) => BASE_NUMBERS.includes(strongs);
  const listed = all.filter((entry) => !isBase(entry));

  output.json('/data/greeklex/lemmas.json', listed.map(lemmaRow));
  // Starts of 0, 150 and 300 give s0, s1 and s2; the last shard may be shorter. `lemmaRow` works
  // out the same number from the index, so both must use `SHARD_SIZE`.
  for (let start = 0; start < listed.length; start += SHARD_SIZE) {
    const entries = listed.slice(start, start + SHARD_SIZE);
    const shard: LemmaShard = Object.fromEntries(
      entries.map((entry) => [entry.lemma, shardEntry(entry)]),
    );
    output.json(`/data/greeklex/s${start / SHARD_SIZE}.json`, shard);
  }
  output.json('/data/greeklex/base.json', all.filter(isBase).map(baseEntry));
  output.json('/data/greeklex/rich.json', richEntries(listed, ubsGreek, openBible));
  output.json('/data/lexicon-greek.json', articlesByNumber(articles, all, mainArticleOf));

  // Lemmas are weighed by their uses: one used 90 times with a definition and one used 10 times
  // without give 90 %, not 50 %.
  const wordsOf = (entries: GreekEntry[]) => entries.reduce((sum, { count }) => sum + count, 0);
  const share = (100 * wordsOf(all.filter(({ definition }) => definition))) / wordsOf(all);
  console.log(
    `Greek lexicon: ${all.length} lemmas, ${share.toFixed(2)} % of the words have an entry`,
  );
}

/** Some articles have uses alone, or send the reader on to another spelling. */
function defined(definition = '', brief?: DodsonEntry): string {
  const meanings = brief?.brief.match(/\p{L}{3,}/gu) ?? [];
  const isDefined =
    definition.includes('**') || meanings.some((it) => new RegExp(it, 'i').test(definition));
  if (!brief || (definition && isDefined)) return definition;
  return definition ? `**${brief.brief}**: ${definition}` : brief.full;
}

function partOfSpeech({ lemma, printed }: GreekLemma): string {
  // The codes of all forms are counted under one empty key, so that the usual part of speech is
  // that of the lemma as a whole and not of a single form.
  const counts = new Tally();
  for (const form of printed.keys()) {
    for (const [code, count] of printed.ranked(form))
      counts.add('', readGreekCode(code).pos, count);
  }
  const name = PARTS_OF_SPEECH[counts.usual('') ?? ''] ?? '';
  // A capital in the lemma marks a name: Παῦλος is a proper noun, λόγος a noun.
  return name === 'noun' && lemma !== lemma.toLowerCase() ? 'proper noun' : name;
}

function lemmaRow({ lemma, strongs, pos, gloss, count }: GreekEntry, index: number): LemmaRow {
  // Without the marks of length, so that a search for "agape" finds it.
  const latin = transliterateLemma(lemma).normalize('NFD').replace(/\p{M}/gu, '');
  // Readers take these values by position, so their order is part of the format. The last is the
  // shard: index 149 gives 0 and index 150 gives 1.
  return [lemma, withFourDigits(strongs), latin, pos, gloss, count, Math.floor(index / SHARD_SIZE)];
}

function shardEntry({ definition, chapters, forms }: GreekEntry): LemmaShardEntry {
  return { d: definition, b: [...chapters], f: listForms(forms) };
}

function baseEntry(entry: GreekEntry): BaseGreekEntry {
  const { lemma, strongs, pos, gloss, count, definition, chapters } = entry;
  // `books` receives pairs of chapter and count, the fullest chapters first. The spread makes a
  // copy, so sorting leaves the entry's own map in the order of the text.
  const fullest = [...chapters].sort(([, a], [, b]) => b - a).slice(0, BASE_CHAPTERS);
  const translit = transliterateLemma(lemma);
  return { lemma, strongs, translit, pos, gloss, count, definition, books: fullest, forms: [] };
}

/**
 * Where two articles have one number, that of the New Testament's lemma stands under it. An article
 * may begin with what the word once meant, so its gloss is that of the list.
 */
function articlesByNumber(
  articles: AbbottSmithEntry[],
  entries: GreekEntry[],
  mainArticleOf: (article: AbbottSmithEntry) => AbbottSmithEntry | undefined,
): GreekArticles {
  const listed = new Map(entries.map((entry) => [entry.strongs, entry]));
  const found: GreekArticles = {};
  for (const entry of articles) {
    const { lemma, strongs, gloss } = entry;
    const main = mainArticleOf(entry);
    const article = main ? `${entry.article}\n${main.article}` : entry.article;
    for (const number of strongs) {
      const key = withFourDigits(number);
      const listedEntry = listed.get(number);
      // The first article with a number keeps it, unless a later one has the very lemma that the
      // New Testament lists under that number. For a number that isn't listed, the first one
      // stays.
      if (found[key] && listedEntry?.lemma !== lemma) continue;
      found[key] = {
        lemma,
        transliteration: transliterateLemma(lemma),
        gloss: listedEntry?.gloss || gloss,
        article,
      };
    }
  }
  return found;
}
