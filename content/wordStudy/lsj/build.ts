import type { LsjEntry, LsjFile } from '@contract/wordStudy';
import { plainLemma } from '@core/books/lexiconText';
import { addToGroup } from '@core/groupBy';
import { englishStem } from '@core/search/englishStem';
import { previewCut } from '@core/text/previewCut';
import { lsj as source } from '../../lexicons/sources';
import { type LsjSourceEntry, readLsjEntries } from '../../library/lexicons/lsj';
import { isContentWord } from '../../originals/english/smallWords';
import { Tally } from '../../originals/tally';
import type { StepContext } from '../../step';
import { readCorpus } from '../corpus';
import { perseusAddress } from './perseusAddress';
import { chooseSenses, citesNewTestament, readSenses, withoutMarks } from './senses';
import type { lsj } from './step';

const HEAD_LENGTH = 110;
/** Often another word: εἰς is not εἷς, "one". */
const OTHER_ACCENTS = 'accented differently there';
/** "(χαίρω)" after the forms of χάρις */
const ETYMOLOGY = /\((\p{sc=Greek}[\p{sc=Greek}\p{M}, -]*)\)/u;

export function build({ sources, outputOf, output }: StepContext<typeof lsj>): void {
  const { lemmas, words, glosses } = readCorpus(outputOf('originals/greek'), 'greek-nt').table;
  const meanings = new Tally();
  for (const [lemma, strongs] of words) meanings.add(`${lemma}`, glosses?.[strongs] ?? '');
  const find = createFind(readLsjEntries(sources.lsj), new Set(lemmas));
  const entries = lemmas.flatMap((lemma, index): [string, LsjEntry][] => {
    const found = find(lemma, meanings.usual(`${index}`) ?? '');
    return found ? [[lemma, entryOf(found.entry, found.match)]] : [];
  });
  const file: LsjFile = {
    source: source.credit.exact ?? '',
    entries: Object.fromEntries(entries),
  };
  output.json('/data/wordstudy/lsj-nt.json', file);
  const withSenses = entries.filter(([, { senses }]) => senses.length > 0).length;
  console.log(
    `Liddell, Scott and Jones: ${entries.length} of ${lemmas.length} words of the New Testament, ${withSenses} with senses`,
  );
}

type ByForm = Map<string, LsjSourceEntry[]>;

function createFind(entries: LsjSourceEntry[], wanted: Set<string>) {
  const [byHeadword, byForm, byLetters]: [ByForm, ByForm, ByForm] = [
    new Map(),
    new Map(),
    new Map(),
  ];
  for (const entry of entries) {
    const [lemma = '', ...others] = entry.lemmas;
    addToGroup(byHeadword, lemma, entry);
    // An idiom such as "οὐχ ὅπως" does not treat its first word.
    if (lemma.includes(' ')) continue;
    addToGroup(byLetters, lettersOf(lemma), entry);
    for (const other of others) addToGroup(byForm, other, entry);
  }
  /** Saul is not "σαῦλος", which means "waddling", nor Stephen a crown, but Christ is "χριστός". */
  const isOfName = (entry: LsjSourceEntry, meaning: string) =>
    hasMeaning(entry, meaning) ||
    (!wanted.has(entry.lemmas[0] ?? '') && readSenses(entry.texts).some(({ nt }) => nt));
  return (lemma: string, meaning: string) => {
    const ways: [ByForm, key: string, match: string][] = [
      [byHeadword, lemma, 'exact'],
      [byForm, lemma, 'the article that treats it'],
      [byHeadword, lemma.toLowerCase(), 'the common noun'],
      [byLetters, lettersOf(lemma), OTHER_ACCENTS],
    ];
    const found = ways.flatMap(([map, key, match]) => {
      const entry = chooseHomonym(map.get(key) ?? [], meaning);
      const isMeant = entry && (match === 'exact' || !isName(lemma) || isOfName(entry, meaning));
      return isMeant ? [{ entry, match }] : [];
    });
    // The month is not under "μήν", which means "verily", but under "μείς".
    const meant = found.find(
      ({ entry, match }) =>
        match !== OTHER_ACCENTS &&
        (hasMeaning(entry, meaning) || entry.texts.some(citesNewTestament)),
    );
    return meant ?? found[0];
  };
}

/** The one with the word's meaning in the New Testament, then the one that cites it, then the longest. */
function chooseHomonym(entries: LsjSourceEntry[], meaning: string): LsjSourceEntry | undefined {
  if (entries.length < 2) return entries[0];
  const weigh = (entry: LsjSourceEntry) => {
    const citing = entry.texts.filter(citesNewTestament).length;
    return Number(hasMeaning(entry, meaning)) * 1_000_000 + citing * 1000 + entry.texts.length;
  };
  return entries.reduce((best, entry) => (weigh(entry) > weigh(best) ? entry : best));
}

function isName(lemma: string): boolean {
  return /^\p{Lu}/u.test(lemma);
}

function hasMeaning({ texts }: LsjSourceEntry, meaning: string): boolean {
  const stems = new Set(meaning.split(' ').filter(isContentWord).map(englishStem));
  const translations = readSenses(texts).flatMap(({ tr }) => tr.flatMap((text) => text.split(' ')));
  return translations.some((word) => stems.has(englishStem(word)));
}

/** Without accents; a name is never taken for another word. */
function lettersOf(lemma: string): string {
  return (isName(lemma) ? '*' : '') + plainLemma(lemma);
}

function entryOf({ headword, lemmas, texts }: LsjSourceEntry, match: string): LsjEntry {
  const [first = ''] = texts;
  const senses = readSenses(texts);
  const [, origin = ''] = ETYMOLOGY.exec(first.split('@')[0] ?? '') ?? [];
  // "(ν)" may end a form, and "(ἐπι-)" begins one that only compounds have.
  const isOrigin = origin.length > 2 && !origin.endsWith('-');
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
