import { buffersIn, type CorpusFiles, readCorpus } from './corpusMessage';

/** Parsing some 20 MB would hold up the page for most of a second. */
addEventListener('message', ({ data }: MessageEvent<CorpusFiles>) => {
  try {
    // Field by field, so that no message is long to receive.
    for (const field of Object.entries(readCorpus(data))) {
      postMessage(field, { transfer: buffersIn(field[1]) });
    }
    postMessage(null);
  } catch (error) {
    postMessage(error);
  }
});
