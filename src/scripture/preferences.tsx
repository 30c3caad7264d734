/*
 * Holds the reader's Bible preferences in one stored record and shares them through a context. The
 * provider follows the record and passes it on with its setters; a setter updates the record,
 * which brings the new values back to the provider. Code outside React reads the same record
 * through getPreferredVersion.
 */
import { getVersionInfo } from '@core/bible/versions';
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
} from 'react';
import { withFields } from '@/store/fields';
import { storedValue, useStored } from '@/store/storedValue';

export interface BiblePreferences {
  preferredTranslation: string;
  showVerseNumbers: boolean;
  fontSize: 'small' | 'medium' | 'large';
  fontFamily?: 'serif' | 'sans';
}

/**
 * A change gets the newest record and returns a new one, so changes made in quick succession do
 * not undo each other.
 */
type Change = (current: BiblePreferences) => BiblePreferences;

const DEFAULTS: BiblePreferences = {
  preferredTranslation: 'KJV',
  showVerseNumbers: true,
  fontSize: 'medium',
};

const stored = storedValue('qm_bible_preferences', {
  fallback: DEFAULTS,
  normalize: (fields: BiblePreferences) => withFields(fields, DEFAULTS),
});

/**
 * Without a provider, components get the defaults, and setters that do nothing.
 */
const Preferences = createContext(withSetters(DEFAULTS, () => {}));

export function BiblePreferencesProvider({ children }: { children: ReactNode }) {
  const preferences = useStored(stored);
  // The value stays the same object until the preferences change, so a new render of the provider
  // alone does not render its consumers again.
  const value = useMemo(() => withSetters(preferences, stored.update), [preferences]);
  // The stored record names every field, the defaults too.
  useEffect(() => void stored.update((current) => current), []);
  // The font family has no entry in DEFAULTS, so serif is filled in here and is not written to the
  // record.
  const { fontSize, fontFamily = 'serif' } = preferences;
  // Every text follows them through the page's style sheet.
  useLayoutEffect(() => {
    Object.assign(document.documentElement.dataset, { fontSize, fontFamily });
  }, [fontSize, fontFamily]);
  return <Preferences value={value}>{children}</Preferences>;
}

export function useBiblePreferences() {
  return useContext(Preferences);
}

/** The last saved choice as an id of the version table, for code outside the provider too. */
export function getPreferredVersion(): string {
  // The stored name may be in small letters or unknown: "bsb" gives BSB, and a name outside the
  // table gives KJV.
  return getVersionInfo(stored.get().preferredTranslation.toUpperCase()).id;
}

function withSetters(preferences: BiblePreferences, setPreferences: (change: Change) => void) {
  return {
    ...preferences,
    setPreferences,
    setPreferredTranslation: (preferredTranslation: string) =>
      setPreferences((current) => ({ ...current, preferredTranslation })),
    setFontSize: (fontSize: BiblePreferences['fontSize']) =>
      setPreferences((current) => ({ ...current, fontSize })),
    // Turns over the value in the newest record, not the one last rendered, so two calls in a row
    // cancel out.
    toggleVerseNumbers: () =>
      setPreferences((current) => ({ ...current, showVerseNumbers: !current.showVerseNumbers })),
  };
}
