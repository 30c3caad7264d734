/** When a note gets another title, the links that led to it follow. */
import { isFailure } from '@contract/notes';
import { yieldToEventLoop } from '@/utils/slices';
import { changeMarginNoteTexts } from '../notes/marginNotes';
import { type NoteFile, noteTitleFromPath, splitPath, toSyncPath } from '../notes/noteNames';
import { noteStorage, notesFolderPath, notesStore } from '../notes/notesStore';
import { loadNoteTexts } from '../notes/noteTexts';
import { findLinkedNote, findNoteByTitle, noteTitleKey } from './findNote';
import { escapeLinkLabel, findFileLinks, readWikiLinks } from './noteLinks';

type Note = Pick<NoteFile, 'title' | 'folder' | 'fullPath'>;
/** Gives the text of the note at the path with its links renamed. */
type RenameLinks = (text: string, path: string) => string;

const WRITE_TRIES = 3;
/** After so many, the page may draw again. */
const NOTES_A_STEP = 50;

/** For editors, whose text may be in no file yet. The note has been renamed already. */
export async function linkRenamer(from: string, to: string): Promise<RenameLinks> {
  return renamerIn(await notesStore.listNotes(notesFolderPath()), from, to);
}

/** For the note that is at `now`: links that call it by the name of `from` call it by that of `to` again. */
export async function linkRestorer(now: string, from: string, to: string): Promise<RenameLinks> {
  const files = await notesStore.listNotes(notesFolderPath());
  const restored = { title: noteTitleFromPath(to), folder: folderOf(to), fullPath: to };
  const before = files.map((note) => (note.fullPath === now ? restored : note));
  return renamerIn(before, from, to);
}

function renamerIn(files: readonly Note[], from: string, to: string): RenameLinks {
  const title = noteTitleFromPath(to);
  const oldTitle = noteTitleFromPath(from);
  // As the links still see the notes.
  const before = files.map((note) => (note.fullPath === to ? { ...note, title: oldTitle } : note));
  const file = `${encodeURIComponent(title).replace(/[()]/g, (it) => (it === '(' ? '%28' : '%29'))}.md`;

  const isOldTitle = (name: string) =>
    noteTitleKey(name.replace(/\.md$/i, '')) === noteTitleKey(oldTitle);
  const isOldPath = (name: string) => isOldTitle(name.slice(name.lastIndexOf('/') + 1));

  function wikiLink(link: string, name: string, folder: string): string {
    const path = isOldPath(name) ? name.slice(0, name.lastIndexOf('/') + 1) : '';
    const rest = link.slice(name.length);
    const renamed = `${path}${title.replaceAll('∶', ':')}${rest}`;
    const [read] = readWikiLinks(`[[${renamed}]]`);
    const isNote = read?.kind === 'note' && read.length === renamed.length + 4;
    if (isNote && findNoteByTitle(files, renamed, folder)?.fullPath === to) return `[[${renamed}]]`;
    // "Romans 8" in double brackets is the chapter, and another note may have the new title too.
    const up = folder && '../'.repeat(folder.split('/').length);
    const below = folderOf(to).split('/').map(encodeURIComponent).join('/');
    const label = /\|(.*)/s.exec(rest)?.[1]?.trim() || title;
    return `[${escapeLinkLabel(label)}](${up}${below && `${below}/`}${file})`;
  }

  return (text, path) => {
    const folder = folderOf(path);
    const links = [...readWikiLinks(text), ...findFileLinks(text, folder)];
    let renamed = text;
    // From the end, so that the places of those before stay true.
    for (const link of links.sort((a, b) => b.index - a.index)) {
      const found = link.kind === 'note' && findLinkedNote(before, link.title, folder);
      if (!found || found.note.fullPath !== to) continue;
      // The note keeps the other names that its text gives it.
      if (!isOldTitle(found.name) && !isOldPath(found.name)) continue;
      const end = link.index + link.length;
      const written = text.slice(link.index, end);
      const next = written.startsWith('[[')
        ? wikiLink(link.title, found.name, folder)
        : written.replace(FILE_NAME, file);
      renamed = renamed.slice(0, link.index) + next + renamed.slice(end);
    }
    return renamed;
  };
}

const FILE_NAME = /[^/<]+\.md(?=#|>|$)/i;

function folderOf(path: string): string {
  return splitPath(toSyncPath(path, notesFolderPath())).folder.slice(0, -1);
}

/** In all of them, or in those at certain paths. Gives the titles of the notes that could not be changed. */
export async function renameLinksInNotes(
  from: string,
  to: string,
  isWanted?: (path: string) => boolean,
): Promise<string[]> {
  const notes = await loadNoteTexts();
  const rename = renamerIn(notes, from, to);
  const failed: string[] = [];
  for (const [at, { fullPath, title, content }] of notes.entries()) {
    if (at % NOTES_A_STEP === 0) await yieldToEventLoop();
    if (isWanted?.(fullPath) === false || rename(content, fullPath) === content) continue;
    if (!(await renameLinksIn(fullPath, rename))) failed.push(title);
  }
  // They link as a note at the top of the folder does.
  if (!isWanted) changeMarginNoteTexts((text) => rename(text, `${notesFolderPath()}/`));
  return failed;
}

async function renameLinksIn(path: string, rename: RenameLinks) {
  for (let tries = 0; tries < WRITE_TRIES; tries += 1) {
    const [read] = await noteStorage.read([path]);
    if (!read || isFailure(read)) return false;
    const text = rename(read.text, path);
    if (text === read.text) return true;
    if ((await notesStore.writeNote(path, text, { expected: read.text })).ok) return true;
  }
  return false;
}
