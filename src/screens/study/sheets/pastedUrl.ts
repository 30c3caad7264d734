import { webAddress } from '@/store/study/webAddress';

/** The text when all of it is one address of the web. */
export function pastedUrl(text: string): string | null {
  const address = text.trim();
  return /^https?:\S+$/i.test(address) && webAddress(address) ? address : null;
}
