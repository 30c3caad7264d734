/*
 * Times searches by word number in two ways on the same corpus: in the page, through the script
 * that `loadScript` puts there, and in an in-memory SQLite database built from the corpus file.
 * For each corpus the page loads its index and SQLite its table, and then the searches of that
 * corpus run on both. Figures are made only when both sides find the same number of uses. Last,
 * the page counts the choices of a pattern while its tasks are recorded.
 */
import { readFileSync } from 'node:fs';
import type { MorphCorpusId, MorphWordTable } from '@contract/morphology';
import { type Database, openSqlite } from '@services/sqlite';
import { type Figure, figure } from './figures';
import { longestWorkOf, tasksDuring } from './tasks';
import { loadScript, newFolder, openWorkbench } from './workbench';

const ROUNDS = 100;

/** One word, and two within two words of each other. */
const SEARCHES: [corpus: MorphCorpusId, testament: string, numbers: string[]][] = [
  ['greek-nt', 'New Testament', ['G3056']],
  ['greek-nt', 'New Testament', ['G4100', 'G1519']],
  ['hebrew-ot', 'Old Testament', ['H2617']],
  ['hebrew-ot', 'Old Testament', ['H559', 'H413']],
];

/** The search by form, in the real window, against SQLite's on the same words. */
export async function benchMorphology(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  await loadScript(page, 'morphologyInPage');
  const figures: Figure[] = [];
  for (const corpus of ['greek-nt', 'hebrew-ot'] as const) {
    await page.evaluate(`morphologyInPage.load('${corpus}')`);
    const database = wordsInSqlite(corpus);
    for (const [of, testament, numbers] of SEARCHES) {
      // Page and database hold one corpus at a time, so a search of the other one has to wait for
      // its own turn.
      if (of !== corpus) continue;
      const script = `morphologyInPage.search(${JSON.stringify(numbers)}, ${ROUNDS})`;
      const ours = (await page.evaluate(script)) as { total: number; times: number[] };
      const theirs = searchInSqlite(database, numbers);
      if (ours.total !== theirs.total) throw new Error(`${ours.total} and ${theirs.total} uses`);
      // The quickest of many: another program can only make them slower.
      const [own, other] = [Math.min(...ours.times), Math.min(...theirs.times)];
      const name = `${numbers.length === 1 ? 'one word' : 'two words'} in the ${testament}`;
      figures.push(figure(name, own / other, 'times SQLite with indexes'));
      figures.push(figure(name, own, 'ms'));
    }
    // The time is left in a global of the page, from which it is read once `tasksDuring` has
    // returned.
    const count = `performance.mark('shown'); morphologyInPage.countChoices('all').then((time) => {
      globalThis.time = time;
    })`;
    const longest = longestWorkOf(await tasksDuring(page, count));
    const name = `choice counts of a two-word pattern in ${corpus}`;
    figures.push(figure(name, (await page.evaluate('time')) as number, 'ms'));
    figures.push(figure(name, longest, 'ms, the longest block'));
  }
  return figures;
}

/** The words that are read, numbered without gaps. */
function wordsInSqlite(corpus: MorphCorpusId): Database {
  const file = readFileSync(`build/content/data/morph/${corpus}.json`, 'utf8');
  const {
    words,
    strongs,
    verses,
    ketiv,
    alt = {},
    altStrongs = [],
  } = JSON.parse(file) as MorphWordTable;
  const unread = new Set(ketiv);
  const database = openSqlite(':memory:');
  database.exec(`CREATE TABLE words (place INTEGER PRIMARY KEY, verse INTEGER, number, other);
    CREATE TABLE verses (verse INTEGER PRIMARY KEY, book INTEGER, chapter INTEGER, v INTEGER)`);
  const insert = database.prepare('INSERT INTO words VALUES (?, ?, ?, ?)');
  const insertVerse = database.prepare('INSERT INTO verses VALUES (?, ?, ?, ?)');
  let place = 0;
  // One transaction around all the inserts, so that SQLite does not commit after every row.
  database.transaction(() => {
    for (const [verse, [book, chapter, v, first, count]] of verses.entries()) {
      insertVerse.run(verse, book, chapter, v);
      for (let word = first; word < first + count; word += 1) {
        // Skipped before `place` goes up, so that the words on both sides of an unread one become
        // neighbours. If the second of the first three words is unread, the first and the third
        // get places 0 and 1. The search for words close to each other counts by these places.
        if (unread.has(word)) continue;
        // A word without an entry in `alt` looks up index -1, which finds nothing and ends as
        // NULL. NULL equals no number in the query, so such a word is found by its main number
        // alone.
        const other = altStrongs[alt[word] ?? -1] ?? null;
        insert.run(place++, verse, strongs[words[word]?.[1] ?? -1] ?? null, other);
      }
    }
  })();
  // Built once the rows are in, so that the inserts need not keep the indexes up to date.
  database.exec('CREATE INDEX numbers ON words (number); CREATE INDEX others ON words (other)');
  return database;
}

function searchInSqlite(database: Database, [first = '', second]: string[]) {
  const uses = '(a.number = ? OR a.other = ?)';
  // The plus sign has it look at the words that follow, and not at all uses of the second.
  const next = `EXISTS (SELECT 1 FROM words b WHERE b.place BETWEEN a.place + 1 AND a.place + 2
    AND b.verse = a.verse AND (+b.number = ? OR +b.other = ?))`;
  // With two numbers a use counts if the second follows within two places in the same verse: for a
  // first word at place 7, places 8 and 9 are looked at. A second word that stands before the
  // first is not found.
  const query = `SELECT place, book, chapter, v FROM words a JOIN verses USING (verse)
    WHERE ${second ? `${uses} AND ${next}` : uses}`;
  // In the order of the question marks. Each number is bound twice, as it is compared with both
  // `number` and `other`.
  const values = second ? [first, first, second, second] : [first, first];
  const times = Array.from({ length: ROUNDS }, () => {
    // Preparing the statement and fetching all the rows are both part of the time.
    const startedAt = performance.now();
    database.prepare(query).all(...values);
    return performance.now() - startedAt;
  });
  return { total: database.prepare(query).all(...values).length, times };
}
