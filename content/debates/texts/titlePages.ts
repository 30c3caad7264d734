/** The printed title pages, set anew from the words of the book. */
import { selectOne } from 'css-select';
import { type AnyNode, type Document, type Element, isTag } from 'domhandler';
import { paragraph } from './paragraph';
import { createTeiReader } from './readTei';
import type { BookName } from './sources';

/**
 * One piece of a title page, with its kind in `t`. A rule has no text, and only an epigraph can
 * have a source.
 */
interface Block {
  t: string;
  text?: string;
  source?: string;
}

/** How many words of the first paragraph are the title. */
const TITLE_WORDS: Partial<Record<BookName, number>> = {
  'portsmouth-disputation': 7,
  'abergavenny-dispute': 3,
  'gunning-denne': 4,
  'fort-grantham': 3,
  'porter-haggar': 5,
  'saturday-no-sabbath': 3,
  'truths-conflict-with-error': 4,
  'rochester-disputes': 5,
  'osborne-coppin': 4,
  'ives-danson': 2,
  'sandwich-disputations': 4,
  'newcastle-papers': 2,
  'menzies-dempster': 2,
  'tower-conferences': 3,
  'rainolds-hart': 5,
};

/** By kind, from one line of the file to another. */
const LINES: Partial<Record<BookName, [kind: string, from?: number, to?: number][]>> = {
  'ballou-letters': [
    ['title', 51, 54],
    ['subtitle', 55, 57],
    ['author', 61],
    ['note', 62],
    ['subtitle', 66, 71],
  ],
  'thompson-breckinridge': [
    ['title', 37, 39],
    ['connective', 41],
    ['author', 43],
    ['note', 45, 46],
    ['author', 48],
    ['note', 50, 52],
    ['subtitle', 54, 58],
    ['subtitle', 60],
    ['rule'],
    ['publisher', 69, 70],
  ],
  'pratt-newman': [
    ['title', 40, 42],
    ['subtitle', 45],
    ['connective', 48, 50],
    ['author', 52],
    ['note', 54, 55],
    ['connective', 57],
    ['author', 59],
    ['note', 61],
    ['subtitle', 63, 65],
    ['rule'],
    ['imprint', 81],
    ['year', 83],
  ],
  'littlejohn-statesman': [
    ['title', 43],
    ['connective', 45],
    ['subtitle', 47, 51],
    ['connective', 54],
    ['author', 56],
    ['connective', 58],
    ['author', 60],
    ['rule'],
    ['publisher', 63, 65],
    ['year', 67],
  ],
  'roberts-van-der-donckt': [
    ['title', 36],
    ['subtitle', 38],
    ['subtitle', 40, 42],
    ['author', 44],
    ['subtitle', 46, 47],
    ['epigraph', 49, 51],
    ['epigraph', 53, 54],
    ['rule'],
    ['imprint', 56],
    ['year', 58],
  ],
  'smith-evans': [
    ['title', 35],
    ['subtitle', 37],
    ['note', 39, 40],
    ['connective', 42],
    ['note', 44, 45],
    ['epigraph', 50, 52],
    ['rule'],
    ['imprint', 63],
  ],
  'ingersoll-discussions': [
    ['kicker', 36],
    ['epigraph', 38, 40],
    ['volume', 42],
    ['title', 44],
    ['rule'],
    ['publisher', 48],
    ['year', 46],
  ],
};

export function plainTitlePage(book: BookName, lines: string[]): Block[] {
  // The numbers count from 1 and include both ends, so 51 to 54 is `slice(50, 54)`, four lines;
  // without `to` it is one line. They fit only the whole file, as a line cut from its beginning
  // would shift them all. The blocks keep the order of the table, which may differ from that of
  // the file: one book has its year, from 46, after the publisher, from 48.
  return (LINES[book] ?? []).map(([t, from, to = from]) =>
    from ? { t, text: wordsFrom(lines.slice(from - 1, to)) } : { t },
  );
}

function wordsFrom(lines: string[]): string {
  return paragraph(lines.join(' ').replaceAll('_', '').replaceAll('--', '—')).text;
}

export function teiTitlePage(book: BookName, document: Document): Block[] {
  const page = selectOne<AnyNode, Element>('div[type=title_page]', document, { xmlMode: true });
  // Only direct children count, and a book without a title page gives no blocks.
  const elements = page?.children.filter(isTag).filter(({ name }) => /^[pq]$/.test(name)) ?? [];
  return elements.flatMap((element, index): Block[] => {
    if (element.name === 'q') return [epigraph(element)];
    const text = createTeiReader({}).wordsOf(element);
    // The first paragraph is tested before the last, so a page with a single paragraph gets a
    // title and no publisher. Quotations count in `index` too: a page that ends with one has no
    // publisher either.
    if (index === 0) return titleAndSubtitle(text, TITLE_WORDS[book] ?? 0);
    const isImprint = index === elements.length - 1;
    return isImprint ? [{ t: 'rule' }, { t: 'publisher', text }] : [{ t: 'note', text }];
  });
}

function epigraph(quotation: Element): Block {
  const source = quotation.children.filter(isTag).find(({ name }) => name === 'bibl');
  // The source is kept out of the quotation's words and read by itself below. Without a bibl the
  // set is empty and nothing is left out.
  const text = createTeiReader({ except: new Set(source && [source]) }).wordsOf(quotation);
  return { t: 'epigraph', text, ...(source && { source: createTeiReader({}).wordsOf(source) }) };
}

function titleAndSubtitle(text: string, words: number): Block[] {
  // Takes all words but one with the space after them, then the last without it. With 3, "A TRUE
  // ACCOUNT, of it" gives "A TRUE ACCOUNT,". The comma is dropped from the title only afterwards,
  // so that `title.length` still covers it and the subtitle begins with "of". A text with fewer
  // words goes wholly into the subtitle.
  const [title = ''] = new RegExp(String.raw`^(?:\S+\s+){${words - 1}}\S+`).exec(text) ?? [];
  return [
    { t: 'title', text: title.replace(/[,:;]$/, '') },
    { t: 'subtitle', text: text.slice(title.length).trim() },
  ];
}
