import { emit } from '@contract/events';
import type { PrintResponse } from '@contract/printing';
import { isPhoneApp } from '@/store/platform';
import { messageOf } from '@/utils/errorReports';
import { showSavedPath } from '../saveFile';
import { printFromFrame } from './printFromFrame';

export interface PrintOptions {
  mode?: 'print' | 'pdf';
  suggestedName?: string;
  /** Of the save dialog. */
  title?: string;
}

export interface PrintResult extends PrintResponse {
  method: 'ipc' | 'frame';
  /** The request by which the host was asked. */
  channel?: string;
}

const LONGEST_WORK_MS = 600_000;

/** Whether a screen should offer to save as PDF. */
export function canPrint(): boolean {
  return !isPhoneApp();
}

/**
 * Prints a complete document or saves it as a PDF file, and says so while it takes its time; it never
 * rejects.
 */
export async function printHtml(html: string, options: PrintOptions = {}): Promise<PrintResult> {
  const host = globalThis.quillmeridianHost;
  if (!host) {
    printFromFrame(html);
    return { ok: true, method: 'frame' };
  }
  const { mode, suggestedName = 'document.pdf', title } = options;
  const channel = mode === 'print' ? 'print-chapter-direct' : 'print-chapter-pdf';
  const notice = mode === 'print' ? 'Printing…' : 'Saving as PDF…';
  emit('qm-link-toast', { message: notice, ms: LONGEST_WORK_MS });
  const result: PrintResponse | null = await host
    .invoke(channel, { html, suggestedName, title })
    .catch((error) => ({ ok: false, error: messageOf(error) }));
  showSavedPath(result?.filePath);
  return { method: 'ipc', channel, ...(result ?? { ok: false, error: 'no answer' }) };
}
