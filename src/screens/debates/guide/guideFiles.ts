import {
  type DebateSummaries,
  debateFile,
  type OutlineAudit,
  type RebuttalsFile,
  type ScriptureUsageShard,
} from '@contract/debates';
import { useSettled } from '@/kit/useSettled';
import { fetchJsonOrNull } from '@/store/content';

interface GuideFiles {
  'scripture-usage': ScriptureUsageShard;
  'outline-audit': OutlineAudit;
  summaries: DebateSummaries;
  rebuttals: RebuttalsFile;
}
type Kind = keyof GuideFiles;

const isUsable: { [K in Kind]: (file: Partial<GuideFiles[K]>) => boolean } = {
  'scripture-usage': ({ cites }) => Array.isArray(cites),
  'outline-audit': ({ supported }) => !!supported,
  summaries: ({ v }) => !!v,
  rebuttals: ({ v }) => !!v,
};

/** By path. A file that can't be had is null, and is not asked for again. */
const files = new Map<string, object | null | Promise<object | null>>();

function loadFile<K extends Kind>(kind: K, debateId: string) {
  const path = debateFile(kind, debateId);
  if (!files.has(path)) {
    const load = fetchJsonOrNull<GuideFiles[K]>(path).then((file) => {
      const usable = file && isUsable[kind](file) ? file : null;
      files.set(path, usable);
      return usable;
    });
    files.set(path, load);
  }
  return files.get(path) as GuideFiles[K] | null | Promise<GuideFiles[K] | null>;
}

/** What was found out about a debate beforehand: undefined while it loads, null when there is none. */
export function useGuideFile<K extends Kind>(
  kind: K,
  debateId: string,
): GuideFiles[K] | null | undefined {
  return useSettled(loadFile(kind, debateId));
}
