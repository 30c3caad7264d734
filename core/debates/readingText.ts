/*
 * Brings the stored forms of a debate text into one list of tabs with cleaned paragraphs. Sittings
 * with ready content are cleaned item by item, while speeches are flattened into one list, with
 * their heading and time moved to the first paragraph kept. Page markers are read from the raw
 * text before cleaning removes them, and the page carries on to later paragraphs of the same
 * sitting. Indexes are given in the final order, so dropping or keeping one more paragraph shifts
 * those after it.
 */
import type {
  DebateContentItem,
  DebateSitting,
  DebateTab,
  DebateText,
  DebateTextKind,
  DebateTextParagraph,
  DebateTextSpeech,
} from '@contract/debates';
import { asPrinted } from '../printed';
import { PAGE_MARKER } from './text';

/**
 * One line break after the marker goes with it, so a marker on its own line leaves no empty line
 * behind.
 */
const MARKER_WITH_BREAK = new RegExp(`${PAGE_MARKER.source}(?:\\r\\n?|\\n)?`, 'g');
/**
 * Only the tags go, plain or escaped; the words between them stay.
 */
const SCRIPTURE_MARKUP = /(?:<|&lt;)\/?scripture\b.*?(?:>|&gt;)/gis;
const FOOTNOTE_MARK = /\(footnote:(\d+)\)/g;
const INFERRED = 'Speaker inferred, not printed in the speech heading';

export function debateTextKind(debate: DebateText): DebateTextKind {
  // The order is the precedence. An empty list still counts as present, so empty sessions hide
  // filled letters.
  const kinds = ['sessions', 'letters', 'transcript'] as const;
  return kinds.find((kind) => debate[kind]) ?? 'unknown';
}

/**
 * The tabs of a debate's reader. Tags, links, bookmarks and study sheets name their places by the
 * tabs, paragraphs and characters of this list, so its rules must not change.
 */
export function normalizeDebateContent(debate: DebateText): DebateTab[] {
  const kind = debateTextKind(debate);
  const sittings = (kind !== 'unknown' && debate[kind]) || [];
  return sittings.map((sitting) => {
    // Content wins over speeches when a sitting has both.
    if (sitting.content) return { ...sitting, content: cleanItems(sitting.content) };
    return sitting.speeches ? joinSpeeches(sitting) : (sitting as DebateTab);
  });
}

function cleanItems(items: DebateContentItem[]): DebateContentItem[] {
  const page = runningPage();
  return items.map((item, index) => {
    if (typeof item !== 'object') return item;
    const raw = typeof item.text === 'string' ? item.text : '';
    // This runs even for items with a page of their own, so that a marker in them still counts for
    // those that follow.
    const markedPage = page(raw);
    // An item that cleaning would empty keeps its original text.
    const text = asPrinted(cleanParagraph(raw)) || item.text;
    return {
      ...item,
      ...(text !== undefined && { text }),
      pageStart: item.pageStart ?? markedPage,
      _paraIdx: index,
    };
  });
}

function joinSpeeches(sitting: DebateSitting): DebateTab {
  // One counter serves the whole sitting, so a page carries over from one speech to the next.
  const page = runningPage();
  const content: DebateContentItem[] = [];
  for (const speech of sitting.speeches ?? []) addSpeech(content, speech, page);
  const { speeches: _, ...tab } = sitting;
  const day = sitting.sessionNumber ?? sitting.day;
  return { ...tab, day, date: sitting.title || sitting.date || '', content };
}

function addSpeech(
  content: DebateContentItem[],
  speech: DebateTextSpeech,
  page: (raw: string) => number | null,
): void {
  const { heading } = speech;
  const paragraphs = speech.paragraphs ?? [];
  // A heading without paragraphs has no item to sit on and becomes a subheading of its own.
  if (!paragraphs.length && heading) {
    content.push({ type: 'subheading', text: asPrinted(heading), _paraIdx: content.length });
  }
  let isFirst = true;
  const all = paragraphs.map((given) => (typeof given === 'string' ? { text: given } : given));
  // A reporter may set marks round whatever somebody says.
  const areOwnInMarks = all.every(({ text }) => /^["“]/.test(`${text}`));
  for (const paragraph of all) {
    const raw = typeof paragraph.text === 'string' ? paragraph.text : '';
    const markedPage = page(raw);
    const text = asPrinted(cleanParagraph(raw));
    // Paragraphs left empty are dropped after their marker was read. Tables stay, since their
    // matter is in columns and rows.
    if (!text && paragraph.type !== 'table') continue;
    content.push({
      speaker: speech.speaker ?? '',
      text,
      ...pagesOf(paragraph, markedPage),
      ...keptFields(paragraph),
      ...(areOwnInMarks && { quoted: false }),
      ...(isFirst && openingOf(speech)),
      _paraIdx: content.length,
    });
    // Cleared only once a paragraph is kept; otherwise a dropped first one would take the speech's
    // heading and start with it.
    isFirst = false;
  }
}

/** What its first paragraph tells of the whole speech. */
function openingOf(speech: DebateTextSpeech): Partial<DebateContentItem> {
  const { heading, time, inferredSpeaker, inferredFrom, inferred } = speech;
  return {
    ...((heading || time) && { speechStart: true }),
    ...(heading && { speechHeading: heading }),
    ...(time && { speechTime: time }),
    ...(inferredSpeaker && { speechInferred: inferredFrom || inferred || INFERRED }),
  };
}

function pagesOf(paragraph: DebateTextParagraph, markedPage: number | null) {
  const pageStart = paragraph.pageStart ?? paragraph.page ?? markedPage;
  const last = paragraph.pageBreaks?.at(-1)?.page;
  // Compared as strings, so 4 and "4" are the same page and give no pageEnd.
  return { pageStart, ...(last && String(last) !== String(pageStart) && { pageEnd: last }) };
}

function keptFields(paragraph: DebateTextParagraph): Partial<DebateContentItem> {
  const { type, align, editorialNote, interjection, annotations } = paragraph;
  const { caption, columns, rows } = paragraph;
  return {
    ...(type && { type }),
    ...(align && { align }),
    ...(editorialNote && { editorialNote }),
    ...(interjection && { interjection }),
    ...(annotations && { annotations }),
    ...(type === 'table' && { caption, columns, rows }),
  };
}

/** Gives the page of the last marker so far. */
function runningPage(): (raw: string) => number | null {
  let page: number | null = null;
  return (raw) => {
    // The last marker in the text wins, so a paragraph that holds markers 7 and 8 gets 8. Before
    // the first marker the page is null.
    for (const [, number] of raw.matchAll(PAGE_MARKER)) page = Number(number);
    return page;
  };
}

function cleanParagraph(raw: string): string {
  // The order of steps fixes character positions. Trimming comes before the tags are removed, so a
  // blank just inside a leading tag stays.
  return footnoteMarkersToText(
    raw.replace(MARKER_WITH_BREAK, '').trim().replace(SCRIPTURE_MARKUP, ''),
  );
}

/** "(footnote:3)" reads "3.". */
export function footnoteMarkersToText(text: string): string {
  return text.replace(FOOTNOTE_MARK, '$1.');
}
