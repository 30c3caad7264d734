import type { PrintResponse } from '@contract/printing';
import { isPhoneApp } from '@/store/platform';
import { messageOf } from '@/utils/errorReports';
import { printFromFrame } from './printFromFrame';

export interface PrintOptions {
  mode?: 'print' | 'pdf';
  suggestedName?: string;
}

export interface PrintResult extends PrintResponse {
  method: 'ipc' | 'frame';
  /** The request by which the host was asked. */
  channel?: string;
}

/** Whether a screen should offer to save as PDF. */
export function canPrint(): boolean {
  return !isPhoneApp();
}

/** Prints a complete document or saves it as a PDF file; it never rejects. */
export async function printHtml(html: string, options: PrintOptions = {}): Promise<PrintResult> {
  const host = globalThis.quillmeridianHost;
  if (!host) {
    printFromFrame(html);
    return { ok: true, method: 'frame' };
  }
  const { mode, suggestedName = 'document.pdf' } = options;
  const channel = mode === 'print' ? 'print-chapter-direct' : 'print-chapter-pdf';
  const result = await host
    .invoke(channel, { html, suggestedName })
    .catch((error) => ({ ok: false, error: messageOf(error) }));
  return { method: 'ipc', channel, ...(result ?? { ok: false, error: 'no answer' }) };
}
