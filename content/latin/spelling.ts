/** The letters of a word as all editions spell it, but for v and j, and for æ and œ. */
export function latinLetters(word: string): string {
  return word
    .toLowerCase()
    .replaceAll('æ', 'ae')
    .replaceAll('œ', 'oe')
    .normalize('NFD')
    .replace(/[^a-z]/g, '')
    .replaceAll('j', 'i')
    .replaceAll('v', 'u');
}

/** What all editions of the Vulgate, and the dictionaries, spell alike. */
export function spellingKey(word: string): string {
  return latinLetters(word)
    .replace(/^co[lmr](?=[blmpr])/, 'con')
    .replace(/^i[lmr](?=[blmpr])/, 'in')
    .replace(/^a([cfglprst])(?=\1)/, 'ad')
    .replaceAll('y', 'i')
    .replaceAll('h', '')
    .replace(/[ao]e/g, 'e')
    .replace(/ci(?=[aeou])/g, 'ti')
    .replace(/([a-z])\1/g, '$1');
}

/** Without the marks of length and the digits of homonyms. A short y is a Cyrillic letter there. */
export function plainLetters(text: string): string {
  return text
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/(?<=[a-z])\d/g, '')
    .replaceAll('у', 'y');
}
