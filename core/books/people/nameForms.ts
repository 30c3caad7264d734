/** How a form of a name is matched, and when a match is only a part of another name. */

const wordSet = (words: string) => new Set(words.split(/\s+/));

/** Capitalised words that may stand before a name without being a part of it. */
const HONORIFIC_WORDS = wordSet(`Bro Brother Brethren Bros Elder Eld Elders Dr Doctor Mr Mrs Miss
  Sister Sis Pres President Prof Professor Rev Father Mother Uncle Aunt Judge Gen General Col Capt
  Major Gov Hon Sir Dear By To From With And Or Of The In On At As For Said Says Wrote Writes Read
  See Ask Let When If But So Yet Our Your His Her Their`);
/**
 * Compared exactly with the word in capitals that follows a name. Such a word does not carry the
 * name on, so "JOHN DOE AND SONS" still yields JOHN DOE.
 */
const CAPS_STOP_WORDS = wordSet(`AND OR OF THE A AN IN ON AT TO BY FOR WITH FROM AS IS WAS ARE WERE
  HAS HAD HAVE BE BEEN SAYS SAID WRITES WROTE WILL SHALL MAY CAN DID DOES ALSO WHO WHICH THAT THIS
  EDITOR EDITORS`);
const INSTITUTION_WORDS = wordSet(`COLLEGE UNIVERSITY SCHOOL INSTITUTE ACADEMY SEMINARY CHURCH
  CHAPEL HALL STREET AVENUE ROAD COUNTY FUND LECTURES LECTURESHIP MEMORIAL HOME HOSPITAL COMPANY`);

/** A word by which a form is looked up: capitalised, or in capitals. */
export const CANDIDATE_WORD =
  /(?:Ma?c|[OM]['’]|[dD]['’])?\p{Lu}\p{Ll}+(?:-\p{Lu}\p{Ll}+)?|\p{Lu}[\p{Lu}'’-]+\p{Lu}/gu;
const SUFFIX = /,?\s+([js]r)\.?$/i;
const INITIALS = /^(?:[A-Z]\.)+$/;
const LOOK_BEHIND = 24;
const LOOK_AHEAD = 80;

/** Of "Leo X" it is "Leo". */
export function lastWordOf(form: string): string {
  // The suffix goes first, or "Ben Roe, Jr." would be filed under "Jr" and not under "Roe". A form
  // with no such word is its own key.
  return form.replace(SUFFIX, '').match(CANDIDATE_WORD)?.at(-1) ?? form;
}

/** Finds the form as it is written, or in capitals. */
export function nameFormPattern(form: string): RegExp {
  const spellings = [...new Set([form, form.toUpperCase()])].map(patternSource);
  // \b knows only ASCII letters and would miss the end of "Duché", hence the lookarounds. matchAll
  // needs the g flag.
  return new RegExp(`(?<![\\p{L}\\d_])(?:${spellings.join('|')})(?![\\p{L}\\d_])`, 'gu');
}

function patternSource(form: string): string {
  // "J. W. Doe" is first closed up to "J.W. Doe", then becomes J\.\s?W\.\sDoe. One blank between
  // initials is optional, two are not matched.
  const name = form
    .replace(SUFFIX, '')
    .trim()
    .replace(/(?<=(?:^|\s)(?:[A-Z]\.)+)\s+(?=(?:[A-Z]\.)+(?:\s|$))/g, '')
    .split(/\s+/)
    .map((word) =>
      INITIALS.test(word)
        ? word.replace(/\.(?!$)/g, '\\.\\s?').replace(/\.$/, '\\.')
        : word.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'),
    )
    .join('\\s');
  const letter = SUFFIX.exec(form)?.[1]?.charAt(0).toUpperCase();
  // A form with a suffix never matches without it: "Ben Roe, Jr." takes "Ben Roe jr." but not "Ben
  // Roe".
  return letter ? `${name},?\\s+(?:${letter}[rR]|${letter.toLowerCase()}r)\\.?` : name;
}

export function isPartOfLongerName(text: string, start: number, end: number): boolean {
  const name = text.slice(start, end);
  const before = text.slice(Math.max(0, start - LOOK_BEHIND), start);
  // Only a name that begins with an initial is checked backwards: "W. Roe" is a part of "John W.
  // Roe", but not of "Brother W. Roe".
  if (/^[A-Z]\./.test(name) && endsInNameWord(before)) return true;

  const after = text.slice(end, end + LOOK_AHEAD);
  if (!SUFFIX.test(name) && /^,?\s+[js]r\b/i.test(after)) return true;
  // Initials are taken out first, since "A. B." alone does not show that the text runs in
  // capitals.
  const isCapitals = name === name.toUpperCase() && /\p{L}/u.test(name.replace(/\b[A-Z]\./g, ''));
  if (isCapitals && goesOnInCapitals(after, end + LOOK_AHEAD >= text.length)) return true;
  // Any capitalised word right after the name rejects it, even a verb, as in "J. W. Doe Said so".
  return /^\s+(?:[A-Z]\.\s?)*[A-Z][a-z]/.test(after);
}

function endsInNameWord(before: string): boolean {
  const word = /(\S+)\s?$/.exec(before)?.[1] ?? '';
  if (INITIALS.test(word)) return true;
  // "BROTHER" is looked up as "Brother", the form in the list.
  const asListed = word.charAt(0) + word.slice(1).toLowerCase();
  return /^\p{Lu}\p{L}+$/u.test(word) && !HONORIFIC_WORDS.has(asListed);
}

function goesOnInCapitals(after: string, reachesEnd: boolean): boolean {
  const [, word, next] = /^\s+(?:[A-Z]\.\s?)*([A-Z][A-Z'’-]+)\s*(.?)/.exec(after) ?? [];
  if (!word || CAPS_STOP_WORDS.has(word)) return false;
  // "COLLEGE" is enough by itself. Another word, such as SMITH, must be closed by a mark or by the
  // end of the text, else it may just begin a phrase in capitals.
  return INSTITUTION_WORDS.has(word) || (next ? ',.;:)'.includes(next) : reachesEnd);
}
