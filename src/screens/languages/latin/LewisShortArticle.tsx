/*
 * Looks up a lemma in the Lewis & Short dictionary and draws its entry as a card. One loader
 * serves the whole module. Nothing is drawn while there are no entries, or when the lemma is not
 * among them.
 */
import type { LewisShort } from '@contract/latinAndGerman';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { CardSection } from '@/shared/words/CardSection';
import { contentLoader } from '@/store/contentLoader';
import styles from './LewisShortArticle.module.css';

const { find: loadEntries } = contentLoader({ read: ({ entries }: LewisShort) => entries });

export const loadLewisShort = () => loadEntries('/data/lewis-short.json');

export function LewisShortArticle({ lemma }: { lemma: string }) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: after a failure each word asks again
  const entries = useSettled(useMemo(loadLewisShort, [lemma]));
  // The form as given is tried first, so a capitalised name can find its own entry before the
  // lower-case one. Object.hasOwn keeps a lemma from matching a name that every object inherits,
  // such as "constructor".
  const key = [lemma, lemma.toLowerCase()].find((form) => entries && Object.hasOwn(entries, form));
  const entry = key && entries?.[key];
  if (!entry) return null;
  // An entry without s draws no senses. Below, an l of 1 stands at the margin and an l of 3 is
  // moved in by 22px.
  const { o, i, p, e, s = [] } = entry;
  return (
    <CardSection title="Lewis & Short">
      <div data-testid="lewis-short" className={styles.article}>
        <p>
          <b className={styles.headword}>{o || lemma}</b>
          {i && `, ${i}`} {p && <i>{p}</i>}
        </p>
        {e && <p className={styles.note}>{e}</p>}
        {s.map(({ l, n, t }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the senses of an article stand still
          <p key={index} style={{ marginLeft: `${(l - 1) * 11}px` }}>
            {n && <b className={styles.label}>{n} </b>}
            {t}
          </p>
        ))}
        <small>Lewis &amp; Short (1879), Perseus Digital Library, CC BY-SA</small>
      </div>
    </CardSection>
  );
}
