/** The counts and indexes of Word Study's files are those of the corpora, Bibles and books. */

import { existsSync, readFileSync } from 'node:fs';
import type { GreekEditionBook } from '@contract/editions';
import type { MorphCorpusId, MorphWordTable } from '@contract/morphology';
import {
  type ClassicalIndex,
  type ClassicalShard,
  type CommentatorsFile,
  type EnglishLexFile,
  type EnglishStemFile,
  type HebrewRootsFile,
  type LsjFile,
  type PapyriIndex,
  type PapyriShard,
  type RenderingsFile,
  type RenderingsShard,
  renderingsFile,
  type SeptuagintFile,
  type StrongsGreekFile,
  type WritersFile,
  type WritersIndex,
} from '@contract/wordStudy';
import { type BookInfo, books, findBook } from '@core/bible/books';
import { hebrewToEnglishRef } from '@core/bible/versification';
import { verseWords, wordKey } from '@core/bible/words';
import { bookPath } from '@core/books/catalog';
import { splitBookParagraphs } from '@core/books/lexiconText';
import { lettersOnly } from '@core/books/paragraphText';
import { englishStem } from '@core/search/englishStem';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt, versesOf } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { isContentWord } from '../originals/english/smallWords';
import { listFiles } from '../runner/files';
import { readCorpus } from './corpus';
import { createFindLemma } from './findLemma';

const STUDY = '/data/wordstudy/';

/**
 * An index.json has another shape than the shards beside it, so it is left out and read by itself
 * where a test needs it.
 */
function readShards<Shard>(folder: string): Shard[] {
  return listFiles(`${FOLDER}${STUDY}${folder}`)
    .filter((file) => file !== 'index.json')
    .map((file) => readBuilt<Shard>(`${STUDY}${folder}/${file}`));
}

const readBuiltText = (path: string) => readFileSync(FOLDER + path, 'utf8');

/**
 * Reads each key once and then shares the value, so a test must not change what it gets. Keys are
 * compared as Map does, which suits the ids and names used here. A result of null or undefined
 * would be read again.
 */
function readOnce<Key, Value>(read: (key: Key) => Value): (key: Key) => Value {
  const values = new Map<Key, Value>();
  return (key) => {
    const value = values.get(key) ?? read(key);
    values.set(key, value);
    return value;
  };
}

/** The uses of each number that are read, and the numbers of each verse. */
const readUses = readOnce((id: MorphCorpusId) => {
  const table = readBuilt<MorphWordTable>(`/data/morph/${id}.json`);
  // The ketiv, what is written but not read, is left out of the counts yet keeps its place in
  // numbers, for the positions of later words depend on it.
  const unread = new Set(table.ketiv);
  // One number for each word, in the order of the table, so a word's position given in another
  // file can be looked up here directly.
  const numbers = table.words.map(([, strongs]) => table.strongs[strongs] ?? '');
  const uses = new Map<string, number>();
  for (const [word, number] of numbers.entries())
    if (!unread.has(word)) uses.set(number, (uses.get(number) ?? 0) + 1);
  // A verse row holds its first word and its count of words after book, chapter and verse. A verse
  // that the table lacks has no words, so the answer is false.
  const inVerse = (verse: number, number: string) => {
    const [, , , first = 0, count = 0] = table.verses[verse] ?? [];
    return numbers.slice(first, first + count).includes(number);
  };
  return { table, numbers, uses, inVerse };
});

const readTexts = readOnce(
  (version: string) => new Map(versesOf(version).map(({ at, text }) => [at, text])),
);

const whenRendered = test.runIf(hasContent(`${STUDY}renderings-`, '/data/bibles/KJV/'));

