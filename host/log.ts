import { join } from 'node:path';
import type { Logger } from 'winston';

let logger: Promise<Logger> | undefined;
let folder = '.';

/** The logger itself loads with the first line. */
export function setLogFolder(profileFolder: string): void {
  folder = profileFolder;
}

export const log = {
  info: (...parts: unknown[]) => write('info', parts),
  warn: (...parts: unknown[]) => write('warn', parts),
  error: (...parts: unknown[]) => write('error', parts),
};

function write(level: string, parts: unknown[]): void {
  logger ??= openLog();
  logger.then((open) => open.log(level, parts.join(' '))).catch(() => {});
}

async function openLog(): Promise<Logger> {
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
