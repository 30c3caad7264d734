import { minutesValid } from './codes';
import type { Messenger } from './signInRoutes';

/** Sends codes by the mail server of `QM_SMTP_URL`; undefined when none is set. */
export function mailMessenger(
  environment: Record<string, string | undefined>,
): Messenger | undefined {
  const { QM_SMTP_URL, QM_MAIL_FROM } = environment;
  if (!QM_SMTP_URL) return undefined;
  if (!QM_MAIL_FROM) throw new Error('QM_SMTP_URL needs QM_MAIL_FROM, the address of the sender');
  return {
    usesMail: true,
    async deliver(email, code) {
      const { createTransport } = await import('nodemailer');
      await createTransport(QM_SMTP_URL).sendMail({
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