whenRendered.each([
  ['nt', 'greek-nt'],
  ['ot', 'hebrew-ot'],
] as const)('renderings-%s: each use is one of the word, and none is missing', (folder, id) => {
  const { table, numbers, uses, inVerse } = readUses(id);
  const { versions, strongs } = readBuilt<RenderingsFile>(`${STUDY}renderings-${folder}.json`);
  const wrong: string[] = [];
  const shares = new Map<string, number>();
  for (const shard of readShards<RenderingsShard>(`renderings-occ-${folder}`)) {
    for (const [number, byVersion] of Object.entries(shard.strongs)) {
      if (!strongs[number]) wrong.push(number);
      for (const [version, found] of Object.entries(byVersion)) {
        if (found.kind === 'tagged') {
          // Tagged items begin with a verse and not with a word of the corpus, so all that can be
          // asked is whether that verse has the number.
          const items = found.r.flatMap(([, all]) => all);
          if (!items.every(([verse]) => inVerse(verse, number))) wrong.push(`${number} ${version}`);
          continue;
        }
        // Items of the other kind are positions of words in the corpus: none may come twice, and
        // each has to bear this number.
        const items = [...found.r.flatMap(([, all]) => all), ...(found.un ?? [])];
        const isRight = new Set(items).size === items.length;
        if (!isRight || items.some((word) => numbers[word] !== number))
          wrong.push(`${number} ${version}`);
        shares.set(version, (shares.get(version) ?? 0) + items.length);
      }
    }
  }
  expect(wrong).toEqual([]);
  // Words with fewer uses are not matched.
  const counted = [...uses].filter(([number, count]) => number && count >= 5);
  // The share is measured against all uses of the words that are common enough. Of 1000 such uses,
  // a version must account for more than 970.
  const total = counted.reduce((sum, [, count]) => sum + count, 0);
  // The tagged entries were passed over before anything was added to shares, so the King James
  // Version has no share to measure.
  for (const { id } of versions.filter(({ id }) => id !== 'KJV'))
    expect((shares.get(id) ?? 0) / total).toBeGreaterThan(0.97);

  // The words that are highlighted in the King James verse are those of the rendering.
  const number = folder === 'nt' ? 'G26' : 'H2617';
  const shard = readBuilt<RenderingsShard>(renderingsFile(number));
  const tagged = shard.strongs[number]?.KJV;
  for (const [english, items] of tagged?.kind === 'tagged' ? tagged.r : []) {
    for (const [verse, first, last] of items) {
      const [book = 0, chapter = 0, num = 0] = table.verses[verse] ?? [];
      const info = findBook(table.books[book]?.name);
      // The corpus counts Hebrew verses, which in psalms with a heading often run one ahead of the
      // English, so the place is converted before the King James text is looked up.
      const at =
        folder === 'nt'
          ? { chapter, verse: num }
          : hebrewToEnglishRef(info?.name ?? '', chapter, num);
      const text = readTexts('KJV').get(`${info?.abbrev} ${at.chapter}:${at.verse}`) ?? '';
      // Both ends belong to the rendering: from 3 to 4 is two words, slice(3, 5).
      const words = verseWords(text).slice(first, last + 1);
      // The keys of the words are run together and must equal the key of the whole rendering, so
      // letters and their order count, but spaces do not.
      expect(words.map(wordKey).join('')).toBe(wordKey(english));
    }
  }
});

test.runIf(hasContent(`${STUDY}english/`, `${STUDY}renderings-occ-ot/`))(
  'nothing is counted by tags that the King James Version mostly lacks',
  () => {
    const { lex } = readBuilt<EnglishLexFile>(`${STUDY}english-lex.json`);
    const counted = readShards<RenderingsShard>('renderings-occ-ot').flatMap(({ strongs }) =>
      Object.keys(strongs).filter((number) => strongs[number]?.KJV),
    );
    expect(counted.filter((number) => lex[number]?.untagged)).toEqual([]);
    // לֹא, עַל, כֹּל and הִנֵּה have thousands of uses, but few tags; חֶסֶד is tagged.
    const small = ['H3808', 'H5921', 'H3605', 'H2009'];
    const known = [...small, 'H2617'];
    // Filtering known keeps its order, so the results need no sorting. Both sides are checked: the
    // four small words are marked untagged and not counted, and H2617 is the reverse.
    expect(known.filter((number) => counted.includes(number))).toEqual(['H2617']);
    expect(known.filter((number) => lex[number]?.untagged)).toEqual(small);
  },
);

