/*
 * Decides how a debate's paragraphs are grouped into speeches and which of them count as running
 * text. Grouping walks a tab once and joins neighbours with the same printed speaker. The body
 * test discards step by step: items outside speeches, the title block, aligned lines, rules, lines
 * in capitals, signatures, and short unpunctuated lines in tabs that have a kind. The title block
 * and signature checks need the item's position in its tab, so the same item object must be passed
 * in that the tab holds.
 */
import type { DebateContentItem, DebateTab } from '@contract/debates';
import { oncePer } from '../oncePer';

type Items = readonly DebateContentItem[];

/** Paragraphs of one speaker, or an item that no one speaks. */
export type ParagraphGroup =
  | { kind: 'speech'; speaker: string; items: { item: DebateContentItem; idx: number }[] }
  | { kind: 'single'; item: DebateContentItem; idx: number };

/** Headings, tables, charts, notes and printed propositions are no part of a speech. */
export function isSpeechParagraph(item: DebateContentItem | null | undefined): boolean {
  // A text of null is an object too and fails here, while a missing text passes.
  if (!item || typeof item !== 'object' || typeof item.text === 'object') return false;
  // A stated type settles the matter, so the test for a printed proposition reaches only items
  // without one.
  if (item.type) return item.type === 'paragraph';
  return !(item.number && item.affirmative);
}

/** As the reader draws them: speakers are compared as printed. */
export function groupSpeechParagraphs(content: Items): ParagraphGroup[] {
  const groups: ParagraphGroup[] = [];
  for (const [idx, item] of content.entries()) {
    if (!isSpeechParagraph(item)) {
      groups.push({ kind: 'single', item, idx });
      continue;
    }
    const speaker = (item.speaker ?? '').trim();
    const open = groups.at(-1);
    // Only the last group can grow. A heading or note between two paragraphs of one speaker
    // therefore splits them into two groups.
    if (open?.kind === 'speech' && open.speaker === speaker && !item.speechStart) {
      open.items.push({ item, idx });
    } else {
      groups.push({ kind: 'speech', speaker, items: [{ item, idx }] });
    }
  }
  return groups;
}

/** A printed rule: nothing but dashes or underscores. */
export function isRuleLine(text: string | null | undefined): boolean {
  return /^\s*[_\-–—]{3,}\s*$/.test(text ?? '');
}

