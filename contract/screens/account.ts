/*
 * Types what two screens may be opened with; `CREDITS` takes nothing.
 */
import type { NoFields } from './noFields';

export interface AccountScreens {
  ACCOUNT: { section?: string; citations?: boolean };
  CREDITS: NoFields;
}
