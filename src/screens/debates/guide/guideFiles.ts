/*
 * Loads one of four kinds of record about a debate for a component. The kind and the debate's id
 * give the path, the loader fetches it, and a check for that kind decides whether the result is
 * passed on.
 */
import {
  type DebateSummaries,
  debateFile,
  type OutlineAudit,
  type RebuttalsFile,
  type ScriptureUsageShard,
} from '@contract/debates';
import { useMemo } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { manifestHash } from '@/store/content';
import { contentLoader } from '@/store/contentLoader';

interface GuideFiles {
  'scripture-usage': ScriptureUsageShard;
  'outline-audit': OutlineAudit;
  summaries: DebateSummaries;
  rebuttals: RebuttalsFile;
}
type Kind = keyof GuideFiles;

/**
 * Looks at one telling field per kind, not at the whole shape, so deeper fields are still unproven
 * after it.
 */
const isUsable: { [K in Kind]: (file: Partial<GuideFiles[K]>) => boolean } = {
  'scripture-usage': ({ cites }) => Array.isArray(cites),
  'outline-audit': ({ supported }) => !!supported,
  summaries: ({ v }) => !!v,
  rebuttals: ({ v }) => !!v,
};

const { find: loadFile } = contentLoader<object>();

/**
 * A file that fails its check comes back as null, just like one that the loader did not find.
 */
async function loadGuideFile<K extends Kind>(kind: K, path: string): Promise<GuideFiles[K] | null> {
  const file = (await loadFile(path)) as GuideFiles[K] | null;
  return file && isUsable[kind](file) ? file : null;
}

/** What was found out about a debate beforehand: undefined while it loads, null when there is none. */
export function useGuideFile<K extends Kind>(
  kind: K,
  debateId: string,
): GuideFiles[K] | null | undefined {
  useContentStatus();
  const path = debateFile(kind, debateId);
  // The hash is in the memo's list so that a new version at the same path is loaded again. Without
  // the memo each render would start another load.
  const version = manifestHash(path);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another version is another file.
  return useSettled(useMemo(() => loadGuideFile(kind, path), [kind, path, version]));
}
