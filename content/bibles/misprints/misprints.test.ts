/*
 * Looks for misprints that remain in the built texts by setting each verse beside the same verse
 * in the other versions. The verses are read once before the tests, together with an index by
 * reference and a count of words and word pairs, which the tests share and do not change. Each
 * test gathers what looks wrong and expects exactly the listed exceptions, so a new oddity fails,
 * and so does a listed one that has gone. Nothing runs unless all versions are installed.
 */
import { books } from '@core/bible/books';
import { getVersionInfo, VERSION_IDS } from '@core/bible/versions';
import { groupBy } from '@core/groupBy';
import { beforeAll, describe, expect, test } from 'vitest';
import { versesOf } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';

/** Words that look like misprints beside the other versions, and that the version rightly has. */
const OWN_WORDS: Record<string, string[]> = {
  KJV: [
    'abiah achaz agar agates alway aminadab arphad askelon astaroth balac bethjesimoth',
    "bewray booz bull careah cinneroth clift dalaiah espy fool's gedeon goldsmith's ha hear",
    'izehar izeharites jephthae jeremias jesurun joatham josias kison madian mahali maid',
    'manasses manservants michaiah miletum nephish nineve plagues rahel rama ramath rather',
    "recompence sara sara's sem shamariah shephathiah shimhi shimma simri sodoma sprang",
    'stablish stablished tanach tharshish these uncorruptible whiles',
  ],
  ASV: [
    'abigal ararite chaldaeans cloths dearth forgat hadst hazarenon iob jehuel lain named',
    'none sand',
  ],
  BSB: [
    'adds answers appearances asleep await band begins bent cases cheat comes consciences',
    "corrupts cot dare dies drank draws fasts form gains goat's hearts home hopes land lazy",
    "limb line loin mede numbers ones onto ours paid permits philistine's rave receives",
    'rejoices rests ring rout sacrifices salty sank seat spirits tall them these tuned uses',
    'villagers west what where wish wore yours',
  ],
  YLT: [
    'ashteroth became brood charan doubles either fired hard hate hilkijah hither knobs',
    'lightening naphtalim shames shemariah sorely sprung swam teem then thither',
    'those thousands thus twos wake',
  ],
  ANDERSON: ['aid becomes drank magdalen mean measures noted sits spirits staffs steals yod'],
  ROTHERHAM: [
    'around bloods dear either ever galatian idol ill laws lest lit phrygian save seeds',
    'though thus tis',
  ],
  LO: [
    "aday aweek becomes either king's merchandize than them then tithed traditions vessels",
    'wherefore',
  ],
};

/** Two words that only look like one. */
const TWO_WORDS = [
  'KJV 1Chr 26:16 up ward',
  'KJV Matt 21:24 like wise',
  'ASV 1Chr 13:2 where unto',
  'BSB Judg 19:30 over take',
  'BSB Ps 99:1 earth quake',
  'BSB Matt 18:13 more over',
  'BSB Acts 22:16 for get',
  'YLT Gen 30:2 in stead',
  'YLT 2Chr 35:15 gate keepers',
  'YLT Job 34:17 govern or',
  'YLT Jer 49:30 for given',
  'YLT Nah 3:2 a bounding',
  'YLT 1Cor 5:3 who so',
  'ROTHERHAM Acts 28:4 through out',
];

/** Where a version rightly says the same five words, or more, twice on end. */
const SAID_TWICE = [
  'KJV 2Kgs 2:23',
  'KJV Ps 97:5',
  'ASV Ps 94:1',
  'ASV Ps 142:1',
  'BSB Ps 66:4',
  'BSB Ps 130:6',
  'BSB John 14:21',
  'YLT Num 14:34',
  'YLT Num 17:6',
  'YLT Num 31:4',
  'YLT Josh 3:13',
  'YLT 2Kgs 7:13',
  'YLT 2Kgs 18:17',
  'YLT Prov 30:1',
  'YLT Ezek 4:6',
  'YLT Ezek 16:6',
  'YLT Rev 1:19',
  'ANDERSON 2Cor 8:12',
  'LO Mark 2:19',
];

