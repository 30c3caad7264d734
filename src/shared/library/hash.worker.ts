/*
 * Posts back the content hash of each message, or null when hashing fails.
 */
import { contentHashOf } from '@/store/contentHash';

self.onmessage = async ({ data }) => postMessage(await contentHashOf(...data).catch(() => null));
