/*
 * Turns the state of an update check into one status text for a sidebar row. Outside the rail that
 * text is the label; in the rail the label stays fixed and the status goes to the tooltip, which
 * is held open during the check and for as long as the brief status is not empty.
 */
import type { UpdateCheckResult } from '@contract/updates';
import UpdateIcon from '@mui/icons-material/Update';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { useUpdateCheck } from '@/kit/useUpdateCheck';
import { SidebarButton } from './SidebarButton';
import styles from './UpdateCheckButton.module.css';

const TIP_MS = 4000;

/** In the rail, the result is read in the tooltip, which stays for a while. */
export function UpdateCheckButton({ rail }: { rail: boolean }) {
  const [tip, showTip] = useBriefStatus(TIP_MS);
  const { isChecking, news, check } = useUpdateCheck(newsOf, showTip);
  // Progress wins over older news, and empty news falls back to the resting label.
  const status = isChecking ? 'Checking for updates…' : news || 'Check for updates';

  return (
    <SidebarButton
      label={rail ? 'Check for updates' : status}
      tip={status}
      holdsTip={isChecking || tip !== ''}
      icon={isChecking ? <span className={styles.spinner} /> : <UpdateIcon />}
      rail={rail}
      onClick={check}
    />
  );
}

/**
 * A failed check shows its own reason, or the general sentence if that is missing or empty.
 */
function newsOf(result: UpdateCheckResult): string {
  if (!result.ok) return result.reason || 'Could not check just now';
  return result.available
    ? `Version ${result.remote} found — downloading`
    : `Up to date (${result.current})`;
}
