import { emit } from '@contract/events';

/** What the header's search box was told to do, in place of searching the library. */
export type SearchCommand =
  | { kind: 'open-viewer' }
  /** Without a query, the Web Viewer opens as it stands. */
  | { kind: 'web-search'; query: string }
  | { kind: 'open-url'; url: string };

/** Always in a new tab. False without a command. */
export function runSearchCommand(command?: SearchCommand | null): boolean {
  if (!command) return false;
  emit('qm-open-web-viewer', {
    _alwaysNew: true,
    _ts: Date.now(),
    ...(command.kind === 'web-search' && command.query && { search: command.query }),
    ...(command.kind === 'open-url' && { url: command.url }),
  });
  return true;
}
