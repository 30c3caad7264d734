/*
 * Shows the citation of one paragraph in a chosen form, the verses that it names and a pinpoint
 * note. The texts are written anew from the props on each render, so what is copied is what the
 * current tab shows. The copy buttons share one `useCopying` and tell themselves apart by key, so
 * at most one of them shows a tick at a time.
 */
import type { ScriptureRef } from '@core/bible/references/scriptureRef';
import { debateCitations } from '@core/debates/citations';
import { textOf } from '@core/text/spans';
import CopyIcon from '@mui/icons-material/ContentCopy';
import { Button, IconButton, Tab, Tabs } from '@mui/material';
import { useEffect, useMemo, useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import { verseExists } from '@/scripture/verseCounts';
import { signatureOf } from '@/shared/debates/records';
import { copyToClipboard } from '@/utils/clipboard';
import styles from './citation.module.css';
import {
  CITATION_FORMS,
  type CitationForm,
  type CitedParagraph,
  citedPages,
  pinpoint,
} from './citations';

const COPIED_MS = 2000;

/**
 * The cited paragraph comes in as flat props. What is left after the two callbacks is gathered
 * into `cited` and handed whole to the functions that write the texts.
 */
interface Props extends CitedParagraph {
  onNavigateBible(book: string, chapter: number, verse: number): void;
  /**
   * Without it the panel has no close button, and opening a verse leaves it standing.
   */
  onClose?(): void;
}

/** The citation of a paragraph, ready to copy, and the verses that it names. */
export function DebateCitationPanel({ onNavigateBible, onClose, ...cited }: Props) {
  // Counted from 0 and shown from 1: index 2 reads ¶3. It is compared with undefined below, since
  // a plain truth check would drop the mark of the first paragraph.
  const { item, paraIndex } = cited;
  const [form, setForm] = useState<CitationForm>('footnote');
  const { copied, copy } = useCopying();
  // The tabs take their values from the keys of `CITATION_FORMS`, so the chosen form has a writer.
  const citation = CITATION_FORMS[form].write(cited);
  const speaker = signatureOf(cited);
  // References to whole chapters have no verse to open.
  const citations = useMemo(
    () => debateCitations(item, verseExists).filter(({ ref }) => ref.verse),
    [item],
  );

  return (
    <div className={styles.panel} role="dialog" aria-label="SBL Citation">
      <header className="qm-noinvert">
        <b>
          <Emoji>📖</Emoji> SBL Citation
        </b>
        {onClose && (
          <IconButton size="small" color="inherit" aria-label="Close" onClick={onClose}>
            ✕
          </IconButton>
        )}
      </header>
      <p>
        <Emoji>📍</Emoji> {speaker && <b>{speaker} </b>}
        {citedPages(item) || 'p. —'}
        {paraIndex !== undefined && ` · ¶${paraIndex + 1}`}
      </p>
      <Tabs variant="fullWidth" value={form} onChange={(_, chosen) => setForm(chosen)}>
        {Object.entries(CITATION_FORMS).map(([key, { label }]) => (
          <Tab key={key} value={key} label={label} sx={{ minWidth: 0, px: 1 }} />
        ))}
      </Tabs>
      <p className={styles.citation}>
        <i data-testid="debate-citation">{citation}</i>
        <Button size="small" variant="outlined" onClick={() => copy(form, citation)}>
          {copied === form ? '✓ Copied' : 'Copy'}
        </Button>
      </p>
      {citations.length > 0 && (
        <>
          <h4>Scripture in this passage</h4>
          <ul>
            {citations.map(({ ref, ...span }) => {
              // Serves React and `copied` alike. The space in it keeps it from ever equalling a
              // form's name or "pinpoint".
              const key = `${span.index} ${ref.index}`;
              // For a range such as Acts 2:38–39, `first` is "Acts 2:38", the verse that the
              // button opens, and `label` is "Acts 2:38–39", the text that is shown and copied.
              const [first, label] = [`${ref.book} ${ref.chapter}:${ref.verse}`, labelOf(ref)];
              return (
                <li key={key}>
                  <span>
                    {textOf(item.text ?? '', span)}
                    <small>{label}</small>
                  </span>
                  <Button
                    size="small"
                    title={`Open ${first} in Bible`}
                    onClick={() => {
                      onClose?.();
                      // The filter on `citations` has dropped references without a verse, so there
                      // is one to convert here.
                      onNavigateBible(ref.book, Number(ref.chapter), Number(ref.verse));
                    }}
                  >
                    Open in Bible ↗
                  </Button>
                  <IconButton
                    size="small"
                    aria-label={`Copy ${label}`}
                    onClick={() => copy(key, label)}
                  >
                    {copied === key ? '✓' : <CopyIcon fontSize="inherit" />}
                  </IconButton>
                </li>
              );
            })}
          </ul>
        </>
      )}
      <h4>Pinpoint Note</h4>
      <p>
        {speaker && <b>{speaker}, </b>}
        {pinpoint(cited, '')}
      </p>
      <Button size="small" variant="outlined" onClick={() => copy('pinpoint', pinpoint(cited))}>
        Copy Pinpoint
      </Button>
      <footer>Society of Biblical Literature (SBL) format</footer>
    </div>
  );
}

function labelOf({ book, chapter, verse, rangeEnd }: ScriptureRef): string {
  return `${book} ${chapter}:${verse}${rangeEnd ? `–${rangeEnd}` : ''}`;
}

/** The control that copied last shows it for a while. */
function useCopying() {
  // The key is wrapped in an object so that copying the same text again counts as a new state: the
  // effect runs again and the two seconds start over. With a bare key React would see no change,
  // and the first timer would take the tick away early.
  const [copied, setCopied] = useState<{ key: string | number }>();
  useEffect(() => {
    if (!copied) return;
    const timer = setTimeout(() => setCopied(undefined), COPIED_MS);
    // Drops the old timer when another copy comes or the panel goes, so that it cannot clear a
    // later tick.
    return () => clearTimeout(timer);
  }, [copied]);

  async function copy(key: string | number, text: string): Promise<void> {
    // A copy that does not succeed leaves the display as it was.
    if (await copyToClipboard(text)) setCopied({ key });
  }
  return { copied: copied?.key, copy };
}
