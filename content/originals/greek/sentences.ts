import type { PlacedWord } from './places';
import type { TreeGroup } from './trees';

export type SyntaxPart = SyntaxWord | SyntaxGroup;

export interface SyntaxWord {
  /** Its index in the table of words. */
  word: number;
  role: string;
}

export interface SyntaxGroup {
  source: TreeGroup;
  role: string;
  parts: SyntaxPart[];
}

interface SyntaxClause extends SyntaxGroup {
  source: TreeGroup & { kind: 'cl' };
}

export const isGroup = (part: SyntaxPart): part is SyntaxGroup => 'parts' in part;
export const isClause = (part: SyntaxPart): part is SyntaxClause =>
  isGroup(part) && part.source.kind === 'cl';

const JOINING_WORDS = ['conj', 'det', 'ptcl', 'adv', 'intj'];

/** The syntax trees over the words of the table, in the order of the text. None leaves its chapter. */
export function readSentences(words: PlacedWord[]): SyntaxGroup[] {
  const sentences: SyntaxGroup[] = [];
  const groups = new Map<TreeGroup, SyntaxGroup>();

  function groupOf(source: TreeGroup): SyntaxGroup {
    const known = groups.get(source);
    if (known) return known;
    const group = { source, role: source.role, parts: [] };
    groups.set(source, group);
    (source.parent ? groupOf(source.parent).parts : sentences).push(group);
    return group;
  }

  for (const [index, { word }] of words.entries()) {
    const source = word.tree?.group ?? neighbouringClause(words, index);
    groupOf(source).parts.push({ word: index, role: word.tree?.role ?? '' });
  }

  const isJoining = ({ word }: SyntaxWord) =>
    JOINING_WORDS.includes(words[word]?.word.feats.pos ?? '');
  return sentences.map((sentence) => {
    moveJoiningWords(sentence, isJoining);
    const whole = withoutBareGroups(sentence);
    return isGroup(whole) ? whole : { ...sentence, parts: [whole] };
  });
}

/** The trees lack a few words of the text. */
function neighbouringClause(words: PlacedWord[], index: number): TreeGroup {
  const isNear = (word?: PlacedWord) =>
    word?.at.book === words[index]?.at.book && word?.at.chapter === words[index]?.at.chapter;
  for (let distance = 1; distance < words.length; distance++) {
    for (const near of [words[index - distance], words[index + distance]]) {
      let group = isNear(near) ? near?.word.tree?.group : undefined;
      while (group?.parent && group.kind !== 'cl') group = group.parent;
      if (group) return group;
    }
  }
  throw new Error(`${words[index]?.ref} has no sentence`);
}

/**
 * The trees put a conjunction, or the article of a participle, beside its clause. Here it is the
 * clause's own word, as a reader sees it.
 */
function moveJoiningWords(group: SyntaxGroup, isJoining: (word: SyntaxWord) => boolean): void {
  if (group.source.kind === '') {
    for (const part of [...group.parts]) {
      if (isGroup(part) || !isJoining(part)) continue;
      const index = group.parts.indexOf(part);
      const others = [...group.parts.slice(index + 1), ...group.parts.slice(0, index).reverse()];
      const clause = others.map(openedClause).find(Boolean);
      if (!clause) continue;
      group.parts.splice(index, 1);
      const next = clause.parts.findIndex((other) => firstWord(other) > part.word);
      clause.parts.splice(next < 0 ? clause.parts.length : next, 0, part);
    }
  }
  for (const part of group.parts) if (isGroup(part)) moveJoiningWords(part, isJoining);
}

/** The outermost clause that has words of its own. */
function openedClause(part: SyntaxPart): SyntaxGroup | undefined {
  let level = [part];
  while (level.length > 0) {
    const clause = level.find((one) => isClause(one) && !one.parts.every(isClause));
    if (clause) return clause as SyntaxGroup;
    level = level.flatMap((one) =>
      isGroup(one) && (isClause(one) || one.source.kind === '') ? one.parts : [],
    );
  }
  return undefined;
}

function firstWord(part: SyntaxPart): number {
  return isGroup(part) ? Math.min(...part.parts.map(firstWord)) : part.word;
}

/** A group around a single part says nothing but its role. */
function withoutBareGroups(group: SyntaxGroup): SyntaxPart {
  const parts = group.parts
    .filter((part) => !isGroup(part) || part.parts.length > 0)
    .map((part) => (isGroup(part) ? withoutBareGroups(part) : part));
  const [only] = parts;
  if (only && parts.length === 1 && !isClause(group)) {
    return { ...only, role: only.role || group.role };
  }
  return { ...group, parts };
}
