/*
 * Passes the mode to printSermon and shows the matching message on failure, but stays silent when
 * the user cancels.
 */
import { showAlert } from '@/kit/showAlert';
import { printSermon } from './document/printSermon';

const FAILURES = { print: 'Printing did not start.', pdf: 'Could not save the PDF.' };

export async function printOrTell(mode: 'print' | 'pdf'): Promise<void> {
  const { ok, canceled } = await printSermon(mode);
  if (!ok && !canceled) await showAlert('Sermon Creator', FAILURES[mode]);
}
