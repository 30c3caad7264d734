/**
 * Who speaks where only reading tells: the print has the wrong name, or another's inside a speech,
 * or quotes the opponent without marks, or has his own words in them. The name is null where a reporter tells what happened.
 */
import type { DebateText } from '@contract/debates';
import { debateTextKind } from '@core/debates/readingText';
import { asAddedInPrint } from '@core/debates/speakers';
import { asPrinted } from '@core/printed';

/**
 * Tabs and paragraphs count from 0, and the last paragraph belongs to the range: [4, 23, 25, …]
 * covers 23, 24 and 25 of the fifth tab.
 */
type Reading = [tab: number, first: number, last: number, speaker: string | null];

/**
 * Under the key that withSpeakersRead is given; a debate without an entry keeps the speakers it
 * has. The numbers are bare positions, so a paragraph added or dropped earlier in a tab shifts all
 * that follow it there, and the entries have to move along.
 */
const SPOKEN_BY: Record<string, Reading[]> = {
  'ballou-kneeland': [
    [4, 23, 25, 'Edward Turner'],
    [12, 1, 1, null],
    [12, 5, 6, null],
    [13, 3, 5, 'Abner Kneeland'],
  ],
  'campion-fulke': [
    [2, 3, 3, null],
    [2, 208, 208, null],
    [5, 283, 283, 'Edmund Campion'],
    [7, 72, 72, null],
  ],
  'charles-henderson': [[7, 11, 11, null]],
  'coppin-rosewell': [
    [2, 15, 15, 'Mr. Head'],
    [4, 38, 38, 'Mr. Wise'],
    [4, 150, 150, null],
    [4, 172, 172, 'Mr. Head'],
    [6, 2, 2, 'The ministers of Kent'],
    [6, 7, 7, 'The ministers of Kent'],
    [6, 9, 9, 'The ministers of Kent'],
    [6, 11, 11, 'The ministers of Kent'],
    [6, 13, 13, 'The ministers of Kent'],
    [6, 15, 15, 'The ministers of Kent'],
    [6, 17, 17, 'The ministers of Kent'],
    [6, 19, 19, 'The ministers of Kent'],
    [6, 21, 21, 'The ministers of Kent'],
    [6, 24, 24, 'The ministers of Kent'],
    [6, 26, 26, 'The ministers of Kent'],
    [6, 28, 28, 'The ministers of Kent'],
    [6, 30, 30, 'The ministers of Kent'],
    [6, 32, 32, 'The ministers of Kent'],
    [6, 34, 34, 'The ministers of Kent'],
    [6, 37, 37, 'The ministers of Kent'],
    [6, 39, 39, 'The ministers of Kent'],
    [6, 41, 41, 'The ministers of Kent'],
    [6, 43, 43, 'The ministers of Kent'],
    [6, 45, 45, 'The ministers of Kent'],
    [6, 47, 47, 'The ministers of Kent'],
    [6, 49, 49, 'The ministers of Kent'],
    [6, 51, 51, 'The ministers of Kent'],
    [6, 53, 53, 'The ministers of Kent'],
    [6, 55, 55, 'The ministers of Kent'],
  ],
  'cragge-tombes': [
    [2, 9, 9, 'Henry Vaughan'],
    [2, 37, 37, 'Henry Vaughan'],
    [3, 33, 33, null],
    [3, 63, 64, null],
    [3, 83, 83, null],
    [3, 89, 89, null],
    [3, 104, 104, null],
    [3, 108, 108, null],
    [3, 116, 116, null],
    [3, 122, 122, null],
    [3, 132, 132, null],
    [3, 166, 166, null],
    [3, 189, 189, null],
    [3, 191, 191, null],
    [3, 213, 213, null],
  ],
  'danson-fisher': [
    [1, 37, 37, null],
    [1, 61, 61, null],
    [3, 43, 43, null],
  ],
  'field-ingersoll': [[1, 66, 68, 'Robert G. Ingersoll']],
  'fort-grantham': [
    [2, 190, 190, null],
    [2, 193, 194, null],
  ],
  'goodwin-powell': [
    [1, 15, 15, 'John Price'],
    [1, 17, 17, 'John Price'],
    [1, 18, 18, 'Mr. Spencer'],
    [1, 20, 20, 'John Price'],
    [1, 28, 28, null],
    [1, 94, 94, 'Vavasor Powell'],
  ],
  'goodwin-simpson': [
    [0, 17, 17, null],
    [0, 87, 87, null],
    [1, 104, 104, 'Moderator'],
    [1, 109, 109, 'Mr. Griffith'],
    [1, 202, 202, null],
  ],
  'hart-rainolds': [
    [2, 2, 2, null],
    [9, 326, 326, 'John Hart'],
    [10, 211, 211, 'John Rainolds'],
    [13, 3, 3, null],
  ],
  'ives-danson': [
    [2, 109, 109, asAddedInPrint('Jeremiah Ives')],
    [2, 314, 314, null],
    [2, 391, 391, null],
    [3, 64, 64, 'Thomas Danson'],
    [3, 211, 213, 'Thomas Danson'],
  ],
  'ives-sabbatarians': [
    [2, 0, 0, null],
    [2, 28, 28, null],
    [2, 109, 109, null],
    [2, 171, 171, null],
    [2, 186, 186, null],
    [2, 214, 214, null],
    [3, 0, 0, null],
    [4, 4, 5, 'Moderator'],
    [4, 135, 135, null],
  ],
  'menzies-dempster': [
    [1, 15, 16, null],
    [3, 9, 9, 'Francis Dempster'],
    [18, 9, 9, null],
  ],
  'porter-haggar': [
    [1, 39, 39, 'Thomas Porter'],
    [1, 71, 72, 'Thomas Porter'],
    [1, 137, 138, null],
  ],
  'roberts-van-der-donckt': [
    [3, 11, 11, 'C. Van Der Donckt'],
    [3, 21, 21, 'C. Van Der Donckt'],
    [3, 44, 44, 'C. Van Der Donckt'],
    [3, 92, 97, 'C. Van Der Donckt'],
    [3, 172, 172, 'C. Van Der Donckt'],
    [3, 183, 183, 'C. Van Der Donckt'],
    [3, 185, 185, 'C. Van Der Donckt'],
    [3, 188, 188, 'C. Van Der Donckt'],
    [3, 199, 199, 'C. Van Der Donckt'],
    [3, 206, 206, 'C. Van Der Donckt'],
    [3, 211, 216, 'C. Van Der Donckt'],
    [3, 222, 222, 'C. Van Der Donckt'],
  ],
  'russel-chandler': [
    [3, 103, 103, null],
    [3, 309, 309, null],
    [3, 343, 343, null],
    [3, 454, 454, null],
    [3, 484, 484, null],
    [3, 542, 542, null],
    [3, 577, 577, null],
    [3, 586, 586, null],
    [3, 590, 590, null],
  ],
  'smith-evans': [
    [0, 7, 7, 'Joseph F. Smith, Jr.'],
    [0, 9, 10, 'Joseph F. Smith, Jr.'],
    [0, 12, 12, 'Joseph F. Smith, Jr.'],
    [0, 15, 16, 'Joseph F. Smith, Jr.'],
    [1, 2, 3, 'The Toronto Daily Star'],
    [1, 6, 6, 'The Toronto Daily Star'],
    [1, 8, 8, 'The Toronto Daily Star'],
    [1, 15, 15, 'The Toronto Daily Star'],
    [3, 63, 63, 'Richard C. Evans'],
  ],
  'thompson-breckinridge': [
    // He reads from a letter of his own.
    [1, 5, 7, 'George Thompson'],
    [1, 9, 9, 'George Thompson'],
    [1, 20, 24, 'Robert J. Breckinridge'],
    [3, 2, 2, 'George Thompson'],
    [3, 88, 88, null],
    [5, 2, 2, 'George Thompson'],
  ],
};

