import UpdateIcon from '@mui/icons-material/Update';
import { useState } from 'react';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { checkForUpdate } from '@/store/updates';
import { SidebarButton } from './SidebarButton';
import styles from './UpdateCheckButton.module.css';

const FAILED = 'Could not check just now';
const TIP_MS = 4000;

/** In the rail, the result is read in the tooltip, which stays for a while. */
export function UpdateCheckButton({ rail }: { rail: boolean }) {
  const [isChecking, setChecking] = useState(false);
  const [message, setMessage] = useState('');
  const [news, showNews] = useBriefStatus(TIP_MS);
  const status = isChecking ? 'Checking for updates…' : message || 'Check for updates';

  async function check() {
    if (isChecking) return;
    setChecking(true);
    setMessage('');
    const result = await checkForUpdate();
    const found = !result.ok
      ? result.reason || FAILED
      : result.available
        ? `Version ${result.remote} found — downloading`
        : `Up to date (${result.current})`;
    setMessage(found);
    setChecking(false);
    showNews(found);
  }

  return (
    <SidebarButton
      label={rail ? 'Check for updates' : status}
      tip={status}
      holdsTip={isChecking || news !== ''}
      icon={isChecking ? <span className={styles.spinner} /> : <UpdateIcon />}
      rail={rail}
      onClick={check}
    />
  );
}
