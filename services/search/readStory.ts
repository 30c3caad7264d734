import type { PassageRow, Passages } from './passages';

/** A title or a caption, which says little without what follows it. */
const LONGEST_HEADING = 120;
const LONGEST_STORY = 2500;

export interface Story {
  passages: PassageRow[];
  /** As printed, with a mark where it is too long to be whole. */
  text: string;
}

/**
 * A passage with what it belongs to: the whole of a short piece, a heading with what stands under it,
 * a part of a story with the rest, but not with what another man has signed.
 */
export function readStory(passages: Passages, found: PassageRow): Story {
  const near = passages.readAround(found);
  const fits = (from: number, to: number) =>
    near.slice(from, to + 1).reduce((sum, { text }) => sum + text.length, 0) <= LONGEST_STORY;
  const isPart = (passage: PassageRow) => {
    const areTwo = !!found.author && !!passage.author && passage.author !== found.author;
    return passage === near[at] || !(passage.kind === 'break' || areTwo || isTitle(passage));
  };
  const at = near.findIndex(({ id }) => id === found.id);
  if (near.every(isPart) && fits(0, near.length - 1))
    return { passages: near, text: asPrinted(near) };

  const takesAll = isShort(found) && !pointsBack(found);
  /** Whether the passage there goes on with the one before it. */
  const goesOn = (place: number): boolean => {
    const [before, next] = [near[place - 1], near[place]];
    if (!before || !next || !isPart(before) || !isPart(next)) return false;
    return belongTogether(before, next) || (takesAll && place > at && !isShort(next));
  };
  let [first, last] = [at, at];
  while (goesOn(first) && fits(first - 1, last)) first -= 1;
  while (goesOn(last + 1) && fits(first, last + 1)) last += 1;
  const story = near.slice(first, last + 1);
  const text = [goesOn(first) && '…', asPrinted(story), goesOn(last + 1) && '…'];
  return { passages: story, text: text.filter(Boolean).join('\n\n') };
}

/** A long paragraph has several passages. */
function asPrinted(story: PassageRow[]): string {
  return story.reduce((text, { pn, kind, text: more }, at) => {
    const previous = story[at - 1];
    const isSameParagraph = previous?.pn === pn && previous.kind === kind && kind === 'text';
    return `${text}${previous ? (isSameParagraph ? ' ' : '\n\n') : ''}${more}`;
  }, '');
}

/** Sayings stand in lists, each after a dash. */
const IS_SAYING = /^\s*[—–-]/;

const isShort = ({ text }: PassageRow) => text.length <= LONGEST_HEADING && !IS_SAYING.test(text);

/** "A Good Answer" or "THE LOST CHILD.", but not "He went in." */
function isTitle(passage: PassageRow): boolean {
  const isSentence =
    /[.,:;?!)—”’]$/.test(passage.text) && /(?<!\p{L})\p{Ll}{3}/u.test(passage.text);
  return passage.kind !== 'verse' && isShort(passage) && !pointsBack(passage) && !isSentence;
}

function belongTogether(first: PassageRow, next: PassageRow): boolean {
  if (IS_SAYING.test(next.text)) return false;
  return next.kind !== 'text' || /[,:;—]$/.test(first.text) || pointsBack(next);
}

/** Opens in the midst of a speech, or speaks of somebody who was named before: "Next morning he …" */
const pointsBack = ({ text }: PassageRow) =>
  !IS_SAYING.test(text) &&
  /^["“‘]|^(?:and|at last|but|however|so|that|then|this|well)\b|^.{0,60}\b(?:he|him|his|she|her|they|their)\b/i.test(
    text,
  );
