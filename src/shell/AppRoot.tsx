/*
 * Nests the providers around the workspace and decides what stands outside the sign-in gate.
 * SaveWarning and LossNotice are siblings of AuthGate, so they are drawn during loading and
 * sign-in too. SignInAgain, AppShell and SelectionTranslate are its children and mount only once
 * it reaches its `app` state.
 */
import { useEffect } from 'react';
import { ScriptureAutolinker } from '@/scripture/links/ScriptureAutolinker';
import { VersePopupProvider } from '@/scripture/popup/VersePopupProvider';
import { BiblePreferencesProvider } from '@/scripture/preferences';
import styles from './AppRoot.module.css';
import { AppShell } from './AppShell';
import { AuthGate } from './AuthGate';
import { CitationProvider } from './CitationProvider';
import { LossNotice } from './LossNotice';
import { SaveWarning } from './SaveWarning';
import { SelectionTranslate } from './SelectionTranslate';
import { SignInAgain } from './SignInAgain';

/** The workspace, and what is said above it whatever it shows. */
export function AppRoot() {
  // Sent once, after the first commit. Without a host object on the page the optional chaining
  // makes this do nothing.
  useEffect(() => globalThis.quillmeridianHost?.send('page-drawn'), []);

  return (
    <CitationProvider>
      <BiblePreferencesProvider>
        <VersePopupProvider>
          <ScriptureAutolinker>
            <div className={styles.root}>
              <SaveWarning />
              <LossNotice />
              <AuthGate>
                <SignInAgain />
                <AppShell />
                <SelectionTranslate />
              </AuthGate>
            </div>
          </ScriptureAutolinker>
        </VersePopupProvider>
      </BiblePreferencesProvider>
    </CitationProvider>
  );
}
