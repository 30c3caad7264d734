/*
 * Shows one section of the account pages at a time and lets the user sign out. The chosen section
 * is component state: a click on an entry or a request handed over by another screen sets it, and
 * the heading, the marked entry and the content all follow from it. One list of entry buttons
 * serves both layouts, beside the content in a wide pane and above it in a narrow one. Signing out
 * first saves the open windows, then uploads and asks, and a refusal at either end leaves the user
 * signed in.
 */
import { marks } from '@contract/marks';
import { plural } from '@core/text/plural';
import AccountIcon from '@mui/icons-material/AccountCircle';
import AboutIcon from '@mui/icons-material/HelpOutlined';
import DataIcon from '@mui/icons-material/SaveOutlined';
import PreferencesIcon from '@mui/icons-material/Tune';
import Avatar from '@mui/material/Avatar';
import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import {
  type ComponentType,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { takeAccountOpenSection } from '@/kit/handOvers';
import { usePaneWidth } from '@/kit/paneWidth';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollToStart } from '@/kit/userScroll';
import { isAccountLocal } from '@/store/account/localAccount';
import { readSession, signOut } from '@/store/account/session';
import { uploadAll } from '@/store/sync/uploadAll';
import { About } from './About';
import styles from './AccountScreen.module.css';
import { AccountSection } from './AccountSection';
import { DataSection } from './DataSection';
import { Preferences } from './Preferences';

interface Section {
  /**
   * Requests from elsewhere name a section by this key. AccountSection asks for 'data', so a
   * renamed key has to change there too.
   */
  key: string;
  label: string;
  /** Stands above the section in place of the label. */
  title?: string;
  icon: ReactNode;
  /**
   * Rendered without props, so a section fetches its own data from stores and hooks.
   */
  Content: ComponentType;
}

/**
 * Stands apart because it is both the first state and an entry of SECTIONS. Entries are compared
 * by identity, so a copy would leave no button marked at the start.
 */
const accountSection = {
  key: 'account',
  label: 'Account',
  icon: <AccountIcon />,
  Content: AccountSection,
};

const SECTIONS: Section[] = [
  accountSection,
  {
    key: 'preferences',
    label: 'Preferences',
    icon: <PreferencesIcon />,
    Content: Preferences,
  },
  { key: 'data', label: 'Data & backup', icon: <DataIcon />, Content: DataSection },
  {
    key: 'about',
    label: 'Help & about',
    title: 'Welcome to Quillmeridian',
    icon: <AboutIcon />,
    Content: About,
  },
];

/**
 * In pixels: 899 is narrow, 900 is wide. The media query below repeats this limit as 899.95px and
 * has to change with it.
 */
const WIDE_FROM = 900;

