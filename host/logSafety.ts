const PIPE_CODES = new Set(['EPIPE', 'ERR_STREAM_DESTROYED', 'ERR_STREAM_WRITE_AFTER_END', 'EIO']);

const LOGGER_PACKAGE = /[\\/](winston|winston-transport|logform)[\\/]/;

/** The launching terminal may have gone: a failed write to it is dropped. */
export function guardStreams({ stdout, stderr }: Pick<NodeJS.Process, 'stdout' | 'stderr'>): void {
  stdout?.on('error', () => {});
  stderr?.on('error', () => {});
}

export function isLoggingFailure(error: unknown): boolean {
  if (!error) return false;
  const { code, message = '', stack = '' } = error as NodeJS.ErrnoException;
  if (code && PIPE_CODES.has(code)) return true;
  return LOGGER_PACKAGE.test(stack) && /\b(write|EPIPE|stream)\b/i.test(message + stack);
}

/** No failure of the log brings the host down; every other uncaught error is handed on. */
export function installUncaughtHandler(
  process: Pick<NodeJS.Process, 'on'>,
  { onOther }: { onOther: (error: unknown) => void },
): (error: unknown) => void {
  function handle(error: unknown): void {
    if (isLoggingFailure(error)) return;
    try {
      onOther(error);
    } catch {
      // Reporting an error must not throw another one.
    }
  }
  process.on('uncaughtException', handle);
  process.on('unhandledRejection', handle);
  return handle;
}
