import { DEBATE_GRAPH_FILE, type DebateGraph } from '@contract/debates';
import { createJsonCache } from '@/shared/library/contentFiles';

const load = createJsonCache((graph: DebateGraph) => graph);

/** Null when the file cannot be had; the next call tries again. */
export function loadDebateGraph(): Promise<DebateGraph | null> {
  return load(DEBATE_GRAPH_FILE);
}

/** Who speaks in the debates. */
export async function loadDebateVoices(): Promise<string[]> {
  return Object.keys((await loadDebateGraph())?.voicesByAuthor ?? {});
}
