/*
 * Flattens a loaded debate into one document for the index: sessions and letters become titled
 * chapters, and their text, the transcript and the key quotes follow one another as its content.
 * Each piece goes through `join`, which ends every paragraph with a blank line, so the pieces need
 * no separator between them. Blank chapters are dropped.
 */
import type { DebateSitting, LoadedDebate } from '@contract/debates';
import type { IndexedDocument } from '../paragraphs/searchIndex';

type Texts = ({ text?: string } | string)[];

/** A debate's whole text for the index of paragraphs; undefined when it has none. */
export function debateDocument(debate: LoadedDebate): IndexedDocument | undefined {
  // A default replaces undefined only. An object in the place of `sessions` has no `map` and
  // throws, which the indexer reports as its `error`.
  const { sessions = [], letters = [], transcript = [], keyQuotes = [] } = debate;
  const chapters = [
    ...sessions.map((session) => ({ title: sessionTitle(session), content: sessionText(session) })),
    ...letters.map((letter) => ({ title: letterTitle(letter), content: join(letter.content) })),
  ];
  const parts = [
    ...chapters.map(({ content }) => content),
    ...transcript.map(({ content }) => join(content)),
    join(keyQuotes.map(({ quote }) => quote)),
  ];
  const content = parts.join('');
  if (!content.trim()) return undefined;
  // A date of "1924-05-01" gives the year 1924; one that doesn't begin with four digits gives NaN,
  // and so null.
  return {
    id: `debate-${debate.id}`,
    title: debate.title || 'Unknown Debate',
    author: (debate.participants ?? [])
      .map((person) => (typeof person === 'string' ? person : person.name))
      .join(' vs '),
    category: 'Debates',
    year: Number(/^\d{4}/.exec(debate.date ?? '')?.[0]) || null,
    content,
    chapters: chapters.filter((chapter) => chapter.content.trim()),
    pdfUrl: null,
  };
}

/** What stands before the first day has only a title. */
function sessionTitle({ title, day = '', date = '' }: DebateSitting): string {
  return !day && !date && title ? title : `Day ${day} - ${date}`.trim();
}

function letterTitle({ title, letterNumber = '' }: DebateSitting): string {
  return title || `Letter ${letterNumber}`;
}

function sessionText({ summary, content, speeches = [] }: DebateSitting): string {
  // Any `content`, even an empty list, takes precedence over the speeches.
  const spoken = content ?? speeches.flatMap(({ paragraphs = [] }) => paragraphs);
  return join([summary ?? '', ...spoken]);
}

function join(texts: Texts = []): string {
  // Items without text drop out before the blank lines are added: ['a', '', { text: 'b' }] gives
  // "a\n\nb\n\n".
  return texts
    .map((item) => (typeof item === 'string' ? item : item.text))
    .filter(Boolean)
    .map((text) => `${text}\n\n`)
    .join('');
}