export default function AccountScreen({ navigationData }: ScreenProps<'ACCOUNT'>) {
  const root = useRef<HTMLDivElement>(null);
  const scroller = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(root);
  // While the pane's width is still 0, the width of the window decides instead.
  const isNarrow = width > 0 ? width < WIDE_FROM : matchMedia('(max-width:899.95px)').matches;
  const [current, setCurrent] = useState<Section>(accountSection);
  const isVisible = useTabVisible();

  // Another screen may ask for a section while this one's tab is open.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each navigation may bring a request.
  useEffect(() => {
    // In a hidden tab the && stops before the call, so the request is not taken until the tab is
    // shown.
    const asked = isVisible && takeAccountOpenSection();
    const section = SECTIONS.find(({ key }) => key === asked);
    // With no request, or a key that SECTIONS lacks, the current section stays.
    if (section) setCurrent(section);
  }, [isVisible, navigationData]);

  // Each section begins at its top, with its button in view.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above.
  useLayoutEffect(() => {
    scrollToStart(scroller.current);
    // The effect runs after the DOM has changed, so this finds the newly marked button, not the
    // former one.
    const button = root.current?.querySelector('[aria-current]');
    button?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }, [current]);

  const entries = SECTIONS.map((section) => {
    const isCurrent = section === current;
    const look = isNarrow
      ? {
          variant: isCurrent ? ('contained' as const) : ('outlined' as const),
          size: 'small' as const,
        }
      : { sx: menuEntry(isCurrent), startIcon: section.icon };
    return (
      <Button
        key={section.key}
        aria-current={isCurrent ? 'page' : undefined}
        {...look}
        onClick={() => setCurrent(section)}
      >
        {section.label}
      </Button>
    );
  });
  // JSX takes only a capitalised name for a component. Another section is another component type,
  // so React drops the local state of the one that is left.
  const { Content } = current;

  return (
    <div ref={root} className={styles.screen} data-testid="account-root">
      {!isNarrow && (
        <nav className={styles.menu} aria-label="Account">
          <Identity />
          {entries}
          <SignOut />
        </nav>
      )}
      <div ref={scroller} className={`qm-page ${styles.content}`}>
        <ScreenHead title={current.title ?? current.label} />
        <div className={styles.column}>
          {isNarrow && (
            <div className={`qm-headed ${styles.head}`}>
              <Identity />
              <nav className={styles.pills} {...{ [marks.sidewaysScroll]: '1' }}>
                {entries}
              </nav>
              <div className="qm-head-tools">
                <SignOut />
              </div>
            </div>
          )}
          <Content />
        </div>
      </div>
    </div>
  );
}

function menuEntry(isCurrent: boolean) {
  return {
    justifyContent: 'flex-start',
    px: 1.5,
    ...(isCurrent ? { bgcolor: 'var(--qm-lavender)' } : { color: 'text.primary' }),
  };
}

function Identity() {
  const email = readSession()?.email ?? '';
  // Splitting an empty text still gives one empty part, so without a session the name is '' and
  // “Guest” is shown. With “maria” before the @, the avatar reads “MA”.
  const [name = ''] = email.split('@');
  return (
    <div className={styles.identity}>
      <Avatar sx={{ bgcolor: 'primary.main' }}>{name.slice(0, 2).toUpperCase()}</Avatar>
      <div className={styles.names}>
        <Typography variant="subtitle1" noWrap sx={{ fontWeight: 700 }}>
          {name || 'Guest'}
        </Typography>
        <Typography variant="caption" component="div" color="textSecondary" noWrap title={email}>
          {email || 'Not signed in'}
        </Typography>
      </div>
    </div>
  );
}

function SignOut() {
  const [isBusy, setBusy] = useState(false);
  return (
    <Button
      variant="outlined"
      size="small"
      className={styles.signOut}
      loading={isBusy}
      onClick={() => {
        setBusy(true);
        // Also frees the button when the user declines or a step fails.
        saveAndSignOut().finally(() => setBusy(false));
      }}
    >
      Sign out
    </Button>
  );
}

/**
 * Quotes the labels of the button in DataSection and of its entry in SECTIONS, so these have to be
 * changed together.
 */
const NO_WAY_BACK =
  'Your work stays on this computer, but you can come back to it only while your congregation’s account service can be reached. Make a backup first, with “Back up now” under “Data & backup”. Sign out now?';

async function saveAndSignOut(): Promise<void> {
  // Without a host there is nothing to ask, and undefined counts as consent.
  const mayLeave = (await globalThis.quillmeridianHost?.invoke('save-all-windows')) ?? true;
  if (!mayLeave) return;
  if (!isAccountLocal()) {
    // Comes after the windows have saved, so that their last changes can go up as well. An account
    // local to this computer skips both upload and question.
    const left = await uploadAll();
    const notUploaded = `${plural(left, 'change')} could not be uploaded: your other devices don’t have all of your work. `;
    // With 0 left the question is NO_WAY_BACK alone; with 2 left the sentence about them goes
    // before it.
    if (!(await askToConfirm('Sign out', (left > 0 ? notUploaded : '') + NO_WAY_BACK))) return;
  }
  signOut();
}
