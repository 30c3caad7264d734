/*
 * Builds, in memory, the notes and stored records of a heavily used profile, and writes such lists
 * of files to disk. Each builder returns pairs of a path and a text, the path relative to a folder
 * that only writeFiles learns. Contents are worked out from running numbers and the list of books,
 * with no clock or chance, so the same count gives the same files.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileNameForKey } from '@contract/storeFileNames';
import { books } from '@core/bible/books';
import { notesFolderOf } from './profile';

export const COUNT = 5000;
const HIGHLIGHTS_A_CHAPTER = 3;

export type ProfileFile = [path: string, text: string];

/**
 * Files may come in any order, since each makes its own folder first; with recursive set, a folder
 * that already exists is no error. Of two entries with one path, the later text stays.
 */
export function writeFiles(folder: string, files: ProfileFile[]): void {
  for (const [path, text] of files) {
    mkdirSync(dirname(join(folder, path)), { recursive: true });
    writeFileSync(join(folder, path), text);
  }
}

/** 5,000 notes, 5,000 records, and the highlights and ink of a year's reading of the whole Bible. */
export function largeProfileFiles(count = COUNT): ProfileFile[] {
  const numbers = Array.from({ length: count }, (_, n) => n);
  const records = numbers.map((n) => ({
    id: `item_${n}`,
    category: 'notes',
    title: `Item ${n}`,
    body: words(n, 10),
  }));
  // The list of ids comes from the same records as the files, so each id has its record. A count
  // below 100 also shortens the margin notes, and one below 50 the verse points, but highlights
  // and ink stay the same.
  return [
    ...numbers.map(noteFile),
    ...records.map((record) => storeFile(`quillmeridian_my_study:${record.id}`, record)),
    storeFile(
      'quillmeridian_my_study_ids',
      records.map(({ id }) => id),
    ),
    storeFile('qm_highlights', { enabled: true, scopes: highlightsByChapter() }),
    storeFile('qm_margin_notes', { 'Psalms:119': numbers.slice(0, 100).map(marginNote) }),
    storeFile(
      'qm_verse_points',
      Object.fromEntries(numbers.slice(1, 50).map((n) => [`Psalms:119:${n}`, { 1: words(n, 1) }])),
    ),
    storeFile('qm_bible_ink', inkByChapter()),
  ];
}

function highlightsByChapter(): Record<string, object[]> {
  const scopes: Record<string, object[]> = {};
  // Goes through the verses in turn and moves five words on after each round. With 3 marks on 2
  // verses, the third (n = 2) is again on verse 1, at words 5 to 8, clear of the first at 0 to 3.
  const add = (scope: string, count: number, verses: number) => {
    scopes[scope] = Array.from({ length: count }, (_, n) => {
      const startWord = 5 * Math.floor(n / verses);
      const anchor = { verseNum: (n % verses) + 1, startWord, endWord: startWord + 3 };
      return { id: `hl_${scope}_${n}`, anchor, color: n % 2 ? 'yellow' : 'green' };
    });
  };
  for (const { name, chapters } of books) {
    // The shortest chapter has two verses.
    for (let chapter = 1; chapter <= chapters; chapter += 1)
      add(`bible:${name}:${chapter}`, HIGHLIGHTS_A_CHAPTER, 2);
  }
  // Has to follow the loop: add sets a scope as a whole, so in the other order three marks would
  // take the place of these 200. Marks 177 to 200 are second ones, on verses 1 to 24.
  add('bible:Psalms:119', 200, 176);
  return scopes;
}

/** A line under some words of each chapter, and under every fourth verse of Psalm 119. */
function inkByChapter(): Record<string, object> {
  const line = (id: string) => ({
    id,
    t: 's',
    tool: 'pen',
    c: '#d32f2f',
    w: 4,
    p: Array.from({ length: 60 }, (_, n) => [0.2 + n / 200, 0.0352]),
    words: [3, 4, 5, 6].map((word) => [word, 0.05 * word, 0.0076, 0.045, 0.0295]),
  });
  const ink: Record<string, Record<number, object[]>> = {};
  for (const { name, chapters } of books)
    for (let chapter = 1; chapter <= chapters; chapter += 1)
      ink[`kjv|${name}|${chapter}`] = { 1: [line(`k${name}${chapter}`)], 2: [line(`l${chapter}`)] };
  // Verses 1, 5, 9 and so on to 173. The spread below puts this entry last, so that it wins over
  // one with the same key from the loop.
  const verses = Array.from({ length: 44 }, (_, n) => [4 * n + 1, [line(`m${n}`)]]);
  return { ...ink, 'kjv|Psalms|119': Object.fromEntries(verses) };
}

function marginNote(n: number) {
  const time = new Date(0).toISOString();
  const text = `${words(n, 1)} <b>Compare</b> [[John 3:16]]`;
  return { id: `mn_${n}`, verse: n + 1, text, createdAt: time, updatedAt: time };
}

/**
 * Note 4999 goes to the folder 2024 (1975 + 49) and cites John 2:3. With 5,000 notes, each of the
 * 50 year folders gets 100.
 */
function noteFile(n: number): ProfileFile {
  const path = join(notesFolderOf(''), `${1975 + (n % 50)}`, `Sermon ${n}.md`);
  return [path, `[[John ${1 + (n % 21)}:3]]\n${words(n, 40)}`];
}

export function storeFile(key: string, value: unknown): ProfileFile {
  return [join('qm-store', fileNameForKey(key)), JSON.stringify(value)];
}

function words(n: number, lines: number): string {
  return `Thought ${n}, for the second Sunday of the month.\n`.repeat(lines);
}
