/*
 * Checks the finished files of the Greek and Hebrew lexicons against the interlinear texts and
 * against each other. Nothing is built here: the tests read what the steps have written, and run
 * only if that content is there. One shared reading supplies the words, lists and definitions to
 * most of them. Some tests count the text afresh and expect the same totals in the lexicon, some
 * search all entries for broken text or references, and others pin single words where two sources
 * could easily be confused.
 */
import type { GreekChapter, HebrewChapter } from '@contract/interlinear';
import type {
  BaseGreekEntry,
  BdbEntry,
  GreekArticles,
  HebrewLexiconDetail,
  HebrewMasterLexicon,
  LemmaRow,
  LemmaShard,
  Pronunciations,
  RichGreekEntries,
  WordList,
} from '@contract/lexicons';
import type { StrongsHebrewFile } from '@contract/wordStudy';
import { findBookByShortName } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { pointedHebrew } from '@core/text/pointedHebrew';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt, readOnce } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { listFiles } from '../runner/files';

/**
 * The type is only asserted, so a file of another shape shows itself first in the test that uses
 * it.
 */
function chaptersIn<Chapter>(folder: string): Chapter[] {
  return listFiles(FOLDER + folder).map((file) => readBuilt<Chapter>(`${folder}/${file}`));
}

/**
 * The files are copied into a new object, which leaves the parsed ones as they were. An id found
 * in two files would keep the later entry.
 */
function merge<Entries extends object>(files: Entries[]): Entries {
  return Object.assign({}, ...files);
}

const whenBuilt = test.runIf(
  hasContent('/data/greeklex/', '/lexicon/', '/data/pronunciation.json', '/data/lexica/'),
);

const files = readOnce(() => {
  const greekWords = chaptersIn<GreekChapter>('/data/greekNT').flatMap((verses) =>
    verses.flatMap(({ words }) => words),
  );
  const rows = readBuilt<LemmaRow[]>('/data/greeklex/lemmas.json');
  const base = readBuilt<BaseGreekEntry[]>('/data/greeklex/base.json');
  // The number of files follows from the list: 301 rows would need three, s0 to s2, the last with
  // a single lemma.
  const shards = Array.from({ length: Math.ceil(rows.length / 150) }, (_, shard) =>
    readBuilt<LemmaShard>(`/data/greeklex/s${shard}.json`),
  );
  // Pairs of lemma and text, with an empty text where a shard entry has none. The base words come
  // last, so they win when the pairs become a Map.
  const definitions = [
    ...shards.flatMap((shard) => Object.entries(shard).map(([lemma, { d = '' }]) => [lemma, d])),
    ...base.map(({ lemma, definition }) => [lemma, definition]),
  ] as [string, string][];

  // The same words are left out as in readConcordance; otherwise the counts of the lexicon could
  // not agree with these.
  const hebrewWords = chaptersIn<HebrewChapter>('/data/hebrewOT')
    .flatMap(({ verses }) => verses.flatMap(({ words }) => words))
    .filter(({ k, nq }) => !k && !nq);
  const master = readBuilt<HebrewMasterLexicon>('/lexicon/hebrew-lexicon-master.json').lexicon;
  const details = merge(chaptersIn<Record<string, HebrewLexiconDetail>>('/lexicon/hebrew-detail'));
  const bdb = readBuilt<Record<string, BdbEntry>>('/lexicon/bdb.json');
  return { greekWords, rows, base, shards, definitions, hebrewWords, master, details, bdb };
});

