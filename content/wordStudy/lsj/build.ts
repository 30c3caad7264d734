import type { LsjEntry, LsjFile } from '@contract/wordStudy';
import { plainLemma } from '@core/books/lexiconText';
import { previewCut } from '@core/text/previewCut';
import { lsj as source } from '../../lexicons/sources';
import { type LsjSourceEntry, readLsjEntries } from '../../library/lexicons/lsj';
import type { StepContext } from '../../step';
import { readCorpus } from '../corpus';
import { perseusAddress } from './perseusAddress';
import { chooseSenses, readSenses, withoutMarks } from './senses';
import type { lsj } from './step';

const HEAD_LENGTH = 110;
/** "(χαίρω)" after the forms of χάρις */
const ETYMOLOGY = /\((\p{sc=Greek}[\p{sc=Greek}\p{M}, -]*)\)/u;

export function build({ sources, outputOf, output }: StepContext<typeof lsj>): void {
  const { lemmas } = readCorpus(outputOf('originals/greek'), 'greek-nt').table;
  const find = createFind(readLsjEntries(sources.lsj));
  const entries = lemmas.flatMap((lemma): [string, LsjEntry][] => {
    const found = find(lemma);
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

function createFind(entries: LsjSourceEntry[]) {
  const [byHeadword, byForm, byLetters] = [
    new Map<string, LsjSourceEntry>(),
    new Map<string, LsjSourceEntry>(),
    new Map<string, LsjSourceEntry>(),
  ];
  // Of homonyms the one that cites the New Testament, or has most to say, is meant.
  const weigh = ({ texts }: LsjSourceEntry) =>
    readSenses(texts).filter(({ nt }) => nt).length * 1000 + texts.length;
  const add = (map: Map<string, LsjSourceEntry>, key: string, entry: LsjSourceEntry) => {
    const known = map.get(key);
    if (!known || weigh(entry) > weigh(known)) map.set(key, entry);
  };
  for (const entry of entries) {
    const [lemma = '', ...others] = entry.lemmas;
    add(byHeadword, lemma, entry);
    // An idiom such as "οὐχ ὅπως" does not treat its first word.
    if (lemma.includes(' ')) continue;
    add(byLetters, lettersOf(lemma), entry);
    for (const other of others) add(byForm, other, entry);
  }
  return (lemma: string) => {
    const ways: [Map<string, LsjSourceEntry>, key: string, match: string][] = [
      [byHeadword, lemma, 'exact'],
      [byForm, lemma, 'the article that treats it'],
      [byHeadword, lemma.toLowerCase(), 'the common noun'],
      [byLetters, lettersOf(lemma), 'accented differently there'],
    ];
    for (const [map, key, match] of ways) {
      const entry = map.get(key);
      if (entry) return { entry, match };
    }
    return undefined;
  };
}

/** Without accents; a name is never taken for another word. */
function lettersOf(lemma: string): string {
  return (/^\p{Lu}/u.test(lemma) ? '*' : '') + plainLemma(lemma);
}

function entryOf({ headword, lemmas, texts }: LsjSourceEntry, match: string): LsjEntry {
  const [first = ''] = texts;
  const senses = readSenses(texts);
  const [, origin] = ETYMOLOGY.exec(first.split('@')[0] ?? '') ?? [];
  return {
    headword,
    match,
    head: previewCut(withoutMarks(first), HEAD_LENGTH),
    etym: origin?.split(',').map((word) => word.trim()),
    url: perseusAddress(lemmas[0] ?? ''),
    senses: chooseSenses(senses),
    total: senses.length,
  };
}
