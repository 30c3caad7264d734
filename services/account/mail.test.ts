import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import { createInterface } from 'node:readline';
import { sendToService } from '@contract/account';
import { expect, test, vi } from 'vitest';
import { mailMessenger } from './mail';
import { startTestService } from './testService';

const email = 'anna@example.org';

test('a code goes out over SMTP, and a mail server that is down locks nobody out', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const lines: string[] = [];
  let isDown = true;
  const server = createServer((socket) => {
    if (isDown) return void socket.end('421 closed\r\n');
    let isMessage = false;
    socket.write('220 ready\r\n');
    createInterface(socket).on('line', (line) => {
      lines.push(line);
      if (isMessage && line !== '.') return;
      isMessage = line === 'DATA';
      socket.write(isMessage ? '354 go on\r\n' : '250 ok\r\n');
    });
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const QM_SMTP_URL = `smtp://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const messenger = mailMessenger({ QM_SMTP_URL, QM_MAIL_FROM: 'office@example.org' });
  const { address, stop } = await startTestService({ messenger });
  const requestCode = () => sendToService(address, 'POST /request-login-code', { email });

  for (let i = 0; i < 6; i += 1) expect((await requestCode()).status).toBe(502);
  await expect(messenger?.check?.()).rejects.toThrow();
  isDown = false;
  await messenger?.check?.();
  expect(await (await requestCode()).json()).toMatchObject({ mailed: true, is_slow: false });
  expect(lines).toContain(`RCPT TO:<${email}>`);
  const code = /code is (\d{6})/.exec(lines.join())?.[1] ?? '';
  const ask = { email, code, client_version: '', client_platform: 'web' };
  expect((await sendToService(address, 'POST /verify-code', ask)).status).toBe(200);

  await stop();
  server.close();
});

test.each([
  ['smtps://office:se%40cr%23et@mail.example.org:465/?pool=true', true],
  ['smtp://mail.example.org', true],
  ['smtp://[::1]:25', true],
  ['smtps://office:se@cret@mail.example.org', false],
  ['smtps://office:se#cret@mail.example.org', false],
  ['smtps://office:100%@mail.example.org', false],
  ['smtps://office:se?cret@mail.example.org', false],
  ['smtps://office:24?7@mail.example.org', false],
  ['mail.example.org', false],
])('the mail server %s is taken at the start: %s', (QM_SMTP_URL, isTaken) => {
  const start = () => mailMessenger({ QM_SMTP_URL, QM_MAIL_FROM: 'office@example.org' });
  if (isTaken) expect(start()).toBeTruthy();
  else expect(start).toThrow(/"@" as %40/);
});

test('who is refused by the mail server learns how to write a password with special letters', async () => {
  const server = createServer((socket) => {
    socket.write('220 ready\r\n');
    createInterface(socket).on('line', (line) => {
      socket.write(line.startsWith('EHLO') ? '250 AUTH PLAIN\r\n' : '535 failed\r\n');
    });
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const { port } = server.address() as AddressInfo;
  const QM_SMTP_URL = `smtp://office:Grace%2024@127.0.0.1:${port}`;
  const messenger = mailMessenger({ QM_SMTP_URL, QM_MAIL_FROM: 'office@example.org' });
  await expect(messenger?.check?.()).rejects.toThrow(/535 failed[\s\S]*write "%" as %25/);
  server.close();
});

test('a sender without an address is refused at the start', () => {
  const settings = { QM_SMTP_URL: 'smtp://mail.example.org', QM_MAIL_FROM: 'The office' };
  expect(() => mailMessenger(settings)).toThrow('no email address');
});
