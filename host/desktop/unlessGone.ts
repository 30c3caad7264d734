import { log } from '../log';

/** How the browser and our connection to it say that a page, a frame or the browser has closed. */
const GONE = /closed|not found|no target|no frame|cannot find context|destroyed|not attached/i;

/** For what is sent and not waited for: a page that has gone meanwhile is no error, others are logged. */
export function unlessGone(sent: Promise<unknown>): void {
  sent.catch(({ message }: Error) => {
    if (!GONE.test(message)) log.warn('[window]', message);
  });
}
