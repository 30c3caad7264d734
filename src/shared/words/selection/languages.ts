const LANGUAGE_LABELS = new Map([
  ['latin', 'Latin'],
  ['greek', 'Greek'],
  ['hebrew', 'Hebrew'],
  ['french', 'French'],
  ['german', 'German'],
  ['mixed', 'Mixed'],
]);

/** The code itself where it has no label. */
export function languageLabel(code: string): string {
  return LANGUAGE_LABELS.get(code) ?? code;
}
