import { endOf, inTextOrder, overlapsAny } from '../../text/spans';
import { bookMeant, withoutCompanions } from './bookMeant';
import { bookNamedAtEnd } from './bookNames';
import { continuationRefs } from './continuation';
import { findScriptureRefs } from './findScriptureRefs';
import { CHAPTER, candidateOf, LEADS_TO_REFERENCE, RANGE, VERSE, VERSES } from './forms';
import { withoutOwnChapters } from './ownChapters';
import type { Candidate, FindOptions, RejectedSpan, ScriptureRef } from './scriptureRef';
import { validateScriptureRef } from './validate';

const BARE = String.raw`(?<![A-Za-z\d])${CHAPTER}:\s*${VERSE}`;
const CHAPTER_WORD = String.raw`\bCh(?:ap)?\.\s+(?<roman>[ivxlcdm]+)\.`;
/** Not "at 4:30 P. M." */
const NO_TIME = String.raw`(?!\d|\s*(?:[ap]\.?\s?m\b|o['’]clock))`;

/** References that name no book. Where two forms overlap, the earlier one here holds. */
const BOOKLESS_FORMS = [BARE + RANGE + NO_TIME, String.raw`${CHAPTER_WORD}\s*${VERSES}(?!\d)`].map(
  (source) => new RegExp(source, 'gi'),
);

const FIRST_CHAPTER_WORD = new RegExp(CHAPTER_WORD, 'i');
const BOOK_IN_PROSE =
  /\b(?:Matthew|Mark|Luke|John|Acts|Romans|Galatians|Ephesians|Philippians|Colossians|Hebrews|James|Revelation|Jude|Titus|Philemon)\b/g;

/** What may stand between two references of one list, the markup of book files included. */
const IN_A_LIST =
  /^(?:<[^<>]*>|[\s\d,;.&()[\]">–—-]|\b(?:and|or|to|with|also|cf|comp|compared?|ff?|verses?|vv?)\b)*$/i;
const LONGEST_GAP = 80;
/** Its sentences don't part the reference from the one that it stands in. */
const QUOTED = /“[^“”]{60,}”/g;
/** How far back the book is looked for that a sentence speaks of. */
const LONGEST_SENTENCE = 300;

/** "in the same Epistle (ch. iv. 20)" */
const SAME_WORK_BEFORE = /\bsame\s+(?:epistle|letter|gospel|prophet|prophecy|book|chapter)\W+$/i;
/** "Jos. Ant. b. xv. chap. viii. 5", "STRABO (16:1)" */
const CITED_WORK_BEFORE =
  /\b(?:b|bk|book|lib)\.?\s+[ivxlc\d]+[.,]?\s*$|\b(?!LORD|GOD|JESUS|CHRIST|JEHOVAH)[A-Z]{4,}\s+\($/;
/** "Wisd. 16:20", "Antiquities, 10:9" */
const OTHER_WORK_BEFORE = new RegExp(
  String.raw`(?<![A-Za-z])(?!${LEADS_TO_REFERENCE}\b)[A-Z][A-Za-z]*[.,]*\s+$`,
);

/**
 * The references of a text that discusses one book, where "3:16" alone is one too, unless it goes
 * on with what is cited before it. Without a given book, the text itself says which it is. They
 * come in no order.
 */
export function findRefsInContext(
  text: string,
  discussed: string | null | undefined,
  { verseExists }: FindOptions,
): ScriptureRef[] {
  const rejected: RejectedSpan[] = [];
  const prose = discussed ? withoutOwnChapters(text) : text;
  const named = findScriptureRefs(prose, { verseExists, rejected });
  const bookless: Candidate[] = [];
  for (const form of BOOKLESS_FORMS.flatMap((pattern) => [...text.matchAll(pattern)])) {
    const candidate = candidateOf(form, '');
    if (!overlapsAny(candidate, [...named, ...rejected, ...bookless])) bookless.push(candidate);
  }

  const book = discussed || bookBeforeChapterWord(text);
  let last: Candidate | undefined;
  const bookOf = (candidate: Candidate) => {
    const cited = bookCitedAt(text, candidate.index, last);
    const usual = book ?? last?.book;
    if (cited !== undefined || !usual) return cited ?? '';
    const before = text.slice(last && endOf(last), candidate.index).replace(QUOTED, '“”');
    const near = discussed ? before.slice(-LONGEST_SENTENCE) : before;
    return bookMeant(candidate, near, usual, { verseExists, discussed });
  };
  for (const candidate of inTextOrder([...named, ...bookless])) {
    candidate.book ||= bookOf(candidate);
    last = candidate;
  }

  const heads = bookless.flatMap((candidate) => validateScriptureRef(candidate, verseExists) ?? []);
  const refs = [...named, ...heads];
  for (const head of heads) {
    const list = continuationRefs(text, head, { verseExists }).refs;
    refs.push(...list.filter((ref) => !overlapsAny(ref, refs)));
  }
  return refs;
}

/** Empty for another work than the Bible, undefined where nothing is being cited. */
function bookCitedAt(text: string, at: number, last?: Candidate): string | undefined {
  const gap = last && text.slice(endOf(last), at);
  if (gap !== undefined && gap.length <= LONGEST_GAP && IN_A_LIST.test(gap)) return last?.book;

  const lead = text.slice(Math.max(0, at - LONGEST_GAP), at);
  if (last && SAME_WORK_BEFORE.test(lead)) return last.book;
  const named = bookNamedAtEnd(withoutCompanions(lead));
  if (named) return named;
  return OTHER_WORK_BEFORE.test(lead) || CITED_WORK_BEFORE.test(lead) ? '' : undefined;
}

function bookBeforeChapterWord(text: string): string | undefined {
  const place = text.search(FIRST_CHAPTER_WORD);
  return place < 0 ? undefined : text.slice(0, place).match(BOOK_IN_PROSE)?.at(-1);
}
