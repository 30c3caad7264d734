import type { VerseRef } from '../../formats/bible';
import { isHidden } from '../bsb/originals';
import type { EtcbcWord } from './etcbc';
import type { HebrewWord } from './words';

/** A morpheme by its word's index in the table and its own place in the word. */
export interface Part {
  word: number;
  morpheme: number;
}

export interface Phrase {
  /** What the database says of all its words. */
  tags: EtcbcWord;
  parts: Part[];
}

export interface Clause {
  tags: EtcbcWord;
  sentence: number;
  phrases: Phrase[];
}

/** "was | empty" is one predicate, so complements do not count. */
const PREDICATE = /^(Pred|Pre[OS]|PtcO|NCo[pS]|Exst|ExsS)$/;
const MAIN = 'NA';

/**
 * The database has no limits of phrases, clauses and sentences, only what the words of each have in
 * common. A clause begins where that changes, at a conjunction and at a second predicate; a sentence
 * begins with each clause that depends on no other.
 */
export function readClauses(words: HebrewWord[]): Clause[] {
  const clauses: Clause[] = [];
  let main: Clause | undefined;
  let clause: Clause | undefined;
  let last: EtcbcWord | undefined;
  for (const { part, tags, isNewVerse, isNewChapter } of taggedParts(words)) {
    const startsVerse = isNewVerse && part.morpheme === 0;
    const isNew = !clause || startsVerse || startsClause(tags, last, clause);
    if (isNew && main && main !== clause && !isNewVerse && resumes(tags, main)) clause = main;
    else if (isNew) {
      const isMain = tags.clauseRelation === MAIN || isNewChapter;
      const sentence = (main?.sentence ?? -1) + (isMain ? 1 : 0);
      clause = { tags, sentence, phrases: [] };
      clauses.push(clause);
      if (isMain) main = clause;
    }
    const phrase = clause?.phrases.at(-1);
    if (phrase && !isNew && isSamePhrase(tags, phrase.tags)) phrase.parts.push(part);
    else clause?.phrases.push({ tags, parts: [part] });
    last = tags;
  }
  return clauses;
}

interface TaggedPart {
  part: Part;
  tags: EtcbcWord;
  /** Its word is the first of a verse. */
  isNewVerse: boolean;
  isNewChapter: boolean;
}

/** A word that is read without being written belongs to its neighbour. */
function* taggedParts(words: HebrewWord[]): Generator<TaggedPart> {
  let tags: EtcbcWord | undefined;
  let before: VerseRef | undefined;
  for (const [word, { word: printed, morphemes, at }] of words.entries()) {
    if (isHidden(printed)) continue;
    const isNewChapter = at.chapter !== before?.chapter || at.book !== before.book;
    const isNewVerse = isNewChapter || at.verse !== before?.verse;
    before = at;
    for (const [morpheme, { tagged }] of morphemes.entries()) {
      tags = tagged ?? tags;
      if (tags) yield { part: { word, morpheme }, tags, isNewVerse, isNewChapter };
    }
  }
}

function startsClause(tags: EtcbcWord, last: EtcbcWord | undefined, clause: Clause): boolean {
  if (tags === last) return false;
  const { clauseTextType, clauseType, clauseRelation } = clause.tags;
  const isSameClause =
    tags.clauseTextType === clauseTextType &&
    tags.clauseType === clauseType &&
    tags.clauseRelation === clauseRelation;
  if (!isSameClause) return true;
  if (last && isSamePhrase(tags, last)) return false;
  return tags.phraseType === 'CP' || (leadsPredicate(tags) && hasPredicate(clause));
}

/** "The man | who came | went home": the third part goes on with the first clause. */
function resumes(tags: EtcbcWord, main: Clause): boolean {
  return (
    tags.clauseRelation === MAIN &&
    tags.clauseType === main.tags.clauseType &&
    tags.clauseTextType === main.tags.clauseTextType &&
    tags.phraseType !== 'CP' &&
    !(leadsPredicate(tags) && hasPredicate(main))
  );
}

function isSamePhrase(a: EtcbcWord, b: EtcbcWord): boolean {
  return a.phraseFunction === b.phraseFunction && a.phraseType === b.phraseType;
}

/** "Not" stands before the verb that it denies. */
function leadsPredicate(tags: EtcbcWord): boolean {
  return isPredicate(tags) || tags.phraseFunction === 'Nega';
}

function isPredicate({ phraseFunction }: EtcbcWord): boolean {
  return PREDICATE.test(phraseFunction);
}

function hasPredicate({ phrases }: Clause): boolean {
  return phrases.some(({ tags }) => isPredicate(tags));
}
