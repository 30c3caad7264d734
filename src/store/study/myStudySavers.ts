/*
 * Turns an answer, a word study or a session of a debate into an item of My Study, and a saved
 * answer back into a conversation. Each saver gives null when what it needs is missing, then looks
 * for an item with the same content, since ids are new each time. An answer or a session that is
 * found is returned untouched, while a word study is written over. The lookup works only as long
 * as values are stored in the same form in which they are compared.
 */
import { isPlainObject } from '@core/isPlainObject';
import { newRecordId } from '@/utils/ids';
import {
  listMyStudy,
  type MyStudyItem,
  type PlainSource,
  putMyStudyItem,
  type SavedCategory,
} from './myStudy';
import { clip, joinKnown } from './plainText';
import { webAddress } from './webAddress';

interface AssistantAnswer {
  question?: string;
  answer?: string;
  sources?: object[];
  ref?: string | null;
  scope?: string | null;
}

interface WordStudy {
  word?: { strong?: string | null; lemma?: string | null; lang?: 'greek' | 'hebrew' | null };
  tab?: { view?: string; panes?: unknown };
}

interface DebateSession {
  debateId?: string | number;
  debateTitle?: string;
  sessionIndex?: number;
  sessionTitle?: string;
  snippet?: string;
}

type ChatMessage =
  | { role: 'user'; content: string }
  | { role: 'assistant'; content: string; sources: PlainSource[] };

/** The same answer is saved once. */
export function saveAssistantAnswer(given: AssistantAnswer): MyStudyItem | null {
  // Trimmed before both the lookup and the write, so that ` Why? ` and `Why?` are one question.
  const [question, answer] = [given.question?.trim() ?? '', given.answer?.trim()];
  if (!answer) return null;
  // Sources, `ref` and `scope` are not compared: the same answer with other sources gives back the
  // item as first saved.
  const saved = findSaved('qmbot', (item) => item.question === question && item.answer === answer);
  if (saved) return saved;

  const sources = (given.sources ?? []).map(plainSource);
  // A source without a number takes its place in the list, counted from 1.
  const lines = sources.map(
    ({ n, title, author, ref }, index) =>
      `[${n ?? index + 1}] ${joinKnown(', ', title, author, ref)}`,
  );
  // The sources are kept twice: as lines in `body` to be read, and as data from which the
  // conversation is rebuilt.
  return putMyStudyItem({
    ...newItem('rb', 'qmbot', 'za riv'),
    title: clip(question, 120) || 'ZA Riv answer',
    body: lines.length > 0 ? `${answer}\n\nSources:\n${lines.join('\n')}` : answer,
    question,
    answer,
    sources,
    ref: given.ref || undefined,
    scope: given.scope || undefined,
  });
}

/** A word has one item, which follows its latest study. */
export function saveWordStudy({ word: given, tab }: WordStudy): MyStudyItem | null {
  // Null and an empty string become undefined, here and in the lookup below, so that all three
  // count as the same absence.
  const [strong, lemma] = [given?.strong || undefined, given?.lemma || undefined];
  if (!strong && !lemma) return null;
  // A language that is given wins. Otherwise `H430` is Hebrew, and `G26` or a lemma alone is
  // Greek.
  const lang = given?.lang ?? (strong?.startsWith('H') ? 'hebrew' : 'greek');
  // Both must agree: a word saved by its number alone and later with its lemma makes two items.
  const saved = findSaved(
    'wordstudy',
    ({ word }) => (word?.strong || undefined) === strong && (word?.lemma || undefined) === lemma,
  );
  // The saved item comes first, so its id, its tags and its `createdAt` survive. It also brings
  // its old `updatedAt`, which is why that is set again at the end.
  return putMyStudyItem({
    ...(saved ?? newItem('ws', 'wordstudy', 'word study')),
    title: strong && lemma ? `${lemma} (${strong})` : joinKnown('', lemma, strong),
    body: `Word study: ${joinKnown(', ', lemma, strong, lang === 'hebrew' ? 'Hebrew' : 'Greek')}`,
    word: { strong, lemma, lang },
    tab: { view: tab?.view || 'word', panes: Array.isArray(tab?.panes) ? tab.panes : undefined },
    updatedAt: new Date().toISOString(),
  });
}

/** A session is bookmarked once. */
export function saveDebateSession(given: DebateSession): MyStudyItem | null {
  const { debateId, debateTitle, sessionTitle, snippet } = given;
  if (!debateId) return null;
  // A missing or unreadable index becomes 0 and a fraction is cut, 2.7 to 2, so that the strict
  // comparison below finds what was stored.
  const sessionIndex = Math.trunc(Number(given.sessionIndex)) || 0;
  const saved = findSaved(
    'debate',
    ({ debate }) => debate?.debateId === debateId && debate.sessionIndex === sessionIndex,
  );
  if (saved) return saved;

  return putMyStudyItem({
    ...newItem('db', 'debate', 'debate'),
    title: joinKnown(' — ', debateTitle || 'Debate', sessionTitle),
    body: clip(snippet ?? '', 400),
    debate: { debateId, sessionIndex, sessionTitle: sessionTitle || undefined },
  });
}

/** The conversation that a saved answer reopens as. */
export function myStudyItemToChat(item: MyStudyItem | null): ChatMessage[] {
  if (item?.category !== 'qmbot') return [];
  // An answer saved without a question shows its title in that place. Sources are checked again,
  // as a stored record may hold anything.
  return [
    { role: 'user', content: item.question || item.title || '' },
    {
      role: 'assistant',
      content: item.answer ?? '',
      sources: Array.isArray(item.sources) ? item.sources.filter(isPlainObject) : [],
    },
  ];
}

function findSaved(category: SavedCategory, matches: (item: MyStudyItem) => boolean) {
  return listMyStudy().find((item) => item.category === category && matches(item));
}

function newItem(kind: string, category: SavedCategory, tag: string) {
  const now = new Date().toISOString();
  return { id: newRecordId(kind, 4), category, tags: [tag], createdAt: now, updatedAt: now };
}

/** A source may carry a whole chapter, and what a screen has hung on it. */
function plainSource(source: object): PlainSource {
  // Null and lists are of type `object`, so they are dropped along with nested objects.
  const isPlain = (value: unknown) => ['string', 'number', 'boolean'].includes(typeof value);
  const plain = Object.fromEntries(Object.entries(source).filter(([, value]) => isPlain(value)));
  // The limit counts the ellipsis: 900 letters become 799 and the sign.
  if (typeof plain.text === 'string') plain.text = clip(plain.text, 800);
  for (const address of ['url', 'image']) if (!webAddress(plain[address])) delete plain[address];
  return plain;
}
