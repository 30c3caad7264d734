import { markdownExcerpt } from '@core/text/markdownExcerpt';

export const SNIPPET_LENGTH = 160;

const FRONT_MATTER = /^---\r?\n.*?\r?\n---[^\S\n]*(?:\n|$)/s;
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
