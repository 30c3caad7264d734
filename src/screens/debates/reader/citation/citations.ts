import type { DebateContentItem, LoadedDebate } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { writerInBook } from '@core/citations/model';
import { splitSuffix } from '@core/citations/names';
import { ensurePeriod } from '@core/citations/pieces';
import { participantNames } from '@core/debates/catalogText';
import { asAddedInPrint, isAddedInPrint, nameWords, withoutRemarks } from '@core/debates/speakers';
import { signatureOf } from '@/shared/debates/records';

/** The paragraph to cite. */
export interface CitedParagraph {
  debate: LoadedDebate;
  item: DebateContentItem;
  sessionTitle?: string;
  /** From 0. */
  paraIndex?: number;
  /** Those that are marked in it. */
  words?: Printed;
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

function footnote(cited: CitedParagraph): string {
  const { debate, item, sessionTitle, paraIndex } = cited;
  const { place, publisher, year } = editionOf(debate);
  const imprint = [place, publisher, year].filter(Boolean).join(': ');
  const title = [
    // A preface or a poem may be by anybody.
    signatureOf(cited, surnameOf),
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
  if (!participantNames(debate).length) return debate.title;
  const { place, publisher, year } = editionOf(debate);
  const { surname, forenames } = authorOf(debate);
  const name = joined([surname, forenames]);
  const title = inQuotes(ensurePeriod(debate.title || 'Untitled Debate'));
  const imprint = `${place || 'N.p.'}: ${publisher || 'N.p.'}, ${year || 'n.d'}.`;
  return `${name && `${ensurePeriod(name)} `}${title} ${imprint}`;
}

function inText(cited: CitedParagraph): string {
  const { debate, item } = cited;
  const page = singlePage(item);
  const { surname } = authorOf(debate);
  // A book by one of the two has the other one's words, too.
  const source = surname
    ? writerInBook(signatureOf(cited, surnameOf), surname) || surname
    : inQuotes(debate.title);
  return `(${joined([source, editionOf(debate).year || 'n.d.', page && `p. ${page}`])})`;
}

/** Places the paragraph exactly. The speaker is left out where the panel sets it in bold. */
export function pinpoint(cited: CitedParagraph, speaker = signatureOf(cited)): string {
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

/** The catalogue's `location` is where the debate was held; its book may be printed elsewhere. */
function editionOf({ location, publisher, year, edition }: LoadedDebate) {
  const known = (text?: string) => (text && !/^not stated in source$/i.test(text) ? text : '');
  return {
    place: edition ? known(edition.place) : known(location),
    publisher: publisher || known(edition?.publisher),
    year: year || known(edition?.year),
  };
}

/** Of the book. The first debater stands for an author whom the catalogue does not know. */
function authorOf(debate: LoadedDebate): CitedName {
  return citedName(debate.author ?? participantNames(debate)[0] ?? 'Unknown');
}

interface CitedName {
  surname: string;
  forenames: string;
}

const REGNAL_NAME = /^(?:King|Queen|Pope) (\S+ [IVX]+)$/;
/** "The editor of the Christian Statesman", "Coppin’s brother" */
const NO_NAME = /^(?:The|An?) |[’']s /;
const PARTICLE = /^(?:Van|Von|De[nr]?|Du|La|Le)$/i;

/** "Smith" and "Joseph F., Jr."; kings, and speakers who are not named, are cited whole. */
function citedName(name: string): CitedName {
  const whole = REGNAL_NAME.exec(name)?.[1] ?? (NO_NAME.test(name) ? name : undefined);
  if (whole) return { surname: whole, forenames: '' };
  const words = nameWords(name);
  let last = words.length - 1;
  while (last > 1 && PARTICLE.test(words[last - 1] ?? '')) last--;
  const [, generation] = splitSuffix(withoutRemarks(name));
  return {
    surname: words.slice(last).join(' '),
    forenames: words.slice(0, last).join(' ') + generation,
  };
}

function surnameOf(speaker: string): string {
  const { surname } = citedName(speaker);
  return isAddedInPrint(speaker) ? asAddedInPrint(surname) : surname;
}

function singlePage({ pageStart, page }: DebateContentItem) {
  return pageStart || page;
}

function paragraphMark(index: number | undefined): string {
  return index === undefined ? '' : `¶${index + 1}`;
}

function inQuotes(title: string): string {
  return `"${title}"`;
}

type Parts = (string | number | null | undefined)[];

function joined(parts: Parts): string {
  return parts.filter(Boolean).join(', ');
}

function sentence(...parts: Parts): string {
  return `${joined(parts)}.`;
}
