/** Lets the language model write from what the library has. */
import { type AssistantSource, BY_MODEL, NOT_WHOLE } from '@contract/assistantService';
import { plainMarkdown } from '@core/text/plainMarkdown';
import type { FoundPassage } from '../search/judgePassages';
import { createAnswerChecker } from './check/checkAnswer';
import type { PrintedTexts } from './check/printedTexts';
import type { LanguageModel, Prompt } from './languageModel';
import { answerPrompt } from './prompts';
import { numbered, toSource } from './sources';

export type AnswerWriter = ReturnType<typeof createAnswerWriter>;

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

    /** Null when the model fails: the passages are an answer too. */
    async answerSearch(question: string, found: FoundPassage[], signal: AbortSignal) {
      const sources = numbered(found.slice(0, PASSAGES_READ).map(toSource));
      const prompt = answerPrompt([{ role: 'user', content: question }], sources, 'plainAnswer');
      const limit = AbortSignal.any([signal, AbortSignal.timeout(writeWithinMs)]);
      try {
        const written = await writeAnswer(
          model,
          { ...prompt, signal: limit },
          sources,
          texts,
          question,
        );
        return plainMarkdown(written) || null;
      } catch (error) {
        console.warn('[search-service] no written answer:', (error as Error).message);
        return null;
      }
    },
  };
}

/** What the model writes, checked. An answer that breaks off stays, and says so. */
export async function writeAnswer(
  model: LanguageModel,
  prompt: Prompt,
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question: string,
): Promise<string> {
  await texts.bible.load();
  const checker = createAnswerChecker(sources, texts, question);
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
