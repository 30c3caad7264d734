import { inflateSync } from 'node:zlib';
import type { Folder } from '../step';
import { type Bible, mapVerses, putVerse } from './bible';
import { readVerseRef } from './osis';

const BLOCK_RECORD = 12;
const ENTRY_RECORD = 10;

/** The verses of a zText module in OSIS, whose entries say where each chapter starts and ends. */
export function readOsisModule(module: Folder): Bible<string> {
  const bible: Bible<string> = new Map();
  let ref: ReturnType<typeof readVerseRef>;
  let headings = '';
  for (const entry of [...readEntries(module, 'ot'), ...readEntries(module, 'nt')]) {
    const chapter = /<chapter [^>]*osisID="([^"]+)" sID/.exec(entry)?.[1];
    if (chapter) {
      ref = readVerseRef(`${chapter}.0`);
      headings = entry.match(/<title>.*?<\/title>/g)?.join('') ?? '';
    } else if (ref) {
      ref = { ...ref, verse: ref.verse + 1 };
      putVerse(bible, ref, ref.verse === 1 ? headings + entry : entry);
      if (/<chapter [^>]*eID/.test(entry)) ref = undefined;
    }
  }
  return bible;
}

/** The verses of a module without such marks, which is divided like the given Bible. */
export function readModuleLike(module: Folder, model: Bible<unknown>): Bible<string> {
  const entries = { OT: readEntries(module, 'ot'), NT: readEntries(module, 'nt') };
  // The module and the testament have an entry for their heading, as has each book and chapter.
  const next = { OT: 2, NT: 2 };
  return mapVerses(model, (_, { book: { testament }, chapter, verse }) => {
    if (verse === 1) next[testament] += chapter === 1 ? 2 : 1;
    return entries[testament][next[testament]++] ?? '';
  });
}

/** One testament: the index names a block, a start and a length for each heading and verse. */
export function readEntries(module: Folder, testament: 'ot' | 'nt', record = ENTRY_RECORD) {
  // The first letter of the extension says whether a block is a book or a chapter.
  const index = module.list().find((path) => new RegExp(`/${testament}\\.[bc]zv$`).test(path));
  if (!index) return [];
  const read = (letter: string) => module.bytes(index.replace(/v$/, letter));
  const packed = read('z');
  const blocks = records(read('s'), BLOCK_RECORD).map((block) => {
    const start = block.readUInt32LE(0);
    return inflateSync(packed.subarray(start, start + block.readUInt32LE(4)));
  });
  return records(read('v'), record).map((entry) => {
    const start = entry.readUInt32LE(4);
    const block = blocks[entry.readUInt32LE(0)];
    return block?.toString('utf8', start, start + entry.readUIntLE(8, record - 8)) ?? '';
  });
}

function records(index: Buffer, size: number): Buffer[] {
  const length = index.length / size;
  return Array.from({ length }, (_, n) => index.subarray(n * size, (n + 1) * size));
}

/** The articles of a zLD dictionary, each with its headword. */
export function readArticles(module: Folder): [headword: string, article: string][] {
  const read = (extension: string) =>
    module.bytes(module.list().find((path) => path.endsWith(extension)) ?? extension);
  const packed = read('.zdt');
  const spans = (file: Buffer) =>
    records(file, 8).map((span) => [span.readUInt32LE(0), span.readUInt32LE(4)] as const);
  const cut = (file: Buffer, [start, length]: readonly [number, number]) =>
    file.subarray(start, start + length);
  const blocks = spans(read('.zdx')).map((span) => {
    const block = inflateSync(cut(packed, span));
    // It begins with the number of its articles and a span for each.
    const places = spans(block.subarray(4, 4 + 8 * block.readUInt32LE(0)));
    return places.map((place) => `${cut(block, place)}`.replaceAll('\0', ''));
  });
  const headwords = read('.dat');
  return spans(read('.idx')).map((span) => {
    const record = cut(headwords, span);
    const end = record.indexOf('\r\n');
    const article = blocks[record.readUInt32LE(end + 2)]?.[record.readUInt32LE(end + 6)];
    return [`${record.subarray(0, end)}`, article ?? ''];
  });
}
