/** What documents, and work that has yet to be saved as one, held before it was written over. */
import { isPlainObject } from '@core/isPlainObject';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { docHash } from '@/store/documentMerge';
import { kvStore } from '@/store/kvStore';
import { lostWords } from '@/store/lostWords';
import {
  movedVersions,
  readVersions,
  recordKey,
  UNSAVED_PREFIX,
  VERSIONS_PREFIX,
  versionsKey,
} from '@/store/study/earlierVersions';
import {
  getMyStudyItem,
  listMyStudy,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
  withTexts,
} from '@/store/study/myStudy';
import { clip, joinKnown } from '@/store/study/plainText';
import { sentencesOf } from '@/store/textMerge';
import { newRecordId } from '@/utils/ids';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import { bodyText, sermonHead } from './bodyText';
import { nameOfCopy } from './studyDocuments';
import { blockText } from './writing/blockText';
import { normalizeWritingDoc, type WritingDoc } from './writing/document';
import { getWritingDoc, listWritingDocSummaries, saveWritingDoc } from './writing/entries';

/** As a document of its own, which is yet to be stored. That of a manuscript goes into Start Writing. */
export type Version = MyStudyItem & { doc?: WritingDoc };

const DAY_MS = 86_400_000;
const TITLES_LENGTH = 300;
const PREVIEW_LENGTH = 140;
/** What stood for less is shown only where no other version has its words. */
const REST_MS = 60_000;

export function hasEarlierVersions(key: string): boolean {
  return kvStore.getItem(versionsKey(key)) !== null;
}