test.runIf(hasContent(`${STUDY}english/`))('an English word leads to verses that have it', () => {
  const { lex } = readBuilt<EnglishLexFile>(`${STUDY}english-lex.json`);
  const wrong: string[] = [];
  for (const { stems } of readShards<EnglishStemFile>('english')) {
    for (const [stem, rows] of Object.entries(stems)) {
      // englishStem must still make this stem of at least one form in its rows; a change to the
      // stemmer without new files shows up here.
      if (!rows.some(([, , , , forms]) => forms.some((form) => englishStem(form) === stem)))
        wrong.push(stem);
      for (const [number, inNew, inOld, verses, forms] of rows) {
        const found = verses.every((id) => {
          // An id packs book, chapter and verse into its digits: 41007004 is the 41st book, so
          // books[40], with chapter 41007 % 1000 = 7 and verse 4.
          const book = books[Math.floor(id / 1_000_000) - 1];
          const at = `${book?.abbrev} ${Math.floor(id / 1000) % 1000}:${id % 1000}`;
          const words = verseWords(readTexts('KJV').get(at) ?? '').map(wordKey);
          return forms.some((form) => words.includes(form));
        });
        // The uses in both testaments together may exceed the verses listed, as when a verse has
        // the word twice, but not fall below them.
        if (!found || !lex[number]?.o || inNew + inOld < verses.length)
          wrong.push(`${stem} ${number}`);
      }
    }
  }
  expect(wrong).toEqual([]);
});

test.runIf(hasContent(`${STUDY}english/`, '/data/morph/', '/data/greekEditions/KJTR/'))(
  'an English word leads to Greek and Hebrew ones that its verses have',
  () => {
    const corpora = {
      OT: readCorpus({ text: readBuiltText }, 'hebrew-ot'),
      NT: readCorpus({ text: readBuiltText }, 'greek-nt'),
    };
    const numbersAt = readOnce((id: number) => {
      const book = books[Math.floor(id / 1_000_000) - 1] as BookInfo;
      const at = { book, chapter: Math.floor(id / 1000) % 1000, verse: id % 1000 };
      const { versesAt, wordsOf, numberOf } = corpora[book.testament];
      // The King James Version rests on the received text, so New Testament verses take in its
      // words too; otherwise those that other editions leave out would count as lacking.
      const received = book.testament === 'NT' ? receivedText(book.id) : {};
      return new Set([
        ...versesAt(at).flatMap(wordsOf).map(numberOf),
        ...(received[at.chapter]?.[at.verse] ?? []).map(([, , , number]) => `G${number}`),
      ]);
    });
    // Declared after numbersAt, whose callback uses it. That works because numbersAt is first
    // called further down, when the rows are checked.
    const receivedText = readOnce((id: number) =>
      readBuilt<GreekEditionBook>(`/data/greekEditions/KJTR/${id}.json`),
    );

    const rows = readShards<EnglishStemFile>('english').flatMap(({ stems }) =>
      Object.entries(stems).flatMap(([stem, rows]) => rows.map((row) => ({ stem, row }))),
    );
    // One word in some editions is two in others: διαπαντός, μήπως and ὑπερλίαν.
    const compounds = ['G1275', 'G3381', 'G5228'];
    const astray = rows.flatMap(({ stem, row: [number, , , verses] }) => {
      const lacking = verses.filter((id) => !numbersAt(id).has(number));
      // Some misses are let pass: 2 of 3 verses are too few to tell, and 5 of 10 are not more than
      // half, but 6 of 10 are reported.
      const isAstray = lacking.length > 2 && lacking.length > verses.length / 2;
      return !number || (isAstray && !compounds.includes(number))
        ? `${stem} ${number} ${lacking}`
        : [];
    });
    expect(astray).toEqual([]);
    // כֹּל has no tag of its own in "all the people".
    expect(rows.find(({ stem }) => stem === 'all')?.row[0]).toBe('H3605');

    // "The things" and "the others" have no more than it in Greek, but "the church" has a noun.
    const forArticle = rows
      .filter(({ row: [number, , , , forms] }) => number === 'G3588' && forms.some(isContentWord))
      .map(({ stem }) => stem);
    // These are stems, sorted so that the order of the shards does not matter. The whole list is
    // fixed, so a stem that newly falls to the article, or leaves it, fails the test.
    expect(forArticle.sort().join(' ')).toBe(
      'affair anoth befallen bring busi lieth men much on other pertain sake same thing veri wherebi whose whosoev',
    );
  },
);

