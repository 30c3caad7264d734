import { showAlert } from '@/kit/showAlert';
import { copyToClipboard } from '@/utils/clipboard';

/** Puts an illustration where the preacher can paste it into the sermon. */
export async function copyIllustration(text: string): Promise<void> {
  const isCopied = await copyToClipboard(text);
  const message = isCopied
    ? 'Illustration copied to clipboard! Paste it where you need it.'
    : 'The illustration could not be copied. Select its text on the card, and copy it from there.';
  await showAlert('Illustration Library', message);
}
