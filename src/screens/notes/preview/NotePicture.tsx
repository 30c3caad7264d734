/*
 * Draws a Markdown image according to its address: a scanned photo, a picture file among the
 * notes, or a plain `img` for anything else. For a file, the bytes are read and shown through an
 * object URL, and a labelled text takes its place if none is found. Relative names start from the
 * folder of the note in `NotePath`, so a provider is needed above it for notes in folders.
 */
import { isPictureName } from '@contract/notePictures';
import { type ComponentProps, createContext, useContext, useEffect, useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import { SCAN_PROTOCOL } from '@/shared/editor/MarkdownBlock';
import { splitPath, toSyncPath } from '@/store/notes/noteNames';
import { findPicture, listPictures, readPicture } from '@/store/notes/notePictures';
import { notesFolderPath } from '@/store/notes/notesStore';
import { decodeAddress } from '@/store/noteText/noteLinks';
import { useDifferingText, usePictureArrivals, whyNotHere } from '@/store/sync/accountPictures';
import { failedTo } from '@/utils/errorReports';
import { ScannedPhoto } from '../phone/ScannedPhoto';

/**
 * An address with a scheme or a leading slash is not looked up among the notes.
 */
const ELSEWHERE = /^(?:[a-z]+:|\/)/i;

export const NotePath = createContext('');

export function NotePicture({ src = '', alt = '', ...props }: ComponentProps<'img'>) {
  if (src.startsWith(SCAN_PROTOCOL))
    return <ScannedPhoto fileName={src.slice(SCAN_PROTOCOL.length)} alt={alt} />;
  if (isPictureName(src) && !ELSEWHERE.test(src))
    return <FilePicture {...props} src={src} alt={alt} />;
  // An empty address is left off, because a browser may take an empty `src` for the page itself.
  return <img {...props} src={src || undefined} alt={alt} />;
}

/** The host reads it, if it lies where pages may go. */
function FilePicture({ src = '', alt, ...props }: ComponentProps<'img'>) {
  const { folder } = splitPath(useContext(NotePath));
  // Undefined while the first load runs, null when nothing was found. The `img` is drawn in the
  // first case, so the text for a missing picture does not flash up.
  const [address, setAddress] = useState<string | null>();
  const arrivals = usePictureArrivals();
  const name = decodeAddress(src);
  const differingText = useDifferingText(name, noteFolderOf(folder));

  // biome-ignore lint/correctness/useExhaustiveDependencies(arrivals): the picture may be among them.
  useEffect(() => {
    const loading = loadPicture(folder, name).catch(failedTo('read the picture', null));
    loading.then(setAddress);
    // Waits for the load, so that a URL created after the component has gone is released too.
    return () => void loading.then((it) => it && URL.revokeObjectURL(it));
  }, [folder, name, arrivals]);

  if (address !== null)
    return (
      <>
        <img {...props} src={address} alt={alt} />
        {differingText && <small>{differingText}</small>}
      </>
    );
  return (
    <span role="img" aria-label={`${alt || name}, not on this device`}>
      <Emoji>🖼️</Emoji> {name}: {whyNotHere(name, noteFolderOf(folder))}
    </span>
  );
}

function noteFolderOf(folder: string): string {
  return toSyncPath(folder, notesFolderPath());
}

/** Another program names a picture without its folder. */
async function loadPicture(folder: string, name: string): Promise<string | null> {
  // Tries the place beside the note first, then searches the list by name. A path from the list is
  // relative to the notes folder, hence the prefix.
  let bytes = await readPicture(folder + name);
  if (!bytes) {
    const path = findPicture(await listPictures(), name, noteFolderOf(folder));
    bytes = path ? await readPicture(`${notesFolderPath()}/${path}`) : null;
  }
  // The URL holds the bytes in memory until it is revoked, which is the caller's task.
  return bytes ? URL.createObjectURL(new Blob([bytes])) : null;
}
