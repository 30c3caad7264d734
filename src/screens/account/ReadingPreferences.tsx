/*
 * Shows the reading settings as rows and writes each choice straight into the shared preferences.
 * The rows take their values from those preferences at each render and hold no state of their own.
 * Dark mode has its own hook beside them.
 */
import { getVersionInfo, VERSION_IDS } from '@core/bible/versions';
import { useNightMode } from '@/kit/nightMode';
import { type BiblePreferences, useBiblePreferences } from '@/scripture/preferences';
import { ChoiceRow, SwitchRow } from './rows';

/**
 * The open menu shows the long `label`, while the closed control shows `short`, which ChoiceRow
 * prefers when it is there.
 */
const VERSIONS = VERSION_IDS.map(getVersionInfo).map(({ id, label, name }) => ({
  id,
  label: `${label} — ${name}`,
  short: label,
}));

const SIZES = [
  { id: 'small', label: 'Small' },
  { id: 'medium', label: 'Medium' },
  { id: 'large', label: 'Large' },
];

const FAMILIES = [
  { id: 'serif', label: 'Serif' },
  { id: 'sans', label: 'Sans-serif' },
];

export function ReadingPreferences() {
  // The saved translation is upper-cased before its lookup, and a font family that was never
  // chosen shows as serif without being stored.
  const preferences = useBiblePreferences();
  const [isNight, setNightMode] = useNightMode();
  return (
    <>
      <ChoiceRow
        label="Default translation"
        options={VERSIONS}
        value={getVersionInfo(preferences.preferredTranslation.toUpperCase()).id}
        onChange={preferences.setPreferredTranslation}
      />
      <ChoiceRow
        label="Font size"
        options={SIZES}
        value={preferences.fontSize}
        onChange={(size) => preferences.setFontSize(size as BiblePreferences['fontSize'])}
      />
      <ChoiceRow
        label="Font family"
        tag="saved"
        options={FAMILIES}
        value={preferences.fontFamily ?? 'serif'}
        onChange={(family) =>
          preferences.setPreferences((current) => ({
            ...current,
            fontFamily: family as BiblePreferences['fontFamily'],
          }))
        }
      />
      <SwitchRow label="Dark mode" isOn={isNight} onChange={setNightMode} />
    </>
  );
}