/** Each version has its own plurals and tenses: another ending is strange where so many others agree. */
const ENOUGH_FOR_ENDINGS = 5;

const newTestament = books.filter(({ testament }) => testament === 'NT');
const isInstalled = VERSION_IDS.every((id) => hasContent(`/data/bibles/${id}`));

interface Verse {
  version: string;
  at: string;
  words: string[];
  /** With the next word, both as they would stand without the apostrophe. */
  possessives: Set<string>;
}

describe.runIf(isInstalled)('beside the other versions', () => {
  let verses: Verse[];
  /** The same verse in every version. */
  let parallels: Map<string, Verse[]>;
  /** How often a word, or a pair of words, stands in all versions, and how often a word in its own. */
  let counts: Map<string, number>;

  beforeAll(() => {
    verses = VERSION_IDS.flatMap((version) =>
      versesOf(version, getVersionInfo(version).testament ? newTestament : books).map(
        ({ at, text }) => ({
          version,
          at,
          words: wordsIn(text),
          possessives: possessivesIn(text),
        }),
      ),
    );
    parallels = groupBy(verses, ({ at }) => at);
    counts = new Map();
    const count = (key: string) => counts.set(key, (counts.get(key) ?? 0) + 1);
    // One map holds two kinds of key: a version with a word, and a word with the next. At the
    // start of a verse the missing neighbour is counted as "undefined", so a word that opens two
    // verses counts as a repeated pair.
    for (const { version, words } of verses)
      for (const [index, word] of words.entries()) {
        count(`${version} ${word}`);
        count(`${words[index - 1]} ${word}`);
      }
  }, 60_000);

  const timesOf = (key: string) => counts.get(key) ?? 0;
  const othersOf = ({ version, at }: Verse) =>
    (parallels.get(at) ?? []).filter((other) => other.version !== version);

  test('no word is a letter away from the one that fits its place', () => {
    const strange = verses.flatMap((verse) => {
      const { version, words } = verse;
      const others = othersOf(verse).map((other) => new Set(other.words));
      const versionsWith = (word: string) => others.filter((there) => there.has(word)).length;
      // A word is common when more than half of the other versions have it in this verse: four of
      // six, or two of three.
      const common = [...new Set(others.flatMap((there) => [...there]))].filter(
        (word) => versionsWith(word) > others.length / 2,
      );
      // The better word must be a letter away, more frequent in this version, and stand beside one
      // of the two neighbours somewhere in the texts. A mere difference of ending needs five other
      // versions with the better word, so it counts for nothing in a verse with fewer others.
      const fits = (word: string, before = '', after = '') =>
        common.some(
          (other) =>
            isLetterAway(word, other) &&
            (!isOtherEnding(word, other) || versionsWith(other) >= ENOUGH_FOR_ENDINGS) &&
            timesOf(`${version} ${other}`) > timesOf(`${version} ${word}`) &&
            timesOf(`${before} ${other}`) + timesOf(`${other} ${after}`) > 0,
        );
      // A short and frequent word often stands between two others for once.
      const isTelling = (word: string) => word.length > 3 || timesOf(`${version} ${word}`) < 4;
      // The pair counts include this very place, so a count below 2 means that the word stands
      // beside that neighbour nowhere else.
      return words
        .filter(
          (word, index) =>
            isTelling(word) &&
            timesOf(`${words[index - 1]} ${word}`) < 2 &&
            timesOf(`${word} ${words[index + 1]}`) < 2 &&
            versionsWith(word) === 0 &&
            fits(word, words[index - 1], words[index + 1]),
        )
        .map((word) => `${version} ${word}`);
    });
    const own = Object.entries(OWN_WORDS).flatMap(([version, words]) =>
      words.flatMap((line) => line.split(' ')).map((word) => `${version} ${word}`),
    );
    // The found words are made unique and the listed ones are not, so a word listed twice for one
    // version fails the test.
    expect([...new Set(strange)].sort()).toEqual(own.sort());
  }, 60_000);

  test('no word is torn in two', () => {
    // A pair is torn when it stands once in all versions together and its joined form more than
    // ten times in this version, as "up ward" beside "upward". The last word of a verse is paired
    // with an empty string, a key that is never counted.
    const torn = verses.flatMap(({ version, at, words }) =>
      words
        .map((word, index) => [word, words[index + 1] ?? ''] as const)
        .filter(
          ([word, next]) =>
            timesOf(`${word} ${next}`) === 1 && timesOf(`${version} ${word}${next}`) > 10,
        )
        .map((pair) => `${version} ${at} ${pair.join(' ')}`),
    );
    // The order counts too: by version, then by place in the text.
    expect(torn).toEqual(TWO_WORDS);
  });

  test('no possessive has lost its apostrophe', () => {
    // wordsIn drops an apostrophe at the end of a word, so "sons' wives" reads here as "sons
    // wives"; the verse's own possessives show that nothing is lost there. At least two other
    // versions must have the pair as a possessive.
    const lost = verses.flatMap((verse) => {
      const others = othersOf(verse);
      return verse.words
        .map((word, index) => `${word} ${verse.words[index + 1]}`)
        .filter(
          (pair) =>
            !verse.possessives.has(pair) &&
            others.filter(({ possessives }) => possessives.has(pair)).length > 1,
        )
        .map((pair) => `${verse.version} ${verse.at} ${pair}`);
    });
    // Where a quotation ends after "sons".
    expect(lost).toEqual(['YLT Lev 10:15 sons with']);
  });

  test('no phrase is doubled', () => {
    // A repetition that another version has in the same verse passes as the wording of the text.
    const doubled = verses.filter(
      (verse) => isDoubled(verse.words) && !othersOf(verse).some(({ words }) => isDoubled(words)),
    );
    expect(doubled.map(({ version, at }) => `${version} ${at}`)).toEqual(SAID_TWICE);
  });
});