/** All that the earlier versions hold, with much beside it. */
export function earlierWords(key: string): string {
  return kvStore.getItem(versionsKey(key))?.replace(/\\+[n"]?/g, ' ') ?? '';
}

/** What the record under this key held before, the latest first. */
export function earlierVersions(key: string): Version[] {
  return readAll(key).map(({ version }) => version);
}

function readAll(key: string): { version: Version; stood: number }[] {
  const states = readVersions(kvStore.getItem(versionsKey(key)));
  // Work without a document has its latest state on no other screen.
  const unsaved = key.startsWith(UNSAVED_PREFIX) && kvStore.getItem(key);
  if (unsaved) states.unshift({ id: textHash(unsaved), stood: 0, record: unsaved });
  const all = states.flatMap(({ id, stood, record }) => {
    const item = parseJSON(record);
    if (!isPlainObject(item)) return [];
    const doc = isPlainObject(item.doc) ? normalizeWritingDoc(item.doc) : undefined;
    const body = doc ? manuscriptText(doc) : item.body;
    // Start Writing goes on with the document that has its mark.
    const own = { ...item, id: `${item.id}-${id}`, fromWriting: undefined, body, doc };
    return { version: withTexts(own as unknown as Version), stood };
  });
  // A backup adds its own at the end.
  const timeOf = ({ version }: { version: Version }) => Date.parse(version.updatedAt);
  return all.sort((a, b) => timeOf(b) - timeOf(a) || 0);
}

export function manuscriptText({ blocks, sheet = [] }: WritingDoc): string {
  const texts = [...blocks, ...sheet].map(({ html }) => blockText(html));
  return texts.filter((text) => text.trim()).join('\n\n');
}

export const textOfVersion = (version: MyStudyItem) =>
  joinKnown('\n\n', sermonHead(version), bodyText(version));

/** What is saved, and what is not saved yet. */
function recordsNow(key: string): string[] {
  if (key.startsWith(UNSAVED_PREFIX)) return [];
  const unsaved = UNSAVED_PREFIX + key.slice(key.indexOf(':') + 1);
  return [key, unsaved].flatMap((it) => kvStore.getItem(it) ?? []);
}

/** The lines of a version that do not stand there any more, or else all. Many have one day and verse. */
export function previewOf(version: Version, key: string): string {
  const text = joinKnown('\n\n', bodyText(version), sermonHead(version));
  const gone = lostWords(JSON.stringify({ text }), ...recordsNow(key));
  return clip(gone.join(' ') || text, PREVIEW_LENGTH);
}

/** Without those on the way from one to another, of which others have every sentence. */
export function versionsToShow(key: string): Version[] {
  const all = readAll(key);
  /** The sentences of those that are shown, and their whole texts. */
  const known = new Set<string>();
  let texts = recordsNow(key).join('\n').replaceAll('\\"', '"');
  const isWanted = ({ version, stood }: (typeof all)[0]) => {
    const text = textOfVersion(version);
    // Without its day, which is another one for a moment as it is typed.
    const own = [version.title, ...bodyText(version).split('\n').flatMap(sentencesOf)];
    const whole = [version.title, text].join('\n');
    const isKnown = (it: string) => known.has(it) || texts.includes(it);
    if (!text.trim() || known.has(whole) || (stood < REST_MS && own.every(isKnown))) return false;
    for (const it of [whole, ...own]) known.add(it);
    texts += `\n${whole}`;
    return true;
  };
  // The longest first, and of two that are alike the one that stood for longer.
  const inOrder = all
    .toReversed()
    .sort((a, b) => b.version.body.length - a.version.body.length || b.stood - a.stood);
  const shown = new Set(inOrder.filter(isWanted));
  return all.filter((it) => shown.has(it)).map(({ version }) => version);
}

/** The keys of all that is kept without a document, whether a screen still has it open or not. */
export function worksWithoutDocument(): string[] {
  const documents = kvStore.keys().flatMap((key) => {
    if (key.startsWith(UNSAVED_PREFIX)) return key.replace(UNSAVED_PREFIX, MY_STUDY_PREFIX);
    return key.startsWith(VERSIONS_PREFIX) ? recordKey(key) : [];
  });
  const missing = [...new Set(documents)].filter((key) => kvStore.getItem(key) === null);
  return missing.map((key) => key.replace(MY_STUDY_PREFIX, UNSAVED_PREFIX));
}

/** As a document of its own, in the screen that it is written in. False when it was not stored. */
export function bringBack(version: Version): boolean {
  const { doc, ...item } = version;
  const { sermonData, curriculumType, worksheet } = item;
  const id = isTaken(version) ? newRecordId(`${item.id}-`) : item.id;
  const now = { _ts: Date.now() };
  if (doc) {
    if (!(getWritingDoc(id) ?? saveWritingDoc(id, doc))) return false;
    openScreen('START_WRITING', { openDocId: id, ...now });
    return true;
  }
  const hasNamesake = listMyStudy().some(({ title }) => title === item.title);
  const title = hasNamesake ? nameOfCopy(item.title) : item.title;
  if (!(getMyStudyItem(id) ?? putMyStudyItem({ ...item, id, title }))) return false;
  if (curriculumType && canOpenScreen('CURRICULUM_STUDIO'))
    openScreen('CURRICULUM_STUDIO', { openCurriculumId: id, ...now });
  else if (sermonData && canOpenScreen('SERMON CREATOR'))
    openScreen('SERMON CREATOR', { openSermonId: id, ...now });
  else if (worksheet && canOpenScreen('STUDY WORKFLOWS'))
    openScreen('STUDY WORKFLOWS', { openWorksheetId: id, ...now });
  else openScreen('MY_STUDY', { openDocId: id, ...now });
  return true;
}

/** It was brought back before, and something else was written there since. */
function isTaken({ id, body, doc }: Version): boolean {
  const written = doc && getWritingDoc(id)?.doc;
  if (doc) return Boolean(written && docHash(written) !== docHash(doc));
  return (getMyStudyItem(id)?.body ?? body) !== body;
}

/** The earlier versions of one record go on with another. */
export function moveVersions(from: string, to: string): void {
  kvStore.updateItems(() => movedVersions(from, to, kvStore.getItem));
}

/** A sentence for the question before a record is deleted; works without a document stand only there. */
export function versionsDeletedWith(key: string, title: string): string {
  if (!hasEarlierVersions(key)) return '';
  const titles = new Set(versionsToShow(key).map((version) => version.title || 'Untitled'));
  for (const it of [{ title }, ...listMyStudy(), ...listWritingDocSummaries()])
    titles.delete(it.title);
  const others = [...titles].map((other) => `“${other}”`).join(', ');
  return `Its earlier versions go with it${others && `, also of ${clip(others, TITLES_LENGTH)}`}. `;
}

/** Of documents whose deletion nobody takes back any more. */
export function dropVersionsOfDeleted(): void {
  const isGone = (key: string) => {
    const { deletedAt = '' } =
      kvStore.getJSON<{ deletedAt?: string } | null>(recordKey(key), null) ?? {};
    return Date.now() - Date.parse(deletedAt) > DAY_MS;
  };
  const keys = kvStore.keys().filter((key) => key.startsWith(VERSIONS_PREFIX) && isGone(key));
  kvStore.setItems(keys.map((key) => [key, null]));
}
