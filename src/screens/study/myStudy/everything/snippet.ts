import { markdownExcerpt } from '@core/text/markdownExcerpt';
import { FRONT_MATTER } from '@/store/noteText/noteFormat';
import { clip } from '@/store/study/plainText';

export const SNIPPET_LENGTH = 160;

const FIRST_HEADING = /^\s*#+\s[^\n]*\n?/;
/** Enough for a snippet, whatever markup stands in it. */
const TEXT_READ = 1000;

/** The beginning of a note's words, without its heading and its marks. Hashtags stay what they are. */
export function markdownToText(markdown: string): string {
  const beginning = markdown
    .replace(FRONT_MATTER, '')
    .replace(FIRST_HEADING, '')
    .slice(0, TEXT_READ);
  return markdownExcerpt(beginning);
}

/** What a list shows of a text, and what its search looks through. */
export function wordsOf(text: string): { snippet: string; text: string } {
  return { snippet: clip(text, SNIPPET_LENGTH), text };
}

export function wordsOfMarkdown(markdown: string): { snippet: string; text: string } {
  return { ...wordsOf(markdownToText(markdown)), text: markdownExcerpt(markdown) };
}
