/*
 * Shows the hymns that fit the words of the sermon, with the reasons for each. The panel waits for
 * the hymnal to be on the device, then reads it and ranks its hymns by the given text. That text
 * stays as it is until the caller passes another, which the button for suggesting again asks for.
 */
import { HYMNAL_FILE, type Hymn } from '@contract/hymnal';
import MusicIcon from '@mui/icons-material/MusicNote';
import { Button, Chip, LinearProgress } from '@mui/material';
import { useMemo, useState } from 'react';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { takeKeyboard } from '@/kit/takeKeyboard';
import { useSettled } from '@/kit/useSettled';
import { fetchJsonOrNull } from '@/store/content';
import { SidePanelHeader } from '../SidePanelHeader';
import styles from './HymnSuggestions.module.css';
import { type HymnSuggestion, suggestHymns } from './suggestHymns';

const HYMNAL = { path: HYMNAL_FILE, name: 'The hymnal' };

/**
 * Themes whose identifier does not read well as it stands. Any other reason is shown unchanged, so
 * a new theme needs an entry just when its identifier is no plain word.
 */
const REASONS = new Map([
  ['love_of_god', 'love of God'],
  ['second_coming', 'second coming'],
  ['morning_evening', 'morning and evening'],
  ['new_year', 'New Year'],
  ['old_age', 'old age'],
]);

interface Props {
  /** What the sermon said when the hymns were asked for. */
  text: string;
  /** Where the sermon has changed since. */
  onAskAgain?(): void;
  onClose(): void;
}

/**
 * The section takes a `tabIndex` of -1 so that it can receive the focus from code without becoming
 * a stop for Tab. If the text asked with is blank but the sermon has changed since, the offer to
 * suggest again stands alone: the advice to write something first would be out of date.
 */
export function HymnSuggestions({ text, onAskAgain, onClose }: Props) {
  return (
    <section
      ref={takeKeyboard}
      tabIndex={-1}
      aria-label="Hymn suggestions"
      className={styles.panel}
      data-testid="sc-hymns"
    >
      <SidePanelHeader icon={<MusicIcon />} title="Hymn suggestions" onClose={onClose} />
      {onAskAgain && (
        <p>
          The sermon has changed. <Button onClick={onAskAgain}>Suggest again</Button>
        </p>
      )}
      <ContentGate needs={HYMNAL}>
        {(text.trim() || !onAskAgain) && <Suggestions text={text} />}
      </ContentGate>
    </section>
  );
}

function Suggestions({ text }: { text: string }) {
  // The initializer runs when the component mounts, so drawing it again reuses the same promise
  // and does not read the file again.
  const [loading] = useState(() => fetchJsonOrNull<Hymn[]>(HYMNAL_FILE));
  const hymns = useSettled(loading);
  // Stands above the early returns because hooks must run in the same order at each render; until
  // the hymnal is there it works on an empty list.
  const suggestions = useMemo(() => suggestHymns(hymns ?? [], text), [hymns, text]);

  // Undefined means still loading, null that the reading failed.
  if (hymns === undefined) return <LinearProgress />;
  if (hymns === null) return <LoadFailure>The hymnal could not be read.</LoadFailure>;
  // Comes before the check for an empty result, so that a blank sermon is not told that no hymn
  // fits it.
  if (!text.trim()) return <p>Write something of the sermon first; the hymns are found by it.</p>;
  if (suggestions.length === 0) return <p>No hymn fits what the sermon says so far.</p>;
  return (
    <>
      <ol>
        {suggestions.map((hymn) => (
          <SuggestedHymn key={hymn.number} hymn={hymn} />
        ))}
      </ol>
      <small>The pages are those of The Christian Hymn Book of 1865.</small>
    </>
  );
}

function SuggestedHymn({ hymn }: { hymn: HymnSuggestion }) {
  const { title, firstLine, page } = hymn;
  const hasTitle = title && !firstLine?.startsWith(title);
  return (
    <li data-testid="sc-hymn">
      <details
        onToggle={({ currentTarget }) => {
          // At the foot of the window its words would come unseen.
          if (currentTarget.open) currentTarget.scrollIntoView({ block: 'nearest' });
        }}
      >
        <summary>
          <b>{firstLine ?? title}</b>
          <small>{`${hasTitle ? `${title} · ` : ''}p. ${page}`}</small>
          <span className={styles.reasons}>
            {hymn.why.map((reason) => (
              <Chip key={reason} size="small" label={REASONS.get(reason) ?? reason} />
            ))}
          </span>
        </summary>
        <p>{hymn.lyrics}</p>
      </details>
    </li>
  );
}
