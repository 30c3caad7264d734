/*
 * Collects how the English versions render the Greek and Hebrew words, and writes the result by
 * Strong's number, one testament at a time. The King James Version is read from its tags, the BSB
 * from alignments, and the other versions are matched by statistics. The statistical matching is
 * then tried on the King James Version too, where the tags show how often it is right.
 */
import {
  type RenderingsFile,
  type RenderingsShard,
  renderingsFile,
  type VersionRenderings,
} from '@contract/wordStudy';
import type { Testament } from '@core/bible/books';
import { getVersionInfo, VERSION_IDS, versionCoversTestament } from '@core/bible/versions';
import { Tally } from '../../originals/tally';
import type { StepContext } from '../../step';
import { type Corpus, readCorpus } from '../corpus';
import { readKjvPhrases } from '../kjvPhrases';
import { findUntaggedWords } from '../untaggedWords';
import { alignedRenderings, matchedRenderings, taggedRenderings } from './collect';
import { checkAgainstTags } from './kjvCheck';
import { matchWords, THRESHOLD } from './matchWords';
import type { renderings } from './step';
import { readVersion } from './versions';

export function build({ sources, outputOf, output }: StepContext<typeof renderings>): void {
  const [greekFiles, hebrewFiles] = [outputOf('originals/greek'), outputOf('originals/hebrew')];
  const corpora = {
    NT: readCorpus(greekFiles, 'greek-nt'),
    OT: readCorpus(hebrewFiles, 'hebrew-ot'),
  };
  // The phrases cover both testaments and are read once: they give the tagged renderings, support
  // the matching of other versions and serve as the measure in the check.
  const phrases = readKjvPhrases(sources.kjv, greekFiles, {
    greek: corpora.NT,
    hebrew: corpora.OT,
  });
  const untagged = findUntaggedWords(phrases, Object.values(corpora));
  const bibles = outputOf('bibles');
  const built = new Set(bibles.list().map((path) => path.split('/')[2]));

  for (const testament of ['NT', 'OT'] satisfies Testament[]) {
    const corpus = corpora[testament];
    const read = (id: string) => readVersion(id, testament, corpus, bibles);
    // A version must have been built and must cover the testament. Filtering `VERSION_IDS` keeps
    // its order in the output, whatever the order of the files.
    const ids = VERSION_IDS.filter((id) => built.has(id) && versionCoversTestament(id, testament));
    const byVersion = ids.map((id): [string, Map<string, VersionRenderings>] => {
      if (id === 'KJV') return [id, taggedRenderings(phrases, testament, corpus, untagged)];
      const verses = read(id);
      return [
        id,
        id === 'BSB'
          ? alignedRenderings(id, verses, corpus, outputOf('originals/alignments'))
          : matchedRenderings(verses, matchWords(verses, corpus, phrases), corpus),
      ];
    });

    const shards = new Map<string, RenderingsShard>();
    for (const [id, words] of byVersion) {
      for (const [strongs, found] of words) {
        // Strong has no number for some words.
        if (!strongs) continue;
        const file = renderingsFile(strongs);
        const shard = shards.get(file) ?? { strongs: {} };
        shards.set(file, shard);
        // Several numbers share a file, and several versions a number, so what earlier versions
        // put there is spread in first and kept.
        shard.strongs[strongs] = { ...shard.strongs[strongs], [id]: found };
      }
    }
    for (const [file, shard] of shards) output.json(file, shard);

    const kjv = read('KJV');
    // `matchWords` gets no phrases here, unlike above: with them the tags would raise the scores
    // of the very links that they are to judge.
    const check = checkAgainstTags(matchWords(kjv, corpus), kjv, phrases, corpus);
    const file: RenderingsFile = {
      versions: ids.map(getVersionInfo).map(({ id, label, name }) => ({ id, label, name })),
      strongs: lemmasOf(corpus),
      kjvCheck: { threshold: THRESHOLD, ...check },
    };
    output.json(`/data/wordstudy/renderings-${testament.toLowerCase()}.json`, file);
    // A share of 0.873 becomes "87.3 %".
    const percent = (share: number) => `${(100 * share).toFixed(1)} %`;
    console.log(
      `Renderings ${testament}: ${ids.join(', ')}; matched by statistics, the KJV agrees with its tags in ${percent(check.precision)} of the links, which find ${percent(check.recall)} of the tagged words`,
    );
  }
}

/**
 * Words with one number may differ in lemma, so the tally settles on the usual one. The empty
 * number of words that Strong does not count is filtered out.
 */
function lemmasOf({ table, numberOf }: Corpus): RenderingsFile['strongs'] {
  const lemmas = new Tally();
  for (const [word, [lemma]] of table.words.entries())
    lemmas.add(numberOf(word), table.lemmas[lemma] ?? '');
  const numbers = lemmas.keys().filter(Boolean);
  return Object.fromEntries(
    numbers.map((number) => [number, { lemma: lemmas.usual(number) ?? '' }]),
  );
}
