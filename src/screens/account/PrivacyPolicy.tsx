/*
 * Shows the privacy policy in a sheet that its parent opens and closes. The body is drawn from a
 * table of headings and paragraphs, framed by a fixed introduction and a closing part on whom to
 * contact. That last part is worked out at each render, because it depends on whether there is a
 * support address.
 */
import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import { AnchoredSheet } from '@/kit/AnchoredSheet';
import styles from './AccountScreen.module.css';
import { supportAddress } from './supportMail';

/**
 * Headings and paragraphs appear in the order written here. The heading is the React key of its
 * section and the text that of its paragraph, so no paragraph may occur twice under one heading.
 * The text describes what other parts of the program store, send and delete, so a change there may
 * need new wording here. It also quotes labels such as “Delete account” and “Preferences”, and
 * speaks of a date above, which means the line under the title.
 */
const SECTIONS: Record<string, string[]> = {
  'What is kept, and where': [
    'Your e-mail address, to which the code for signing in is sent. The service keeps codes and sign-ins as checksums only.',
    'What you write, mark and read: notes, highlights, sermons, lessons, lists and reading positions. They are ordinary files on this computer, which anybody who uses your account on it can open. Several people who sign in to Quillmeridian here see their own work only.',
    'A copy of your work with your account. Unless a congregation runs the account service, that copy never leaves this computer. Where one does, your work follows you to your other devices, and the copy lies with the service, where those who run it can read it. It also holds what the workbench notes by itself: the passages and words that you have lately looked up in the Bible, and the Library’s bibliography, with the books that you have opened, the pages and the times. The places where you stopped reading, reading plans and what you did in the Web Viewer stay on this device, but for its bookmarks.',
    'A log of faults on this computer. Nobody is sent it.',
  ],
  'Your questions': [
    'What you search the library for, and what you ask the assistant, goes to the service that keeps your account. It keeps no list of questions.',
    'If a language model has been set up, it is sent your question with the passages found for it, the text that you have translated, or the picture that you have read. That model may run on this computer, or be an outside service that whoever set it up has chosen and whose own terms apply.',
  ],
  'How it is used': [
    'To sign you in, to show you your work, to keep your devices alike, and to answer your questions. For nothing else.',
  ],
  'What is never done': [
    'Nothing is sold, and nothing is given to advertisers. No profile is made of you, and nobody counts what you do.',
  ],
  'Outside services': [
    'Web pages that you open see what any browser shows them, and their cookies stay in a browser of their own until you sign out or clear them under Preferences. A web search goes to the search engine that you chose.',
    'The Timeline asks public encyclopedias on the internet for the article of an event that you open.',
    'The texts come from public sources when they are first built. Where a mail server, a store for the texts, a verse service or a feed of new versions has been set up, it is asked for just that.',
  ],
  'Keeping and deleting': [
    'Your work is kept until you delete it. A deleted note first goes to the trash. A picture that no note shows any more stays with your account for a month.',
    '“Delete account” removes the account and its copy of your work from the service, and your work from this device. It cannot reach your other devices, a notes folder that you chose yourself, files that you saved elsewhere, or backups that a congregation has made of its service.',
  ],
  Children: [
    'Quillmeridian asks nobody’s age, and is not made for children to use by themselves. A congregation can limit the web sites that its younger members may open.',
  ],
  Changes: [
    'A new version of the program may bring a new version of this text, with its date above.',
  ],
};

interface Props {
  /**
   * Held by the parent; nothing in here changes it.
   */
  open: boolean;
  /**
   * Called by the “‹ Back” button and handed to the sheet as well, so both ways out end in the
   * same place.
   */
  onClose(): void;
}

/**
 * The larger headings are set by component and the looks by variant: the title is an h1 drawn as
 * h4, and the sections are h2 drawn as h6, which keeps the outline in order for screen readers.
 */
export function PrivacyPolicy({ open, onClose }: Props) {
  // The date under the title is plain text and has to be changed by hand along with the wording.
  // Without a support address the contact part names whoever set up the program, so it is never
  // left empty.
  return (
    <AnchoredSheet
      open={open}
      onClose={onClose}
      label="Privacy Policy"
      testId="privacy-policy"
      maxWidth={720}
      maxHeight={4000}
    >
      <div className={styles.policy} data-no-autolink>
        <header>
          <Button variant="outlined" size="small" onClick={onClose}>
            ‹ Back
          </Button>
        </header>
        <Typography variant="h4" component="h1" sx={{ mt: 1 }}>
          Privacy Policy
        </Typography>
        <Typography variant="caption" component="p" color="textSecondary">
          Last updated: 31 December 2026
        </Typography>
        <p>
          Quillmeridian keeps your work for you, and for nobody else. This tells what it stores and
          to whom it speaks.
        </p>
        {Object.entries(SECTIONS).map(([title, paragraphs]) => (
          <section key={title}>
            <Typography variant="h6" component="h2">
              {title}
            </Typography>
            {paragraphs.map((text) => (
              <p key={text}>{text}</p>
            ))}
          </section>
        ))}
        <section>
          <Typography variant="h6" component="h2">
            Contact
          </Typography>
          <p>
            {supportAddress()
              ? `Write to ${supportAddress()}`
              : 'Ask whoever set up Quillmeridian for you.'}
          </p>
        </section>
      </div>
    </AnchoredSheet>
  );
}
