import { oneLine } from '@core/text/oneLine';
import { openScreen } from '@/kit/openScreen';
import type { QmBotSource } from '../messages';

const SNIPPET_WORDS = 40;

/** Opens the Bible at a verse, or a book at the passage; `hint` is what the answer quoted of it. */
export function openSource(source: QmBotSource | undefined, hint = ''): void {
  if (!source || source.kind === 'lexicon' || source.kind === 'usage') return;
  const { kind, ref, bookId, sectionIdx, pn, text = '' } = source;
  if (kind === 'verse' && ref) {
    const [, book, chapter, verse] = /^(.*\S)\s+(\d+):(\d+)$/.exec(ref.trim()) ?? [];
    if (!book) return;
    const data = { book, chapter: Number(chapter), verse: Number(verse) };
    openScreen('BIBLE TEXTS', data, 'otherPane');
  } else if (bookId) {
    const place = { sectionIdx, ...(pn !== undefined && { pn }) };
    const data = { openBookId: bookId, ...place, snippet: snippetOf(text, hint) };
    openScreen('LIBRARY', data, 'newTab');
  }
}

/** The passage's sentence that has the most words of the hint, or else the one in its middle. */
export function snippetOf(passage: string, hint = ''): string {
  const text = oneLine(passage.replaceAll('…', ' '));
  const sentences = (text.match(/[^.!?]+[.!?]*/g) ?? [])
    .map((sentence) => sentence.trim())
    .filter((sentence) => sentence.split(' ').length >= 4);
  const wanted = longWords(hint);
  let best = sentences[Math.floor(sentences.length / 2)] ?? text;
  let bestScore = 0;
  for (const sentence of sentences) {
    const words = new Set(longWords(sentence));
    const score = wanted.filter((word) => words.has(word)).length;
    if (score > bestScore) [best, bestScore] = [sentence, score];
  }
  return best.split(' ').slice(0, SNIPPET_WORDS).join(' ');
}

function longWords(text: string): string[] {
  return text.toLowerCase().match(/[a-z]{4,}/g) ?? [];
}
