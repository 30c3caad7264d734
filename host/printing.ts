/*
 * Prints a page's HTML directly or saves it as a PDF, and reports the result as a value.
 */
import type { PrintResponse } from '@contract/printing';
import { handle } from './desktop/channels';
import type { Desktop } from './desktop/desktop';
import { chooseSavePath } from './desktop/dialogs';
import { writeDurably } from './durableFiles';

/** Lets every screen print a document, or save it as a PDF file. */
export function servePrinting(desktop: Desktop): void {
  handle('print-chapter-pdf', ({ html, suggestedName, title = 'Save as PDF' }, from) =>
    orFailure(async () => {
      // The path is asked for before rendering, so that a cancelled dialog costs no rendering.
      const filePath = await chooseSavePath(from, {
        title,
        suggestedName: suggestedName || 'document.pdf',
        filters: [{ name: 'PDF', extensions: ['pdf'] }],
      });
      if (!filePath) return { ok: false, canceled: true };
      await writeDurably(filePath, await desktop.renderPdf(html ?? ''));
      return { ok: true, filePath };
    }),
  );

  handle('print-chapter-direct', ({ html }) =>
    orFailure(async () => {
      await desktop.print(html ?? '');
      return { ok: true };
    }),
  );
}

/**
 * A failure at any step becomes `ok: false` with its message. A cancelled dialog has `canceled`
 * and no `error`, so the page can tell the two apart.
 */
function orFailure(print: () => Promise<PrintResponse>): Promise<PrintResponse> {
  return print().catch((error: Error) => ({ ok: false, error: error.message }));
}
