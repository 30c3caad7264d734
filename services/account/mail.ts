import { minutesValid } from './codes';
import type { Messenger } from './signInRoutes';

/** Other signs in a password would end it too soon, and every mail would fail. */
const MAIL_SERVER =
  /^smtps?:\/\/(?:(?:[^%@:/?#\s]|%[\da-f]{2})+(?::(?:[^%@:/?#\s]|%[\da-f]{2})*)?@)?(?:\[[\da-f:.]+\]|[^@:/?#\s]+)(?::\d+)?\/?(?:\?[^@\s]*)?$/i;

const SPECIAL_LETTERS =
  'In its user and password, write "%" as %25, "@" as %40, "#" as %23, "/" as %2F, "?" as %3F, ":" as %3A, "\\" as %5C and a space as %20';

/** Sends codes by the mail server of `QM_SMTP_URL`; undefined when none is set. */
export function mailMessenger(
  environment: Record<string, string | undefined>,
): Messenger | undefined {
  const { QM_SMTP_URL, QM_MAIL_FROM } = environment;
  if (!QM_SMTP_URL) return undefined;
  if (!MAIL_SERVER.test(QM_SMTP_URL))
    throw new Error(
      'QM_SMTP_URL is no address of a mail server, such as smtps://user:password@mail.example.org. ' +
        SPECIAL_LETTERS,
    );
  if (!QM_MAIL_FROM) throw new Error('QM_SMTP_URL needs QM_MAIL_FROM, the address of the sender');
  if (!/[^@\s<>]@[^@\s<>]/.test(QM_MAIL_FROM))
    throw new Error(`QM_MAIL_FROM is "${QM_MAIL_FROM}", which is no email address`);
  const connect = async () => (await import('nodemailer')).createTransport(QM_SMTP_URL);
  return {
    usesMail: true,
    async check() {
      const mailServer = await connect();
      await mailServer.verify().catch((error: NodeJS.ErrnoException) => {
        throw new Error([error.message.trim(), adviceFor(error)].join('\n').trim());
      });
    },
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

/** What the setting may lack, where the mail server's own words don't say it. */
function adviceFor({ code, message }: NodeJS.ErrnoException): string {
  if (code === 'EAUTH') return `Check QM_SMTP_URL. ${SPECIAL_LETTERS}`;
  if (message.includes('self-signed certificate'))
    return 'Of a mail server on this very computer, end the address with "/?ignoreTLS=true"';
  return message.includes('wrong version number')
    ? 'This port begins without encryption: write smtp:// in place of smtps://'
    : '';
}
