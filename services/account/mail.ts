import { minutesValid } from './codes';
import type { Messenger } from './signInRoutes';

/** Other signs in a password would end it too soon, and every mail would fail. */
const MAIL_SERVER = /^smtps?:\/\/(?:[^@:/?#\s]+(?::[^@:/?#\s]*)?@)?[^@/?#\s]+\/?(?:\?\S*)?$/i;

/** Sends codes by the mail server of `QM_SMTP_URL`; undefined when none is set. */
export function mailMessenger(
  environment: Record<string, string | undefined>,
): Messenger | undefined {
  const { QM_SMTP_URL, QM_MAIL_FROM } = environment;
  if (!QM_SMTP_URL) return undefined;
  if (!MAIL_SERVER.test(QM_SMTP_URL))
    throw new Error(
      'QM_SMTP_URL is no address of a mail server, such as smtps://user:password@mail.example.org. ' +
        'In its user and password, write "@" as %40, "#" as %23, "/" as %2F, "?" as %3F and ":" as %3A',
    );
  if (!QM_MAIL_FROM) throw new Error('QM_SMTP_URL needs QM_MAIL_FROM, the address of the sender');
  if (!/[^@\s<>]@[^@\s<>]/.test(QM_MAIL_FROM))
    throw new Error(`QM_MAIL_FROM is "${QM_MAIL_FROM}", which is no email address`);
  const connect = async () => (await import('nodemailer')).createTransport(QM_SMTP_URL);
  return {
    usesMail: true,
    check: async () => void (await (await connect()).verify()),
    async deliver(email, code) {
      await (await connect()).sendMail({
        from: QM_MAIL_FROM,
        to: email,
        subject: 'Your Quillmeridian sign-in code',
        text: [
          `Your sign-in code is ${code}.`,
          `It is good for ${minutesValid(code)} minutes. If you did not ask for it, you need do nothing.`,
        ].join('\n\n'),
      });
    },
  };
}