/** Running text gets the tools for quoting and study; title pages, dates and signatures don't. */
export function isBodyParagraph(item: DebateContentItem, tab: DebateTab | undefined): boolean {
  if (!isSpeechParagraph(item) || inTitleBlock(item, tab) || item.align) return false;
  const text = (item.text ?? '').trim();
  if (!text || isRuleLine(text)) return false;
  // A short line with three or more letters and no small one is a heading, such as "THE SECOND
  // DAY". Fewer letters, as in "II.", do not decide it.
  if (text.length <= 120 && text.replace(/[^A-Za-z]/g, '').length >= 3 && !/[a-z]/.test(text)) {
    return false;
  }
  const at = tab ? positionIn(tab.content, item) : -1;
  // Without a known position, at + 1 would be 0 and the first item of the tab would pass for the
  // next one.
  if (at >= 0 && isSignatureLine(text, tab?.content[at + 1], item)) return false;
  // In a tab with a kind, a line of up to 90 characters needs closing punctuation to count as
  // text; elsewhere whatever is left counts.
  return !tab?.kind || text.length > 90 || /[.?!:;,"”’')\]]$/.test(text);
}

/** Whether the item belongs to the title page at the head of front or back matter. */
export function inTitleBlock(item: DebateContentItem, tab: DebateTab | undefined): boolean {
  if (!tab?.kind || !tab.content) return false;
  const at = positionIn(tab.content, item);
  return at >= 0 && at <= titleBlockEnd(tab.content);
}

function positionIn(content: Items, item: DebateContentItem): number {
  const at = item._paraIdx ?? -1;
  // The stored index is trusted only if the same object stands there; otherwise the list is
  // searched, and -1 means it is not in this tab.
  return content[at] === item ? at : content.indexOf(item);
}

/** The first rule, or the last item before the heading that follows it; -1 without a title. */
const titleBlockEnd = oncePer((content: Items): number => {
  let rule = -1;
  let opensWithDisplay = false;
  for (const [at, item] of content.entries()) {
    if (!item.text) continue;
    // Rules are tested before display lines, so a centred rule still counts as a rule. Later rules
    // do not move the first one.
    if (isRuleLine(item.text)) {
      if (rule < 0) rule = at;
    } else if (isDisplayLine(item)) {
      // With a rule at 2 and the next display line at 4, the block ends at 3, so text between them
      // belongs to the title.
      if (rule >= 0) return at - 1;
      opensWithDisplay = true;
    }
  }
  // With no display line after the rule, the block ends at the rule itself, provided a display
  // line came before it.
  return opensWithDisplay ? rule : -1;
});

function isCentred({ align }: DebateContentItem): boolean {
  return align === 'center' || align === 'centre';
}

function isDisplayLine(item: DebateContentItem): boolean {
  const text = item.text ?? '';
  return isCentred(item) || (text.length <= 120 && /[A-Za-z]{3}/.test(text) && !/[a-z]/.test(text));
}

/**
 * The global flag lets replace remove each match. Use search for yes-or-no questions: unlike test,
 * it does not carry lastIndex from one text to the next.
 */
const MONTH = /\b(?:Jan|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov|Dec)[a-z]*\.?(?=[\s,.]|$)/g;
const YEAR = /\b1[789]\d\d\b/g;
const DAY = /\b\d{1,2}(?:st|nd|rd|th)?\b/g;
const ANNO_DOMINI = /\bA\.\s?D\b\.?/g;
const CAPITALISED = /^[A-Z][A-Za-z'’-]*\.?,?$/;
const PLACE_AND_STATE =
  /^[A-Z][A-Za-z]*(?:\s+[A-Z][A-Za-z]*)?,\s+(?:Va|O|Ky|Pa|Ind|Ill|Tenn|Mo|Mass|Md|Del|Ga|Ala|Miss|La|Mich|Wis|Iowa|Ohio|N\.?\s?[YJC]|S\.?\s?C|D\.?\s?C)\.?$/;
const ROLE =
  /^(?:(?:Reporter|Moderator|Editor|Publisher|Stenographer)s?|Chairman|Secretary|President|Clerk|Printer|Translator|Compiler|Author|Bishop|Pastor|Elder|Treasurer|Agent|Scribe|Recorder)$/;

/** "London, May 3, 1841." or "JOHN SMITH, Moderator." at the end of a speech or letter. */
function isSignatureLine(
  text: string,
  next: DebateContentItem | undefined,
  item: DebateContentItem,
): boolean {
  if (text.length > 100 || !isBreak(next, item)) return false;
  // "London, May 3, 1841." loses month, year and day, and the filter drops the bare punctuation,
  // which leaves only "London,". "A.D." goes first because it would not pass as a capitalised
  // word.
  const rest = text
    .replace(ANNO_DOMINI, ' ')
    .replace(MONTH, ' ')
    .replace(YEAR, ' ')
    .replace(DAY, ' ')
    .split(/\s+/)
    .filter((word) => /[^,.;:]/.test(word));
  // One ordinary small word is enough to make the line prose. A bare date leaves no words and
  // passes.
  if (!rest.every((word) => CAPITALISED.test(word) || /^(?:of|and|the|near)$/.test(word))) {
    return false;
  }
  const hasYear = text.search(YEAR) >= 0;
  if (text.search(MONTH) >= 0 && (hasYear || text.search(DAY) >= 0)) return true;
  // A year without a month needs a comma and one to four words beside it, as in "London, 1841."
  if (hasYear && rest.length >= 1 && rest.length <= 4 && text.includes(',')) return true;
  return PLACE_AND_STATE.test(text) || isNameWithRole(text) || isSignedName(text);
}

function isBreak(next: DebateContentItem | undefined, item: DebateContentItem): boolean {
  // A signature must close something: the tab, a speech, or the stretch before a heading or rule.
  if (!next || next.speechStart || next.speaker !== item.speaker) return true;
  if (next.type === 'heading' || next.type === 'subheading') return true;
  return isDisplayLine(next) || isRuleLine(next.text);
}

function isNameWithRole(text: string): boolean {
  const comma = text.lastIndexOf(',');
  if (!text.endsWith('.') || comma < 1) return false;
  const name = text.slice(0, comma).trim().split(/\s+/);
  const role = text
    .slice(comma + 1, -1)
    .trim()
    .split(/\s+/);
  // For "JOHN SMITH, Moderator." the last comma parts the name from the role. Only the role's last
  // word must be a known one, so up to two capitalised words may stand before it.
  return (
    name.length <= 5 &&
    name.every((word) => CAPITALISED.test(word)) &&
    role.length <= 3 &&
    role.every((word) => /^[A-Z]/.test(word)) &&
    ROLE.test(role.at(-1) ?? '')
  );
}

function isSignedName(text: string): boolean {
  const words = text.split(/\s+/);
  if (!text.endsWith('.') || words.length < 2 || words.length > 5) return false;
  return (
    words.some((word) => /^[A-Z]\.$/.test(word)) ||
    words.every((word) => /[A-Z]/.test(word) && !/[a-z]/.test(word)) ||
    /^(?:Mr|Dr|Rev|Prof|Elder|Bro)\.$/.test(words[0] ?? '')
  );
}