/** Where a reporter tells of the speaker, though the paragraph doesn't begin so. */
const TOLD: Record<string, [tab: number, paragraphs: number[]]> = {
  'cragge-tombes': [3, [17, 40, 157, 197, 218]],
  'porter-haggar': [1, [69]],
  'russel-chandler': [3, [531]],
};

/** How many words at the end of a paragraph the errata of its book give to the speech below. */
const BEGIN_NEXT: Record<string, [tab: number, paragraph: number, words: number]> = {
  'gunning-denne': [2, 21, 9],
};

/** What the errata of a book put in place of its words, where these say the opposite. */
const ERRATA: Record<string, [tab: number, paragraph: number, printed: string, meant: string]> = {
  'goodwin-simpson': [0, 77, 'would give', 'would not give'],
  'ives-danson': [2, 169, 'may fall away', 'are not true Believers'],
};

/** "M. Spencer. I desire", where the name before his words is no label in the file. */
function withoutLabel(text: string, speaker: string): string {
  // Five letters are enough to allow for old spelling: "Powell" becomes "Powel", and the pattern
  // then takes any further small letters, so both "Powel. " and "Powell. " match. A shorter name
  // such as "Head" is used whole.
  const surname = speaker.split(' ').at(-1)?.slice(0, 5);
  // Only a label at the very start goes, with its full stop and space. The title and one forename
  // are optional, and a text without such a label comes back as it was.
  return text.replace(new RegExp(`^(?:Mr?\\. )?(?:[A-Z][a-z]+ )?${surname}[a-z]*\\. `), '');
}

