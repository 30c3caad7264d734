import { withFields } from '@/store/fields';
import { storedValue } from '@/store/storedValue';
import { DEFAULT_ENGINE, isSearchEngine } from './searchEngines';

export interface ViewerPrefs {
  /** Else outside links open in the system's browser. */
  openLinksInViewer: boolean;
  /** A key of `SEARCH_ENGINES`. */
  engine: string;
  /** Searches are limited to the trusted sites. */
  trusted: boolean;
}

const DEFAULTS: ViewerPrefs = { openLinksInViewer: true, engine: DEFAULT_ENGINE, trusted: false };

/** They stay on this device. */
export const viewerPrefs = storedValue('qm_webviewer_prefs', {
  fallback: DEFAULTS,
  normalize(stored: ViewerPrefs) {
    const prefs = withFields(stored, DEFAULTS);
    return isSearchEngine(prefs.engine) ? prefs : { ...prefs, engine: DEFAULT_ENGINE };
  },
  event: 'qm-webviewer-prefs',
});

export const getViewerPrefs = viewerPrefs.get;

export function setViewerPref<K extends keyof ViewerPrefs>(
  key: K,
  value: ViewerPrefs[K],
): ViewerPrefs {
  return viewerPrefs.update((prefs) => ({ ...prefs, [key]: value }));
}
