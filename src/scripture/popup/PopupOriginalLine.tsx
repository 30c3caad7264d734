/*
 * Shows the verse in Greek or Hebrew under the English text and marks the words that share the
 * studied word's Strong's number. The testament of the book picks the language, its text direction
 * and its loader, and both loaders yield a plain list of words, so the drawing is the same for
 * either. The state goes from loading to ready, or to none when the list is empty.
 */
import type { HebrewInterlinearWord } from '@contract/interlinear';
import { strongsKey } from '@core/text/wordLanguage';
import { Fragment, useMemo } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { GREEK_TEXT, HEBREW_TEXT } from '../originalChapters';
import { isNewTestament, loadGreekVerse, loadHebrewWords } from './originalVerse';
import styles from './PopupOriginalLine.module.css';
import type { PopupState } from './popupState';

type Word = Pick<HebrewInterlinearWord, 't' | 's' | 'g'>;

const GREEK = {
  name: 'Greek',
  lang: 'grc',
  dir: 'ltr',
  // A Greek verse that is null becomes an empty list, which is drawn as "not available" and not as
  // loading.
  load: async (popup: PopupState): Promise<Word[]> => (await loadGreekVerse(popup))?.words ?? [],
};
const HEBREW = { name: 'Hebrew', lang: 'he', dir: 'rtl', load: loadHebrewWords };

/** The verse in its own language, with the studied word marked. */
export function PopupOriginalLine({ popup }: { popup: PopupState }) {
  // The loading sits in the inner component, so it starts only when the gate renders its children.
  return (
    <ContentGate needs={isNewTestament(popup.book) ? GREEK_TEXT : HEBREW_TEXT}>
      <OriginalLine popup={popup} />
    </ContentGate>
  );
}

function OriginalLine({ popup }: { popup: PopupState }) {
  const { name, lang, dir, load } = isNewTestament(popup.book) ? GREEK : HEBREW;
  // Keeps one promise for as long as the pop-up object stays the same. Without the memo each
  // render would start another load and hand useSettled a new promise.
  const loading = useMemo<Promise<Word[]>>(() => load(popup), [load, popup]);
  const words = useSettled(loading);
  // Both sides of the comparison go through strongsKey, so the number from the link and the number
  // in the data are matched in one form.
  const studied = strongsKey(popup.highlight?.strong);
  // The order counts: words is undefined until the load settles, and only then does its length
  // tell ready from none.
  const state = !words ? 'loading' : words.length > 0 ? 'ready' : 'none';

  return (
    <div
      data-testid="popup-original-line"
      data-lang={name.toLowerCase()}
      data-strong={studied}
      data-state={state}
      className={styles.original}
    >
      <p className={styles.caption}>
        {name} ·{' '}
        {popup.highlight?.lemma ? (
          <bdi lang={lang}>{popup.highlight.lemma}</bdi>
        ) : (
          'the studied word'
        )}{' '}
        marked
      </p>
      {state === 'loading' && <p>Loading…</p>}
      {state === 'none' && <p>{name} text not available for this verse.</p>}
      {state === 'ready' && (
        <p lang={lang} dir={dir}>
          {words?.map(({ t, s, g }, index) => {
            // An empty studied key must mark nothing; without the first test it would match a word
            // whose own key is empty too. The slashes inside a word's text are left out when it is
            // shown.
            const isStudied = studied !== '' && strongsKey(s) === studied;
            return (
              // biome-ignore lint/suspicious/noArrayIndexKey: the words of a verse have only their order
              <Fragment key={index}>
                <span
                  title={g || undefined}
                  data-qm-hl={isStudied ? '1' : undefined}
                  data-strong={isStudied ? studied : undefined}
                >
                  {t.replaceAll('/', '')}
                </span>{' '}
              </Fragment>
            );
          })}
        </p>
      )}
    </div>
  );
}
