/*
 * Turns sheet items into words: a short label, the bare text, a citation for documents, and a
 * whole sheet as numbered plain text. The citation and the export both build on the label and the
 * text, so a change to either shows in both. Kinds that are not known here get the label "Item"
 * and no text.
 */
import type { NewSheetItem, StudySheet } from '@contract/studySheet';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { htmlToText, joinKnown } from './plainText';

const INDENT = '   ';

export function sheetItemLabel(item: NewSheetItem): string {
  switch (item.kind) {
    case 'verse':
      return item.translation ? `${item.ref} (${item.translation})` : item.ref;
    case 'para':
      return joinKnown(' — ', item.bookTitle || 'Library', item.sectionTitle);
    case 'person':
      return item.name || 'Person';
    case 'note':
      return item.title || 'Note';
    case 'text':
      return item.source?.label ? `From ${item.source.label}` : 'Commentary';
    case 'web':
      return item.title || item.url || 'Web page';
    default:
      return 'Item';
  }
}

export function sheetItemText(item: NewSheetItem): string {
  switch (item.kind) {
    case 'verse':
      return item.text || '';
    case 'para':
      // The user's quote goes before the full paragraph.
      return item.quote || item.text || '';
    case 'person':
      return item.summary || '';
    case 'note':
      return item.snapshot || '';
    case 'text':
      return htmlToText(item.html || '');
    case 'web':
      return item.quote || item.description || '';
    default:
      return '';
  }
}

/** The item as it is quoted in a document. */
export function sheetItemCitation(item: NewSheetItem): string {
  // Rich text and unknown kinds are cited by this text alone, through the default case.
  const text = sheetItemText(item);
  switch (item.kind) {
    case 'verse':
      return `${sheetItemLabel(item)}: ${inQuotationMarks(text)}`;
    case 'para': {
      return joinKnown(' — ', inQuotationMarks(text), joinKnown(', ', item.author, item.bookTitle));
    }
    case 'person':
      return joinKnown(' — ', sheetItemLabel(item), text);
    case 'note':
      // A passage of a debate ends with its source, which is its title too.
      return text.includes(`— ${item.title}`) ? text : joinKnown(': ', item.title, text);
    case 'web': {
      const source = item.citation || joinKnown(', ', item.title || item.url, item.url);
      // Only a real quote gets quotation marks. The description, which sheetItemText would fall
      // back to, is left out of the citation.
      return item.quote ? `${inQuotationMarks(item.quote)} — ${source}` : source;
    }
    default:
      return text;
  }
}

/**
 * Only a paragraph's label lacks its author; a heading puts the name in front, as in "1. Ames,
 * Sermons".
 */
const writerOf = (item: NewSheetItem) => (item.kind === 'para' ? item.author : '');

/** The whole sheet as plain text: numbered items, each with its links. */
export function sheetToText(sheet: StudySheet | null): string {
  if (!sheet?.id) return '';
  const { title, items, edges } = sheet;
  // Made for all items before any line is written, since a link may point to an item further down
  // and needs its number.
  const headings = new Map(
    items.map((item, at) => [
      item.id,
      `${at + 1}. ${joinKnown(', ', writerOf(item), sheetItemLabel(item))}`,
    ]),
  );
  const lines = items.flatMap((item) => {
    const text = sheetItemText(item);
    const links = edges
      .filter(({ from, to }) => from === item.id && headings.has(to))
      .map(({ type, to }) => `→ ${type} ${headings.get(to)}`);
    // Empty text is left out first, because splitting it would give one blank, indented line.
    const below = [...(text ? text.split('\n') : []), ...links];
    return [headings.get(item.id), ...below.map((line) => INDENT + line)];
  });
  return [title, '', ...lines].join('\n');
}
