import type { BookId, DebateConfig, DebateInfo } from '@core/books/types';
import { logFailure } from '@/utils/errorReports';

let config: DebateConfig | undefined;

/** The file comes with the page, not from the content store. After a failure the next call tries again. */
export async function loadDebateConfig(): Promise<DebateConfig> {
  if (config) return config;
  try {
    const response = await fetch('/xml/debate-config.json');
    if (!response.ok) return { debates: {} };
    config = { debates: { ...(await response.json()).debates } };
    console.info(
      '[xmlLoader] Loaded debate config:',
      Object.keys(config.debates).length,
      'debates',
    );
  } catch (error) {
    logFailure('read the list of debates', error);
    console.warn('[xmlLoader] No debate config found');
    return { debates: {} };
  }
  return config;
}

/** Answers from what `loadDebateConfig` has loaded. */
export function getDebateConfig(id: BookId): DebateInfo | null {
  return config && Object.hasOwn(config.debates, id) ? (config.debates[id] ?? null) : null;
}
