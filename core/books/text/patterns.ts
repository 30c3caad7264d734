/** The traces of print in scanned books. Global patterns are for replacing, the others for tests. */

import { MONTH_NAMES } from '../../calendar';
import { escapeRegExp } from '../../text/escapeRegExp';
import { printedSiteAddresses, scanServiceDomain } from '../settings';

type TextTest = Pick<RegExp, 'test'>;

export const PAGE_MARKER = /««\s*PAGE:(\d+)\s*»»/g;
export const BROKEN_PAGE_MARKER = /««\s*PAGE:(?!\d+\s*»»)[^»<]*»»/g;
export const FOOTNOTE_TOKEN = /\(footnote:\d+\)/g;
export const COMMENTARY_NOTE_REF = /\s*[*†‡§]\s*(?:Notes?|Com\.?) on\b[^.]*/g;
export const SITE_ADDRESS = anyAddress(printedSiteAddresses);

export const CONTENTS_LEADER_LINE = /^.{5,60}?\s*[.·…]{3,}\s*\d{1,4}\s*$/;
export const CONTENTS_FOOTNOTE_LINE = /^\s*\(footnote:\d+\)\s+.*[.·…]{3,}\s*\d{1,4}\s*$/;
export const CONTENTS_TITLE_LINE = /^TABLE\s+OF\s+CONTENTS[.\s]/i;
export const CONTENTS_OPENING = standingWord(/^(CONTENTS)(.*)/gis);
export const CAPS_HEADING = /^[A-Z][A-Z\s\-—–,.':;!?()]{4,}$/;

/** Its groups are the word and the list of verses. */
export const VERSE_LEAD = /^(VERSES?|V\.?)\s+(\d+(?:[,\s\-–]+\d+)*)\s*[:.]/i;

/** A publisher's imprint. Each is true when any line of a text is such a line. */
export const FRONT_MATTER_LINES: readonly TextTest[] = [
  /^\s*(?:reprinted|published|printed)\s+by\s+college\s+press/im,
  /^\s*college\s+press/im,
  /^\s*(?:p\.?\s*o\.?\s*)?box\s+\d{3,5}/im,
  /^\s*joplin,?\s*missouri/im,
  /^\s*(?:copyright|©).*(?:college\s+press|gospel\s+advocate|firm\s+foundation)/im,
  /^\s*all\s+rights?\s+reserved/im,
  /^\s*(?:ISBN|Library\s+of\s+Congress)/im,
  standingWord(/^\s*(?:first|second|third)?\s*(edition|printing)\b(.*)/gim),
  /^\s*digitized\s+by\s+google\s*$/im,
  new RegExp(String.raw`^\s*(?:www\.)?${escapeRegExp(scanServiceDomain)}/books`, 'im'),
];

const LEADER_AND_PAGE = /[.·…]{3,}\s*\d/;
const NUMBER_OR_DATE = new RegExp(
  String.raw`\d+(?:st|nd|rd|th)?|\b(?:[IVXLCDM]+|Sept|${MONTH_NAMES.flatMap((month) => [month, month.slice(0, 3)]).join('|')})\b`,
  'gi',
);

/**
 * A word such as "Contents" that heads a page, as against one that begins a sentence: "Contents of
 * this epistle…". The pattern's groups are the word and what follows it.
 */
function standingWord(pattern: RegExp): TextTest {
  return {
    test: (text) =>
      [...text.matchAll(pattern)].some(
        ([, word = '', rest = '']) =>
          word === word.toUpperCase() ||
          LEADER_AND_PAGE.test(text) ||
          !/\p{L}/u.test(rest.replace(NUMBER_OR_DATE, '')),
      ),
  };
}

function anyAddress(addresses: readonly string[]): RegExp {
  const nothing = /(?!)/g;
  if (addresses.length === 0) return nothing;
  return new RegExp(String.raw`\s*(?:www\.)?(?:${addresses.map(escapeRegExp).join('|')})\s*`, 'gi');
}

export function firstPageMarker(text?: string | null): number | null {
  const [marker] = (text ?? '').matchAll(PAGE_MARKER);
  return marker ? Number(marker[1]) : null;
}

/** Short lines, most of which begin with a capital. */
export function isVerseBlock(text?: string | null): boolean {
  const lines = (text ?? '').split('\n').map((line) => line.trim());
  const share = (test: (line: string) => boolean) => lines.filter(test).length / lines.length;
  return (
    lines.length >= 3 &&
    share((line) => line.length > 0 && line.length < 65) >= 0.7 &&
    share((line) => /^[A-Z"'“‘]/.test(line)) >= 0.5
  );
}

const DEDICATION =
  /^(?:To|Dedicated\s+to|In\s+(?:memory|honor|loving)|This\s+volume\s+is|These\s+sermons\s+are)/i;

export function isDedication(text?: string | null): boolean {
  const trimmed = (text ?? '').trim();
  return trimmed.length < 300 && DEDICATION.test(trimmed);
}
