/*
 * Draws the page that presents the app: an introduction, a card for each of its parts, one card of
 * keyboard shortcuts, a row that opens the privacy policy, and the version. The card texts come
 * from two constant objects, whose keys serve as the visible labels. The only state kept here is
 * whether the policy is open.
 */
import ArrowIcon from '@mui/icons-material/ChevronRight';
import Card from '@mui/material/Card';
import CardActionArea from '@mui/material/CardActionArea';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { viewerAvailable } from '@/shared/web/webViewerBridge';
import styles from './AccountScreen.module.css';
import { PrivacyPolicy } from './PrivacyPolicy';
import { Version } from './Version';

/**
 * Each key is the card's heading and its React key too, and the cards stand in the order written
 * here. `About` compares the title "Web Viewer" literally: renamed here alone, that card would be
 * shown even where there is no viewer.
 */
const PARTS = {
  Bible: 'Read KJV/ASV with cross-references, verse navigation, and Scripture popups.',
  Library:
    'Browse and read the whole library: sermons, commentaries, hymnals, periodicals, lives and debates.',
  'Original Languages': 'Greek, Hebrew, Latin, and German texts with lexical tools.',
  Search: 'Ask questions across Scripture and the library corpus.',
  Notes: 'Keep study notes with backlinks to verses and sources.',
  Timeline: 'Explore biblical history with Scripture references and context.',
  'Web Viewer':
    'Open web pages beside your notes and cite them. Pages show exactly as published, in a separate sandboxed browser the app cannot read cookies or saved data from. For banking and password-protected sites, use your normal browser.',
};

/** Those that nobody comes upon by trying. */
const KEYS = {
  F6: 'go to the next part of the window, or to the next pane',
  'Ctrl+Shift+F': 'search; “open notes” opens Notes, and so on',
  'Shift+F10, or the menu key': 'open the menu of a verse, on the button beside its number',
  'Shift+← or →': 'select words of the verse there, to mark them',
  'Ctrl+P': 'print what is open',
  'Ctrl+Z': 'take back what was typed or deleted last',
};

/**
 * The paddings are multiples of the theme's spacing: with MUI's default of 8px, 16px at the sides
 * and 12px above and below.
 */
const POLICY_ROW = { display: 'flex', justifyContent: 'space-between', px: 2, py: 1.5 };

export function About() {
  // Kept here because two children share it: the row sets it, and the policy clears it through
  // `onClose`.
  const [isPolicyOpen, setIsPolicyOpen] = useState(false);
  // Worked out anew at each render. The viewer is asked about for its own card alone, since any
  // other title passes at the first condition.
  const parts = Object.entries(PARTS).filter(
    ([title]) => title !== 'Web Viewer' || viewerAvailable(),
  );
  return (
    <>
      <Typography>
        Quillmeridian is a workbench for those who preach and teach. It brings together Scripture,
        its original languages, and a library of what earlier preachers, commentators and debaters
        of the churches wrote, with the tools to study them side by side and to write from them.
        These are its parts:
      </Typography>
      {parts.map(([title, description]) => (
        <Card key={title} className={styles.panel} sx={{ gap: 0 }}>
          <Typography variant="subtitle2" component="h3">
            {title}
          </Typography>
          <Typography variant="body2">{description}</Typography>
        </Card>
      ))}
      <Card className={styles.panel} sx={{ gap: 0 }}>
        <Typography variant="subtitle2" component="h3">
          From the keyboard
        </Typography>
        {Object.entries(KEYS).map(([keys, action]) => (
          <Typography key={keys} variant="body2">
            <kbd>{keys}</kbd> – {action}
          </Typography>
        ))}
      </Card>
      <Card>
        <CardActionArea sx={POLICY_ROW} onClick={() => setIsPolicyOpen(true)}>
          <Typography variant="subtitle2" component="span">
            Privacy Policy
          </Typography>
          <ArrowIcon color="action" />
        </CardActionArea>
      </Card>
      <PrivacyPolicy open={isPolicyOpen} onClose={() => setIsPolicyOpen(false)} />
      <Version />
    </>
  );
}
