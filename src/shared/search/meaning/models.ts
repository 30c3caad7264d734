/** The language models of this machine, and the one behind the search service. */
import { messageOf } from '@/utils/errorReports';

export const CHAT_MODEL = 'qwen2.5:7b';

const DEFAULT_MODEL_SERVER = 'http://127.0.0.1:11434';
const AVAILABLE_WITHIN_MS = 2000;
const SERVICE_TIMEOUT_MS = 20_000;

const modelServer = () =>
  globalThis.quillmeridianHost?.settings.modelServer || DEFAULT_MODEL_SERVER;

/** Whether a model server runs on this machine. */
export function checkOllamaAvailable(): Promise<boolean> {
  const signal = AbortSignal.timeout(AVAILABLE_WITHIN_MS);
  return fetch(`${modelServer()}/api/tags`, { signal }).then(
    ({ ok }) => ok,
    () => false,
  );
}

/** Fails on any reply that is not a success, and after the timeout when there is one. */
export async function askModelServer<Reply>(
  path: '/api/chat' | '/api/generate' | '/api/embeddings',
  body: object,
  timeoutMs?: number,
): Promise<Reply> {
  const response = await postJSON(`${modelServer()}${path}`, body, timeoutMs);
  if (!response.ok) throw new Error(`Ollama HTTP ${response.status}`);
  return response.json();
}

/** What a model says to the prompt; null when no service is set up, and on any failure. */
export async function askSearchService(
  system: string,
  prompt: string,
  maxTokens = 256,
): Promise<string | null> {
  const service = globalThis.quillmeridianHost?.settings.searchService;
  if (!service) return null;
  try {
    const body = { system, prompt, max_tokens: maxTokens };
    const reply = await postJSON(`${service}/bible-llm`, body, SERVICE_TIMEOUT_MS);
    const { success, response } = reply.ok ? await reply.json() : {};
    if (success !== true || typeof response !== 'string') return null;
    return withoutFence(response) || null;
  } catch (error) {
    console.warn('[BibleSearch][cloud] _cloudLLM failed:', messageOf(error));
    return null;
  }
}

function postJSON(address: string, body: object, timeoutMs?: number): Promise<Response> {
  return fetch(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
    signal: timeoutMs ? AbortSignal.timeout(timeoutMs) : undefined,
  });
}

/** Models like to put their JSON into a code block. */
function withoutFence(text: string): string {
  return text
    .trim()
    .replace(/^```(?:json)?\s*/i, '')
    .replace(/```$/, '')
    .trim();
}
