import { findScriptureRefs } from '../findScriptureRefs';
import { findDouayRefs } from '../oldPrints/findDouayRefs';
import { findOldPrintRefs } from '../oldPrints/findOldPrintRefs';
import { parseScriptureRef, type ScriptureRef } from '../scriptureRef';
import { findAbbottSmithRefs, findLsjRefs, type LexiconFindOptions } from './greekLexicons';
import { findUbsHebrewRefs } from './hebrewLexicons';

/** Lexicons and old prints cite in abbreviations and numberings of their own. */
export type RefScheme = 'abbott-smith' | 'lsj' | 'ubs-hebrew' | 'old-print' | 'douay';

export function refSchemeForSource(sourceId: string | null | undefined): RefScheme | null {
  const id = sourceId ?? '';
  if (/^abbott(?:-smith(?:-lexicon)?)?$/.test(id)) return 'abbott-smith';
  if (/^ubs-(?:dictionary-biblical-)?hebrew$/.test(id)) return 'ubs-hebrew';
  return /^lsj(?:-greek-english-lexicon-vol-\d)?$/.test(id) ? 'lsj' : null;
}

interface SchemeFindOptions extends LexiconFindOptions {
  /** For references that the text has misprinted: "Matthew 18:16" by "Matthew 15:16". */
  placesMeant?: Record<string, string>;
}

/** The references of a text of this scheme, in English numbering; without a scheme, those of prose. */
export function findSchemeRefs(
  text: string,
  scheme: RefScheme | null | undefined,
  { placesMeant = {}, ...options }: SchemeFindOptions,
): ScriptureRef[] {
  return findPrintedRefs(text, scheme, options).map((ref) => {
    const formatted = placesMeant[ref.formatted];
    return formatted ? { ...ref, ...parseScriptureRef(formatted), formatted } : ref;
  });
}

function findPrintedRefs(
  text: string,
  scheme: RefScheme | null | undefined,
  options: LexiconFindOptions,
): ScriptureRef[] {
  switch (scheme) {
    case 'abbott-smith':
      return findAbbottSmithRefs(text, options);
    case 'lsj':
      return findLsjRefs(text, options);
    case 'ubs-hebrew':
      return findUbsHebrewRefs(text, options);
    case 'old-print':
      return findOldPrintRefs(text, options);
    case 'douay':
      return findDouayRefs(text, options);
    default:
      return findScriptureRefs(text, options);
  }
}
