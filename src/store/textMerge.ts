/**
 * A three-way merge of texts, by their paragraphs. A paragraph that one side has changed, added or
 * removed is taken from that side. One that both have changed is joined by its sentences, a list by its
 * entries and a table by its cells; where both have written in the same one, both texts stay, one under
 * the other.
 */

/** A text on one line, one of several paragraphs, or HTML, which is joined by its blocks. */
export type TextFormat = 'line' | 'text' | 'html';

type PartFormat = TextFormat | 'sentences';

interface Joined {
  text: string;
  /** Both have changed the same sentence, and it now stands there twice. */
  isConflict: boolean;
}

interface Part {
  text: string;
  /** What stood between this paragraph and the one before it. */
  lead: string;
  isBlock?: boolean;
  /** Which paragraph of the base it stands before. */
  at?: number;
}

/** What one side has done to the paragraphs of the base. */
interface Changes {
  /** What it has put before each of them, and at the end. */
  added: Part[][];
  removed: boolean[];
  /** Removed, with others in their place. */
  replaced: boolean[];
}

/** Without a base nothing counts as removed. The result is the same on whichever device it is made. */
export function mergeText(format: PartFormat, mine: string, theirs: string, base?: string): Joined {
  const versions = [mine, theirs].sort().map((text) => partsOf(format, text));
  const [one = [], other = []] = versions;
  const before = base === undefined ? commonParts(one, other) : partsOf(format, base);
  const [ours, others] = [changesOf(before, one), changesOf(before, other)];

  const joined: Part[] = [];
  let isConflict = false;
  // The changes between two paragraphs that both have kept are joined as one.
  const newSpot = () => ({
    ours: [] as Part[],
    others: [] as Part[],
    replaced: [] as Part[],
    isContested: base === undefined,
  });
  let spot = newSpot();
  for (const [at, part] of [...before, undefined].entries()) {
    spot.ours.push(...(ours.added[at] ?? []));
    spot.others.push(...(others.added[at] ?? []));
    if (ours.replaced[at] && others.replaced[at]) spot.isContested = true;
    if (part && (ours.removed[at] || others.removed[at])) {
      spot.replaced.push(part);
      continue;
    }
    const versions = [spot.ours, spot.others, spot.replaced];
    const isOneEach = spot.isContested && versions.every(({ length }) => length === 1);
    const inside = isOneEach ? joinInside(format, versions.flat()) : null;
    const parts = inside ? [inside.part] : both(spot.ours, spot.others);
    const isOneSided = parts === spot.ours || parts === spot.others;
    isConflict ||= inside ? inside.isConflict : spot.isContested && !isOneSided;
    joined.push(...parts, ...(part ? [part] : []));
    spot = newSpot();
  }
  return { text: toText(format, joined), isConflict };
}

/**
 * For a text that began as the draft `before`, which reads `after` now: its lines change with the draft,
 * but for those that somebody has changed or removed.
 */
export function updateDraftedText(text: string, before: string, after: string): string {
  if (text === before) return after;
  const read = (it: string) => partsOf('text', it);
  const [own, old, next] = [read(text), read(before), read(after)];
  const places = new Map(pairs(old, own));
  const drafted = new Set(places.values());
  const lines = own.map((line) => [line]);
  let [from, start] = [0, 0];
  for (const [at, nextAt] of [...pairs(old, next), [old.length, next.length] as const]) {
    // What the draft has now between two lines that it has kept.
    const changed = next.slice(start, nextAt);
    const here = places.get(at);
    // What was only added goes before the next line, but not where all that stood above was removed.
    const hasRoom = at === 0 || places.has(at - 1) || !drafted.has((here ?? 0) - 1);
    if (from === at && here !== undefined && hasRoom) lines[here]?.unshift(...changed);
    // Each changed line takes the place of its old one, and the last one brings all that is left.
    for (let i = from; i < at; i += 1) {
      const now = changed.splice(0, i === at - 1 ? changed.length : 1);
      const place = places.get(i) ?? -1;
      const { lead = '' } = own[place] ?? {};
      if (place >= 0) lines[place] = now.map((line, nth) => (nth ? line : { ...line, lead }));
    }
    [from, start] = [at + 1, nextAt + 1];
  }
  const joined = lines.flat().map(({ lead, text }, at) => (at ? lead || '\n' : '') + text);
  return joined.join('') + (/(?:\n\s*)?$/.exec(text)?.[0] ?? '');
}

/** The sentences of a line, and what an earlier merge has joined in it. */
export function sentencesOf(line: string): string[] {
  return line.split(' / ').flatMap((part) => sentencesIn(part).map(({ text }) => text));
}

