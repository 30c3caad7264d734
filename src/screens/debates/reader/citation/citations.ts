import type { DebateContentItem, LoadedDebate } from '@contract/debates';
import { participantNames } from '@core/debates/catalogText';
import { nameWords, surnameOf } from '@core/debates/speakers';

/** The paragraph to cite. */
export interface CitedParagraph {
  debate: LoadedDebate;
  item: DebateContentItem;
  sessionTitle?: string;
  /** From 0. */
  paraIndex?: number;
}

export const CITATION_FORMS = {
  footnote: { label: 'Footnote', write: footnote },
  bibliography: { label: 'Bibliography', write: bibliography },
  intext: { label: 'In-Text', write: inText },
};

export type CitationForm = keyof typeof CITATION_FORMS;

/** "pp. 12–13", "p. 12", or nothing. */
export function citedPages({ pageStart, pageEnd, page }: DebateContentItem): string {
  if (pageStart && pageEnd && String(pageStart) !== String(pageEnd)) {
    return `pp. ${pageStart}–${pageEnd}`;
  }
  return pageStart || page ? `p. ${pageStart || page}` : '';
}

function footnote({ debate, item, sessionTitle, paraIndex }: CitedParagraph): string {
  const { place, publisher, year } = editionOf(debate);
  const imprint = [place, publisher, year].filter(Boolean).join(': ');
  const title = [
    item.speaker ? surnameOf(item.speaker) : firstSurname(debate),
    inQuotes(debate.title || 'Untitled Debate'),
    sessionTitle && inQuotes(sessionTitle),
  ];
  return sentence(
    joined(title) + (imprint && ` (${imprint})`),
    citedPages(item),
    paragraphMark(paraIndex),
  );
}

function bibliography({ debate }: CitedParagraph): string {
  const [first] = participantNames(debate);
  if (!first) return debate.title;
  const { place, publisher, year } = editionOf(debate);
  const name = joined([surnameOf(first), nameWords(first).slice(0, -1).join(' ')]);
  const title = inQuotes(`${debate.title || 'Untitled Debate'}.`);
  const imprint = `${place || 'N.p.'}: ${publisher || 'N.p.'}, ${year || 'n.d'}.`;
  return `${name.replace(/\.?$/, '.')} ${title} ${imprint}`;
}

function inText({ debate, item }: CitedParagraph): string {
  const page = singlePage(item);
  const parts = [firstSurname(debate), editionOf(debate).year || 'n.d.', page && `p. ${page}`];
  return `(${joined(parts)})`;
}

/** Places the paragraph exactly. The speaker is left out where the panel sets it in bold. */
export function pinpoint(cited: CitedParagraph, speaker = cited.item.speaker): string {
  const { debate, item, sessionTitle, paraIndex } = cited;
  const page = singlePage(item);
  return sentence(
    speaker,
    inQuotes(debate.title),
    sessionTitle,
    page && `p. ${page}`,
    paragraphMark(paraIndex),
  );
}

/**
 * The catalogue keeps the facts of the edition in a record of their own. Where no publisher is known
 * it may have the town, which need not stand there twice.
 */
function editionOf({ location, publisher, year, edition }: LoadedDebate) {
  const known = (text?: string) => (text && !/^not stated in source$/i.test(text) ? text : '');
  const place = known(location);
  const printer = publisher || known(edition?.publisher);
  return {
    place,
    publisher: place.includes(printer) ? '' : printer,
    year: year || known(edition?.year),
  };
}

function firstSurname(debate: LoadedDebate): string {
  const [first] = participantNames(debate);
  return first ? surnameOf(first) : 'Unknown';
}

function singlePage({ pageStart, page }: DebateContentItem) {
  return pageStart || page;
}

function paragraphMark(index: number | undefined): string {
  return index === undefined ? '' : `¶${index + 1}`;
}

function inQuotes(text: string): string {
  return `"${text}"`;
}

type Parts = (string | number | null | undefined)[];

function joined(parts: Parts): string {
  return parts.filter(Boolean).join(', ');
}

function sentence(...parts: Parts): string {
  return `${joined(parts)}.`;
}
