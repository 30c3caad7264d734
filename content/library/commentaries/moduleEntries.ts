/** The entries of a commentary that comes as a SWORD module, in OSIS, one for each verse. */
import { type BookInfo, books } from '@core/bible/books';
import type { VerseCounts } from '@core/bible/text';
import { parseDocument } from 'htmlparser2';
import { readEntries } from '../../formats/sword';
import type { Folder } from '../../step';
import { type Block, cutRuns, plainText, runsOf } from '../book';
import { markupBlocks } from '../markupBlocks';
import { type Chapter, readVerseLabel, verseHeading } from './comments';

/** Verse 0 is the heading of a chapter, and chapter 0 that of the book. */
export interface ModuleEntry {
  book: BookInfo;
  chapter: number;
  verse: number;
  blocks: Block[];
}

/** `record` is the size of an index record, where it is not the usual one. */
export function readModule(module: Folder, counts: VerseCounts, record?: number): ModuleEntry[] {
  const texts = { OT: readEntries(module, 'ot', record), NT: readEntries(module, 'nt', record) };
  const next = { OT: 2, NT: 2 };
  let previous = '';
  return books.flatMap((book) =>
    [0, ...(counts[book.id - 1] ?? [])].flatMap((verses, chapter) =>
      Array.from({ length: verses + 1 }, (_, verse) => {
        const osis = texts[book.testament][next[book.testament]++] ?? '';
        // The verses of a passage all point at its one entry.
        const text = osis === previous ? '' : withoutCodes(osis);
        const nodes = parseDocument(text, { xmlMode: true }).children;
        previous = osis;
        return { book, chapter, verse, blocks: markupBlocks(nodes) };
      }).filter(({ blocks }) => blocks.length > 0),
    ),
  );
}

/** They led to other pages of the electronic edition. */
const POINTERS =
  /(?:For Another Point of View|(?:For )?(?:Additional|Other) Factors(?: to Consider)?):? *See Topic \d+(?: \(Gap Theory\))?/g;

/**
 * A program made "(Greek - ἀπόλλυμι, adversary). Satan" of "Gr. diabolos, adversary. Satan". Half of
 * its words are wrong, and its bracket closes at the next full stop, if at all.
 */
function withoutGreekPutIn(osis: string): string {
  return osis
    .replace(/(\(Greek - )"?(<w [^>]*>[^<]*<\/w>\)?) ?([,.]?)"(?!\w)/g, '$1$2$3')
    .replace(/\(Greek - <w [^>]*>[^<]*<\/w>([^.<]*[a-z][^.<]*)\)\./g, 'Greek$1.')
    .replace(/\(Greek - <w [^>]*>[^<]*<\/w>(?=[^()]*\))/g, '(Greek')
    .replace(/\(Greek - <w [^>]*>[^<]*<\/w>/g, 'Greek')
    .replace(/\( \(?(?=Greek)/g, '(');
}

/** What stood for a link in the electronic edition, and brackets that it could not print. */
function withoutCodes(osis: string): string {
  return (
    withoutGreekPutIn(osis)
      .replace(POINTERS, '')
      // The paragraph before ends only after the words that the next note explains.
      .replaceAll('<hi type="bold">', '<p/>$&')
      // A note whose first words are not in its verse could not be told to belong there.
      .replace('For now do', 'For do I now')
      // A program took Scofield's "son" for the book.
      .replace(/(?:; )?<reference osisRef="so 1:1">Song 1:1<\/reference>/g, 'son')
      .replace(/#\(([\d, -]+)\)/g, '$1')
      .replace(/(?:\bSee )?Scofield "(<reference[^>]*>[^<]*<\/reference>)"/g, 'See on $1')
      .replace(/(?<=\w(?:<[^>]*>)*)\(See on/g, ' (See on')
      .replace(/\((see)\)/gi, '$1')
      // A list of references begins with its separator: "used of men in ; Luke 7:24".
      .replace(/(?<=[a-z).”"]) ?; (?=<reference)/g, ' ')
      .replace(/(?<=\S) (?=[;,] )/g, '')
      .replaceAll('==', '=')
      .replace(/(?<=[^\s>])--/g, '—')
      // What a reader has written beside a note.
      .replace(/ *SCOFIELD['’]S ["“]GAP["”] THEORY!/, '')
      .replace(/\{(?!\d\})/g, '[')
      .replace(/(?<!\{\d)\}/g, ']')
  );
}

export function chaptersOf(
  entries: ModuleEntry[],
  blocksOf: (entry: ModuleEntry) => Block[],
): Chapter[] {
  const chapters = new Map<string, Chapter>();
  for (const entry of entries) {
    const [book, number] = [entry.book, Math.max(entry.chapter, 1)];
    const chapter = chapters.get(`${book.id} ${number}`) ?? { book, number, blocks: [] };
    chapter.blocks.push(...blocksOf(entry));
    chapters.set(`${book.id} ${number}`, chapter);
  }
  return [...chapters.values()];
}

export function textOf(block: Block): string {
  return block.type === 'table' ? '' : plainText(block.text);
}

/** A paragraph that opens with "Verses 3-5" gets that as its heading. */
export function withVerseHeading(block: Block, { book, chapter }: ModuleEntry): Block[] {
  const label = readVerseLabel(textOf(block));
  if (!label || block.type !== 'p') return [block];
  const [, text] = cutRuns(runsOf(block.text), label.length);
  const heading = verseHeading(book, chapter, label.first, label.last);
  return plainText(text) ? [heading, { type: 'p', text }] : [heading];
}
