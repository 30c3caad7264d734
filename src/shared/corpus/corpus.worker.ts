import { buffersIn, type CorpusFiles, readCorpus } from './corpusMessage';

/** Parsing some 20 MB would hold up the page for most of a second. */
addEventListener('message', ({ data }: MessageEvent<CorpusFiles>) => {
  try {
    const corpus = readCorpus(data);
    postMessage(corpus, { transfer: buffersIn(corpus) });
  } catch (error) {
    postMessage(error);
  }
});
