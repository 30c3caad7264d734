/*
 * Holds the state of one scan: a page is loaded, a box on it is cut out, and the crop is read into
 * text. Each step that begins takes a new number from a shared counter, and a step that finishes
 * late compares its own number before it touches the state. Pictures own object addresses, so each
 * one is released when it is replaced, dropped or overtaken.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { messageOf } from '@/utils/errorReports';
import { type Box, cutOut, loadPicture, type Picture, releasePicture } from './picture';
import { readHandwriting, releaseReader } from './readHandwriting';

const NOTHING_LEGIBLE = 'No legible handwriting was found in that selection.';

/** The page's picture, the handwriting cut out of it, and what could be read there. */
export function useMarginScan() {
  const [page, setPage] = useState<Picture>();
  const [crop, setCrop] = useState<Picture>();
  const [text, setText] = useState('');
  /** Percent, while a crop is being read. */
  const [progress, setProgress] = useState<number>();
  const [warning, setWarning] = useState('');
  /** Counts what was begun: whatever ends after something newer has begun is dropped. */
  const newest = useRef(0);

  function begin(): () => boolean {
    // If a load takes 1 and a second load takes 2, the first finds 1 against 2 when it ends, and
    // its picture is dropped.
    const own = ++newest.current;
    setProgress(undefined);
    setWarning('');
    return () => own === newest.current;
  }

  function replaceCrop(next?: Picture): void {
    releasePicture(crop);
    setCrop(next);
  }

  function replacePage(next?: Picture): void {
    releasePicture(page);
    setPage(next);
    // The crop and its text belong to the old page, so they go with it.
    replaceCrop();
    setText('');
  }

  async function load(file: File): Promise<void> {
    const isNewest = begin();
    try {
      const picture = await loadPicture(file);
      // A picture that comes too late never reaches the state, so nothing else would release its
      // address.
      if (isNewest()) replacePage(picture);
      else releasePicture(picture);
    } catch (error) {
      // An overtaken failure stays silent, or it would put a warning over the newer work.
      if (isNewest()) setWarning(messageOf(error));
    }
  }

  async function select(box: Box, displayed: { width: number; height: number }): Promise<void> {
    if (!page) return;
    const isNewest = begin();
    const picture = await cutOut(page, box, displayed);
    if (!isNewest()) return releasePicture(picture);
    replaceCrop(picture);
    await read(picture);
  }

  async function read(picture: Picture): Promise<void> {
    // This takes a number of its own, so the check held by `select` is outdated from here on.
    // Reading again also overtakes a reading still under way.
    const isNewest = begin();
    setProgress(0);
    try {
      const found = await readHandwriting(picture.blob, (it) => isNewest() && setProgress(it));
      if (!isNewest()) return;
      setText(found);
      if (!found) setWarning(NOTHING_LEGIBLE);
    } catch (error) {
      if (isNewest())
        setWarning(`Could not read that selection: ${messageOf(error) || 'unknown error'}`);
    }
    // A newer step has set its own progress, which must not be cleared from here.
    if (isNewest()) setProgress(undefined);
  }

  // As an effect event it sees the page and crop of the latest render, though the effect below
  // runs only once.
  const release = useEffectEvent(() => {
    // Counts on, so that pictures still being loaded or cut out are released when they arrive.
    newest.current += 1;
    releasePicture(page);
    releasePicture(crop);
    releaseReader();
  });
  useEffect(() => () => release(), []);

  return {
    page,
    crop,
    text,
    progress,
    warning,
    setText,
    setWarning,
    load,
    select,
    readAgain: () => crop && read(crop),
    dropCrop() {
      begin();
      replaceCrop();
    },
    startOver() {
      begin();
      replacePage();
    },
  };
}
