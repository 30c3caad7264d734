import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname } from 'node:path';
import send from 'send';

const CONTENT_POLICY = [
  "default-src 'self'",
  // Text recognition and the PDF renderer compile WebAssembly; `eval` stays closed.
  "script-src 'self' 'wasm-unsafe-eval'",
  "style-src 'self' 'unsafe-inline'",
  "img-src 'self' https: data: blob:",
  "media-src 'self' https: data: blob:",
  "font-src 'self' data:",
  "connect-src 'self' https: http://127.0.0.1:* http://localhost:*",
  "worker-src 'self' blob:",
  "object-src 'none'",
  "base-uri 'none'",
  "form-action 'none'",
  "frame-ancestors 'none'",
].join('; ');

/** Streams the file at a path below the root; a path without an extension is a page's own route. */
export async function serveFile(
  request: IncomingMessage,
  response: ServerResponse,
  root: string,
  path: string,
): Promise<void> {
  let status = await streamFile(request, response, root, path);
  if (status === 404 && !extname(path)) {
    status = await streamFile(request, response, root, '/index.html');
  }
  if (!status) return;
  if (response.headersSent) response.destroy();
  else refuse(response, status === 403 ? 404 : status);
}

const REFUSALS: Record<number, string> = { 400: 'Bad request', 404: 'Not found' };

/** Never cached: a file that is missing now may be built in a moment. */
function refuse(response: ServerResponse, status: number): void {
  response.removeHeader('content-length');
  response.removeHeader('etag');
  response.writeHead(status, { 'content-type': 'text/plain', 'cache-control': 'no-store' });
  response.end(REFUSALS[status]);
}

/** Gives the status of a failure, which is left for the caller to send. */
function streamFile(
  request: IncomingMessage,
  response: ServerResponse,
  root: string,
  path: string,
): Promise<number | undefined> {
  return new Promise((resolve) => {
    response.once('close', () => resolve(undefined));
    send(request, path, { root, index: false })
      .on('headers', () => {
        const isImmutable = isHashed(request.url ?? '') && path !== '/index.html';
        response.setHeader(
          'cache-control',
          isImmutable ? 'max-age=31536000, immutable' : 'no-cache',
        );
        // On every file, since a worker goes by the policy that comes with its own script.
        response.setHeader('content-security-policy', CONTENT_POLICY);
        response.setHeader('x-content-type-options', 'nosniff');
      })
      .on('directory', () => resolve(404))
      .on('error', ({ status }: { status: number }) => resolve(status))
      .pipe(response);
  });
}

/** The page's assets carry a hash in their names, content files in `?v=`. */
function isHashed(url: string): boolean {
  return url.startsWith('/assets/') || /^\/content\/.*\?v=\w+$/.test(url);
}
