import type { PassageRow, Passages } from './passages';

/** A title or a caption, which says little without what follows it. */
const LONGEST_HEADING = 120;
const LONGEST_STORY = 2500;

/**
 * A passage with what it belongs to: a heading with what stands under it, a part of a story with the
 * rest, but not with what another man has signed.
 */
export function readStory(passages: Passages, found: PassageRow): PassageRow[] {
  const read = (id: number) => {
    const passage = passages.read(id);
    const isSameChapter = passage?.bookId === found.bookId && passage.fileIndex === found.fileIndex;
    const areTwo = !!found.author && !!passage?.author && passage.author !== found.author;
    if (!isSameChapter || areTwo) return undefined;
    return pointsBack(passage) || !isHeading(passage) ? passage : undefined;
  };
  const story = [found];
  const hasRoom = (more = 0) =>
    story.reduce((length, { text }) => length + text.length, more) < LONGEST_STORY;

  for (let first = found; pointsBack(first); ) {
    const before = read(first.id - 1);
    if (!before || !hasRoom(before.text.length)) break;
    story.unshift(before);
    first = before;
  }
  const takesAll = isHeading(found) && !pointsBack(found);
  for (let id = found.id + 1; hasRoom(); id += 1) {
    const next = read(id);
    if (!next || !(takesAll || pointsBack(next))) break;
    story.push(next);
  }
  return story;
}

/** Sayings stand in lists, each after a dash. */
const IS_SAYING = /^\s*[—–-]/;

const isHeading = ({ text }: PassageRow) => text.length <= LONGEST_HEADING && !IS_SAYING.test(text);

/** Opens in the midst of a speech, or speaks of somebody who was named before: "Next morning he …" */
const pointsBack = ({ text }: PassageRow) =>
  !IS_SAYING.test(text) &&
  /^["“‘]|^(?:and|at last|but|however|so|that|then|this|well)\b|^.{0,60}\b(?:he|him|his|she|her|they|their)\b/i.test(
    text,
  );
