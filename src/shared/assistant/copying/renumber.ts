import { plainWords } from '@core/text/plainWords';
import { lastQuotation } from '../answer/answerBlocks';
import type { QmBotSource } from '../messages';
import { sourceCitation } from './sourceCitation';

/** The text with its marks numbered in the order of the text, and under it the cited sources. */
export function renumberWithSources(text: string, sources: readonly QmBotSource[]): string {
  const cited = new Set<QmBotSource>();
  const quotedOtherwise = new Set<QmBotSource>();
  const renumbered = text.replace(/\[(\d+)\]/g, (mark, number, at) => {
    const source = sources.find(({ n }) => n === Number(number));
    if (!source) return mark;
    cited.add(source);
    if (!hasWordsBefore(source, text.slice(0, at))) quotedOtherwise.add(source);
    return `[${[...cited].indexOf(source) + 1}]`;
  });
  const tidy = renumbered
    .replace(/[ \t]+\n/g, '\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
  const lines = [...cited].map((source) => {
    const isOfVersion = source.kind === 'verse' && !quotedOtherwise.has(source);
    return sourceCitation(source) + (isOfVersion ? ' (KJV)' : '');
  });
  return withSourceList(tidy, lines);
}

/** The source of a verse is the King James Version, but an answer may quote it from another. */
function hasWordsBefore({ text = '' }: QmBotSource, before: string): boolean {
  const paragraph = before.split('\n').at(-1) ?? '';
  const quoted = lastQuotation(paragraph) || paragraph.replace(/\[\d+\]/g, '');
  return quoted.split(/…|\.{3}/).every((part) => plainWords(text).includes(plainWords(part)));
}

export function withSourceList(text: string, lines: string[]): string {
  if (lines.length === 0) return text;
  return `${text}\n\nSources:\n${lines.map((line, i) => `${i + 1}. ${line}`).join('\n')}`;
}
