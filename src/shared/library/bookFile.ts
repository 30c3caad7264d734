import { contentUrl } from '@/store/content';
import BookFileWorker from './bookFile.worker?worker&inline';
import type { BookFileMessage } from './sendBookFile';

interface BookFile {
  path: string;
  /** The text; each piece but the last ends with a section. */
  pieces: string[];
  /** Comes after the text. */
  contentHash: Promise<string | null>;
}

/** The first of these files that can be had, even an empty one. */
export function readFirstFile(paths: string[]): Promise<BookFile | null> {
  const worker = new BookFileWorker();
  const pieces: string[] = [];
  return new Promise((resolve) => {
    const contentHash = new Promise<string | null>((resolveHash) => {
      worker.onmessage = ({ data }: MessageEvent<BookFileMessage>) => {
        if ('piece' in data) pieces.push(data.piece);
        else if ('index' in data) {
          const path = paths[data.index];
          resolve(path === undefined ? null : { path, pieces, contentHash });
        } else end(data.contentHash);
      };
      worker.onerror = () => {
        resolve(null);
        end(null);
      };
      function end(hash: string | null): void {
        resolveHash(hash);
        worker.terminate();
      }
    });
    // An inline worker has no address of its own, by which it could complete one.
    worker.postMessage(paths.map((path) => new URL(contentUrl(path), location.href).href));
  });
}
