/*
 * Holds the citation styles on offer and the stored citation settings. Whatever is read from
 * storage passes through `withDefaults`, so callers get a known style and real booleans even if
 * the stored value is old or damaged. Changes are made as patches over the current settings.
 */
import { storedValue } from '@/store/storedValue';

export const bibliographyStyles = [
  { id: 'sbl', label: 'SBL', heading: 'Bibliography' },
  { id: 'chicago', label: 'Chicago', heading: 'Bibliography' },
  { id: 'turabian', label: 'Turabian', heading: 'Bibliography' },
  { id: 'mla', label: 'MLA', heading: 'Works Cited' },
  { id: 'apa', label: 'APA', heading: 'References' },
] as const;

type BibliographyStyle = (typeof bibliographyStyles)[number];

export interface CitationSettings {
  style: BibliographyStyle['id'];
  /** The reader's floating button. */
  showButton: boolean;
  /** The books that had a reading position have been made entries. */
  seeded: boolean;
}

/**
 * Takes any value; an unknown id gives the first style of the list, so its order matters.
 */
export function bibliographyStyle(id: unknown): BibliographyStyle {
  return bibliographyStyles.find((style) => style.id === id) ?? bibliographyStyles[0];
}

/**
 * The button is on unless it was stored as false, while `seeded` must be stored as true. The
 * spread comes first, so that the checked values replace the raw ones.
 */
function withDefaults(stored: Record<string, unknown>): CitationSettings {
  return {
    ...stored,
    style: bibliographyStyle(stored.style).id,
    showButton: stored.showButton !== false,
    seeded: stored.seeded === true,
  };
}

export const citationSettings = storedValue('qm_citation_settings', {
  fallback: withDefaults({}),
  normalize: withDefaults,
  event: 'qm-citation-settings-changed',
});

export const { get: getCitationSettings, subscribe: subscribeCitationSettings } = citationSettings;

export function setCitationSettings(patch: Partial<CitationSettings>): CitationSettings {
  return citationSettings.update((settings) => ({ ...settings, ...patch }));
}
