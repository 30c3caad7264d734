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
  const unheeded = () => {};
  connection.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    const { type, url, targetId } = targetInfo;
    // The developer tools call themselves a page too, and may come first.
    const isWindow = type === 'page' && !url.startsWith('devtools:');
    const welcome = isWindow ? waiting.shift() : undefined;
    if (welcome) welcome({ connection, targetId, sessionId });
    else if (isWindow) connection.send('Target.closeTarget', { targetId }).catch(unheeded);
    else connection.send('Runtime.runIfWaitingForDebugger', undefined, sessionId).catch(unheeded);
  });
  const pausedAtBirth = { autoAttach: true, waitForDebuggerOnStart: true, flatten: true };
  connection.send('Target.setAutoAttach', pausedAtBirth).catch(unheeded);
  connection
    .send('Target.setDiscoverTargets', { discover: true, filter: [{ type: 'page' }] })
    .catch(unheeded);
  return () => new Promise((resolve) => waiting.push(resolve));
}
