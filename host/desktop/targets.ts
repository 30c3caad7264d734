import type { Connection } from './connection';

/** A window as the browser names it. */
export interface Target {
  connection: Connection;
  targetId: string;
  sessionId: string;
}

/** Gives a function that waits for the next window; a window nobody waits for is closed. */
export function attachTargets(connection: Connection): () => Promise<Target> {
  const waiting: ((target: Target) => void)[] = [];
  const ignore = () => {};
  connection.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    const { type, url, targetId } = targetInfo;
    // The developer tools call themselves a page too, and may come first.
    const isWindow = type === 'page' && !url.startsWith('devtools:');
    const resolve = isWindow ? waiting.shift() : undefined;
    if (resolve) resolve({ connection, targetId, sessionId });
    else if (isWindow) connection.send('Target.closeTarget', { targetId }).catch(ignore);
    else connection.send('Runtime.runIfWaitingForDebugger', undefined, sessionId).catch(ignore);
  });
  const autoAttach = { autoAttach: true, waitForDebuggerOnStart: true, flatten: true };
  connection.send('Target.setAutoAttach', autoAttach).catch(ignore);
  connection
    .send('Target.setDiscoverTargets', { discover: true, filter: [{ type: 'page' }] })
    .catch(ignore);
  return () => new Promise((resolve) => waiting.push(resolve));
}
