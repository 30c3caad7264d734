import { normalEmail } from '@contract/account';
import { isPageOutdated, pageOwner } from './pageOwner';
import { signedInEmail } from './session';

/** The account whose data the device holds. */
export function getDataOwner(): string | null {
  return pageOwner() || null;
}

export function isOwnerOrUnowned(email: string): boolean {
  return !getDataOwner() || getDataOwner() === normalEmail(email);
}

/** Whether the data at hand is that of the signed-in account. */
export function ownedBySignedIn(): boolean {
  return !isPageOutdated() && getDataOwner() !== null && getDataOwner() === signedInEmail();
}
