import { builtInBook } from './builtInBook';

/** False on a machine that could not get the ASV's source. Reads only its shortest book. */
export function isAsvInstalled(): boolean {
  return builtInBook('ASV', 'twojohn') !== undefined;
}
