/*
 * Turns the XML of a lexicon into its articles and the sections of its front and back matter. The
 * parts of the text element go one by one to readAll, which passes entries to articleOf, passes
 * divisions to sectionOf and descends into whatever else it meets. All of these share `page`, the
 * number of the last page break met, and paragraphsIn stamps it on the paragraphs. The walk must
 * therefore keep the order of the document and read a node just once.
 */
import { oneLine } from '@core/text/oneLine';
import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import { namesOf } from '../../lexicons/greek/abbottSmithNames';
import type { Block, Paragraph, Run, Section } from '../book';
import { titleOf } from '../titles';
import { type Article, paragraphOf } from './articles';

type Marks = Pick<Run, 'em' | 'strong'>;

const EMPHASIS = /^(?:gloss|emph)$/;

export interface AbbottSmith {
  front: Section[];
  articles: Article[];
  back: Section[];
}

/** The printed page goes on from one element to the next, so the book is read from start to end. */
export function readAbbottSmith(xml: string): AbbottSmith {
  const book: AbbottSmith = { front: [], articles: [], back: [] };
  let page: string | undefined;

  /** The numbered senses and the synonyms begin a paragraph; a sense within a sense does not. */
  function paragraphsIn(nodes: ChildNode[]): Paragraph[] {
    const paragraphs: Paragraph[] = [];
    let runs: Run[] = [];
    // A paragraph carries the page on which it begins. A break in the middle of it moves `page`
    // but not this, so text that runs from page 5 to 6 is marked 5, and the paragraph after it 6.
    let startPage = page;

    function endParagraph(): void {
      const paragraph = paragraphOf(runs, startPage);
      // Nothing is kept of a paragraph without text, such as the one ended by a `p` that opens an
      // entry.
      if (paragraph.text.length > 0) paragraphs.push(paragraph);
      runs = [];
      startPage = page;
    }

    function read(node: ChildNode, marks: Marks, depth: number): void {
      if (isText(node)) runs.push({ text: node.data, ...marks });
      if (!isTag(node)) return;
      const { name, attribs } = node;
      if (name === 'note' && attribs.anchored) {
        runs.push({ text: '', note: paragraphOf([{ text: textContent(node) }]).text });
      }
      // Whatever stands in a note stays out of the running text, and page breaks within it are not
      // counted.
      if (name === 'note') return;
      if (name === 'pb') page = attribs.n;
      const isSense = name === 'sense' && Boolean(attribs.n);
      // For a sense "1" that holds a sense "a", the outer one ends the paragraph and reads its
      // children at depth 1. The inner one then only adds a blank and "a ", and stays in the same
      // paragraph. A sense without a number leaves the depth as it is.
      if (name === 're' || name === 'p' || (isSense && depth === 0)) endParagraph();
      // The blank keeps words apart that only an element divides; paragraphOf reduces doubled
      // blanks to one.
      if (name === 'lb' || name === 'seg' || isSense) runs.push({ text: ' ' });
      if (isSense) runs.push({ text: `${attribs.n} ` });
      const isHeadword = name === 'orth' || attribs.type === 'lemma';
      // Marks replace those around them and are not added up: a gloss within an `orth` is
      // emphasized but no longer strong. Elements without a mark of their own pass on what they
      // were given.
      const inner = isHeadword ? { strong: true } : EMPHASIS.test(name) ? { em: true } : marks;
      for (const child of node.children) read(child, inner, depth + (isSense ? 1 : 0));
    }

    for (const node of nodes) read(node, {}, 0);
    // No element ends the last paragraph, so it is closed here.
    endParagraph();
    return paragraphs;
  }

  /** `before` is what two articles have in common. */
  function articleOf(entry: Element, before: ChildNode[]): Article {
    const { lemmas, numbers } = namesOf(entry);
    // Only the first `orth` counts, without the notes directly in it; where it gives no text, the
    // first lemma stands in as headword.
    const [headword = ''] = getElementsByTagName('orth', entry).map((orth) =>
      textContent(orth.children.filter((child) => !isTag(child) || child.name !== 'note')),
    );
    return {
      headword: oneLine(headword) || (lemmas[0] as string),
      // One with a letter is that of no word of Strong's.
      strongs: numbers.filter((number) => /^G\d+$/.test(number)),
      lemmas,
      paragraphs: paragraphsIn([...before, ...entry.children]),
    };
  }

  function sectionOf(division: Element): Section | undefined {
    const heads = division.children.filter(isTag).filter(({ name }) => name === 'head');
    // The blocks are read before the test for a head, because paragraphsIn moves `page` even when
    // the division is then left out.
    const blocks = division.children.flatMap((child): Block[] => {
      if (!isTag(child) || child.name === 'head') return [];
      const tables = getElementsByTagName('table', child);
      return tables.length > 0 ? tables.flatMap(tableOf) : paragraphsIn([child]);
    });
    if (heads.length === 0 || blocks.length === 0) return undefined;
    return { title: titleOf(heads.map(headText)), blocks };
  }

  function readAll(parent: Element, matter: Section[]): void {
    // Forms wait here for the next entry under the same parent. `splice(0)` hands them over and
    // empties the list, so they open that one article and are not repeated in a later one.
    const before: ChildNode[] = [];
    for (const child of parent.children.filter(isTag)) {
      if (child.name === 'pb') page = child.attribs.n;
      else if (child.name === 'entry') book.articles.push(articleOf(child, before.splice(0)));
      else if (child.name === 'form') before.push(child);
      else if (child.name === 'div' && child.attribs.type !== 'letter') {
        const section = sectionOf(child);
        if (section) matter.push(section);
      } else readAll(child, matter);
    }
  }

  // In XML mode a self-closing `<pb/>` ends at once; as HTML it would take in the text that
  // follows. Names also keep their case.
  const document = parseDocument(xml, { xmlMode: true });
  const [text] = getElementsByTagName('text', document);
  // Sections found in the body join those of the front, as only `back` is kept apart. Without a
  // text element the book stays empty.
  for (const part of text?.children.filter(isTag) ?? []) {
    // The first page of the body begins before it.
    if (part.name === 'pb') page = part.attribs.n;
    else readAll(part, part.name === 'back' ? book.back : book.front);
  }
  return book;
}

/** "APPENDIX B", and below it the appendix's name. */
function headText(head: Element): string {
  // "APPENDIX B", a line break and "Names" give "APPENDIX B. Names". Only a break directly within
  // the head becomes a stop.
  return head.children
    .map((child) => (isTag(child) && child.name === 'lb' ? '. ' : textContent(child)))
    .join('');
}

/**
 * A block of type table has no title here, so the heads come before it as headings of their own.
 * Cells are reduced to one line of plain text.
 */
function tableOf(table: Element): Block[] {
  const heads = getElementsByTagName('head', table).map(
    (head): Block => ({ type: 'h2', text: titleOf([textContent(head)]) }),
  );
  const rows = getElementsByTagName('row', table).map((row) =>
    getElementsByTagName('cell', row).map((cell) => ({
      text: oneLine(textContent(cell)),
    })),
  );
  return [...heads, { type: 'table', rows }];
}