/** What a text keeps of broken markup, or of something that was taken out of it. */
const DEBRIS = / {2}| [,;.)]|\( |\(\)|\[\]|,,|;;|<|&\w+;|undefined/;
/**
 * Exactly two stops are an error, while the three of an ellipsis pass, also after a comma. The
 * last pattern finds two bold marks with nothing but a space between them.
 */
const DOUBLED_STOP = /(?<!\.)\.\.(?!\.)|[,;:][.;](?!\.)|\*\* \*\*/;
/**
 * Every verse is taken to exist, so this tests the form of a reference and not whether the Bible
 * has that verse. Text that gives two references, or none, fails.
 */
const areReadable = (refs: string[]) =>
  refs.every((ref) => findScriptureRefs(ref, { verseExists: () => true }).length === 1);

whenBuilt(
  'the list has every Greek lemma with its count, the commonest first, in files of 150',
  () => {
    const { greekWords, rows, base, shards } = files();
    const counts = new Map<string, number>();
    for (const { l } of greekWords) counts.set(l, (counts.get(l) ?? 0) + 1);
    const listed = rows.map(([lemma, , , , , count]) => [lemma, count] as const);
    const left = base.map(({ lemma, count }) => [lemma, count] as const);
    // Comparing whole maps finds a missing lemma, a surplus one and a wrong count alike. The list
    // and the base words have to be put together first, as neither covers the text alone.
    expect(new Map([...listed, ...left])).toEqual(counts);
    expect(base.map(({ strongs }) => strongs).sort()).toEqual(['G2228', 'G3588', 'G5599']);
    // A row may lack a number, but not have a malformed one. Its count must not be below that of
    // the next row, and its shard follows from its place: index 149 belongs to shard 0 and index
    // 150 to shard 1. The last row is compared with 0.
    const isMisplaced = ([lemma, strongs, , , , count, shard]: LemmaRow, index: number) =>
      !/^(G\d{4})?$/.test(strongs) ||
      count < (rows[index + 1]?.[5] ?? 0) ||
      shard !== Math.floor(index / 150) ||
      !shards[shard]?.[lemma];
    expect(rows.filter(isMisplaced)).toEqual([]);
  },
);

whenBuilt('the chapters and forms of a Greek lemma agree with the text', () => {
  const { greekWords, shards } = files();
  // The word is looked for in the first file, so it must be among the 150 commonest. Without it
  // the empty lists fail the expectations below instead of throwing.
  const { b = [], f = [] } = shards[0]?.λόγος ?? {};
  const uses = greekWords.filter(({ l }) => l === 'λόγος').length;
  expect(b.reduce((sum, [, count]) => sum + count, 0)).toBe(uses);
  expect(f).toContainEqual({ form: 'λόγος', parse: 'N-NSM' });
  // Forms are listed in lower case and without the grave accent, which a word has only because of
  // the word after it. NFD parts the accent from its letter, so that the pattern can see it.
  expect(
    f.filter(({ form }) => form !== form.toLowerCase() || /\u0300/.test(form.normalize('NFD'))),
  ).toEqual([]);
});

whenBuilt('nearly every Greek word has a definition, free of the debris of its markup', () => {
  const { greekWords, definitions } = files();
  const defined = new Set(definitions.filter(([, text]) => text).map(([lemma]) => lemma));
  // The share is one of running words: a common lemma without a definition weighs far more than a
  // rare one.
  expect(greekWords.filter(({ l }) => defined.has(l)).length / greekWords.length).toBeGreaterThan(
    0.99,
  );
  // Bold marks must come in pairs. "**a** b" splits into three parts, but an unclosed "**a" into
  // two, so an even number of parts is an error.
  const isBroken = (text: string) =>
    DEBRIS.test(text) || DOUBLED_STOP.test(text) || text.split('**').length % 2 === 0;
  expect(definitions.filter(([, text]) => isBroken(text))).toEqual([]);
});

whenBuilt('a slip in the numbers of a lexicon gives no lemma the article of another', () => {
  const { rows, definitions } = files();
  const glossOf = (lemma: string) => rows.find((row) => row[0] === lemma)?.[4];
  const definitionOf = new Map(definitions);
  expect(definitionOf.get('μόδιος')).toMatch(/measure/);
  expect(definitionOf.get('ἀποκρίνομαι')).toMatch(/answer/);
  // Both glosses are compared at once, so an exchange of the two words fails as well.
  expect([glossOf('δεῖ'), glossOf('δέω')]).toEqual([
    expect.stringContaining('necessary'),
    expect.stringContaining('bind'),
  ]);
});

whenBuilt('what only names another word has the article on that word with it', () => {
  const { definitions, bdb } = files();
  const definitionOf = new Map(definitions);
  // The blank line and the text after it matter: a bare "See ἐλεέω" would send the reader on
  // without an answer.
  expect(definitionOf.get('ἐλεάω')).toMatch(/See ἐλεέω:\n\n\*\*to have pity/);
  expect(definitionOf.get('ἐγκόπτω')).toMatch(/See ἐνκόπτω:\n\n/);
  // "id." of the straits before it, and "see אִישׁ־בֹ֫שֶׁת".
  expect([bdb.H4691?.glosses, bdb.H792?.glosses]).toEqual([
    expect.arrayContaining(['straits']),
    expect.arrayContaining([expect.stringContaining('Ish')]),
  ]);
});

whenBuilt('the commonest lemmas have key verses that can be opened, domains and relatives', () => {
  const rich = readBuilt<RichGreekEntries>('/data/greeklex/rich.json');
  const entries = Object.values(rich);
  // The number is exact, so a change in the choice of these lemmas has to change it here too.
  expect(entries).toHaveLength(387);
  // An entry fails without a first key verse, and also when one of its verses cannot be read as a
  // reference.
  expect(entries.filter(({ keyVerses = [] }) => !keyVerses[0] || !areReadable(keyVerses))).toEqual(
    [],
  );
  expect(entries.filter(({ semanticDomain }) => semanticDomain).length).toBeGreaterThan(370);
  expect(rich.ἀγάπη?.relatedWords?.[0]).toMatch(/^ἀγαπάω \(G25\) — /);
  expect(rich.ἔρχομαι?.principalParts?.[2]).toBe('ἦλθον');
});

whenBuilt('Abbott-Smith is found by the padded number', () => {
  const articles = readBuilt<GreekArticles>('/data/lexicon-greek.json');
  expect(articles.G0026).toMatchObject({ lemma: 'ἀγάπη', transliteration: 'agapē' });
  expect(articles.G0026?.article).toMatch(/I Jo 2:5/);
  // Its article begins with "to pick out".
  expect(articles.G3004?.gloss).toMatch(/speak/);
});

// Where undefined is expected, no lemma may be found under the number: a missing article passes,
// and that of another word does not.
whenBuilt.each([
  ['G1581', 'ἐκκόπτω'],
  ['G1622', 'ἐκτός'],
  ['G1623', 'ἕκτος'],
  ['G1650', 'ἔλεγχος'],
  ['G1766', 'ἔνατος'],
  ['G3426', undefined],
  ['G4347', 'προσκολλάω'],
  ['G4571', 'σύ'],
])('Abbott-Smith’s article on %s is that of %s', (number, lemma) => {
  const articles = readBuilt<GreekArticles>('/data/lexicon-greek.json');
  expect(articles[number]?.lemma).toBe(lemma);
});

whenBuilt(
  'a word that Strong derives by a misprinted number comes from the one that is meant',
  () => {
    const { lexicon } = readBuilt<StrongsHebrewFile>('/lexicon/strongs-hebrew.json');
    expect(lexicon.H6161?.etymology).toContain('6148');
  },
);

whenBuilt('every numbered Hebrew word has an entry, which counts its uses', () => {
  const { hebrewWords, master, details } = files();
  // Words without a number are passed over, since they can have no entry. The comparison goes from
  // the text to the lexicon, so an entry whose word is not in the text is not tested by it.
  const counts = new Map<string, number>();
  for (const { s } of hebrewWords) if (s) counts.set(s, (counts.get(s) ?? 0) + 1);
  const wrong = [...counts].filter(([id, count]) => master[id]?.occurrences !== count);
  expect(wrong).toEqual([]);
  expect(Object.keys(master).filter((id) => !(id in details))).toEqual([]);
  expect(Object.values(master).filter(({ gloss, hebrew }) => !gloss || !hebrew)).toEqual([]);
});

whenBuilt('Hebrew words are found as people type them', () => {
  const { master } = files();
  // The scholarly nepeš has to come out as nephesh, and tôrâ needs its final h, which is added for
  // the Hebrew letter at the end.
  const typed = ['H430', 'H8451', 'H5315', 'H7965'].map((id) => master[id]?.transliteration);
  expect(typed).toEqual(['elohim', 'torah', 'nephesh', 'shalom']);
  expect(master.H1254?.gloss).toMatch(/^to create/);
});

whenBuilt('a Hebrew word means what it does beyond the names that have it in them', () => {
  const { master } = files();
  // Only the gloss before the first comma is compared, as the order of the glosses decides what a
  // reader takes the word to mean.
  const first = ['H2428', 'H3526', 'H4805', 'H5483', 'H430', 'H3685'].map(
    (id) => master[id]?.gloss.split(',')[0],
  );
  expect(first).toEqual(['strength', 'to wash', 'rebellion', 'horse', 'God', 'Orion']);
});

whenBuilt('the Greek for a Hebrew word stands in its verses, or there is none', () => {
  const { master } = files();
  // "Left" stands beside "right", "by day" beside "by night", and Amoz beside his son Isaiah.
  const greek = ['H8040', 'H705', 'H3119', 'H3478', 'H7420', 'H531'].map(
    (id) => master[id]?.nt_greek,
  );
  expect(greek).toEqual([
    'ἀριστερός (G710) in the Septuagint',
    'τεσσεράκοντα (G5062) in the Septuagint',
    'ἡμέρα (G2250) in the Septuagint',
    'Ἰσραήλ (G2474) in the Septuagint',
    'λόγχη (G3057) in the Septuagint',
    undefined,
  ]);
  // Lick and refuse: the New Testament has no word for them. And Ai is no "city".
  for (const id of ['H3952', 'H3985', 'H5857']) expect(master[id]?.nt_greek).toBeUndefined();
});

whenBuilt('a Hebrew transliteration is that of its headword', () => {
  const { master } = files();
  // For H6440 the index may write פָּנֶה, so "panim" shows that the transliteration was taken for
  // the headword פָּנִים and not for the form in the index.
  const expected = { H6440: 'panim', H4397: 'malak', H29: 'abiyah', H430: 'elohim', H571: 'emet' };
  for (const [id, sound] of Object.entries(expected))
    expect([id, master[id]?.transliteration]).toEqual([id, sound]);
  // The first and the last letter that is heard.
  const LETTERS: Record<string, RegExp> = { ם: /m$/, ת: /t$/, ן: /n$/, ל: /l$/, ר: /r$/, ד: /d$/ };
  // Points are split off and removed, which leaves the last consonant. Letters that are not in the
  // table pass without a test.
  const differs = ({ hebrew, transliteration }: (typeof master)[string]) => {
    const last =
      hebrew
        .normalize('NFD')
        .replace(/[^א-ת]/g, '')
        .at(-1) ?? '';
    return LETTERS[last] && !LETTERS[last].test(transliteration);
  };
  expect(Object.values(master).filter(differs)).toEqual([]);
});

whenBuilt('no Aramaic entry has a verse in Hebrew', () => {
  const { hebrewWords, master } = files();
  const isAramaic = (id: string) => master[id]?.definition?.startsWith('(Aramaic)');
  expect(hebrewWords.filter(({ m, s }) => m.startsWith('H') && isAramaic(s))).toEqual([]);
});

whenBuilt('Hebrew references have English numbers and can be opened', () => {
  const { master, details } = files();
  const verses = new Set(Object.values(master).flatMap(({ key_verses = [] }) => key_verses));
  const canOpen = (ref: string) =>
    findBookByShortName(/^((?:\d )?[A-Z]\w+) \d+:\d+$/.exec(ref)?.[1]);
  expect([...verses].filter((ref) => !canOpen(ref))).toEqual([]);
  // Hebrew counts the heading of Psalm 51 as two verses, so its verse 13 is 11 in English. The
  // second expectation fails if the Hebrew number slips through.
  const refs = details.H7993?.conc?.occurrences?.map(({ ref }) => ref) ?? [];
  expect(refs).toContain('Ps 51:11');
  expect(refs).not.toContain('Ps 51:13');
});

whenBuilt('the senses of Brown–Driver–Briggs follow each other in the full text', () => {
  const { bdb } = files();
  // The senses are searched from the last to the first, each ending no later than the one after it
  // begins. With 10 characters left, a sense of 4 may start at 6 at the latest; if it is not
  // found, the order or the text is broken.
  const isLost = ({ full_text, senses }: BdbEntry) => {
    let end = full_text.length;
    return senses.toReversed().some(({ text }) => {
      end = full_text.lastIndexOf(text, end - text.length);
      return end < 0;
    });
  };
  expect(Object.values(bdb).filter(isLost)).toEqual([]);
  // A "<" between spaces belongs to the articles, where it marks a derivation, so it is taken out
  // before the search for leftover tags.
  const texts = Object.values(bdb).map(({ full_text }) => full_text.replaceAll(' < ', ' '));
  expect(texts.filter((text) => DEBRIS.test(text))).toEqual([]);
});

whenBuilt('words have their pronunciation under the number that the texts write', () => {
  const { greekWords, hebrewWords } = files();
  const { greek, hebrew } = readBuilt<Pronunciations>('/data/pronunciation.json');
  // A word without a number passes, as there is nothing to look up. A language that the file lacks
  // counts as an empty list.
  const isSpoken =
    (known: object = {}) =>
    ({ s }: { s: string }) =>
      !s || s in known;
  const share = <Word>(words: Word[], has: (word: Word) => boolean) =>
    words.filter(has).length / words.length;
  expect(share(greekWords, isSpoken(greek))).toBeGreaterThan(0.99);
  expect(share(hebrewWords, isSpoken(hebrew))).toBe(1);
});

whenBuilt.each([
  ['G5365', 'I Ti 6:10'],
  ['G3074', 'Mt 7:15'],
  ['G1992', '< ἐπιστέλλω'],
  ['G0372', '(ἀναπαύω)'],
  ['G2461', 'Re 9:16'],
  ['G4655', 'Jo 3:19'],
  ['G1081', '(< γεννάω)'],
])('the article on %s has “%s”, and no misprint', (number, text) => {
  expect(readBuilt<GreekArticles>('/data/lexicon-greek.json')[number]?.article).toContain(text);
});

whenBuilt('a word that is selected in the Bible finds its headword', () => {
  const { greekWords, hebrewWords } = files();
  // The names on the left follow the order of the languages on the right, so both must be changed
  // together.
  const [greek, hebrew, latin, french, german] = [
    'greek',
    'hebrew',
    'latin',
    'french',
    'german',
  ].map((language) => readBuilt<WordList>(`/data/lexica/${language}.json`));
  // Punctuation is dropped and capitals are lowered, but accents stay: the keys of the Greek list
  // have them.
  const letters = (text: string) => text.replace(/[^\p{L}\p{M}]/gu, '').toLowerCase();
  expect(greekWords.filter(({ t }) => !greek?.[letters(t)]).length).toBeLessThan(20);
  // The key is made with pointedHebrew, as are the forms in the concordance, and no numbered
  // Hebrew word may be missing, while Greek is allowed a few.
  expect(hebrewWords.filter(({ t, s }) => s && !hebrew?.[pointedHebrew(t)])).toEqual([]);
  expect(greek?.λόγον).toMatch(/^λόγος: /);
  expect(latin?.dixit).toMatch(/^dico: to say/);
  expect([french?.grâce, german?.gnade]).toEqual([
    expect.stringContaining('grace'),
    expect.stringContaining('grace'),
  ]);
});
