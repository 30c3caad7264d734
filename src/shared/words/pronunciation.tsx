import type { Pronunciations } from '@contract/lexicons';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { contentLoader } from '@/store/contentLoader';
import styles from './pronunciation.module.css';

export type SpokenLanguage = 'greek' | 'hebrew' | 'latin' | 'german';

const SYSTEMS: Record<SpokenLanguage, { file: string; label: string }> = {
  greek: { file: '/data/pronunciation.json', label: 'Strong’s respelling (Erasmian)' },
  hebrew: {
    file: '/data/pronunciation.json',
    label: 'Strong’s respelling (Ashkenazi-influenced)',
  },
  latin: { file: '/data/pronunciation-latin-german.json', label: 'Ecclesiastical Latin' },
  german: { file: '/data/pronunciation-latin-german.json', label: 'Modern standard German' },
};

const { find: loadFile } = contentLoader<Pronunciations>();

/** Every respelling of the language; null when they cannot be had. A reader loads them before its first card. */
export async function loadPronunciations(lang: SpokenLanguage) {
  return (await loadFile(SYSTEMS[lang].file))?.[lang] ?? null;
}

/**
 * How a word sounds, in plain letters. Greek and Hebrew words are found by Strong's number, Latin
 * and German ones as their verse spells them.
 */
export async function respell(lang: SpokenLanguage, word: string): Promise<string | null> {
  const respellings = word ? await loadPronunciations(lang) : null;
  const found = respellings && Object.hasOwn(respellings, word) ? respellings[word] : undefined;
  return (typeof found === 'object' ? found.p : found) || null;
}

/** The respelling and the name of its system; nothing where there is none. */
export function Pronunciation({ lang, word }: { lang: SpokenLanguage; word: string }) {
  const respelling = useSettled(useMemo(() => respell(lang, word), [lang, word]));
  if (!respelling) return null;
  return (
    <div className={styles.pronunciation}>
      <div className={styles.respelling}>{respelling}</div>
      <div className={styles.system}>{SYSTEMS[lang].label}</div>
    </div>
  );
}
