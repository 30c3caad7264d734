import { getVersionInfo } from '@core/bible/versions';
import type { PopupVerse, PopupVerseText } from './verseText';

/** The installed text stands ready, so the service gets little time. */
const TIMEOUT_MS = 1500;

/** Whether the pop-up can show this version without its installed text. */
export function isAtVerseService(id: string): boolean {
  const isSetUp = Boolean(globalThis.quillmeridianHost?.settings.verseService);
  return isSetUp && getVersionInfo(id).source === 'bundled';
}

/** The public verse service's answer; null when none is set up, and on any failure. */
export async function fetchFromVerseService(
  reference: string,
  translation: string,
): Promise<PopupVerseText | null> {
  const base = globalThis.quillmeridianHost?.settings.verseService;
  if (!base) return null;
  const query = new URLSearchParams({ translation: translation.toLowerCase() });
  try {
    const response = await fetch(`${base}/${encodeURIComponent(reference)}?${query}`, {
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
    const { text, verses = [] } = await response.json();
    const isSound = response.ok && text.trim() && verses.every(isVerse);
    return isSound ? { text: text.trim(), translation, verses } : null;
  } catch {
    // Ignored: the installed text is next.
    return null;
  }
}

function isVerse({ verse, text }: PopupVerse): boolean {
  return typeof verse === 'number' && typeof text === 'string';
}
