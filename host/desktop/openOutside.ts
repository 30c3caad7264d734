import { log } from '../log';

const OPENED_OUTSIDE = ['http:', 'https:', 'mailto:', 'tel:'];

/** Hands an address to the system; false when it is of a kind that is never opened. */
export function openOutside(address: string): boolean {
  if (!URL.canParse(address) || !OPENED_OUTSIDE.includes(new URL(address).protocol)) return false;
  import('open')
    .then(({ default: open }) => open(address))
    .catch((error) => log.error('[open]', error.message));
  return true;
}
