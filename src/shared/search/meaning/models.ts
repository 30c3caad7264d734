/** The language models of this machine, and the one behind the search service. */
import { MODEL_SERVER, type ModelRequest, type ModelServerPath } from '@contract/modelServer';
import { messageOf } from '@/utils/errorReports';
import { askSearchService } from '../backend/searchService';

export const CHAT_MODEL = 'qwen2.5:7b';

const AVAILABLE_WITHIN_MS = 2000;
const SERVICE_TIMEOUT_MS = 20_000;

/** Whether a model server runs on this machine. */
export function checkOllamaAvailable(): Promise<boolean> {
  return sendToModelServer({ path: '/api/tags', timeout: AVAILABLE_WITHIN_MS }).then(
    ({ ok }) => ok,
    // Ignored: few machines have one.
    () => false,
  );
}

/** Fails on any reply that is not a success, and after the timeout when there is one. */
export async function askModelServer<Reply>(
  path: ModelServerPath,
  body: object,
  timeout?: number,
): Promise<Reply> {
  const response = await sendToModelServer({ path, body: JSON.stringify(body), timeout });
  if (!response.ok) throw new Error(`Ollama HTTP ${response.status}`);
  return response.json();
}

async function sendToModelServer(request: ModelRequest): Promise<Response> {
  const host = globalThis.quillmeridianHost;
  if (!host) return send(MODEL_SERVER + request.path, request);
  const reply = await host.invoke('model-server', request);
  if (reply.error !== undefined) throw new Error(reply.error);
  return new Response(reply.text, { status: reply.status });
}

/** What a model says to the prompt; null without a host, and on any failure. */
export async function askServiceModel(
  system: string,
  prompt: string,
  maxTokens = 256,
): Promise<string | null> {
  if (!globalThis.quillmeridianHost) return null;
  try {
    const question = { system, prompt, max_tokens: maxTokens };
    const timeout = AbortSignal.timeout(SERVICE_TIMEOUT_MS);
    const reply = await askSearchService('POST /bible-llm', question, timeout);
    const { success, response } = reply.ok ? await reply.json() : {};
    if (success !== true || typeof response !== 'string') return null;
    return withoutFence(response) || null;
  } catch (error) {
    console.warn('[BibleSearch][cloud] _cloudLLM failed:', messageOf(error));
    return null;
  }
}

function send(address: string, { body, timeout }: Omit<ModelRequest, 'path'>): Promise<Response> {
  const post = { method: 'POST', headers: { 'Content-Type': 'application/json' }, body };
  const signal = timeout ? AbortSignal.timeout(timeout) : undefined;
  return fetch(address, { ...(body && post), signal });
}

/** Models like to put their JSON into a code block. */
function withoutFence(text: string): string {
  return text
    .trim()
    .replace(/^```(?:json)?\s*/i, '')
    .replace(/```$/, '')
    .trim();
}