/** The paragraphs of a text, or of HTML, as they read. */
export function linesOf(text: string): string[] {
  const plain = text.replace(/<(?:br|\/?(?:p|div|li|ul|ol|h\d|blockquote|tr))\b[^>]*>/gi, '\n');
  return plain
    .split('\n')
    .map(wordsIn)
    .filter((line) => line !== '');
}

interface JoinedPart {
  part: Part;
  isConflict: boolean;
}

const ELEMENT = /^(<([a-z][\w-]*)(?:"[^"]*"|'[^']*'|[^'">])*>)(.*)(<\/\2>)$/is;
const CONTAINER = /^(blockquote|div|dl|ol|section|table|tbody|td|tfoot|th|thead|tr|ul)$/i;

/** One paragraph or block that both have changed; null where only the whole of both can stay. */
function joinInside(format: PartFormat, versions: Part[]): JoinedPart | null {
  const [one] = versions;
  if (!one || format === 'sentences') return null;
  const elements = versions.map(({ text, isBlock }) => (isBlock ? ELEMENT.exec(text) : null));
  const [, start = '', name = '', , end = ''] = elements[0] ?? [];
  if (elements.some((element) => (element?.[1] ?? '') !== start)) return null;
  const [mine = '', theirs = '', base = ''] = versions.map(
    ({ text }, at) => elements[at]?.[3] ?? text,
  );
  const isContainer = CONTAINER.test(name);
  const row = /^tr$/i.test(name) ? joinCells(mine, theirs, base) : null;
  const joined = row ?? mergeText(isContainer ? format : 'sentences', mine, theirs, base);
  if (joined.isConflict && !isContainer) return null;
  return { part: { ...one, text: start + joined.text + end }, isConflict: joined.isConflict };
}

/** A row keeps its cells, whatever is written in them; null where a column has come or gone. */
function joinCells(mine: string, theirs: string, base: string): Joined | null {
  const [ours = [], others = [], before = []] = [mine, theirs, base].map(blocksOf);
  if (ours.length !== before.length || others.length !== before.length) return null;
  const cells = before.map((cell, at) => {
    const [one = cell, other = cell] = [ours[at], others[at]];
    if (one.text === cell.text) return { part: other, isConflict: false };
    if (other.text === cell.text || one.text === other.text)
      return { part: one, isConflict: false };
    return joinInside('html', [one, other, cell]);
  });
  if (!cells.every((cell) => cell !== null)) return null;
  return {
    text: cells.map(({ part }) => part.text).join(''),
    isConflict: cells.some(({ isConflict }) => isConflict),
  };
}

function both(ours: Part[], others: Part[]): Part[] {
  if (ours.every((part) => isWithin(part, others))) return others;
  if (others.every((part) => isWithin(part, ours))) return ours;
  const all = [...ours.filter((part) => !isWithin(part, others)), ...others];
  return all.sort((a, b) => (a.at ?? 0) - (b.at ?? 0));
}

function isWithin({ text }: Part, others: Part[]): boolean {
  const words = wordsIn(text);
  return others.some((other) => wordsIn(other.text).includes(words));
}

/** A picture counts as a word. */
function wordsIn(text: string): string {
  return text.replace(/<(?!img)\/?[a-z][^>]*>/gi, '').trim();
}

function changesOf(before: Part[], after: Part[]): Changes {
  const added: Part[][] = before.map(() => []);
  const removed = before.map(() => false);
  const replaced = before.map(() => false);
  let [from, start] = [0, 0];
  for (const [at, place] of [...pairs(before, after), [before.length, after.length] as const]) {
    const spot = from;
    added[spot] = after.slice(start, place).map((part) => ({ ...part, at: spot }));
    removed.fill(true, from, at);
    replaced.fill(place > start, from, at);
    [from, start] = [at + 1, place + 1];
  }
  return { added, removed, replaced };
}

function commonParts(one: Part[], other: Part[]): Part[] {
  return pairs(one, other).map(([at]) => one[at] as Part);
}

/** Beyond it the paragraphs between the first and the last change count as replaced. */
const MOST_COMPARED = 4_000_000;

