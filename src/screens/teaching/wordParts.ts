/** A word of a verse and the punctuation around it: "(Abraham's," gives "(", "Abraham's" and ",". */
export function wordParts(text: string): { before: string; word: string; after: string } {
  const [before = ''] = text.match(/^[^\p{L}\p{N}]*/u) ?? [];
  const rest = text.slice(before.length);
  const [after = ''] = rest.match(/[^\p{L}\p{N}]*$/u) ?? [];
  return { before, word: rest.slice(0, rest.length - after.length), after };
}
