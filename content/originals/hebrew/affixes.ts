/** A prefix or suffix: its usual meaning, and the English words by which a translation renders it. */
export interface Affix {
  meaning: string;
  renderings: RegExp;
}

const AND =
  /^(and|but|then|so|now|or|nor|yet|when|while|with|that|for|if|even|also|both|thus|therefore|however|because|since|as|after|meanwhile|moreover|indeed|though|although|instead|furthermore|until|rather|likewise)$/i;
const PREPOSITION =
  /^(in|into|on|onto|upon|at|by|to|toward|for|from|of|out|off|with|within|without|against|among|through|throughout|over|above|before|after|as|like|than|when|while|during|because|according|about|around|beside|besides|near|until|unto|under|between|away|inside|outside|regarding|concerning|belonging|just|so|along)$/i;
const THE = /^(the|this|that|these|those|O|a|an)$/i;

/** Prefixes by the letters that the text's lemmas give them. */
const PREFIXES: Record<string, Affix> = {
  b: { meaning: 'in', renderings: PREPOSITION },
  c: { meaning: 'and', renderings: AND },
  d: { meaning: 'the', renderings: THE },
  i: {
    meaning: '(question)',
    renderings: /^(is|are|was|were|do|does|did|will|have|has|had|can|am|shall|should|would)$/i,
  },
  k: { meaning: 'like', renderings: PREPOSITION },
  l: { meaning: 'to', renderings: PREPOSITION },
  m: { meaning: 'from', renderings: PREPOSITION },
  s: { meaning: 'that', renderings: /^(that|who|whom|which|what|when|because|for)$/i },
};

/** By person, gender and number: the pronoun before a noun, and after any other word. */
const SUFFIXES: Record<string, [owner: string, object: string, renderings: RegExp]> = {
  '1s': ['my', 'me', /^(my|mine|me|I|myself)$/i],
  '1p': ['our', 'us', /^(our|ours|us|we|ourselves)$/i],
  '2': ['your', 'you', /^(your|yours|you|yourself|yourselves)$/i],
  '3ms': ['his', 'him', /^(his|him|he|himself|its|it|itself|their|them|they)$/i],
  '3fs': ['her', 'her', /^(her|hers|she|herself|its|it|itself|their|them|they)$/i],
  '3p': ['their', 'them', /^(their|theirs|them|they|themselves|his|him|it|its)$/i],
};

const NO_MEANING: Affix = { meaning: '', renderings: /^$/ };

export function prefixOf(letter: string): Affix {
  return PREFIXES[letter] ?? NO_MEANING;
}

const POSSESSIVE = /^(my|your|his|her|its|our|their)$/i;
const OBJECT = /^(me|you|him|her|it|us|them)$/i;

/** "His shade", for the "their shade" that English has of a people, whom Hebrew calls "he". */
export function ownPronoun(english: string, code: string, isOwner: boolean): string {
  const { meaning } = suffixOf(code, isOwner);
  const isOwn =
    english.toLowerCase() === meaning || (/^Sp3.s/.test(code) && /^its?$/i.test(english));
  if (isOwn || !meaning || !(isOwner ? POSSESSIVE : OBJECT).test(english)) return english;
  return !isOwner && /^Sp3.s/.test(code) ? `${meaning}, it` : meaning;
}

export function isPronoun(english: string): boolean {
  return Object.values(SUFFIXES).some(([, , renderings]) => renderings.test(english));
}

/** `code` is "Sp3ms", or "Td" for the Aramaic article. Other endings have no English of their own. */
export function suffixOf(code: string, isOwner: boolean): Affix {
  if (code === 'Td') return PREFIXES.d ?? NO_MEANING;
  const [person = '', gender, number] = code.startsWith('Sp') ? code.slice(2) : '';
  const found = SUFFIXES[person] ?? SUFFIXES[person + number] ?? SUFFIXES[person + gender + number];
  if (!found) return NO_MEANING;
  const [owner, object, renderings] = found;
  return { meaning: isOwner ? owner : object, renderings };
}
