/*
 * Turns a debate and its scripture file into one handout model and uses that model twice: as HTML
 * for the preview on screen, and as a whole document that is printed or saved as a PDF. Until the
 * file has loaded there is no model, and a waiting line takes the place of buttons and preview.
 */
import { hyphenatedFileName } from '@core/text/fileName';
import { Button } from '@mui/material';
import { useMemo } from 'react';
import { canPrint, printHtml } from '@/kit/printing/printHtml';
import { debateTagsRaw } from '@/shared/debates/debateData';
import styles from './guide.module.css';
import { useGuideFile } from './guideFiles';
import type { GuideProps } from './guideProps';
import { handoutDocument, handoutHtml, handoutStyle } from './handoutHtml';
import { handoutModel } from './handoutModel';

/**
 * The class name has to match the one on the preview element below, or the sheet loses its style.
 */
const PREVIEW_STYLE = `${handoutStyle('.qm-handout')}
.qm-handout { font-size: 0.9rem; }`;

/** A sheet on the debate for a class, to print or to save. */
export function HandoutTab({ debate, content, index = debateTagsRaw() }: GuideProps) {
  const scripture = useGuideFile('scripture-usage', debate.id);
  // Only undefined counts as still loading; any other result of the file goes on to handoutModel.
  const model = useMemo(
    () => (scripture === undefined ? null : handoutModel(debate, content, index, scripture)),
    [debate, content, index, scripture],
  );
  // Stands above the early return because hooks must run in the same order on every render. The
  // empty string fills the renders that have no model yet.
  const preview = useMemo(() => ({ __html: model ? handoutHtml(model) : '' }), [model]);
  if (!model) return <p data-testid="handout-loading">Preparing the handout…</p>;

  const print = (mode: 'print' | 'pdf') =>
    printHtml(handoutDocument(model), { mode, suggestedName: handoutFileName(debate.title) });
  return (
    <div data-testid="debate-handout">
      <div className={styles.strip}>
        <Button variant="contained" data-testid="handout-print" onClick={() => print('print')}>
          Print handout
        </Button>
        {canPrint() && (
          <Button variant="outlined" data-testid="handout-pdf" onClick={() => print('pdf')}>
            Save as PDF
          </Button>
        )}
      </div>
      <style>{PREVIEW_STYLE}</style>
      <div
        className={`qm-handout ${styles.sheet}`}
        data-testid="handout-preview"
        // biome-ignore lint/security/noDangerouslySetInnerHtml: every value in it is escaped.
        dangerouslySetInnerHTML={preview}
      />
    </div>
  );
}

/** "Smith-Evans-1841-handout.pdf" */
function handoutFileName(title: string): string {
  return `${hyphenatedFileName(title, 'debate')}-handout.pdf`;
}
