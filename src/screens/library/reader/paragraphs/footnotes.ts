/**
 * A footnote is a paragraph that begins with a symbol, somewhere on the printed page that has the
 * same symbol in its text; or one of a paragraph's own notes, called for by a symbol or a number.
 */

import { replaceFootnoteNumbers } from '@core/books/text/footnoteNumbers';
import { addToGroup } from '@core/groupBy';
import { mapHtmlText } from '@core/text/htmlText';
import { withoutMarkup } from './bookMarkup';
import type { ClassedParagraph } from './classifyParagraph';
import { repairText } from './repairText';

const SYMBOL_RUN = /\*+|†+|‡+|§+|¶+|‖+|\|\|/g;

export interface FootnoteEntry {
  /** What calls for it in the text. */
  symbol?: string;
  printed?: string;
  html: string;
  /** The paragraph whose own note this is, or a part of. */
  owner?: { index: number; note: string };
}

/** For each prose paragraph's index, the entries of its page. Paragraphs of a page share one list. */
export type FootnotePages = Map<number, FootnoteEntry[]>;

export function collectFootnotes(
  paragraphs: readonly ClassedParagraph[],
  toHtml: (text: string) => string,
): FootnotePages {
  const pages: ClassedParagraph[][] = [[]];
  for (const classed of paragraphs) {
    if (classed.kind === 'page_header') pages.push([]);
    else pages.at(-1)?.push(classed);
  }

  const atSymbols = (text: string): FootnoteEntry[] => {
    const symbols = text.match(SYMBOL_RUN) ?? [];
    const notes = text.split(SYMBOL_RUN).slice(1);
    return symbols.flatMap((symbol, i) => {
      const note = notes[i]?.trim();
      return note ? { symbol, html: toHtml(`${symbol} ${note}`) } : [];
    });
  };
  const ownEntries = ({ index, paragraph }: ClassedParagraph): FootnoteEntry[] =>
    (paragraph.notes ?? []).flatMap((note, i) => {
      const [text, printed] = [repairText(note, paragraph.proofread), paragraph.noteNums?.[i]];
      const entries = printed ? [{ printed, html: toHtml(text) }] : atSymbols(text);
      const owner = { index, note: withoutMarkup(note) };
      return (entries.length > 0 ? entries : [{ html: '' }]).map((entry) => ({ ...entry, owner }));
    });

  const byParagraph: FootnotePages = new Map();
  for (const page of pages) {
    const prose = page.filter(({ kind }) => kind === 'prose');
    const footnotes = page.filter(({ kind }) => kind === 'footnote');
    const entries = [
      ...footnotes.flatMap(({ text }) => atSymbols(text)),
      ...prose.flatMap(ownEntries),
    ];
    for (const { index } of prose) byParagraph.set(index, entries);
  }
  return byParagraph;
}

/** For one drawing of a section, from top to bottom: an entry is placed once, and numbers count up. */
export function createFootnotePlacer(pages: FootnotePages) {
  const placed = new Set<FootnoteEntry>();
  let count = 0;

  const byOwner = new Map<number, FootnoteEntry[]>();
  for (const entry of [...new Set(pages.values())].flat()) {
    const index = entry.owner?.index;
    if (index !== undefined) addToGroup(byOwner, index, entry);
  }
  const waitingOf = (index: number) => (byOwner.get(index) ?? []).filter((e) => !placed.has(e));

  function placeFootnoteMarkers(html: string, index: number): string {
    // A marker is an empty tag until the end, so that a note's own words call for no other note.
    const markers: string[] = [];
    function place(entry: FootnoteEntry): string {
      placed.add(entry);
      return `<fn ${markers.push(markerHtml(entry, entry.printed ?? ++count)) - 1}>`;
    }

    const numbered = waitingOf(index).filter(({ printed }) => printed);
    const withNumbers = replaceFootnoteNumbers(
      html,
      numbered.map(({ printed }) => printed ?? null),
      (number) => {
        const entry = numbered.find((other) => other.printed === number && !placed.has(other));
        return entry ? place(entry) : number;
      },
    );
    const withSymbols = mapHtmlText(withNumbers, (text) =>
      text.replace(SYMBOL_RUN, (run) => {
        const entry = pages.get(index)?.find((other) => other.symbol === run && !placed.has(other));
        return entry ? place(entry) : run;
      }),
    );
    return withSymbols.replace(/<fn (\d+)>/g, (_, at) => markers[at] ?? '');
  }

  /** The paragraph's own notes that have found no place in the text. */
  function unplacedNotes(index: number): string[] {
    const owners = new Set(waitingOf(index).map(({ owner }) => owner));
    return [...owners].flatMap((owner) => owner?.note ?? []);
  }

  return { placeFootnoteMarkers, unplacedNotes };
}

function markerHtml({ printed, html }: FootnoteEntry, number: string | number): string {
  const names = printed ? 'fn-marker fn-num' : 'fn-marker';
  return (
    `<span class="${names}" data-fn-num="${number}" role="button" tabindex="0">` +
    `${number}<span class="fn-popup">${html}</span></span>`
  );
}
