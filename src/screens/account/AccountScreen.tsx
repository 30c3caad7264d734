import Avatar from '@mui/material/Avatar';
import Button from '@mui/material/Button';
import Card from '@mui/material/Card';
import Typography from '@mui/material/Typography';
import { readSession, signOut } from '@/store/account/session';
import styles from './AccountScreen.module.css';
import { CitationPreferences } from './CitationPreferences';
import { LanguagePreferences } from './LanguagePreferences';
import { SyncPanel } from './SyncPanel';

export default function AccountScreen() {
  const email = readSession()?.email ?? '';
  const [name = ''] = email.split('@');
  const isOwnService = globalThis.quillmeridianHost?.settings.accountService === '';

  return (
    <div className={styles.screen} data-testid="account-root">
      <div className={styles.column}>
        <Typography variant="h1">Account</Typography>
        <Card className={styles.row}>
          <Avatar sx={{ bgcolor: 'primary.main' }}>{name.slice(0, 2).toUpperCase()}</Avatar>
          <div className={styles.text}>
            <Typography variant="h6" component="h2" noWrap>
              {name}
            </Typography>
            <Typography color="textSecondary" noWrap title={email}>
              {email}
            </Typography>
          </div>
          <Button variant="outlined" onClick={saveAndSignOut}>
            Sign out
          </Button>
        </Card>
        <SyncPanel />
        {isOwnService && (
          <Typography color="textSecondary">
            This account is kept on this computer alone: no other device has a copy of your work.
          </Typography>
        )}
        <CitationPreferences />
        <LanguagePreferences />
      </div>
    </div>
  );
}

async function saveAndSignOut(): Promise<void> {
  const mayLeave = (await globalThis.quillmeridianHost?.invoke('save-all-windows')) ?? true;
  if (mayLeave) signOut();
}
