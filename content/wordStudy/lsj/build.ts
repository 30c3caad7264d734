/*
 * Builds the file that pairs words of the New Testament with their articles in Liddell, Scott and
 * Jones. Each word is first given a gloss, senses and grammar from the Greek corpus and the other
 * lexicons, since these decide between articles that are spelled alike. The article chosen is then
 * cut down to what a reader is shown and joined to its entry in the library. A word for which no
 * article is found gets no entry and shows only in the logged total.
 */
import {
  type BaseGreekEntry,
  type GreekArticles,
  type GreekSenses,
  LEXICON_BOOKS,
  type LemmaRow,
  type LexiconBookIndex,
} from '@contract/lexicons';
import type { LsjEntry, LsjFile } from '@contract/wordStudy';
import { groupBy } from '@core/groupBy';
import { previewCut } from '@core/text/previewCut';
import { withFourDigits } from '@core/text/wordLanguage';
import { lsj as source } from '../../lexicons/sources';
import { type LsjSourceEntry, readLsjEntries } from '../../library/lexicons/lsj';
import { Tally } from '../../originals/tally';
import type { Folder, StepContext } from '../../step';
import { readCorpus } from '../corpus';
import { createFindArticle, type MeantWord } from './findArticle';
import { perseusAddress } from './perseusAddress';
import { chooseSenses, readSenses, withoutMarks } from './senses';
import type { lsj } from './step';

const HEAD_LENGTH = 110;
/** "(χαίρω)" after the forms of χάρις */
const ETYMOLOGY = /\((\p{sc=Greek}[\p{sc=Greek}\p{M}, -]*)\)/u;

export function build({ sources, outputOf, output }: StepContext<typeof lsj>): void {
  const words = readWords(outputOf);
  const articles = readLsjEntries(sources.lsj);
  const findArticle = createFindArticle(articles);
  // The map is keyed by the article objects themselves, so `findArticle` and `findPrinted` must be
  // given the same `articles` array: equal copies would not be found.
  const printed = findPrinted(articles, outputOf('library/lexicons'));
  const entries = words.flatMap((word): [string, LsjEntry][] => {
    const { article, match, lacksSenses } = findArticle(word) ?? {};
    if (!article || !match) return [];
    const entry = { ...entryOf(article, match), printed: printed.get(article) };
    // An article taken by its spelling alone keeps its head, origin and address, but its senses
    // are emptied, so it is not counted in `withSenses` below.
    return [[word.lemma, lacksSenses ? { ...entry, senses: [], total: 0 } : entry]];
  });
  const file: LsjFile = {
    source: source.credit.exact ?? '',
    entries: Object.fromEntries(entries),
  };
  output.json('/data/wordstudy/lsj-nt.json', file);
  const withSenses = entries.filter(([, { senses }]) => senses.length > 0).length;
  console.log(
    `Liddell, Scott and Jones: ${entries.length} of ${words.length} words of the New Testament, ${withSenses} with senses`,
  );
}

/** In the library the articles of one headword stand in the order of the source. */
function findPrinted(articles: LsjSourceEntry[], library: Folder) {
  const paths = library.list().filter((path) => `/${path}`.startsWith(LEXICON_BOOKS.lsj.shard));
  const listed = paths.flatMap((path) => {
    const { entries }: LexiconBookIndex = JSON.parse(library.text(path));
    return Object.values(entries).flat();
  });
  // An article is listed for each first letter of its forms.
  const once = new Map(listed.map((entry) => [`${entry.book} ${entry.pn}`, entry]));
  // The shards are read one after another, so the sort by `pn` brings back the order on which the
  // pairing below rests.
  const inOrder = [...once.values()].sort((a, b) => a.pn - b.pn);
  const byHeadword = groupBy(inOrder, ({ lemma }) => lemma);
  // Each `shift` uses up one library entry: the first article of a headword takes its first entry,
  // the second its second. Where the entries run out, the article gets undefined.
  return new Map(
    articles.map((article) => [article, byHeadword.get(article.headword)?.shift()] as const),
  );
}

/** The words of the New Testament, with what its lexicons say of them. */
function readWords(outputOf: StepContext<typeof lsj>['outputOf']): MeantWord[] {
  const [greek, lexicon] = [outputOf('originals/greek'), outputOf('lexicons/greek')];
  const listed: LemmaRow[] = JSON.parse(lexicon.text('/data/greeklex/lemmas.json'));
  const unlisted: BaseGreekEntry[] = JSON.parse(lexicon.text('/data/greeklex/base.json'));
  const articles: GreekArticles = JSON.parse(lexicon.text('/data/lexicon-greek.json'));
  const { lemmas: senses }: GreekSenses = JSON.parse(
    greek.text('/library-data/senses-greek-nt.json'),
  );
  // A lemma that stands in both lists keeps the gloss of `unlisted`, because the later entry of a
  // Map wins.
  const glosses = new Map([
    ...listed.map(([lemma, , , , gloss]) => [lemma, gloss] as const),
    ...unlisted.map(({ lemma, gloss }) => [lemma, gloss] as const),
  ]);

  const { table } = readCorpus(greek, 'greek-nt');
  const [numbers, kinds] = [new Tally(), new Tally()];
  // The words hold indexes into the tables, not the values themselves, so `numbers` counts
  // positions in `table.strongs`.
  for (const [lemma, strongs, feature] of table.words) {
    const { pos = '', gender = '' } = table.feats[feature as number] ?? {};
    numbers.add(`${lemma}`, `${strongs}`);
    // Part of speech and gender are counted as one string, such as "noun feminine", so that the
    // two taken below belong together.
    kinds.add(`${lemma}`, pos === 'noun' ? `${pos} ${gender}` : pos);
  }
  return table.lemmas.map((lemma, index) => {
    // Without a usual number this is NaN, which finds nothing in the tables, and the fallbacks
    // apply.
    const strongs = Number(numbers.usual(`${index}`));
    const key = withFourDigits(table.strongs[strongs] ?? '');
    const [pos = '', gender] = (kinds.usual(`${index}`) ?? '').split(' ');
    const meanings = (senses[key] ?? senses[lemma])?.senses ?? [];
    // `every` holds for an empty list, so `isPerson` also asks for at least one meaning.
    return {
      lemma,
      gloss: glosses.get(lemma) ?? '',
      senses: [
        ...meanings.map(({ label }) => label),
        table.glosses?.[strongs],
        articles[key]?.article,
      ].join(' '),
      pos,
      gender,
      isPerson: meanings.length > 0 && meanings.every(({ domainName }) => domainName === 'Persons'),
    };
  });
}

function entryOf({ headword, lemmas, texts }: LsjSourceEntry, match: string): LsjEntry {
  const [first = ''] = texts;
  const senses = readSenses(texts);
  // Only the text before the first "@", where the first meaning begins, is searched, so Greek in
  // brackets further on is not taken for the origin.
  const [, origin = ''] = ETYMOLOGY.exec(first.split('@')[0] ?? '') ?? [];
  // "(ν)" may end a form, and "(ἐπι-)" begins one that only compounds have.
  const isOrigin = origin.length > 2 && !origin.endsWith('-');
  // `total` counts the senses before the choice: of 14 senses, 10 are kept and `total` stays 14.
  return {
    headword,
    match,
    head: previewCut(withoutMarks(first), HEAD_LENGTH),
    etym: isOrigin ? origin.split(',').map((word) => word.trim()) : undefined,
    url: perseusAddress(lemmas[0] ?? ''),
    senses: chooseSenses(senses),
    total: senses.length,
  };
}
