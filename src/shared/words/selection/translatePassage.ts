import { askBackEnd } from '@/store/account/askBackEnd';
import { backendBaseUrl } from '@/store/account/backendBaseUrl';
import { sessionToken } from '@/store/account/session';
import { storedValue } from '@/store/storedValue';
import { failedTo, tryTo } from '@/utils/errorReports';

interface Passage {
  text: string;
  lang: string;
  /** The word that is marked in the passage, or nothing. */
  word: string;
}

export interface Translation {
  /** English, with bold words between pairs of "**". */
  translation: string;
  cached: boolean;
}

export class TranslationFailure extends Error {
  constructor(
    message: string,
    readonly status?: number,
    readonly isComingSoon = false,
  ) {
    super(message);
  }
}

const NOTHING_CAME = 'The translation did not come back.';
const MOST_KEPT = 200;

/** The newest translations by passage, the oldest first. */
const kept = storedValue('qm_translations_v1', { fallback: {} });

/** Set for the rest of the page's life once the account service has said that it can't translate. */
let isServiceMissing = false;

export function canTranslate(lang: string): boolean {
  return !isServiceMissing && ['greek', 'hebrew', 'latin'].includes(lang);
}

/** Rejects with a `TranslationFailure`, or with the platform's error when nothing was answered. */
export async function translatePassage({ text, lang, word }: Passage): Promise<Translation> {
  const key = `${lang}:${hash(`${text.replace(/\s+/g, ' ')}\n${word}`)}`;
  const known = kept.get()[key];
  if (known) return { translation: known, cached: true };

  const token = (await sessionToken()) ?? '';
  const response = await askBackEnd(await backendBaseUrl(), '/ai/translate', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    body: JSON.stringify({ token, text, lang, word }),
  });
  const reply = await response.json().catch(failedTo('read the translation', null));
  if (!response.ok) throw failureOf(response.status, reply?.detail);
  const translation = reply?.translation;
  if (typeof translation !== 'string' || !translation.trim()) {
    throw new TranslationFailure(NOTHING_CAME, response.status);
  }
  tryTo('keep the translation', () => kept.update((all) => newest({ ...all, [key]: translation })));
  return { translation, cached: reply.cached === true };
}

function failureOf(status: number, detail: unknown): TranslationFailure {
  if (status === 404 || status === 405) {
    isServiceMissing = true;
    return new TranslationFailure('Translate is coming with the next server update.', 404, true);
  }
  if (status === 401) return new TranslationFailure('Please sign in again to translate.', status);
  const isText = typeof detail === 'string' && detail !== '';
  const message = `The translation is unavailable right now (${status}).`;
  return new TranslationFailure(isText ? detail : message, status);
}

function newest(all: Record<string, string>): Record<string, string> {
  return Object.fromEntries(Object.entries(all).slice(-MOST_KEPT));
}

/** Stored translations are found by it (djb2): it never changes. */
function hash(text: string): string {
  let sum = 5381;
  for (let i = 0; i < text.length; i += 1) sum = (sum * 33 + text.charCodeAt(i)) | 0;
  return (sum >>> 0).toString(36);
}
