/** Lets the language model write from what the library has. */
import { type AssistantSource, BY_MODEL, NOT_WHOLE } from '@contract/assistantService';
import { plainMarkdown } from '@core/text/plainMarkdown';
import { Refused } from '../account/fields';
import type { FoundPassage } from '../search/judgePassages';
import type { AddSource } from './check/books/sourceNames';
import { createAnswerChecker } from './check/checkAnswer';
import type { PrintedTexts } from './check/printedTexts';
import type { LanguageModel, Prompt } from './languageModel';
import { answerPrompt } from './prompts';
import { numbered, toSource } from './sources';

export type AnswerWriter = ReturnType<typeof createAnswerWriter>;

interface SearchAnswer {
  /** Null when the model fails: the passages are an answer too. */
  answer: string | null;
  /** A sentence for the user. */
  whyNone?: string;
  /** What the answer quotes beside the passages that the model was given. */
  quoted: AssistantSource[];
}

const PASSAGES_READ = 8;
/** The page gives up after a minute. */
const WRITE_WITHIN_MS = 40_000;

export function createAnswerWriter(
  model: LanguageModel,
  texts: PrintedTexts,
  writeWithinMs = WRITE_WITHIN_MS,
) {
  return {
    isReady: model.isReady,
    /** Where nobody has set up a model, nobody waits for one. */
    whyNotReady: model.isSetUp ? `${model.whyNotReady}.` : undefined,

    async answerSearch(
      question: string,
      found: FoundPassage[],
      signal: AbortSignal,
    ): Promise<SearchAnswer> {
      const sources = numbered(found.slice(0, PASSAGES_READ).map(toSource));
      const given = sources.length;
      function addSource(source: Omit<AssistantSource, 'n'>): number {
        const known = sources.find((it) => it.bookId === source.bookId && it.pn === source.pn);
        return known?.n ?? sources.push({ ...source, n: sources.length + 1 });
      }
      const prompt = answerPrompt([{ role: 'user', content: question }], sources, 'plainAnswer');
      const limit = AbortSignal.any([signal, AbortSignal.timeout(writeWithinMs)]);
      try {
        const written = await writeAnswer(
          model,
          { ...prompt, signal: limit },
          sources,
          texts,
          question,
          addSource,
        );
        if (!written) throw new Refused(502, 'The language model has written nothing.');
        return { answer: plainMarkdown(written), quoted: sources.slice(given) };
      } catch (error) {
        console.warn('[search-service] no written answer:', (error as Error).message);
        return { answer: null, whyNone: whyOf(error as Error), quoted: [] };
      }
    },
  };
}

function whyOf(error: Error): string {
  if (error instanceof Refused) return error.message;
  return error.name === 'TimeoutError'
    ? 'The language model takes too long.'
    : 'The answer could not be written.';
}

/** What the model writes, checked. An answer that breaks off stays, and says so. */
export async function writeAnswer(
  model: LanguageModel,
  prompt: Prompt,
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question: string,
  addSource?: AddSource,
): Promise<string> {
  await texts.bible.load();
  const checker = createAnswerChecker(sources, texts, question, addSource);
  let text = '';
  try {
    for await (const piece of model.stream(prompt)) text += checker.add(piece);
  } catch (error) {
    text += checker.end(false);
    if (!text.trim()) throw error;
    console.warn('[search-service] an answer broke off:', (error as Error).message);
    return `${text.trim()}\n\n${NOT_WHOLE}\n\n${BY_MODEL}`;
  }
  text = (text + checker.end()).trim();
  return text && `${text}\n\n${BY_MODEL}`;
}
