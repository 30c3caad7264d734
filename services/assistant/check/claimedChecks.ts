/** A model writes "All quotations have been verified.", though nobody did. */

const QUOTED = [
  'quotations?|quotes|references|citations|sources',
  String.raw`(?:all|each|every)(?: of (?:the|these))?(?: \w+)? (?:passages?|verses?|words?|reference|quote|citation|source)`,
].join('|');
const CHECKED = '(?:verified|looked up|checked|confirmed|compared|accurate|exact|word for word)';
const CLAIM = new RegExp(
  [
    String.raw`(?:Note(?: to the writer)?: )?[^.!?\n]*`,
    // "Every verse was checked", "✔ Every verse is word for word", but not "confirmed by the council"
    String.raw`(?:\b(?:${QUOTED})\b[^.!?\n]*(?:\b(?:been|was|were|is|are)\b|[✓✔✅])[^.!?\n]{0,20}\b${CHECKED}\b(?! by)`,
    String.raw`|\bI (?:have )?(?:verified|checked|confirmed|looked up)\b)[^.!?\n]*[.!?]`,
  ].join(''),
  'gi',
);

export const withoutClaims = (text: string): string => text.replace(CLAIM, '');
