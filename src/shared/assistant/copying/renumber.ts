import type { QmBotSource } from '../messages';
import { sourceCitation } from './sourceCitation';

/** The text with its marks numbered in the order of the text, and under it the cited sources. */
export function renumberWithSources(text: string, sources: readonly QmBotSource[]): string {
  const cited = new Set<QmBotSource>();
  const renumbered = text.replace(/\[(\d+)\]/g, (mark, number) => {
    const source = sources.find(({ n }) => n === Number(number));
    if (!source) return mark;
    cited.add(source);
    return `[${[...cited].indexOf(source) + 1}]`;
  });
  const tidy = renumbered
    .replace(/[ \t]+\n/g, '\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
  return withSourceList(tidy, [...cited].map(sourceCitation));
}

export function withSourceList(text: string, lines: string[]): string {
  if (lines.length === 0) return text;
  return `${text}\n\nSources:\n${lines.map((line, i) => `${i + 1}. ${line}`).join('\n')}`;
}
