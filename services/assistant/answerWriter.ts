/** Lets the language model write from what the library has. */
import type { AssistantSource } from '@contract/assistantService';
import { plainMarkdown } from '@core/text/plainMarkdown';
import type { FoundPassage } from '../search/searchLibrary';
import { cleanWhole } from './cleanAnswer';
import type { LanguageModel } from './languageModel';
import { answerPrompt } from './prompts';
import { toSource } from './sources';

export type AnswerWriter = ReturnType<typeof createAnswerWriter>;

const PASSAGES_READ = 8;
/** The page waits for its passages meanwhile, and gives up after a minute. */
const WRITE_WITHIN_MS = 40_000;

export function createAnswerWriter(model: LanguageModel, writeWithinMs = WRITE_WITHIN_MS) {
  return {
    /** Null without a model, and when it fails: the passages are an answer too. */
    async answerSearch(question: string, found: FoundPassage[], signal: AbortSignal) {
      if (found.length === 0 || !(await model.isReady())) return null;
      const sources = numbered(found.slice(0, PASSAGES_READ).map(toSource));
      const prompt = answerPrompt([{ role: 'user', content: question }], sources, 'plainAnswer');
      const limit = AbortSignal.any([signal, AbortSignal.timeout(writeWithinMs)]);
      try {
        const written = await model.write({ ...prompt, signal: limit });
        return plainMarkdown(cleanWhole(written, sources.length)) || null;
      } catch (error) {
        console.warn('[search-service] no written answer:', (error as Error).message);
        return null;
      }
    },
  };
}

export function numbered(sources: Omit<AssistantSource, 'n'>[]): AssistantSource[] {
  return sources.map((source, i) => ({ n: i + 1, ...source }));
}
