/**
 * The search of the library and the assistant. Both run in a thread of their own, beside the account
 * service, which takes their requests and checks who asks.
 */
import type { Fields } from '../account/fields';
import { createAnswerWriter } from '../assistant/answerWriter';
import { assistantRoutes } from '../assistant/assistantRoutes';
import { openLanguageModel } from '../assistant/languageModel';
import type { ModelSettings } from '../assistant/modelSettings';
import { followBible } from '../content/followBible';
import { followOtherTexts } from '../content/followOtherTexts';
import { followPeople } from '../content/followPeople';
import { openLibrarySearch } from '../search/searchLibrary';
import { searchRoutes } from '../search/searchRoutes';

export interface BackEndOptions {
  contentFolder: string;
  model?: ModelSettings;
  /** How long the model may be silent. */
  silentForMs?: number;
}

export interface Caller {
  /** The id of the account whose token was named. */
  account?: string;
  /** Whether this caller may have the language model write. */
  mayUseModel: boolean;
  /** Aborted when the caller has gone. */
  signal: AbortSignal;
}

export type BackEndRoutes = Record<
  string,
  (fields: Fields, caller: Caller) => object | Promise<object>
>;

export interface BackEnds {
  /** The name is one of `BACK_END_ACCESS`. Throws a `Refused` when the request is turned down. */
  handle(name: string, fields: Fields, caller: Caller): Promise<object>;
  stop(): void;
}

export function createBackEnds(options: BackEndOptions): BackEnds {
  const { contentFolder, model: settings, silentForMs } = options;
  const library = openLibrarySearch(contentFolder);
  const model = openLanguageModel(settings, silentForMs);
  const bible = followBible(contentFolder);
  const texts = {
    bible,
    library,
    readPeople: followPeople(contentFolder),
    ...followOtherTexts(contentFolder),
  };
  const routes: BackEndRoutes = {
    ...searchRoutes(library, createAnswerWriter(model, texts), bible),
    ...assistantRoutes(library, model, texts),
  };
  return {
    handle: async (name, fields, caller) => routes[name]?.(fields, caller) ?? {},
    stop() {},
  };
}
