import type { ModuleKey } from '@contract/navigation';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { type Passage, readPassages } from '@core/search/passages';
import { addressToUrl } from '@core/text/addressToUrl';
import { openScreen } from '@/kit/openScreen';
import { openAtVerse } from '@/scripture/navigation';
import { checkVerseRef } from '@/scripture/verseRef';
import { moduleRegistry, offeredScreens } from '../moduleRegistry';

/** What the header's search box was told to do, in place of searching the library. */
export type SearchCommand =
  | { kind: 'open-passage'; passage: Passage }
  | { kind: 'open-viewer' }
  /** Without a query, the Web Viewer opens as it stands. */
  | { kind: 'web-search'; query: string }
  | { kind: 'open-url'; url: string }
  | { kind: 'open-screen'; key: ModuleKey };

const OPEN_VIEWER = 'Open web viewer';
const OPEN_ACCOUNT = 'Open account settings and preferences';
const SHORTEST_NAME = 3;

/** None for words that the library is to be searched for. */
export function parseSearchCommand(typed: string): SearchCommand | null {
  const text = typed.trim();
  // Of a range or a list, the reader begins with the first.
  const [passage] = readPassages(text) ?? [];
  if (passage && checkVerseRef(passage).ok) return { kind: 'open-passage', passage };
  if (/^open (?:the )?web ?viewer$/i.test(text)) return { kind: 'open-viewer' };
  const [, query] = /^search the web\b(?:\s+for\b)?\s*:?\s*(.*)$/is.exec(text) ?? [];
  if (query !== undefined) return { kind: 'web-search', query };
  const url = /^(?:https?:\/\/|www\.)/i.test(text) && addressToUrl(text);
  if (url) return { kind: 'open-url', url };
  const isTyped = (screen: SearchCommand) => labelOf(screen).toLowerCase() === text.toLowerCase();
  const screens = /^open /i.test(text) ? screensNamed(text) : [];
  return screenCommands().find(isTyped) ?? (screens.length === 1 ? (screens[0] ?? null) : null);
}

/** "maps" and "open maps" name Bible Maps, which has no place in the sidebar. */
function screensNamed(text: string): SearchCommand[] {
  const name = text.toLowerCase().replace(/^open /, '');
  const isNamed = (screen: SearchCommand) => labelOf(screen).toLowerCase().includes(` ${name}`);
  return name.length < SHORTEST_NAME ? [] : screenCommands().filter(isNamed);
}

function screenCommands(): SearchCommand[] {
  const keys = [...offeredScreens().map(({ key }) => key), 'ACCOUNT' as const];
  return keys.map((key) => ({ kind: 'open-screen', key }));
}

export interface SearchOption {
  label: string;
  /** Null for the search of the library. */
  command: SearchCommand | null;
}

/** What Enter would do with the text, and then what else can be done with it. */
export function searchOptions(typed: string): SearchOption[] {
  const text = typed.trim();
  if (!text) return [];
  const command = parseSearchCommand(text);
  if (command && command.kind !== 'open-passage') return [{ label: labelOf(command), command }];
  const webSearch: SearchCommand = { kind: 'web-search', query: text };
  const isBeginning = OPEN_VIEWER.toLowerCase().startsWith(text.toLowerCase());
  const toOption = (command: SearchCommand) => ({ label: labelOf(command), command });
  return [
    ...(command ? [toOption(command)] : []),
    { label: `Search the library for “${text}”`, command: null },
    toOption(webSearch),
    ...screensNamed(text).map(toOption),
    ...(isBeginning ? [{ label: OPEN_VIEWER, command: { kind: 'open-viewer' } as const }] : []),
  ];
}

function labelOf(command: SearchCommand): string {
  if (command.kind === 'open-passage')
    return `Open ${formatScriptureRef(command.passage)} in the Bible`;
  if (command.kind === 'open-viewer') return OPEN_VIEWER;
  if (command.kind === 'open-url') return `Open ${command.url} in the Web Viewer`;
  if (command.kind === 'open-screen') {
    if (command.key === 'ACCOUNT') return OPEN_ACCOUNT;
    const { label, sidebar } = moduleRegistry[command.key];
    return `Open ${sidebar?.label ?? label}`;
  }
  return command.query ? `Search the web for “${command.query}”` : 'Search the web';
}

/** The Web Viewer opens in a new tab. False without a command. */
export function runSearchCommand(command?: SearchCommand | null): boolean {
  if (!command) return false;
  if (command.kind === 'open-passage') return openAtVerse('bible', command.passage);
  if (command.kind === 'open-screen') {
    openScreen(command.key);
    return true;
  }
  const data = {
    ...(command.kind === 'web-search' && command.query && { search: command.query }),
    ...(command.kind === 'open-url' && { url: command.url }),
  };
  openScreen('WEB VIEWER', data, 'newTab');
  return true;
}