test.runIf(hasContent(`${STUDY}lxx-bridge.json`))(
  'the Septuagint’s words stand where the Hebrew ones do',
  () => {
    const { uses, inVerse } = readUses('hebrew-ot');
    const { heb, grk, verses } = readBuilt<SeptuagintFile>(`${STUDY}lxx-bridge.json`);
    // Three things must hold: the count of words is that of the uses that are read, the aligned
    // ones add up over the pairings, and each place has the number. One index serves for both
    // verses and inVerse, so the two files have to number verses alike.
    const wrong = Object.entries(heb).filter(
      ([number, { words, aligned, eq }]) =>
        words !== uses.get(number) ||
        aligned !== eq.flatMap(({ occ }) => occ).length ||
        !eq.every(({ occ }) => occ.every((verse) => verses[verse] && inVerse(verse, number))),
    );
    expect(wrong.map(([number]) => number)).toEqual([]);
    expect(heb.H2617?.eq[0]?.g).toBe('G1656');
    expect(grk.G1515?.from[0]?.h).toBe('H7965');
    // Paired in few of its verses.
    expect(grk.G3498?.verses).toBeGreaterThan(40);
    // Small words stand beside every other, and are paired with none.
    expect(grk.G1722 ?? grk.G2532 ?? grk.G1537).toBeUndefined();
    // Places are indexes into verses, where a row holds book, chapter and verse; joined by spaces
    // they read "2 Kings 5 14".
    const places = grk.G907?.places?.map((at) => verses[at]?.join(' '));
    expect(places).toContain('2 Kings 5 14');
  },
);

test.runIf(hasContent(`${STUDY}renderings-occ-nt/`))(
  'a word that is seldom used has no renderings by statistics',
  () => {
    const { strongs } = readBuilt<RenderingsShard>(`${STUDY}renderings-occ-nt/G24.json`);
    // ἱλαστήριον
    expect(Object.keys(strongs.G2435 ?? {})).toContain('KJV');
    // The King James entry comes from tags and needs no minimum of uses. The ASV is matched by
    // statistics, and a word with fewer than five uses is too rare for that.
    expect(strongs.G2435?.ASV).toBeUndefined();
    // A common word in the same file does have the ASV, so its lack above is due to the word and
    // not to the version.
    expect(strongs.G2424?.ASV).toBeDefined();
  },
);

test.runIf(hasContent(`${STUDY}strongs-greek.json`, `${STUDY}hebrew-roots.json`))(
  'Strong’s derivations and the roots name their words',
  () => {
    const { entries } = readBuilt<StrongsGreekFile>(`${STUDY}strongs-greek.json`);
    // The keys of this file are padded to four digits, as G0026, but the numbers inside a
    // derivation are not, as G25.
    expect(entries.G0026?.d).toEqual(['from ', { g: 'G25', w: 'ἀγαπάω' }, ';']);
    const { byStrong, families } = readBuilt<HebrewRootsFile>(`${STUDY}hebrew-roots.json`);
    const lost = Object.entries(byStrong).filter(
      ([number, ids]) =>
        !ids.every((id) => families[id]?.members.some(({ strong }) => strong === number)),
    );
    expect(lost).toEqual([]);
    expect(byStrong.H2617).toHaveLength(2);
  },
);

test.runIf(hasContent(`${STUDY}lsj-nt.json`))(
  'the long lexicon gives senses with their passages',
  () => {
    const { entries } = readBuilt<LsjFile>(`${STUDY}lsj-nt.json`);
    const [first] = entries.βαπτίζω?.senses ?? [];
    expect(first?.tr).toContain('dip, plunge');
    // "Truth, opp. lie"
    expect(entries.ἀλήθεια?.senses.flatMap(({ tr }) => tr)).not.toContain('mere appearance');
    // "Buresch Aus Lydien 113" is a place in a book, as is "Ev. Rom. 15.27" behind a meaning.
    const meanings = Object.values(entries).flatMap(({ senses }) => senses.flatMap(({ tr }) => tr));
    expect(meanings.filter((text) => /^(Aër|Bis Acc|Aus Lydien)|, E[pv]\b/.test(text))).toEqual([]);
    expect(entries.βαπτίζω?.senses.find(({ n }) => n === '3')).toMatchObject({ nt: true });
    // Under the same letters stand "verily" and "javelin".
    expect(entries.μήν?.senses[0]?.tr).toContain('month');
    expect(entries.ἄκων?.senses[0]?.tr).toContain('involuntary, constrained');
    expect(entries.εἷς?.headword).toBe('εἷς');
    // Saul does not waddle, and Caesarea is no elephant.
    expect(['Σαῦλος', 'Καισάρεια', 'Στέφανος'].filter((name) => name in entries)).toEqual([]);
    expect(entries.Χριστός?.senses.flatMap(({ tr }) => tr)).toContain('Messiah');
    // The key is the word of the New Testament, and the headword is that of the article it was
    // given: here the adverb is served by its adjective.
    expect(entries.ἁγνῶς?.headword).toBe('ἁγνός');
    // Under the same letters stand "authority", "age" and "afterbirth".
    expect(['κυρία', 'Νάρκισσος'].filter((lemma) => lemma in entries)).toEqual([]);
    // The article on the city has "magic formula", of its letters.
    expect(entries.Ἔφεσος).toMatchObject({ headword: 'Ἔφεσος', senses: [] });
    expect(entries.πρεσβύτης?.senses[0]?.tr).toContain('old man');
    // Two verbs are spelled σύνειμι, one from εἰμί and one from εἶμι; the first meaning shows
    // which of them was taken.
    expect(entries.σύνειμι?.senses[0]?.tr[0]).toBe('to be with, be joined with');
    expect(entries.ὕστερον?.headword).toBe('ὕστερος');
    expect(entries.θέλημα?.senses[0]?.tr).toEqual(['will']);
    expect(entries.δικαίως?.printed?.lemma).toBe('δίκαιος');
    expect(entries.χάρις?.etym).toEqual(['χαίρω']);
    expect(entries.πληρόω?.etym).toBeUndefined();
  },
);

