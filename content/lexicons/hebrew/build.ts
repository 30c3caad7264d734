/*
 * Joins Strong's Hebrew dictionary, the Brown–Driver–Briggs outline, the uses in the text and the
 * Greek of the Septuagint into one entry per Strong's number. The sources are first read into
 * lookups; then the dictionary is walked once, where the homonyms of a number lead to its outline
 * entries, and these to a short entry and a longer detail under the same id. Both are written in
 * shards, the short ones also as one file. The Hebrew text and the Greek lemmas are outputs of
 * other steps, which must be there before.
 */
import type {
  BdbEntry,
  HebrewLexiconDetail,
  HebrewLexiconEntry,
  HebrewMasterLexicon,
  LemmaRow,
} from '@contract/lexicons';
import type { Output, StepContext } from '../../step';
import { chooseKeyVerses, readVerseWeights } from '../keyVerses';
import { type HebrewStrongsEntry, pointsOf, readStrongsGreek, readStrongsHebrew } from '../strongs';
import { joinEntries, leadOf, readBdb } from './bdb';
import { concordanceDetail, readConcordance } from './concordance';
import { readGreekEquivalents } from './greekEquivalents';
import { type Homonym, readHomonyms } from './homonyms';
import type { hebrewLexicon } from './step';
import { plainStrongs, plainTransliteration } from './transliterate';

/**
 * H430 falls in shard 1, since 430 / 250 rounds down to 1; shard 0 holds the numbers up to 249.
 * Whoever loads a shard has to divide by the same number.
 */
const NUMBERS_IN_SHARD = 250;
const GLOSSES = 3;
/** The Septuagint has many words for these, or none. */
const SMALL_WORD = /^(pron|prep|conj|particle|object marker)$/;

/** For the words that the outline gives no part of speech. */
const PARTS_OF_SPEECH: Record<string, string> = {
  a: 'adj',
  adv: 'adv',
  conj: 'conj',
  d: 'pron',
  dp: 'pron',
  i: 'pron',
  inj: 'interj',
  p: 'pron',
  r: 'pron',
  pron: 'pron',
  prep: 'prep',
  prt: 'part',
  v: 'vb',
};

export function build({ sources, outputOf, output }: StepContext<typeof hebrewLexicon>): void {
  const { openBible, oshb, stepHebrew } = sources;
  // When oshb is absent, all counts are zero: the homonyms keep the order of the index and none is
  // rare, as 0 is not below a tenth of 0.
  const homonymsOf = readHomonyms(sources.hebrewLexicon, oshb, stepHebrew);
  const bdb = readBdb(sources.hebrewLexicon);
  const concordance = readConcordance(outputOf('originals/hebrew'));
  // With no weights each verse weighs 0, and the stable sort leaves the uses as they are, so the
  // key verses become the first ones in the text, two of a book at most.
  const weights = openBible ? readVerseWeights(openBible) : new Map();
  const greek: LemmaRow[] = JSON.parse(
    outputOf('lexicons/greek').text('/data/greeklex/lemmas.json'),
  );
  const [septuagint] = outputOf('wordStudy/septuagint').list();
  const equivalentOf = septuagint
    ? readGreekEquivalents(
        JSON.parse(outputOf('wordStudy/septuagint').text(septuagint)),
        greek,
        readStrongsGreek(sources.strongsGreek),
      )
    : () => undefined;

  function describe(strongs: HebrewStrongsEntry, homonyms: Homonym[], entry?: BdbEntry) {
    const uses = concordance.get(strongs.strongs);
    const partOfSpeech = entry?.part_of_speech || dictionaryCode(strongs);
    const isSmall = SMALL_WORD.test(partOfSpeech);
    const gloss = glossesOf(homonyms).slice(0, GLOSSES).join(', ') || firstRendering(strongs);
    // A name such as "n.pr.loc" is matched with its Greek by the first letter instead of the
    // meaning. A "d" after "n.pr." leaves the word to the ordinary comparison.
    const name = /^n\.pr\.(?!d)/.test(partOfSpeech) ? gloss : undefined;
    const word: HebrewLexiconEntry = {
      id: strongs.strongs,
      hebrew: strongs.word,
      transliteration: transliterationOf(strongs, homonyms),
      gloss,
      part_of_speech: partOfSpeech,
      occurrences: uses?.occurrences.length ?? 0,
      definition: strongs.definition || strongs.etymology || undefined,
      key_verses: uses && chooseKeyVerses(uses.uses, weights),
      nt_greek: isSmall
        ? undefined
        : equivalentOf(strongs.strongs, `${gloss} ${strongs.translations}`, name),
    };
    const { definition, translations, etymology, pronunciation, transliteration } = strongs;
    const detail: HebrewLexiconDetail = {
      strongs: { definition, translations, etymology, pronunciation, transliteration },
      bdb: entry && { part_of_speech: entry.part_of_speech, senses: allSenses(entry) },
      conc: uses && concordanceDetail(uses),
    };
    return { word, detail };
  }

  const lexicon: Record<string, HebrewLexiconEntry> = {};
  const details: Record<string, HebrewLexiconDetail> = {};
  const outline: Record<string, BdbEntry> = {};
  for (const strongs of readStrongsHebrew(sources.hebrewLexicon)) {
    const id = strongs.strongs;
    const homonyms = homonymsOf(id);
    // The most frequent homonym comes first, so its outline entry leads. One without an outline
    // entry adds nothing.
    const joined = joinEntries(homonyms.flatMap((word) => bdb.get(word.outline) ?? []));
    const isName = joined?.part_of_speech.startsWith('n.pr');
    // The outline's own glosses explain what a name means, word by word.
    const entry = joined && isName ? { ...joined, glosses: glossesOf(homonyms) } : joined;
    const { word, detail } = describe(strongs, homonyms, entry);
    lexicon[id] = word;
    details[id] = detail;
    if (entry) outline[id] = entry;
  }
  const total = Object.keys(lexicon).length;
  const master: HebrewMasterLexicon = { meta: { total_entries: total }, lexicon };
  output.json('/lexicon/hebrew-lexicon-master.json', master);
  output.json('/lexicon/bdb.json', outline);
  writeShards(output, 'hebrew-master', lexicon);
  writeShards(output, 'hebrew-detail', details);

  // The id is repeated for each use, so the share is one of running words: a number used 100 times
  // counts 100 times.
  const words = [...concordance].flatMap(([id, { occurrences }]) => occurrences.map(() => id));
  const share = (100 * words.filter((id) => id in lexicon).length) / words.length;
  console.log(`Hebrew lexicon: ${total} entries, ${share.toFixed(2)} % of the words have one`);
}

