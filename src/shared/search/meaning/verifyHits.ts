/*
 * Has a model pick, from the first hits of a search, those that answer the question. The hits go
 * out as a numbered list, and the numbers that come back select among the same hits. An error or
 * an empty choice gives back the full list, so this step can narrow a result but not empty it.
 */
import type { BibleSearchResult } from '@contract/bibleSearch';
import { messageOf } from '@/utils/errorReports';
import { askModelServer, CHAT_MODEL } from './models';

const SYSTEM = `You help with Bible study by checking search results.
You get a question and a numbered list of verses. Name the numbers of those verses only that truly
answer the question or satisfy it directly. Reject a verse that merely shares words with it but is
about another subject, person or situation. Be strict about what the question lays down: who speaks,
who is spoken to, and what is done.
Answer in JSON only, in the form {"keep": [numbers]}, without any other text.`;

const TIMEOUT_MS = 20_000;
const CANDIDATES = 40;

/** The hits that a model finds to answer the question; all of them when it finds none, or fails. */
export async function verifyHits(
  question: string,
  hits: BibleSearchResult[],
  verifyN = CANDIDATES,
): Promise<BibleSearchResult[]> {
  // Hits beyond this slice are not shown to the model, and they drop out as soon as it keeps any:
  // of 100 hits at most 40 remain by default.
  const candidates = hits.slice(0, verifyN);
  if (candidates.length === 0) return hits;
  try {
    const chosen = await askWhichToKeep(question, candidates);
    // The prompt numbers the verses from 1, so a reply of [1, 3] keeps positions 0 and 2. The
    // order of the hits stays, whatever order the model names them in.
    const kept = candidates.filter((_, at) => chosen.has(at + 1));
    if (kept.length > 0) return kept.map((hit) => ({ ...hit, aiVerified: true }));
    console.info('[BibleSearch][verify] filter kept 0 — returning unfiltered (fail-open)');
  } catch (error) {
    const message = '[BibleSearch][verify] verification failed, returning unfiltered (fail-open):';
    console.warn(message, messageOf(error));
  }
  return hits;
}

async function askWhichToKeep(question: string, candidates: BibleSearchResult[]) {
  const lines = candidates.map(({ ref, text }, at) => `${at + 1}. ${ref} — ${text}`);
  const request = 'Answer in JSON as {"keep":[...]}, with the numbers of the verses that fit.';
  const prompt = [`Question: ${question}`, ['Candidates:', ...lines].join('\n'), request];
  const { response = '' } = await askModelServer<{ response?: string }>(
    '/api/generate',
    {
      model: CHAT_MODEL,
      system: SYSTEM,
      prompt: prompt.join('\n\n'),
      stream: false,
      format: 'json',
      options: { temperature: 0.1, num_predict: 256 },
    },
    TIMEOUT_MS,
  );
  // An empty or broken reply throws here, and verifyHits catches it.
  const { keep } = JSON.parse(response.trim());
  if (!Array.isArray(keep)) throw new Error('no keep array in response');
  // This takes "3" as well as 3. Anything unreadable becomes NaN, which equals no position and so
  // selects nothing.
  return new Set(keep.map((number) => Number.parseInt(number, 10)));
}
