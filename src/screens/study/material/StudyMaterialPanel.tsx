/*
 * Shows the gathered study collection as a list and lets the user open, remove, copy, save or
 * clear what is in it. The rows come from the stored collection through a subscription, so
 * removing or clearing changes the store and the list follows. Copy and save both start from the
 * same plain text of the whole collection, and both report their outcome in the short status of
 * the head.
 */
import { COLORS } from '@contract/colors';
import type { ScreenTarget } from '@contract/navigation';
import { plural } from '@core/text/plural';
import CloseIcon from '@mui/icons-material/Close';
import ClearIcon from '@mui/icons-material/DeleteSweep';
import { Button, IconButton, Tooltip } from '@mui/material';
import type { CSSProperties } from 'react';
import { LongList } from '@/kit/LongList';
import { openScreen } from '@/kit/openScreen';
import { ScreenHead } from '@/kit/ScreenHead';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { withUndo } from '@/kit/withUndo';
import { kvStore } from '@/store/kvStore';
import { useStored } from '@/store/storedValue';
import { newMyStudyId, putMyStudyItem } from '@/store/study/myStudy';
import { type StudyCollectionItem, studyCollection } from '@/store/study/studyCollection';
import { copyToClipboard } from '@/utils/clipboard';
import { tryTo } from '@/utils/errorReports';
import styles from './StudyMaterialPanel.module.css';

/**
 * Partial, because a source may have no colour here. Its lookup then gives undefined, React leaves
 * --source unset, and the style sheet decides.
 */
const SOURCE_COLORS: Partial<Record<string, string>> = {
  note: '#1a5a8a',
  margin: COLORS.hashtag,
  library: COLORS.green,
  tag: COLORS.hashtag,
  person: '#1a6a3a',
};

const ROW_HEIGHT = 80;

/** What the user has picked from the searches of a verse. */
export default function StudyMaterialPanel() {
  // useStored reads through a member called get, which the spread adds under that name by pointing
  // it at getCollection.
  const { items } = useStored({ ...studyCollection, get: studyCollection.getCollection });
  const [status, showStatus] = useBriefStatus();
  const isEmpty = items.length === 0;

  async function copy(): Promise<void> {
    // The result has to be awaited, since the status tells success from failure by the boolean and
    // not by an exception.
    const isCopied = await copyToClipboard(studyCollection.toPlainText());
    showStatus(isCopied ? 'Copied' : 'Copy failed');
  }

  function save(): void {
    // Both must hold before "Saved" is shown: the item was put, and kvStore reports that it is on
    // disk. The order matters, as the store is asked after the write.
    const isSaved = saveToMyStudy() && kvStore.isOnDisk();
    showStatus(isSaved ? 'Saved to My Study' : 'Save failed');
  }

  // Only rows whose nav has a module get the button that calls this, which is why the cast to
  // ScreenTarget needs no further check. Other rows show their title as plain text.
  function open({ nav }: StudyCollectionItem): void {
    const { module, data } = nav as ScreenTarget;
    openScreen(module, data, 'beside');
  }

  return (
    <div className={`qm-page ${styles.screen}`}>
      <ScreenHead title="Study Material" note={`${plural(items.length, 'item')} gathered`}>
        <span role="status">{status}</span>
        <Button size="small" variant="outlined" disabled={isEmpty} onClick={save}>
          Save to My Study
        </Button>
        <Button size="small" disabled={isEmpty} onClick={copy}>
          Copy
        </Button>
        <Tooltip title="Clear" describeChild>
          <span>
            <IconButton
              aria-label="Clear"
              disabled={isEmpty}
              onClick={() => withUndo('Study material cleared', studyCollection.clearCollection)}
            >
              <ClearIcon />
            </IconButton>
          </span>
        </Tooltip>
      </ScreenHead>
      {isEmpty && (
        <div className="qm-notice">
          <p>
            <b>Nothing gathered yet.</b> Pick notes, hashtags, people or sermons from a Verse Study
            search and they collect here beside your verse list.
          </p>
          <Button variant="outlined" onClick={() => openScreen('VERSE STUDY')}>
            Open Verse Study
          </Button>
        </div>
      )}
      <LongList items={items} rowHeight={ROW_HEIGHT} className={styles.items}>
        {(item) => (
          <article key={item.id} className="qm-row">
            <div>
              {item.nav?.module ? (
                <button type="button" className={styles.title} onClick={() => open(item)}>
                  {item.title}
                </button>
              ) : (
                <span className={styles.title}>{item.title}</span>
              )}
              {item.source && (
                <small style={{ '--source': SOURCE_COLORS[item.source] } as CSSProperties}>
                  {item.source}
                </small>
              )}
              <IconButton
                size="small"
                className="qm-row-tools"
                aria-label={`Remove ${item.title}`}
                onClick={() => withUndo('Item removed', () => studyCollection.removeItem(item.id))}
              >
                <CloseIcon fontSize="small" />
              </IconButton>
            </div>
            {item.snippet && <p>{item.snippet}</p>}
          </article>
        )}
      </LongList>
    </div>
  );
}

/**
 * Puts the whole collection into one new document of the category 'versestudy'. Each call makes a
 * new id, so saving twice gives two documents and overwrites neither. The collection itself stays
 * as it was.
 */
function saveToMyStudy() {
  // One moment serves the title and both timestamps, so createdAt and updatedAt are equal in a new
  // document.
  const now = new Date();
  const item = {
    id: newMyStudyId(),
    category: 'versestudy' as const,
    title: `Study material — ${now.toLocaleDateString()}`,
    body: studyCollection.toPlainText(),
    tags: [],
    createdAt: now.toISOString(),
    updatedAt: now.toISOString(),
  };
  // save() takes the result as its success flag, so this must stay truthy only for an item that
  // was put.
  return tryTo('save the study material', () => putMyStudyItem(item));
}
