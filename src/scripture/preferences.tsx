import { getVersionInfo } from '@core/bible/versions';
import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { kvStore } from '@/store/kvStore';

export interface BiblePreferences {
  preferredTranslation: string;
  showVerseNumbers: boolean;
  fontSize: 'small' | 'medium' | 'large';
  fontFamily?: 'serif' | 'sans';
}

type Change = (current: BiblePreferences) => BiblePreferences;

const KEY = 'qm_bible_preferences';

const DEFAULTS: BiblePreferences = {
  preferredTranslation: 'KJV',
  showVerseNumbers: true,
  fontSize: 'medium',
};

const Preferences = createContext(withSetters(DEFAULTS, () => {}));

export function BiblePreferencesProvider({ children }: { children: ReactNode }) {
  const [preferences, setPreferences] = useState(readPreferences);
  const value = useMemo(() => withSetters(preferences, setPreferences), [preferences]);

  useEffect(() => {
    // A write blocks, and most starts have nothing new to say.
    if (kvStore.getItem(KEY) !== JSON.stringify(preferences)) kvStore.setJSON(KEY, preferences);
  }, [preferences]);

  return <Preferences value={value}>{children}</Preferences>;
}

export function useBiblePreferences() {
  return useContext(Preferences);
}

/** The last saved choice as an id of the version table, for code outside the provider too. */
export function getPreferredVersion(): string {
  return getVersionInfo(String(readPreferences().preferredTranslation).toUpperCase()).id;
}

function readPreferences(): BiblePreferences {
  return { ...DEFAULTS, ...kvStore.getJSON<Partial<BiblePreferences>>(KEY, {}) };
}

function withSetters(preferences: BiblePreferences, setPreferences: (change: Change) => void) {
  return {
    ...preferences,
    setPreferences,
    setPreferredTranslation: (preferredTranslation: string) =>
      setPreferences((current) => ({ ...current, preferredTranslation })),
    setFontSize: (fontSize: BiblePreferences['fontSize']) =>
      setPreferences((current) => ({ ...current, fontSize })),
    toggleVerseNumbers: () =>
      setPreferences((current) => ({ ...current, showVerseNumbers: !current.showVerseNumbers })),
  };
}
