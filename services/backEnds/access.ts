/**
 * Who may ask what. A token that a request names is checked in any case.
 *
 * - `anybody`: the library's books are free to all, and a ticket opens its own answer.
 * - `model`: has the language model write. The page names no token here, so that only the service on
 *   its own machine lets anybody in.
 * - `member`: takes a token.
 */
type Access = 'anybody' | 'model' | 'member';

export const BACK_END_ACCESS: Record<string, Access> = {
  'GET /': 'anybody',
  'POST /search-v2': 'anybody',
  'POST /quick-search': 'anybody',
  'GET /stats': 'anybody',
  'GET /books': 'anybody',
  'GET /ai/ask/poll': 'anybody',
  'POST /bible-llm': 'model',
  'POST /sermon/develop': 'model',
  'GET /search': 'member',
  'POST /ai/ask/start': 'member',
  'POST /ai/translate': 'member',
  'POST /ai/margin-scan': 'member',
};
