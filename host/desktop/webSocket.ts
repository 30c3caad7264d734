/*
 * Speaks the server's side of the WebSocket protocol on a raw socket. After the handshake reply,
 * incoming chunks gather until whole frames can be cut from them, and the frames' payloads gather
 * until the last one completes a message. The returned function sends the other way, one unmasked
 * frame per call. Both buffers belong to a single connection.
 */
import { createHash } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';

interface Frame {
  isLast: boolean;
  type: number;
  payload: Uint8Array;
  /** Of the whole frame. */
  length: number;
}

/**
 * Fixed by the WebSocket standard: the browser computes the same hash and drops the connection if
 * it differs.
 */
const PROTOCOL_ID = '258EAFA5-E914-47DA-95CA-C5AB0DC85B11';
const BINARY = 2;
const CLOSE = 8;

/** Takes a browser's text messages, and gives the function that sends it a binary one, in parts. */
export function acceptWebSocket(
  { headers }: IncomingMessage,
  socket: Duplex,
  onMessage: (text: string) => void,
): (...parts: Uint8Array[]) => void {
  const accept = createHash('sha1').update(`${headers['sec-websocket-key']}${PROTOCOL_ID}`);
  const reply = [
    'HTTP/1.1 101 Switching Protocols',
    'Upgrade: websocket',
    'Connection: Upgrade',
    `Sec-WebSocket-Accept: ${accept.digest('base64')}`,
    `Sec-WebSocket-Protocol: ${headers['sec-websocket-protocol']}`,
  ];
  socket.write(`${reply.join('\r\n')}\r\n\r\n`);

  let received = Buffer.alloc(0);
  let message: Uint8Array[] = [];
  socket.on('data', (chunk: Buffer) => {
    received = received.length > 0 ? Buffer.concat([received, chunk]) : chunk;
    // A chunk may hold several frames or part of one; an unfinished rest stays in received for the
    // next chunk.
    for (let frame = readFrame(received); frame; frame = readFrame(received)) {
      received = received.subarray(frame.length);
      if (frame.type === CLOSE) return void socket.end();
      message.push(frame.payload);
      if (!frame.isLast) continue;
      // Decoded only once joined, as a character's bytes may be split between frames.
      onMessage(Buffer.concat(message).toString());
      message = [];
    }
  });
  socket.on('end', () => socket.end());
  socket.on('error', () => socket.destroy());

  return (...parts) => {
    if (!socket.writable) return;
    // Lets the header and parts leave together without first being copied into one buffer.
    socket.cork();
    socket.write(frameHeader(parts.reduce((size, { length }) => size + length, 0)));
    for (const part of parts) socket.write(part);
    socket.uncork();
  };
}

/** null until all of the frame has come. What browsers send is always masked. */
function readFrame(data: Buffer): Frame | null {
  const [first = 0] = data;
  const size = readSize(data);
  // The 4 is the mask: a payload of 5 bytes needs 2 + 4 + 5 = 11.
  if (!size || data.length < size.end + 4 + size.value) return null;
  const start = size.end + 4;
  const length = start + size.value;
  const mask = data.subarray(size.end, start);
  const payload = data.subarray(start, length).map((byte, i) => byte ^ (mask[i % 4] ?? 0));
  return { isLast: first >= 0x80, type: first & 0x0f, payload, length };
}

function readSize(data: Buffer): { value: number; end: number } | null {
  // Drops the mask flag. 126 and 127 are no sizes but say that 2 or 8 bytes with the size follow.
  const value = (data[1] ?? 0) & 0x7f;
  const end = value === 127 ? 10 : value === 126 ? 4 : 2;
  if (data.length < end) return null;
  if (end === 10) return { value: Number(data.readBigUInt64BE(2)), end };
  return { value: end === 4 ? data.readUInt16BE(2) : value, end };
}

/** The shortest that names the size: browsers refuse any other. */
function frameHeader(size: number): Buffer {
  const first = 0x80 + BINARY;
  if (size < 126) return Buffer.from([first, size]);
  // High byte first: 300 becomes 126, 1, 44.
  if (size < 2 ** 16) return Buffer.from([first, 126, size >> 8, size & 0xff]);
  const header = Buffer.alloc(10);
  header.set([first, 127]);
  header.writeBigUInt64BE(BigInt(size), 2);
  return header;
}
