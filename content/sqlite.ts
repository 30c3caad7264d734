/** Node.js has the same calls built in, from a newer version on than the oldest that runs the build. */
export { DatabaseSync } from '@photostructure/sqlite';
