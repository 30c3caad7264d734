/** Searches of one kind of material each, which can be asked together. */
import type { ComponentType } from 'react';
import type { openScreen } from '@/kit/openScreen';

export interface SearchResult {
  /** Higher comes first; the provider's priority where it is missing or 0. */
  _relevance?: number;
  title: string;
  snippet: string;
}

export type Navigate = typeof openScreen;

interface ProviderLook {
  /** Registering an id again replaces the provider, which keeps its place. */
  id: string;
  name: string;
  icon: string;
  color: string;
}

/**
 * The form kept in the registry, with every field filled in; register supplies what a provider
 * left out.
 */
interface StoredProvider<Result extends SearchResult = SearchResult> extends ProviderLook {
  priority: number;
  search(query: string): Result[] | Promise<Result[]>;
  ResultComponent: ComponentType<{ result: Result }> | null;
  onOpen: ((result: Result, navigate: Navigate) => void) | null;
}

/**
 * What a provider must bring is an id and a search; the rest is optional.
 */
export type SearchProvider<Result extends SearchResult = SearchResult> = Partial<
  StoredProvider<Result>
> &
  Pick<StoredProvider<Result>, 'id' | 'search'>;

/**
 * A result that carries its provider's look and ways of opening, so it can be shown and opened
 * without asking the registry again.
 */
export type ProviderHit = SearchResult & {
  _source: string;
  _providerName: string;
  _providerColor: string;
  _relevance: number;
  _ResultComponent: StoredProvider['ResultComponent'];
  _onOpen: StoredProvider['onOpen'];
};

/**
 * Stands in for a priority that is missing or 0.
 */
const PRIORITY = 50;
const MOST_PER_SOURCE = 50;

export function createSearchRegistry() {
  const providers = new Map<string, StoredProvider>();
  const listeners = new Set<() => void>();

  function emitChange(): void {
    // Runs over a copy, so a listener may add or remove listeners while it is being called.
    for (const listener of [...listeners]) listener();
  }

  // An unusable provider is refused with a warning instead of an exception, and listeners aren't
  // told.
  function register<Result extends SearchResult>(provider: SearchProvider<Result>): void {
    if (!provider?.id || typeof provider.search !== 'function') {
      console.warn('SearchRegistry: provider must have id and search function', provider);
      return;
    }
    // The defaults come before the spread so that the provider's own values win. Priority comes
    // after it, because a 0 must give way to the default too.
    providers.set(provider.id, {
      name: provider.id,
      icon: 'default',
      color: '#666',
      ResultComponent: null,
      onOpen: null,
      ...provider,
      priority: provider.priority || PRIORITY,
      // A provider is only handed results of its own.
    } as unknown as StoredProvider);
    emitChange();
  }

  // Listeners are told even if the id was not registered.
  function unregister(id: string): void {
    providers.delete(id);
    emitChange();
  }

  function getProviders(): ProviderLook[] {
    return [...providers.values()].map(({ id, name, icon, color }) => ({ id, name, icon, color }));
  }

  /** The returned function ends it. */
  function onChange(listener: () => void): () => void {
    // Being a set, it holds a listener added twice only once, and a single removal ends it.
    listeners.add(listener);
    return () => void listeners.delete(listener);
  }

  async function searchAll(
    query: string,
    { maxPerSource, sources }: { maxPerSource?: number; sources?: string[] | null } = {},
  ): Promise<ProviderHit[]> {
    // Null or no sources means all providers; an empty list means none. Unknown ids are ignored.
    const asked = [...providers.values()].filter(({ id }) => !sources || sources.includes(id));
    const answers = await Promise.all(
      asked.map(async (provider) => {
        // Awaiting inside the try catches both a thrown error and a rejected promise, so one
        // provider's failure costs its own hits and nothing else.
        try {
          const found = (await provider.search(query)) ?? [];
          // Takes the first hits as the provider ordered them, before relevance is looked at. A
          // limit of 0 counts as not given.
          return found.slice(0, maxPerSource || MOST_PER_SOURCE).map((hit) => toHit(hit, provider));
        } catch (error) {
          console.warn(`SearchRegistry: error from provider ${provider.id}`, error);
          return [];
        }
      }),
    );
    // The sort is stable, so equal relevance keeps the order of registration and then the
    // provider's own.
    return answers.flat().sort((a, b) => b._relevance - a._relevance);
  }

  return {
    register,
    unregister,
    getProviders,
    has: (id: string) => providers.has(id),
    onChange,
    searchAll,
  };
}

/**
 * The added fields follow the spread and so override fields of the same name in the result. A
 * relevance of 0 becomes the provider's priority.
 */
function toHit(result: SearchResult, provider: StoredProvider): ProviderHit {
  return {
    ...result,
    _source: provider.id,
    _providerName: provider.name,
    _providerColor: provider.color,
    _relevance: result._relevance || provider.priority,
    _ResultComponent: provider.ResultComponent,
    _onOpen: provider.onOpen,
  };
}

/** The one of the whole page. */
export const SearchRegistry = createSearchRegistry();
