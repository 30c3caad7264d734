import type { BdbEntry } from '@contract/lexicons';

/** A word in which the article's text may end, though it is no part of it. */
const LEFTOVER = /\s+(?:base|ref|done|added|made|new)$/;

interface BdbParts {
  lead: string;
  senses: BdbEntry['senses'];
  tail: string;
}

/** The article as an introduction, its senses, and what follows them. */
export function splitBdbEntry(entry: BdbEntry): BdbParts {
  const text = entry.full_text.replace(LEFTOVER, '').trim();
  const senses = entry.senses.filter((sense) => sense.text);
  const body = withoutHeadword(text, entry.headword);
  if (senses.length === 0) return { lead: body || entry.glosses.join(', '), senses, tail: '' };

  // From the last to the first, since a short sense may also stand inside a longer one.
  let start = text.length;
  let end = text.length;
  for (const sense of senses.toReversed()) {
    const found =
      start < sense.text.length ? -1 : text.lastIndexOf(sense.text, start - sense.text.length);
    if (found < 0) return { lead: body, senses, tail: '' };
    if (sense === senses.at(-1)) end = found + sense.text.length;
    start = found;
  }
  return {
    lead: withoutHeadword(text.slice(0, start), entry.headword),
    senses,
    tail: text.slice(end).trim(),
  };
}

function withoutHeadword(text: string, headword: string): string {
  return (text.startsWith(headword) ? text.slice(headword.length) : text).trim();
}
