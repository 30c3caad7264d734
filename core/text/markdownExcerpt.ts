/** What Markdown writes around the words. An excerpt may hold only one end of a pair. */
const MARKS: [mark: RegExp, words: string][] = [
  [/^\s*(?:```|~~~|---|\*\*\*|___).*$/gm, ''],
  [/^[\s|:-]*\|[\s|:-]*$/gm, ''],
  [/^\s*(?:>\s*)*(?:[-*+]\s+)?(?:\[[ xX]\]\s+)?/gm, ''],
  [/(?<!\S)#{1,6}\s+/g, ''],
  [/!\[\[[^\]]*\]\]/g, ''],
  [/\[\[(?:[^\]|]*\|)?([^\]]*)\]\]/g, '$1'],
  [/!?\[([^\]]*)\]\([^)]*\)/g, '$1'],
  [/\[\^[^\]]*\]/g, ''],
  [/<\/?[a-z][^>]*>/gi, ' '],
  [/(?<!\\)(?:[*`]+(?=\S)|(?<=\S)[*`]+|~~|==)/g, ''],
  [/(?<![\p{L}\p{N}\\])_+(?=\S)|(?<=\S)_+(?![\p{L}\p{N}])/gu, ''],
  [/[^\S\n]*\|[^\S\n]*/g, ' '],
  [/\\([!-/:-@[-`{-~])/g, '$1'],
];

/** The words of a piece of Markdown, without its marks. Hashtags stay what they are. */
export function markdownExcerpt(markdown: string): string {
  return MARKS.reduce((text, [mark, words]) => text.replace(mark, words), markdown);
}