/**
 * The index may list another form than the dictionary's headword, and its letters would then spell
 * a different word. Only a homonym with the same points lends its transliteration; otherwise
 * Strong's own is simplified.
 */
function transliterationOf({ word, transliteration }: HebrewStrongsEntry, homonyms: Homonym[]) {
  // The name of God has no points there.
  const indexed = homonyms.find(
    (one) => one.word === 'יהוה' || pointsOf(one.word) === pointsOf(word),
  );
  return indexed?.transliteration
    ? plainTransliteration(indexed.transliteration, word)
    : plainStrongs(transliteration);
}

/** "to throw" and "throw" are one, and so are "board" and "boards". */
function glossesOf(homonyms: Homonym[]): string[] {
  const glosses = homonyms
    .flatMap(({ stepGloss, gloss, isRare }) => (isRare ? [] : [stepGloss, gloss]))
    .map((gloss) => gloss.replace(/^to (?=to )/, ''))
    // "And kept dusting" is said of one verse.
    .filter((gloss) => gloss && !gloss.startsWith('and '));
  // The keys serve only for comparing and stand at the same index as their glosses: "boards" and
  // "board" both give "board", and the wording that came first is kept.
  const keys = glosses.map((gloss) =>
    gloss.toLowerCase().replace(/^(to|be|to be|an?|the) |\W|s$/g, ''),
  );
  return glosses.filter((_, index) => keys.indexOf(keys[index] ?? '') === index);
}

function firstRendering({ translations, definition }: HebrewStrongsEntry): string {
  return translations.replace(/[.,].*/, '') || definition;
}

/** "n-pr-loc" as the outline writes it: "n.pr.loc". */
function dictionaryCode({ partOfSpeech }: HebrewStrongsEntry): string {
  // The first code decides: "v" becomes "vb", while one that the table lacks only changes its
  // hyphens to dots.
  const [code = ''] = partOfSpeech.split(' ');
  return PARTS_OF_SPEECH[code] ?? code.replaceAll('-', '.');
}

function allSenses(entry: BdbEntry) {
  const lead = leadOf(entry);
  return lead ? [{ text: lead }, ...entry.senses] : entry.senses;
}

function writeShards(output: Output, folder: string, entries: Record<string, unknown>): void {
  const shards = new Map<number, Record<string, unknown>>();
  for (const [id, entry] of Object.entries(entries)) {
    const number = Math.floor(Number(id.slice(1)) / NUMBERS_IN_SHARD);
    shards.set(number, { ...shards.get(number), [id]: entry });
  }
  for (const [number, found] of shards) output.json(`/lexicon/${folder}/h${number}.json`, found);
}