/** "Bride-groom" is one word, and "Lord’s" too. */
function wordsIn(text: string): string[] {
  return plain(text).match(/\p{L}+(?:'\p{L}+)*/gu) ?? [];
}

function possessivesIn(text: string): Set<string> {
  // The owned word is looked at but not consumed, so "king's son's wife" gives both "kings son"
  // and "sons wife".
  const pairs = plain(text).matchAll(/(\p{L}+(?:s'|'s)),? (?=(\p{L}+))/gu);
  return new Set([...pairs].map(([, owner = '', owned]) => `${owner.replace("'", '')} ${owned}`));
}

function plain(text: string): string {
  return text
    .replace(/<[^>]*>|[{}`[\]-]/g, '')
    .toLowerCase()
    .replaceAll('’', "'");
}

/** One letter more, less or another, or two that changed places. */
function isLetterAway(word: string, other: string): boolean {
  const [short, long] = word.length < other.length ? [word, other] : [other, word];
  if (long.length - short.length > 1 || short === long) return false;
  // What follows the first difference decides: "hey" and "they" differ at 0, and without its "t"
  // the longer leaves "hey" too; "angels" and "angles" differ at 3, where "el" is "le" turned
  // round.
  const at = firstDifference(short, long);
  const rest = long.slice(at + 1);
  return (
    short.slice(short.length === long.length ? at + 1 : at) === rest ||
    (short.length === long.length &&
      short.slice(at, at + 2) === `${long[at + 1]}${long[at]}` &&
      short.slice(at + 2) === long.slice(at + 2))
  );
}

function isOtherEnding(word: string, other: string): boolean {
  // True when the words agree up to the last letter of the longer one, as "cloth" and "cloths" do:
  // they first differ at 5, which is 6 less 1.
  return firstDifference(word, other) >= Math.max(word.length, other.length) - 1;
}

function firstDifference(word: string, other: string): number {
  let at = 0;
  while (at < word.length && word[at] === other[at]) at += 1;
  return at;
}

function isDoubled(words: string[]): boolean {
  // Five words or more, then the same again at once. The spaces added at both ends let the first
  // and last words of the verse match whole.
  return / (\S+(?: \S+){4,}) \1 /.test(` ${words.join(' ')} `);
}