/** The places of the paragraphs that both lists have in common, in order. */
function pairs(one: Part[], other: Part[]): [number, number][] {
  const isSame = (i: number, j: number) => one[i]?.text === other[j]?.text;
  const shorter = Math.min(one.length, other.length);
  let start = 0;
  while (start < shorter && isSame(start, start)) start += 1;
  let end = 0;
  while (end < shorter - start && isSame(one.length - 1 - end, other.length - 1 - end)) end += 1;

  const [rows, columns] = [one.length - start - end, other.length - start - end];
  const found = Array.from({ length: start }, (_, i): [number, number] => [i, i]);
  if (rows * columns <= MOST_COMPARED) {
    // The length of the longest common list from each pair of places on.
    const lengths = Array.from({ length: rows + 1 }, () => new Uint32Array(columns + 1));
    const lengthAt = (i: number, j: number) => lengths[i]?.[j] ?? 0;
    for (let i = rows - 1; i >= 0; i -= 1)
      for (let j = columns - 1; j >= 0; j -= 1)
        (lengths[i] as Uint32Array)[j] = isSame(start + i, start + j)
          ? lengthAt(i + 1, j + 1) + 1
          : Math.max(lengthAt(i + 1, j), lengthAt(i, j + 1));
    for (let i = 0, j = 0; i < rows && j < columns; ) {
      if (isSame(start + i, start + j)) found.push([start + i++, start + j++]);
      else if (lengthAt(i + 1, j) >= lengthAt(i, j + 1)) i += 1;
      else j += 1;
    }
  }
  for (let i = end; i > 0; i -= 1) found.push([one.length - i, other.length - i]);
  return found;
}

function partsOf(format: PartFormat, text: string): Part[] {
  if (format === 'html') return blocksOf(text);
  if (format === 'sentences') return sentencesIn(text);
  // As an earlier merge has joined them.
  if (format === 'line')
    return text
      .split(' / ')
      .filter((part) => part.trim())
      .map((part) => ({ text: part, lead: '' }));
  return [...text.matchAll(/((?:[^\S\n]*\n)*)([^\n]*\S[^\n]*)/g)].map(
    ([, lead = '', line = '']) => ({
      text: line,
      lead,
    }),
  );
}

const SENTENCE_END = /(?<=[.!?…]["'”’)\]]*)(\s+)/;

/** A sentence ends only outside of all elements, so that each can stand alone. */
function sentencesIn(text: string): Part[] {
  const pieces = text.split(SENTENCE_END);
  const parts: Part[] = [];
  let isOpen = false;
  for (let at = 0; at < pieces.length; at += 2) {
    const [lead = '', piece = ''] = [pieces[at - 1], pieces[at]];
    const last = parts.at(-1);
    if (last && isOpen) last.text += lead + piece;
    else if (piece) parts.push({ text: piece, lead });
    isOpen = depthOf(parts.at(-1)?.text ?? '') !== 0;
  }
  return parts;
}

function depthOf(html: string): number {
  const tags = [...html.matchAll(TAG)].filter(([, , name = '']) => !WITHOUT_END.test(name));
  return tags.reduce((depth, [, isEnd]) => depth + (isEnd ? -1 : 1), 0);
}

function toText(format: PartFormat, parts: Part[]): string {
  const isSpaced = parts.some(({ lead }, at) => at > 0 && /\n\s*\n/.test(lead));
  const gaps = { line: ' / ', text: isSpaced ? '\n\n' : '\n', html: '<br>', sentences: ' ' };
  return parts.reduce((text, part, at) => {
    const isBeside = part.isBlock || parts[at - 1]?.isBlock;
    const gap = part.lead || (isBeside ? '' : gaps[format]);
    return at === 0 ? part.text : text + gap + part.text;
  }, '');
}

const TAG = /<(\/?)([a-z][\w-]*)(?:"[^"]*"|'[^']*'|[^'">])*>/gi;
const BLOCK =
  /^(address|article|blockquote|caption|colgroup|dd|div|dl|dt|figure|h[1-6]|hr|li|ol|p|pre|section|table|tbody|td|tfoot|th|thead|tr|ul)$/i;
const WITHOUT_END = /^(br|col|hr|img|input|source|wbr)$/i;

/** The blocks of sanitised HTML, and the lines of text between them. */
function blocksOf(html: string): Part[] {
  const parts: Part[] = [];
  let [start, depth, lead] = [0, 0, ''];
  const end = (at: number, isBlock = false) => {
    const text = html.slice(start, at);
    if (text.trim()) {
      parts.push({ text, lead, isBlock });
      lead = '';
    }
  };
  for (const { 0: tag, 1: isEnd, 2: name = '', index } of html.matchAll(TAG)) {
    const after = index + tag.length;
    if (depth === 0 && !isEnd && BLOCK.test(name)) {
      end(index);
      start = index;
    }
    if (!WITHOUT_END.test(name)) depth += isEnd ? -1 : 1;
    if (depth > 0) continue;
    if (/^br$/i.test(name)) {
      end(index);
      lead += tag;
      start = after;
    } else if (BLOCK.test(name)) {
      end(after, true);
      start = after;
    }
  }
  end(html.length);
  // What is not closed can only be kept as a whole.
  return depth === 0 ? parts : [{ text: html, lead: '' }];
}
