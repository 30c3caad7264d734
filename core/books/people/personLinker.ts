/**
 * Finds persons' names and signatures in a book. Every paragraph passes through here, so a form's
 * pattern is compiled, and run, only once its last word has been seen in a text.
 */

import type { PersonRecord } from '@contract/people';
import { addToGroup } from '../../groupBy';
import { CANDIDATE_WORD, isPartOfLongerName, lastWordOf, nameFormPattern } from './nameForms';
import { findSignature } from './signature';

/**
 * Offsets into the very text that was searched; `end` is just past the last character.
 */
export interface PersonMatch {
  start: number;
  end: number;
  id: string;
}

/**
 * The three methods share the forms and signers gathered for one book. The first two only report
 * places in a text; linkHTML puts spans around them.
 */
export interface PersonLinker {
  find(text: string): PersonMatch[];
  signature(text: string): PersonMatch | null;
  linkHTML(html: string): string;
}

/**
 * One object stands in the index under both spellings of its last word, so a pattern compiled by
 * matchesOf serves both.
 */
interface NameForm {
  id: string;
  form: string;
  pattern?: RegExp;
}

/**
 * Names stay plain in links, in footnote markers and popups, and in person spans. The last keeps
 * linkNames from putting a link inside a signature that has just been wrapped.
 */
const UNLINKED_ELEMENT =
  /^<a[\s>]|\sclass="(?:[^"]*\s)?(?:fn-popup|fn-marker|qm-person)(?:\s[^"]*)?"/i;

/** A book's subscribers are weavers and merchants who only share the names of its subjects. */
export function isSubscriberList(sectionTitle = ''): boolean {
  return /^(?:the |list of )?subscribers\b/i.test(sectionTitle);
}

/** `book` is a slug. */
export function buildPersonLinker(people: PersonRecord[], book?: string | null): PersonLinker {
  const forms = formsByLastWord(people, book);
  // Unlike formsByLastWord this does not look at `held`, so a held person can still sign. Without
  // a book the map is empty; if two persons share a key, the later one has it.
  const signers = new Map(
    people.flatMap(({ id, signatures = [] }) =>
      signatures
        .filter((entry) => book && entry.book === book)
        .map(({ key, end_ok }) => [key, { id, end_ok }] as const),
    ),
  );

  function find(text: string): PersonMatch[] {
    const words = text.match(CANDIDATE_WORD) ?? [];
    // The set keeps a form from being run twice when its last word occurs twice in the text.
    const candidates = new Set(words.flatMap((word) => forms.get(word) ?? []));
    const matches = [...candidates].flatMap((form) => matchesOf(form, text));
    const kept: PersonMatch[] = [];
    // The earliest match comes first, and of two with the same start the longer. One that begins
    // before the last kept match ends is dropped, so the kept matches never overlap, which
    // wrapping from the right relies on.
    for (const match of matches.sort((a, b) => a.start - b.start || b.end - a.end)) {
      if (match.start >= (kept.at(-1)?.end ?? 0)) kept.push(match);
    }
    return kept;
  }

  function signature(text: string): PersonMatch | null {
    const found = findSignature(text);
    const signer = found && signers.get(found.key);
    // Initials that merely follow a finished sentence are weak evidence, so they count only for a
    // signer with end_ok.
    if (!found || !signer || (found.kind === 'end' && !signer.end_ok)) return null;
    return { start: found.start, end: found.end, id: signer.id };
  }

  function linkHTML(html: string): string {
    // Signatures come first, since the search for names then passes over the new span.
    const signed = signers.size > 0 ? linkSignature(html, signature) : html;
    return forms.size > 0 ? linkNames(signed, find) : signed;
  }

  return { find, signature, linkHTML };
}

function formsByLastWord(people: PersonRecord[], book?: string | null): Map<string, NameForm[]> {
  const index = new Map<string, NameForm[]>();
  for (const { id, held, forms = [], scoped_forms = [], namesakes_in } of people) {
    // A namesake in this book makes the name ambiguous, so none of the person's forms are used
    // there. Without a book this check is skipped and scoped forms are left out.
    if (held || (book && namesakes_in?.includes(book))) continue;
    const scoped = scoped_forms.filter(({ books }) => book && books.includes(book));
    for (const form of [...forms, ...scoped.map((entry) => entry.form)]) {
      const [entry, word] = [{ id, form }, lastWordOf(form)];
      // Text in capitals is looked up by its own words, so "Doe" is filed under "DOE" too.
      for (const key of new Set([word, word.toUpperCase()])) {
        addToGroup(index, key, entry);
      }
    }
  }
  return index;
}

function matchesOf(entry: NameForm, text: string): PersonMatch[] {
  entry.pattern ??= nameFormPattern(entry.form);
  return [...text.matchAll(entry.pattern)]
    .map(({ 0: name, index }) => ({ start: index, end: index + name.length, id: entry.id }))
    .filter(({ start, end }) => !isPartOfLongerName(text, start, end));
}

/** Text at the even indexes, tags at the odd ones. */
const splitAtTags = (html: string) => html.split(/(<[^>]*>)/);

function linkSignature(html: string, signature: PersonLinker['signature']): string {
  const parts = splitAtTags(html);
  // The tags are left out, so that in "John Doe.—<i>A. B.</i>" the dash before the tag still
  // counts.
  const texts = parts.filter((_, index) => index % 2 === 0);
  const last = texts.findLastIndex((text) => text.trim());
  const offset = texts.slice(0, last).join('').length;
  const found = signature(texts.join(''));
  // Initials that begin in an earlier piece of text, as in "A. <i>B.</i>", would need a span
  // across a tag and stay plain.
  if (!found || found.start < offset) return html;
  const match = { ...found, start: found.start - offset, end: found.end - offset };
  // Text number n stands at index 2n of the parts, with the tags between.
  parts[2 * last] = wrap(texts[last] as string, match, true);
  return parts.join('');
}

function linkNames(html: string, find: PersonLinker['find']): string {
  /** For each open element, whether names stay plain in it. */
  const open: boolean[] = [];
  const linked = splitAtTags(html).map((part, index) => {
    if (index % 2 === 0) {
      if (open.includes(true)) return part;
      // Wrapping from the last match back keeps the offsets of the earlier ones valid. Each piece
      // between tags is searched alone, so "John <i>Doe</i>" is not found.
      return find(part).reduceRight((text, match) => wrap(text, match), part);
    }
    if (part.startsWith('</')) open.pop();
    else if (opensElement(part)) open.push(UNLINKED_ELEMENT.test(part));
    return part;
  });
  return linked.join('');
}

/**
 * A <br> or <wbr> has no end tag; if it were pushed, the next end tag would pop the wrong element.
 */
const opensElement = (tag: string) => /^<(?!w?br\b)[a-z]/i.test(tag) && !tag.endsWith('/>');

function wrap(text: string, { start, end, id }: PersonMatch, isSigned = false): string {
  const [signed, title] = isSigned ? [' qm-signed', ' title="Signed"'] : ['', ''];
  // The id goes into a quoted attribute, so a quote in it is written as &#34;.
  const person = id.replace(/[&"<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);
  const tag = `<span class="qm-person${signed}" data-person="${person}" role="button" tabindex="0"${title}>`;
  return `${text.slice(0, start)}${tag}${text.slice(start, end)}</span>${text.slice(end)}`;
}
