/*
 * Writes log lines to a file through winston, which is imported when the first line is written.
 * The three levels share one function and one logger promise, so lines that come while it loads
 * wait for it. Lines are dropped until a folder is set.
 */
import { join } from 'node:path';
import type { Logger } from 'winston';

let logger: Promise<Logger> | undefined;
let folder: string | undefined;

/** The logger itself loads with the first line. */
export function setLogFolder(profileFolder: string): void {
  folder = profileFolder;
}

export const log = {
  info: (...parts: unknown[]) => write('info', parts),
  warn: (...parts: unknown[]) => write('warn', parts),
  error: (...parts: unknown[]) => write('error', parts),
};

/** Without a profile, as in a test of one part, nothing is written. */
function write(level: string, parts: unknown[]): void {
  if (!folder) return;
  // Keeping the promise, not the logger, stops two quick lines from opening the file twice. A
  // folder set later has no effect.
  logger ??= openLog(folder);
  logger.then((open) => open.log(level, parts.join(' '))).catch(() => {});
}

async function openLog(folder: string): Promise<Logger> {
  const { createLogger, format, transports } = await import('winston');
  return createLogger({
    format: format.combine(
      format.timestamp(),
      format.printf(({ timestamp, level, message }) => `${timestamp} [${level}] ${message}`),
    ),
    transports: [
      new transports.File({
        filename: join(folder, 'main.log'),
        maxsize: 5_000_000,
        maxFiles: 3,
        tailable: true,
      }),
    ],
  });
}
