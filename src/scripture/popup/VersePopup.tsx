/*
 * Draws one open verse pop-up: its header, a row of versions, the English or Greek body, the line
 * in the original language and the card of a clicked word. The version and its text are held
 * together as one reading, and replacing that reading is how a version change or a reload takes
 * place. The Greek is loaded beside the English, so switching modes only changes what is drawn.
 * Closing is left to the owner through onClose.
 */
import { on } from '@contract/events';
import { marks } from '@contract/marks';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { getVersionInfo, VERSION_IDS, versionLabel, versionTitle } from '@core/bible/versions';
import { useEffect, useMemo, useRef, useState } from 'react';
import { versionContent } from '@/data/installed';
import { ContentGate, useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { GREEK_TEXT } from '../originalChapters';
import { refHeading, refLabel } from '../verseRef';
import { isNewTestament, loadGreekVerse } from './originalVerse';
import { PopupActions } from './PopupActions';
import { type ClickedWord, EnglishText, GreekWords } from './PopupBody';
import { PopupOriginalLine } from './PopupOriginalLine';
import { PopupWordCard } from './PopupWordCard';
import type { PopupState } from './popupState';
import { choosePopupVersion } from './popupVersion';
import { useDismissal } from './useDismissal';
import { useKeyboardFocus } from './useKeyboardFocus';
import { usePlacement } from './usePlacement';
import styles from './VersePopup.module.css';
import { isAtVerseService } from './verseService';
import { loadPopupVerseText, type PopupVerseText } from './verseText';

/**
 * The popup object should keep its identity while the pop-up is open, because the Greek load
 * depends on it and would run again for a new one.
 */
interface Props {
  popup: PopupState;
  /** The version that the pop-up opens in, and its text, which may still be on the way. */
  first: { version: string; text: PopupVerseText | Promise<PopupVerseText> };
  onClose: () => void;
}

export function VersePopup({ popup, first, onClose }: Props) {
  // first is read on mounting only; a later value of the prop would not change what a mounted
  // pop-up shows. Version and text sit in one state so that a label never appears over a reading
  // begun for another version.
  const [{ version, text }, setReading] = useState(first);
  const [inGreek, setInGreek] = useState(false);
  const [clicked, setClicked] = useState<ClickedWord | null>(null);
  const card = useRef<HTMLDivElement>(null);
  const startDrag = usePlacement(card, popup);
  useKeyboardFocus(card);
  // Escape peels off one layer at a time: with a word card open it closes the card, and the next
  // press closes the pop-up. A press outside closes the pop-up at once, and the card goes with it.
  useDismissal({ onEscape: clicked ? () => setClicked(null) : onClose, onPressOutside: onClose });

  const whyMissing = useContentStatus();
  // Gives the reason a version cannot be chosen, or undefined if it can. A version at the verse
  // service is not checked for installed content. The same reason disables the button and replaces
  // its tooltip.
  const whyDisabled = (id: string) =>
    isAtVerseService(id) ? undefined : whyMissing(versionContent(id));
  const isGreekMissing = Boolean(whyMissing(GREEK_TEXT));
  // Greek is offered for a New Testament verse only; a whole chapter has no verse and so gets no
  // mode buttons.
  const hasGreek = isNewTestament(popup.book) && Boolean(popup.verse);
  const passage = useSettled(text);
  // An async function gives a promise in both cases: null at once when there is nothing to load,
  // else the verse. When the Greek text stops being missing, the changed dependency starts the
  // load.
  const greekLoad = useMemo(
    async () => (hasGreek && !isGreekMissing ? loadGreekVerse(popup) : null),
    [hasGreek, isGreekMissing, popup],
  );
  // Undefined means still loading and puts the hourglass on the Greek button, whereas null means
  // that there is no verse to show.
  const greek = useSettled(greekLoad);

  useEffect(() => {
    if (!passage?.error) return;
    // Listens only while an error is shown, and then loads the same version again when content
    // changes. What on returns is the effect's cleanup, so the listening ends once the passage is
    // replaced or the pop-up goes.
    return on('qm-content-changed', () =>
      setReading({ version, text: loadPopupVerseText(popup, version) }),
    );
  }, [passage, popup, version]);

  // The word card belongs to a button in the Greek body, which is removed on leaving that mode, so
  // the card has to go too.
  function showEnglish() {
    setInGreek(false);
    setClicked(null);
  }

  // The choice is stored first, which makes the next pop-up open in the same version. Choosing a
  // version also leaves the Greek, as the versions are English texts.
  function changeVersion(id: string) {
    choosePopupVersion(id);
    showEnglish();
    setReading({ version: id, text: loadPopupVerseText(popup, id) });
  }

  // The key on the body changes with the mode, so React builds a new element and the scroll
  // position of the other text is not carried over. The word card is a sibling of the dialog, not
  // a child, and gets its reference as a label.
  return (
    <>
      <div
        ref={card}
        role="dialog"
        tabIndex={-1}
        aria-label={formatScriptureRef(popup)}
        data-testid="verse-popup"
        {...{ [marks.overlay]: 'verse-popup', [marks.noAutolink]: '' }}
        className={styles.popup}
        style={{ width: inGreek ? 560 : 400 }}
      >
        {/* biome-ignore lint/a11y/noStaticElementInteractions: dragging only moves the card aside */}
        <header title="Drag to move" className={styles.header} onMouseDown={startDrag}>
          <div>
            <h2>{refHeading(formatScriptureRef(popup))}</h2>
            <p>{inGreek ? 'GREEK INTERLINEAR' : version}</p>
          </div>
          <PopupActions popup={popup} passage={passage} onClose={onClose} />
        </header>

        <div data-testid="popup-versions" className={styles.versions}>
          {VERSION_IDS.map((id) => (
            <button
              key={id}
              type="button"
              title={whyDisabled(id) ?? versionTitle(id)}
              disabled={Boolean(whyDisabled(id))}
              data-version={id}
              aria-pressed={id === version}
              onClick={() => changeVersion(id)}
            >
              {versionLabel(id)}
            </button>
          ))}
        </div>

        {hasGreek && (
          <div className={styles.modes}>
            <button type="button" aria-pressed={!inGreek} onClick={showEnglish}>
              English
            </button>
            <button type="button" aria-pressed={inGreek} onClick={() => setInGreek(true)}>
              Greek{greek === undefined && ' ⏳'}
            </button>
          </div>
        )}

        <div key={String(inGreek)} data-testid="verse-popup-body" className={styles.body}>
          {inGreek ? (
            <ContentGate needs={GREEK_TEXT}>
              <GreekWords verse={greek} onWordClick={setClicked} />
            </ContentGate>
          ) : (
            <EnglishText passage={passage} />
          )}
        </div>
        {!inGreek && popup.highlight && popup.verse ? <PopupOriginalLine popup={popup} /> : null}

        <footer className={styles.footer}>
          <span>{inGreek ? 'SBL Greek New Testament' : getVersionInfo(version).name}</span>
          <span>Quillmeridian</span>
        </footer>
      </div>
      {clicked && (
        <PopupWordCard {...clicked} currentRef={refLabel(popup)} onClose={() => setClicked(null)} />
      )}
    </>
  );
}
