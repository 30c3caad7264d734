import { DEBATE_GRAPH_FILE, type DebateGraph } from '@contract/debates';
import { contentLoader } from '@/store/contentLoader';

const { find: load } = contentLoader<DebateGraph>();

/** Null when the file cannot be had; the next call tries again. */
export function loadDebateGraph(): Promise<DebateGraph | null> {
  return load(DEBATE_GRAPH_FILE);
}

/** Who speaks in the debates. */
export async function loadDebateVoices(): Promise<string[]> {
  return Object.keys((await loadDebateGraph())?.voicesByAuthor ?? {});
}
