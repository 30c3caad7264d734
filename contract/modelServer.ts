/** Where the server listens that runs language models on this machine. */
export const MODEL_SERVER = 'http://127.0.0.1:11434';

/** What is asked of it. */
export const MODEL_SERVER_PATHS = [
  '/api/tags',
  '/api/chat',
  '/api/generate',
  '/api/embeddings',
] as const;

export type ModelServerPath = (typeof MODEL_SERVER_PATHS)[number];

export interface ModelRequest {
  path: ModelServerPath;
  /** JSON to post; without it the path is only read. */
  body?: string;
  /** In milliseconds; none waits for as long as the model takes. */
  timeout?: number;
}

export type ModelReply =
  | { status: number; text: string; error?: undefined }
  /** Why the server has not replied; mostly there is none. */
  | { error: string };