test.runIf(hasContent(`${STUDY}usage/`))(
  'uses in Greek literature add up by work and period',
  () => {
    const { works } = readBuilt<ClassicalIndex>(`${STUDY}usage/index.json`);
    const entries = readShards<ClassicalShard>('usage').flatMap((shard) => Object.entries(shard));
    const sum = (counts: number[]) => counts.reduce((all, count) => all + count, 0);
    // Each total is split twice, by work and by period, and both have to give it back: 7 uses may
    // be 4 + 3 by work and 5 + 2 by period.
    const wrong = entries.filter(
      ([, { total, works: counts, periods }]) =>
        total !== sum(counts.map(([, count]) => count)) ||
        total !== sum(Object.values(periods)) ||
        !counts.every(([work]) => works[work]),
    );
    expect(wrong).toEqual([]);
    expect(entries.length).toBeGreaterThan(3000);
  },
);

test('a name in other Greek writing is no use of the common word spelled alike', () => {
  const newTestament = ['φιλόξενος', 'ἔλευσις', 'Τύραννος', 'Τιμαῖος', 'ἰχθύς'];
  const others = ['Φιλόξενος', 'Ἐλευσίς', 'τύραννος', 'Τίμαιος', 'ἰχθῦς', 'Ἰχθύς'];
  const findLemma = createFindLemma(others, new Set(newTestament));
  // The first three differ from their likeness in the capital and find nothing. Τιμαῖος differs
  // only in its accent and is found. For ἰχθύς the choice is ἰχθῦς, with another accent, over
  // Ἰχθύς, which has the same accent but a capital.
  expect(newTestament.map((lemma) => findLemma(lemma)?.lemma)).toEqual([
    undefined,
    undefined,
    undefined,
    'Τίμαιος',
    'ἰχθῦς',
  ]);
});

test.runIf(hasContent(`${STUDY}papyri/`))('uses in the papyri add up by text and century', () => {
  const { docs } = readBuilt<PapyriIndex>(`${STUDY}papyri/index.json`);
  const entries = readShards<PapyriShard>('papyri').flatMap((shard) => Object.entries(shard));
  const sum = (counts: number[]) => counts.reduce((all, count) => all + count, 0);
  // The counts by text and by century are taken from the same uses as n, so both must come to it,
  // and each text named must be in the index.
  const wrong = entries.filter(
    ([, { n, docs: counts, centuries }]) =>
      n !== sum(counts.map(([, count]) => count)) ||
      n !== sum(Object.values(centuries)) ||
      !counts.every(([text]) => docs[text]),
  );
  expect(wrong).toEqual([]);
  expect(entries.length).toBeGreaterThan(1500);
  const lines = entries.flatMap(([, { samples = [] }]) => samples.map(({ text }) => text));
  expect(lines.filter((line) => /&\w+;/.test(line))).toEqual([]);
});

