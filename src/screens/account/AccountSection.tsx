/*
 * Puts together the account's own page: the library counts, support by mail, deletion and the
 * congregation's policy. What appears depends on two checks made at each render, whether the
 * account is local and whether there is a support address. The only state kept here is whether the
 * deletion dialog is open; the parts below look after their own data.
 */
import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { isAccountLocal, KEPT_HERE } from '@/store/account/localAccount';
import { CongregationPolicy } from './CongregationPolicy';
import { DeleteAccountDialog } from './DeleteAccountDialog';
import { LibraryOverview } from './LibraryOverview';
import { Heading, SettingRow } from './rows';
import { supportAddress, writeToSupport } from './supportMail';

export function AccountSection() {
  // The dialog is mounted only while this is true, so each opening starts with an empty field and
  // no earlier warning.
  const [isDeleting, setIsDeleting] = useState(false);

  return (
    <>
      {isAccountLocal() && (
        <SettingRow label="This account lives on this computer" hint={KEPT_HERE}>
          <Button variant="outlined" onClick={() => openScreen('ACCOUNT', { section: 'data' })}>
            Back up
          </Button>
        </SettingRow>
      )}
      <Heading>Library overview</Heading>
      <LibraryOverview />
      {supportAddress() && <SupportRows />}
      <SettingRow
        label={
          <Typography variant="inherit" component="span" color="error">
            Delete account
          </Typography>
        }
        hint="Permanently remove your account and study data"
      >
        <Button variant="outlined" color="error" onClick={() => setIsDeleting(true)}>
          Delete
        </Button>
      </SettingRow>
      {isDeleting && <DeleteAccountDialog onClose={() => setIsDeleting(false)} />}
      <CongregationPolicy />
    </>
  );
}

/**
 * Rendered only when supportAddress() gives something, which is why the hint can show it without a
 * fallback. Both buttons use writeToSupport and differ in the text they hand it.
 */
function SupportRows() {
  return (
    <>
      <Heading>Email updates</Heading>
      <SettingRow label="Newsletter & updates" hint="Product news and study resources">
        <Button
          variant="contained"
          onClick={() => writeToSupport('Sign up for Quillmeridian updates')}
        >
          Sign up
        </Button>
      </SettingRow>
      <Heading>Support</Heading>
      <SettingRow label="Contact us" hint={supportAddress()}>
        <Button variant="outlined" onClick={() => writeToSupport('Quillmeridian support request')}>
          Email support
        </Button>
      </SettingRow>
    </>
  );
}
