import type { NavData, ReceivedNavData } from '@contract/navigation';
import WordSearchIcon from '@mui/icons-material/ManageSearch';
import LanguagesIcon from '@mui/icons-material/Translate';
import type { OpenTab, ScreenEntry, TabChoice, TabRequest } from '@/kit/screenEntry';
import { failedTo } from '@/utils/errorReports';

type Data = ReceivedNavData<'WORD STUDY'>;
type Request = TabRequest<'WORD STUDY'>;
type Tab = OpenTab<'WORD STUDY'>;
type Choice = TabChoice<'WORD STUDY'> | undefined;

export const wordStudy: ScreenEntry<'WORD STUDY'> = {
  label: 'Word Study',
  icon: <LanguagesIcon />,
  load(props) {
    loadTablesFor(props?.navigationData?.strong).catch(failedTo('load the words'));
    return import('./WordStudyScreen');
  },
  sidebar: {
    section: 'SCRIPTURE & STUDY',
    order: 7,
    icon: <WordSearchIcon />,
    hiddenOnPhone: true,
    summary: 'One word through Scripture.',
  },
  legacyKeys: { 'MORPH SEARCH': morphSearchFromLegacy },
  chooseTab: (request, tabs) =>
    request.data.view === 'search'
      ? routeMorphSearch(request, tabs)
      : routeWordStudy(request, tabs),
  tabSubtitle: ({ strong, lemma }) => (strong && lemma ? String(lemma) : undefined),
  pin: {
    isOffered: isWordStudyTab,
    testId: 'ws-tab-pin',
    pinned: {
      label: 'Unpin this Word Study tab',
      title: 'Pinned: words opened elsewhere open in another tab. Click to unpin',
    },
    unpinned: {
      label: 'Pin this Word Study tab (words opened elsewhere go to another tab)',
      title: 'Pin: keep this word; words opened elsewhere open in another tab',
    },
  },
};

/** They take as long as the screen's code, which asks for them again and says what failed. */
async function loadTablesFor(strong: unknown): Promise<void> {
  if (!strong) return;
  const { loadWordTables } = await import('./picker/wordTables');
  await loadWordTables(/^h/i.test(`${strong}`) ? 'hebrew-ot' : 'greek-nt');
}

/** These tabs take requests for a Strong's number, and can be pinned against them. */
function isWordStudyTab(data: Data): boolean {
  return !data.word;
}

function isMorphSearchTab(tab: Tab): boolean {
  return tab.data.view === 'search';
}

/** There is one search tab, which takes every search. */
function routeMorphSearch({ data, route, isLegacy }: Request, tabs: Tab[]): Choice {
  const tab = tabs.find(isMorphSearchTab);
  const hasSearch = data.search || data.morph;
  switch (route) {
    case 'beside':
      return undefined;
    case 'otherPanel':
      if (tab) return mergeInto(tab, data);
      return tabs[0] && { action: 'add', nextTo: tabs[0], data: withoutAlwaysNew(data) };
    case 'inPanel':
      if (tab) return hasSearch ? mergeInto(tab, data) : { action: 'reuse', tab };
      if (hasSearch && !isLegacy) return undefined;
      return { action: 'add', data: { ...data, _alwaysNew: true } };
  }
}

/** A word goes to the tab that shows it, else to an unpinned one, else next to the pinned ones. */
function routeWordStudy({ data, route }: Request, tabs: Tab[]): Choice {
  if (!data.strong || (data.word && route !== 'otherPanel')) return undefined;
  const candidates = tabs.filter((tab) => isWordStudyTab(tab.data));
  const same = candidates.find((tab) => strongsNumber(tab.data) === strongsNumber(data));
  if (same) {
    // It may have put the word aside for the list of an English one.
    const { panes = same.data.panes, _ts = Date.now() } = data;
    return mergeInto(same, { panes, _ts });
  }

  const unpinned = candidates.filter((tab) => !tab.pinned);
  const free =
    activeOrFirst(unpinned.filter((tab) => !isMorphSearchTab(tab))) ?? activeOrFirst(unpinned);
  if (free) {
    // The lemma, the form and the panes of the tab's last word are not those of this one.
    const word = { lemma: undefined, parse: undefined, panes: undefined, ...data };
    return mergeInto(free, { ...word, view: 'word', _ts: data._ts ?? Date.now() });
  }

  const [nextTo] = candidates;
  if (!nextTo && route !== 'beside') return undefined;
  return { action: 'add', nextTo, data: withoutAlwaysNew(data) };
}

function morphSearchFromLegacy(data: NavData | null): Data {
  const { strong, guided, morph, _ts, _alwaysNew } = data ?? {};
  const search = strong || guided ? onlySet({ strong, guided }) : undefined;
  return onlySet({ view: 'search', search, morph, _ts, _alwaysNew });
}

function mergeInto(tab: Tab, data: Data): Choice {
  return { action: 'reuse', tab, data: withoutAlwaysNew({ ...tab.data, ...data }) };
}

function activeOrFirst(tabs: Tab[]): Tab | undefined {
  return tabs.find(({ isActive }) => isActive) ?? tabs[0];
}

function strongsNumber(data: Data): string {
  return String(data.strong ?? '').toUpperCase();
}

function withoutAlwaysNew({ _alwaysNew, ...data }: Data): Data {
  return data;
}

function onlySet(fields: NavData): NavData {
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value));
}
