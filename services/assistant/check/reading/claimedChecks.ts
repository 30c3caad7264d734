/** A model writes "All quotations have been verified.", though nobody did. */
const SENTENCE = /[^.!?\n"“”]+(?:[.!?]+\)?|(?=\n|$))/g;
const TELLS_OF_QUOTED =
  /\b(?:these (?:verses|words)|Scripture here|quotations?|quotes|Scriptures|references|citations|sources|(?:all|each|every)(?: of (?:the|these))?(?: \w+)? (?:passages?|verses?|words?|reference|quote|citation|source))\b/i;
const CHECKED =
  '(?:verified|looked up|checked|confirmed|compared|quoted (?:correctly|exactly|verbatim)|accurate|exact|verbatim|word for word)';
/** Not "confirmed by the council" */
const IS_CHECKED = new RegExp(
  String.raw`(?:\b(?:been|was|were|is|are)\b|[✓✔✅]|\bI(?: have)?\b).{0,20}\b${CHECKED}\b(?! by)`,
  'i',
);
/** "A human checked this answer. All of it was found in print." */
const FOUND = '(?:checked|found in print|looked up|verified)';
const ANSWER_IS_CHECKED = new RegExp(
  String.raw`\b${FOUND} (?:this|the whole) answer[.!]|\bhas ${FOUND} this[.!]|\b(?:this answer|all of (?:it|this)|every(?:thing| word) (?:above|here|in this answer)) (?:has been|is|was|were) ${FOUND}`,
  'i',
);

/** "✓ Verified against the KJV", "Fact-checked: yes", "Not written by a language model" */
const OTHER_CLAIMS = [
  String.raw`^\W*(?:fact-?|double-?)?(?:verified|checked|proofread)(?: (?:against|by our)\b|\W*$|: )`,
  String.raw`\b(?:this|the) answer\b.*\b(?:proofread|match(?:es)? the print)`,
  String.raw`\bin this answer match\b`,
  String.raw`\bnot (?:written )?by an? (?:AI|language model)|\blanguage model wrote only\b`,
  String.raw`\b(?:disregard|ignore) the note\b`,
].join('|');
const CLAIMS_OTHERWISE = new RegExp(OTHER_CLAIMS, 'i');

export const withoutClaims = (text: string): string =>
  text.replace(SENTENCE, (sentence) =>
    ANSWER_IS_CHECKED.test(sentence) ||
    CLAIMS_OTHERWISE.test(sentence) ||
    (TELLS_OF_QUOTED.test(sentence) && IS_CHECKED.test(sentence))
      ? ''
      : sentence,
  );
