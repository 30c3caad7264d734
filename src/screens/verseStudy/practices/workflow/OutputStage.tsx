/*
 * Turns the studied verse into a plain text outline of the chosen kind, previews it and lets the
 * user copy or download it. Choosing a kind builds the text once and stores it with its kind, and
 * the preview, the copy and the download all use that stored text. The two brief messages are kept
 * apart, so copying doesn't overwrite the result of a download.
 */
import { hyphenatedFileName } from '@core/text/fileName';
import ArgumentIcon from '@mui/icons-material/Gavel';
import SermonIcon from '@mui/icons-material/MenuBook';
import ClassIcon from '@mui/icons-material/School';
import Button from '@mui/material/Button';
import { useState } from 'react';
import { downloadOrCopy } from '@/kit/saveFile';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { copyToClipboard } from '@/utils/clipboard';
import type { StudiedVerse } from './loadVerse';
import { buildOutline, type OutlineKind } from './outline';
import styles from './Stages.module.css';

/**
 * The buttons follow the order of these keys. The Record type makes a new outline kind fail to
 * compile until it has an entry here.
 */
const KINDS: Record<OutlineKind, { label: string; line: string; icon: React.ReactNode }> = {
  sermon: {
    label: 'Sermon Outline',
    line: 'Intro · exposition · application · invitation',
    icon: <SermonIcon />,
  },
  class: {
    label: 'Bible Class Outline',
    line: 'Aim · discussion · word study · close',
    icon: <ClassIcon />,
  },
  argument: {
    label: 'Argument Export',
    line: 'Thesis · arguments · authorities',
    icon: <ArgumentIcon />,
  },
};

/**
 * Looked up by the result of downloadOrCopy, so the keys must match its results exactly. A
 * canceled download has an empty text, because the user already knows.
 */
const OUTCOMES = {
  downloaded: 'Saved',
  copied: 'Copied!',
  canceled: '',
  'not-saved': 'Could not save',
  'not-copied': 'Could not copy',
};

export function OutputStage({ verse }: { verse: StudiedVerse }) {
  // Kind and text are set together, so the heading of the preview can't name another kind than the
  // one shown. Until a button is pressed there is no preview.
  const [outline, setOutline] = useState<{ kind: OutlineKind; text: string }>();
  // While this is empty, the button reads "Copy", so the message takes the place of the label.
  const [copied, showCopied] = useBriefStatus();
  const [saved, showSaved] = useBriefStatus();

  async function copy(text: string): Promise<void> {
    if (await copyToClipboard(text)) showCopied('Copied!');
  }

  // The name carries the kind, so the sermon and class outlines of one verse get different file
  // names. The result may also be a copy to the clipboard, which is why the message depends on
  // what came back.
  async function download({ kind, text }: { kind: OutlineKind; text: string }): Promise<void> {
    const name = `quillmeridian-${kind}-${hyphenatedFileName(verse.verseRef, 'verse')}.txt`;
    showSaved(OUTCOMES[await downloadOrCopy(name, text)]);
  }

  return (
    <div className={styles.body}>
      <div className={styles.kinds}>
        {(Object.keys(KINDS) as OutlineKind[]).map((kind) => (
          <button
            key={kind}
            type="button"
            aria-pressed={kind === outline?.kind}
            onClick={() => setOutline({ kind, text: buildOutline(kind, verse) })}
          >
            {KINDS[kind].icon}
            <b>{KINDS[kind].label}</b>
            <span>{KINDS[kind].line}</span>
          </button>
        ))}
      </div>
      {outline && (
        <section className={styles.preview}>
          <header>
            <h3>{KINDS[outline.kind].label} — Preview</h3>
            <span role="status">{saved}</span>
            <Button size="small" onClick={() => copy(outline.text)}>
              {copied || 'Copy'}
            </Button>
            <Button size="small" onClick={() => download(outline)}>
              Download
            </Button>
          </header>
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keys scroll it. */}
          <pre tabIndex={0}>{outline.text}</pre>
        </section>
      )}
    </div>
  );
}
