/*
 * Prints one saved document: an HTML fragment is built from its fields and handed to printPage
 * with the page title and the style sheet. The label, title and facts go through escapeHtml as
 * plain text, while the body goes through boldMarksToHtml instead.
 */
import { boldMarksToHtml } from '@core/text/boldMarks';
import { countWords } from '@core/text/countWords';
import { escapeHtml } from '@core/text/escapeHtml';
import { plural } from '@core/text/plural';
import { PAGE_NUMBERS } from '@/kit/printing/pageNumbers';
import { printPage } from '@/kit/printing/printPage';
import type { MyStudyItem } from '@/store/study/myStudy';
import { longDate } from '@/utils/dates';
import { categoryLook } from '../categories';
import { UNTITLED } from './openDocument';

/**
 * The body is put into a single div, so pre-wrap on .text is what keeps its line breaks; HTML
 * would otherwise fold them into spaces.
 */
const STYLES = `${PAGE_NUMBERS}
  @page { margin: 1in }
  body { max-width: 7in; margin: 0 auto; font: 12pt/1.7 Georgia, "Times New Roman", serif }
  .badge { display: inline-block; padding: 2pt 8pt; border-radius: 9pt; font: bold 9pt sans-serif }
  h1 { margin: 8pt 0 4pt; font-size: 20pt; line-height: 1.25; overflow-wrap: anywhere }
  .facts { margin: 0 0 18pt; color: #666; font-size: 10pt }
  .text { white-space: pre-wrap; overflow-wrap: anywhere }
  @media print { body { font-size: 11pt } }`;

export function printMyStudyDocument(item: MyStudyItem): Promise<void> {
  return printPage(item.title || UNTITLED, STYLES, printedDocument(item));
}

function printedDocument({ title, body, category, tags, createdAt }: MyStudyItem): string {
  const { label, color } = categoryLook(category);
  // Without tags the last entry is an empty string, which the filter below drops, so no bullet is
  // left hanging.
  const facts = [longDate(createdAt), plural(countWords(body), 'word'), tags.join(', ')];
  const badge = `color: ${color}; background: color-mix(in srgb, ${color} 12%, white)`;
  return `<span class="badge" style="${badge}">${escapeHtml(label)}</span>
<h1>${escapeHtml(title || UNTITLED)}</h1>
<p class="facts">${escapeHtml(facts.filter(Boolean).join(' • '))}</p>
<div class="text">${boldMarksToHtml(body)}</div>`;
}