// Some rows come in pairs, with the same words under two numbers: they must be absent from one
// file and present in the other, as "eiko, eoika" is under G1503 and not under G1502.
test.runIf(hasContent(`${STUDY}writers/`)).each([
  ['εις, “into”', 'G1520', 'stands opposed to εις', false],
  ['עולם, “the world”', 'H5867', 'עולם הבא', false],
  ['עולם, “the world”', 'H5769', 'עולם הבא', true],
  ['eiko, “to be like”', 'G1502', 'eiko, eoika', false],
  ['eiko, “to be like”', 'G1503', 'eiko, eoika', true],
  ['γάζα, “treasure”', 'G1048', 'perfect lord chamberlain', false],
  ['που, “where”', 'G4226', 'translated που, where', true],
])('what is said of %s: is it under %s?', (_word, key, words, isThere) => {
  const path = `${STUDY}writers/${key}.json`;
  // A word that no writer explains has no file.
  const text = existsSync(FOLDER + path) ? JSON.stringify(readBuilt<WritersFile>(path)) : '';
  // The whole file is searched as one text. A missing file counts as empty, so a row with false
  // passes and a row with true fails.
  expect(text.includes(words)).toBe(isThere);
});

test.runIf(hasContent(`${STUDY}writers/`, `${STUDY}commentators.json`))(
  'quotations stand in their paragraphs, and remarks at verses with the word',
  () => {
    const readBook = readOnce((slug: string) =>
      splitBookParagraphs(readFileSync(FOLDER + bookPath(slug), 'utf8')),
    );
    const { rows } = readBuilt<WritersIndex>(`${STUDY}writers-index.json`);
    // A row begins with the count of explanations. A word with 0 there is only named in the books
    // and has no file to read.
    const explained = Object.keys(rows).filter((key) => rows[key]?.[0]);
    const lost = explained.flatMap((key) => {
      const { explaining, groups } = readBuilt<WritersFile>(`${STUDY}writers/${key}.json`);
      expect(explaining).toBe(rows[key]?.[0]);
      return groups
        .flatMap(({ writers }) => writers.flatMap(({ passages }) => passages))
        .filter(({ book, pn, snippet }) => {
          const xml = readBook(book)[pn]?.xml ?? '';
          // Notes go with all that they contain, while other tags leave their text. The note
          // pattern has to stand first, or the general one would remove only its tags.
          const paragraph = xml.replace(/<note\b[\s\S]*?<\/note>|<[^>]*>/g, '');
          return !lettersOnly(paragraph).includes(lettersOnly(snippet));
        });
    });
    expect(lost.slice(0, 3)).toEqual([]);

    // Clarke quotes it from another's tract.
    const ofPeter = readBuilt<WritersFile>(`${STUDY}writers/G4074.json`).groups;
    const writers = ofPeter
      .flatMap((group) => group.writers)
      .filter(({ passages }) => passages.some(({ quote }) => quote.includes('not mean a rock')));
    expect(writers.filter(({ author }) => author)).toEqual([]);

    // His books have Greek words in Latin letters.
    const [first] = readBuilt<WritersFile>(`${STUDY}writers/G907.json`).groups;
    expect(first).toMatchObject({
      group: 'restoration',
      writers: [{ author: 'Benjamin Franklin' }],
    });

    // The signs within "ga’al" and "to`ebhah" are no apostrophes, and "’alah" is not "`alah".
    const quotes = (key: string) => JSON.stringify(readBuilt(`${STUDY}writers/${key}.json`));
    expect(quotes('H1350')).toContain('ga’al');
    expect(quotes('H8441')).toContain('to`ebhah');
    expect(quotes('H4941')).toContain('mishpaT');
    expect(quotes('H423')).toContain('’alah');
    expect(quotes('H5927')).not.toContain('’alah');
    // Words that come out alike in Latin letters are told apart by their meaning.
    for (const [meant, other, explained] of [
      ['H7523', 'H7521', 'ratsach, “to dash'],
      ['H1239', 'H1241', 'baqar, “to make inquiry'],
      ['H1319', 'H1320', 'basar, “to bring or tell good tidings'],
    ] as const) {
      // Tested both ways, for a quotation that was filed under both numbers would satisfy this
      // line alone.
      expect(quotes(meant)).toContain(explained);
      expect(quotes(other)).not.toContain(explained);
    }

    const { words } = readBuilt<CommentatorsFile>(`${STUDY}commentators.json`);
    expect(words.G907?.remarks[0]?.ref).toBe('Mark 7:4');
  },
);
