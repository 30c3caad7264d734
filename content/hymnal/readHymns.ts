import { selectAll } from 'css-select';
import type { AnyNode, Element } from 'domhandler';
import { removeElement } from 'domutils';
import { parseDocument } from 'htmlparser2';
import { decodeText } from '../formats/decodeText';
import { allElements, hasClass, textOf } from '../library/gutenberg/elements';

export interface PrintedHymn {
  /** Its number in the book. */
  number: number;
  /** The heading of the part that it stands in. */
  section: string;
  page: number | null;
  title: string;
  stanzas: string[][];
}

/** A slip of the transcription. */
const mend = (html: string) => html.replace('&rsquo; sprayer', '&rsquo;s prayer');

/** Every hymn of the file, in the order of the book. */
export function readHymns(bytes: Uint8Array): PrintedHymn[] {
  const hymns: PrintedHymn[] = [];
  let section = '';
  let page: number | null = null;
  for (const element of allElements(parseDocument(mend(decodeText(bytes))))) {
    if (element.name === 'h2') section = textOf(element);
    if (hasClass(element, /^pb$/)) page = Number(element.attribs.id?.replace('Page_', '')) || null;
    if (hasClass(element, /^hymn$/)) hymns.push({ ...readHymn(element), section, page });
  }
  return hymns;
}

function readHymn(hymn: Element): Pick<PrintedHymn, 'number' | 'title' | 'stanzas'> {
  const text = (selector: string) => textOf(select(selector, hymn));
  const number = Number(text('h3'));
  // Some are headed by their psalm alone.
  const psalm = text('.ttl .scripRef');
  for (const added of select('.ttl .scripRef, .vn', hymn)) removeElement(added);
  const stanzas = select('.verse', hymn).map((verse) => select('p', verse).map(textOf));
  // One has no heading at all.
  const title = text('.ttl') || psalm || (stanzas[0]?.[0] ?? '');
  return { number, title: title.replace(/(?<!etc)[.!,]$/, ''), stanzas };
}

function select(selector: string, root: AnyNode): Element[] {
  return selectAll<AnyNode, Element>(selector, root);
}
