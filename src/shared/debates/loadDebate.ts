import {
  type Debate,
  type DebateTab,
  type DebateText,
  debateFile,
  type LoadedDebate,
} from '@contract/debates';
import { normalizeDebateContent } from '@core/debates/readingText';
import { oncePer } from '@core/oncePer';
import { fetchJsonOrNull } from '@/store/content';
import { debateCatalog } from './debateData';

/** The debate with its text; null when it isn't in the catalogue or its text can't be had. */
export async function loadDebate(debate: Debate | string): Promise<LoadedDebate | null> {
  const record =
    typeof debate === 'string' ? debateCatalog().find(({ id }) => id === debate) : debate;
  if (!record) return null;
  if (!record.contentKind) return { ...record, _loaded: true };
  const text = await fetchJsonOrNull<DebateText>(debateFile('text', record.id));
  return text && { ...record, ...text, _loaded: true };
}

/** The reader's tabs, made once: whatever is worked out from them can be kept by their identity. */
export const debateTabs: (debate: LoadedDebate) => DebateTab[] = oncePer(normalizeDebateContent);
