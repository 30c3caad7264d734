import type { LemmaShard, LemmaShardEntry } from '@contract/lexicons';
import { useEffect } from 'react';
import { fetchContentJSON } from '@/store/content';
import { loadOnce } from '@/utils/loadOnce';
import { createObservable, useSelected } from '@/utils/observable';
import { fromFiles, greekLexicon, type LemmaIndexRow, loadGreekLexicon } from './files';

const MAX_SHARDS = 4;

/** Full entries are there only while a component shows a lemma. */
interface FullEntries {
  /** In the order of their arrival; the oldest goes first. */
  shards: ReadonlyMap<number, LemmaShard>;
  /** Those on screen, which stay when their shard goes. */
  shown: ReadonlyMap<string, LemmaShardEntry>;
}

const NONE: FullEntries = { shards: new Map(), shown: new Map() };

const fullEntries = createObservable<FullEntries>(NONE);
/** `fullEntries` keeps them. */
const loadShard = loadOnce(fetchShard, { keep: 0 });
/** How many components show each lemma. */
const viewers = new Map<string, number>();

const rowsByLemma = fromFiles(({ lemmas }) => new Map(lemmas.map((row) => [row.lemma, row])));

/** The same list each time: never change it. */
export const listLemmas = fromFiles(({ lemmas }) => lemmas);

export function getLemmaRow(lemma: string): LemmaIndexRow | null {
  return rowsByLemma().get(lemma) ?? null;
}

/** The lemma's full entry, if it has been loaded. */
export function getShardEntry(lemma: string): LemmaShardEntry | null {
  const { shards, shown } = fullEntries.get();
  const shard = shards.get(getLemmaRow(lemma)?.shard ?? -1);
  return shown.get(lemma) ?? shard?.[lemma] ?? null;
}

/**
 * Loads the lexicon with the full entry of this lemma, and draws the component again when they
 * arrive. Each lemma shown holds data, so a closed card passes nothing.
 */
export function useLemmaShard(lemma?: string | null): void {
  useSelected(greekLexicon, ({ files }) => files);
  useSelected(fullEntries, () => (lemma ? getShardEntry(lemma) : null));
  useEffect(() => (lemma ? showLemma(lemma) : undefined), [lemma]);
}

function showLemma(lemma: string): () => void {
  viewers.set(lemma, (viewers.get(lemma) ?? 0) + 1);
  loadFullEntry(lemma).catch((error) => console.warn('No full entry for:', lemma, error));
  return () => hideLemma(lemma);
}

function hideLemma(lemma: string): void {
  const others = (viewers.get(lemma) ?? 0) - 1;
  if (others > 0) {
    viewers.set(lemma, others);
    return;
  }
  viewers.delete(lemma);
  const shown = new Map(fullEntries.get().shown);
  shown.delete(lemma);
  fullEntries.set(viewers.size > 0 ? { shown } : NONE);
}

/** A failed load is forgotten: the next component that shows the lemma tries again. */
async function loadFullEntry(lemma: string): Promise<void> {
  await loadGreekLexicon();
  const row = getLemmaRow(lemma);
  if (!row) return;
  const shard = fullEntries.get().shards.get(row.shard) ?? (await loadShard(row.shard));
  const entry = shard[lemma];
  if (!entry || !viewers.has(lemma)) return;
  fullEntries.set({ shown: new Map(fullEntries.get().shown).set(lemma, entry) });
}

async function fetchShard(number: number): Promise<LemmaShard> {
  const shard = await fetchContentJSON<LemmaShard>(`/data/greeklex/s${number}.json`, { tries: 1 });
  const shards = [...fullEntries.get().shards, [number, shard] as const];
  fullEntries.set({ shards: new Map(shards.slice(-MAX_SHARDS)) });
  return shard;
}
