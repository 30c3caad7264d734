/*
 * Runs `sendFirstFile` on the addresses posted to it and posts its messages back.
 */
import { sendFirstFile } from './sendBookFile';

addEventListener('message', ({ data }: MessageEvent<string[]>) =>
  sendFirstFile(data, (message) => postMessage(message)),
);
