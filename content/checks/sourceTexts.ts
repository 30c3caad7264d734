/** The text of each book's source, read as simply as can be and with none of the converters' code. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { inflateSync } from 'node:zlib';
import { Parser } from 'htmlparser2';
import { CONVERTERS } from '../library/converters';
import { Cache, cacheFolder } from '../runner/cache';
import { listFiles } from '../runner/files';
import { createGetSource } from '../sources/getSource';
import { STEPS } from '../steps';

const BLOCK = /^(?:p|div|br|t[dh]|li|h\d|d[dt]|head|l|lb|note|title|item|cell|milestone|sup)$/;
const PAGE_MARK = /\[(?:page|pg)\s*\w+\]|\bPage \d+/gi;

/** Takes `sourceType` and `sourceId` of a book file. The sources lie in the content build's cache. */
export function createSourceReader() {
  const cache = new Cache(cacheFolder());
  const getSource = createGetSource(cache, {
    sourcesFolder: process.env.QM_SOURCES,
    unpackDebianPackage: () => Promise.reject(new Error('it is not in the cache')),
    log: console.log,
  });
  const sources = Object.assign({}, ...CONVERTERS.map((name) => STEPS[name]?.optional));

  async function filesOf(source: string, named: string): Promise<Buffer[]> {
    const entry = await getSource(sources[source]);
    if (!entry) throw new Error(`the source ${source} could not be had`);
    const paths = listFiles(entry.folder).filter((path) => new RegExp(named).test(path));
    return paths.map((path) => readFileSync(join(entry.folder, path)));
  }

  async function sourceText(type: string, id: string): Promise<string> {
    if (type === 'html') return (await filesOf(id, `^${id}-h/`)).map(betweenMarks).join();
    if (type === 'tei') return (await filesOf('anf', id)).map(teiText).join();
    if (type === 'markdown')
      return (await filesOf('campbell', '^docs/en/.*(?<!readme)\\.md')).join(' ');
    if (type === 'sword') return moduleText(await filesOf(id, '\\.[bc]z[sz]$'));
    if (type === 'lexicon') return lexiconText(id);
    if (id === 'isbe') return (await filesOf(id, '.')).map(articleText).join(' ');
    // Some notes stand once more under the verses that follow.
    const notes = (await filesOf('verseCommentaries', `/${id}/`)).flatMap(comments);
    return [...new Set(notes)].join(' ');
  }

  async function lexiconText(id: string): Promise<string> {
    const [name = '', letters = ''] = id.split(' ');
    const { source, text } = LEXICONS[name] as LexiconSource;
    return (await filesOf(source, '\\.(?:xml|json|txt)$'))
      .map((file) => text(`${file}`, letters))
      .join(' ');
  }

  return { sourceText, close: () => cache.close() };
}

function textOf(markup: string): string {
  const pieces: string[] = [];
  const gap = (name: string) => BLOCK.test(name) && pieces.push(' ');
  new Parser({ ontext: (text) => pieces.push(text), onopentagname: gap, onclosetag: gap }).end(
    markup,
  );
  return pieces.join('');
}

interface LexiconSource {
  source: string;
  text(file: string, letters: string): string;
}

/** By the names of the lexicon books. */
const LEXICONS: Record<string, LexiconSource> = {
  'abbott-smith': { source: 'abbottSmith', text: textOf },
  lsj: { source: 'lsj', text: markedEntries },
  'strongs-greek': { source: 'strongsGreek', text: textOf },
  'strongs-hebrew': {
    source: 'hebrewLexicon',
    text: (file) =>
      file.includes('StrongSchema') ? textOf(file.replace(/<note>.*?<\/note>/g, '')) : '',
  },
  'ubs-greek': { source: 'ubsGreek', text: meanings },
  'ubs-hebrew': { source: 'ubsHebrew', text: meanings },
  'step-greek': { source: 'dodson', text: textOf },
  'step-hebrew': { source: 'stepHebrew', text: (file) => glosses(file).join(' ') },
};

/** Of the words that begin with one of the letters. */
function markedEntries(file: string, letters: string): string {
  const entries: { word: string; entry: string[] }[] = JSON.parse(file);
  return entries
    .filter(({ word }) =>
      letters.includes(/\p{L}/u.exec(word.normalize('NFD').toLowerCase())?.[0] ?? '-'),
    )
    .map(({ entry }) =>
      entry
        .join(' ')
        .replace(/[%@#&]/g, '')
        .normalize(),
    )
    .join(' ');
}

/** Without the second half of links: "{L:κύων<SDBG:κύων:000000>}". */
function meanings(file: string): string {
  const texts = file.matchAll(/<(?:Gloss|DefinitionShort|Comments|Content)>([^<]*)/g);
  return [...texts].map(([, text = '']) => text.replace(/&lt;.*?&gt;/g, '')).join(' ');
}

function glosses(table: string): string[] {
  const rows = table.split('\n').map((line) => line.split('\t'));
  return rows.filter(([number = '']) => /^H[0-8]/.test(number)).map((row) => row[6] ?? '');
}

/** Without the transcriber's list of corrections at the end. */
function betweenMarks(file: Buffer): string {
  const html = file.toString(
    /charset=["']?utf-8/i.test(`${file.subarray(0, 3000)}`) ? 'utf8' : 'latin1',
  );
  const book =
    /\*\*\* ?START\s+OF.*?\*\*\*(?:[^<]*<\/pre>)?(.*?)(?:End of (?:the |this )?Project|\*\*\* ?END\s+OF)/s.exec(
      html,
    );
  const text = textOf(book?.[1] ?? '').replace(PAGE_MARK, '');
  const lastNotes = text.slice(text.length * 0.95).search(/Transcriber\S*s Note/i);
  return lastNotes < 0 ? text : text.slice(0, text.length * 0.95 + lastNotes);
}

/** Without the contents and the indexes, which count the pages of an electronic edition. */
function teiText(file: Buffer): string {
  return textOf(/Pages of the Print Edition \d+(.*)<\/body>/s.exec(`${file}`)?.[1] ?? '');
}

function articleText(file: Buffer): string {
  return textOf(JSON.parse(`${file}`).html);
}

function comments(file: Buffer): string[] {
  return JSON.parse(`${file}`).data.map((entry: Record<string, string>) => entry.commentary_text);
}

/** The files come in pairs: a table of blocks, and the packed blocks. */
function moduleText(files: Buffer[]): string {
  const blocks: string[] = [];
  for (let pair = 0; pair < files.length; pair += 2) {
    const [table, packed] = files.slice(pair) as [Buffer, Buffer];
    for (let at = 0; at < table.length; at += 12) {
      const [start, size] = [table.readUInt32LE(at), table.readUInt32LE(at + 4)];
      if (size > 0) blocks.push(`${inflateSync(packed.subarray(start, start + size))}`);
    }
  }
  // The first verse of a chapter may repeat the notes on the last one before it.
  const notes = blocks
    .flatMap((block) => block.split(/(?=<div sID)/))
    .map((it) => textOf(it).trim());
  // Links of the electronic edition.
  return [...new Set(notes)].join(' ').replace(/Read first chapter of|See Topic \d+/g, '');
}
