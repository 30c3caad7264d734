/*
 * Turns the browser's download events into objects that can be saved or cancelled. The browser
 * writes each file into a holding folder under its guid, and the progress events settle a promise
 * kept under the same guid. Saving waits for that promise and then moves the file; cancelling
 * waits for it and then deletes the file.
 */
import { EventEmitter } from 'node:events';
import { copyFile, mkdir, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { Connection } from '../connection';
import { unlessGone } from '../unlessGone';

/** Waits outside the user's folders until it is known where it may go. */
export interface Download {
  suggestedName: string;
  /** Moves the file there as soon as it is complete. */
  saveAs(path: string): Promise<void>;
  cancel(): void;
}

export type Downloads = EventEmitter<{ download: [Download] }>;

/**
 * The folder is emptied at the start, so it must hold nothing else of value. Both listeners are in
 * place before the browser is told to send events, so none is missed.
 */
export async function watchDownloads(connection: Connection, folder: string): Promise<Downloads> {
  const downloads: Downloads = new EventEmitter();
  const completions = new Map<string, PromiseWithResolvers>();

  connection.on('Browser.downloadWillBegin', ({ guid, suggestedFilename }) => {
    const path = join(folder, guid);
    const completion = withResolvers();
    completions.set(guid, completion);
    downloads.emit('download', {
      suggestedName: suggestedFilename,
      // Rejects when the download is cancelled or the move fails.
      async saveAs(target) {
        await completion.promise;
        await move(path, target);
      },
      cancel() {
        unlessGone(connection.send('Browser.cancelDownload', { guid }));
        // It may have been complete already.
        completion.promise.catch(() => {}).finally(() => rm(path, { force: true }));
      },
    });
  });
  connection.on('Browser.downloadProgress', ({ guid, state }) => {
    if (state === 'inProgress') return;
    // The entry goes with the first final state, so a repeated one finds nothing and changes
    // nothing.
    const completion = completions.get(guid);
    completions.delete(guid);
    if (state === 'completed') completion?.resolve();
    else completion?.reject(new Error('the download was cancelled'));
  });

  // What an earlier run left behind.
  await rm(folder, { recursive: true, force: true });
  await mkdir(folder, { recursive: true });
  // With `allowAndName` the file is named by its guid, which is the path computed above.
  await connection.send('Browser.setDownloadBehavior', {
    behavior: 'allowAndName',
    downloadPath: folder,
    eventsEnabled: true,
  });
  return downloads;
}

interface PromiseWithResolvers {
  promise: Promise<void>;
  resolve: () => void;
  reject: (error: Error) => void;
}

function withResolvers(): PromiseWithResolvers {
  let resolve = () => {};
  let reject: (error: Error) => void = () => {};
  // The executor runs at once, so both placeholders are replaced before the return.
  const promise = new Promise<void>((fulfil, fail) => {
    resolve = fulfil;
    reject = fail;
  });
  // A download that nobody waits for may fail.
  promise.catch(() => {});
  return { promise, resolve, reject };
}

/** Another disk takes a copy. */
async function move(from: string, to: string): Promise<void> {
  await rename(from, to).catch(async (error: NodeJS.ErrnoException) => {
    // A rename cannot cross file systems. The source is removed only after the copy has succeeded.
    if (error.code !== 'EXDEV') throw error;
    await copyFile(from, to);
    await rm(from);
  });
}