/**
 * Changes the given text in place, and is meant to run once on it: a second run would move further
 * words, and would throw where an erratum is already mended. The steps share positions but never
 * add or remove a paragraph, so the numbers in all four tables count the same paragraphs.
 */
export function withSpeakersRead(key: string, text: DebateText): DebateText {
  const kind = debateTextKind(text);
  // An unknown kind leaves no tabs. A debate listed in SPOKEN_BY, ERRATA or TOLD then throws
  // below, since its paragraphs can't be found.
  const tabs = (kind !== 'unknown' && text[kind]) || [];
  const [inTab = 0, above = 0, count = 0] = BEGIN_NEXT[key] ?? [];
  // The paragraph named and the one after it: for [2, 21, 9] these are 21 and 22 of the third tab.
  const [last, next] = tabs[inTab]?.content?.slice(above, above + 2) ?? [];
  // Without an entry the count is 0, which skips the step; the other two defaults only keep the
  // lookup above harmless.
  if (count && last?.text && next?.text) {
    const words = last.text.split(' ');
    // splice both returns the last words and takes them out of the array, so this must come before
    // the rest is joined again. Of 30 words with a count of 9, nine go to the front of the next
    // speech and 21 stay.
    next.text = asPrinted([...words.splice(-count), next.text].join(' '));
    last.text = asPrinted(words.join(' '));
  }
  const erratum = ERRATA[key];
  if (erratum) {
    const [tab, paragraph, printed, meant] = erratum;
    const item = tabs[tab]?.content?.[paragraph];
    // Fails loudly when the position or the wording no longer fits, instead of leaving the
    // opposite sense in the text.
    if (!item?.text?.includes(printed))
      throw new Error(`${key} lacks what its errata mend: ${printed}`);
    // A string pattern replaces the first occurrence only, so the printed words should be long
    // enough to be met first in the right place.
    item.text = asPrinted(item.text.replace(printed, meant));
  }
  for (const [tab, first, last, speaker] of SPOKEN_BY[key] ?? []) {
    for (let at = first; at <= last; at++) {
      const item = tabs[tab]?.content?.[at];
      // A missing speaker counts as null, so an entry of null for a paragraph that has none is
      // already known. A quoted paragraph is never known, even under the right name, because the
      // entry also settles that the words aren't a quotation.
      const isKnown = !item?.quoted && (item?.speaker ?? null) === speaker;
      // The print may lack the mark that ends what he quotes.
      const lacksMark = isKnown && (item?.text ?? '').split('"').length % 2 === 0;
      // An entry has to change something, which exposes those that are out of date or shifted. The
      // one exception is a known paragraph with an odd number of straight quotation marks: one
      // mark splits the text into two pieces, an even number, and lets it through.
      if (!item || item.type || (isKnown && !lacksMark)) {
        throw new Error(`${key} needs no other speaker in tab ${tab}, paragraph ${at}`);
      }
      if (speaker) {
        item.speaker = speaker;
        // Done before the test for an opening quotation mark below, so a mark that stood behind
        // the label is seen as well.
        item.text = asPrinted(withoutLabel(item.text ?? '', speaker));
      } else delete item.speaker;
      // Goes in both cases, whether the paragraph got a new speaker or lost its own.
      delete item.speechHeading;
      // He may say in marks what he would answer somebody.
      if (speaker && (lacksMark || /^["“]/.test(item.text ?? ''))) item.quoted = false;
      else delete item.quoted;
    }
  }
  // Comes after the speakers are set, so it sees the corrected names. These paragraphs keep their
  // speaker and only gain the flag that markReported also sets.
  const [toldIn = 0, told = []] = TOLD[key] ?? [];
  for (const at of told) {
    const item = tabs[toldIn]?.content?.[at];
    // A paragraph told of nobody can't be marked, so one that SPOKEN_BY has just left without a
    // speaker would throw here.
    if (!item?.speaker) throw new Error(`${key} has no speaker in paragraph ${at}`);
    item.reported = true;
  }
  // The same object that came in, not a copy.
  return text;
}
