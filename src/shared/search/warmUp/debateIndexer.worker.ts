/*
 * Answers each message on the port that came with it, with one indexer throughout, so stem numbers
 * run on between debates.
 */
import { createDebateIndexer } from './debateIndexer';

const indexDebate = createDebateIndexer();

addEventListener('message', ({ data, ports: [port] }) => {
  const reply = indexDebate(data);
  const values = Object.values({ ...reply.document, ...reply.document?.texts });
  // Handed over, not copied.
  const arrays = values.flatMap((it) => (ArrayBuffer.isView(it) ? [it.buffer as ArrayBuffer] : []));
  port?.postMessage(reply, arrays);
});
