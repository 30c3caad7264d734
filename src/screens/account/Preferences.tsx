/*
 * Arranges the preference panels under their headings and holds no state, as each panel reads and
 * saves its own settings. The Web Viewer part, heading included, is left out where
 * viewerAvailable() says no.
 */
import { viewerAvailable } from '@/shared/web/webViewerBridge';
import { CitationPreferences } from './CitationPreferences';
import { LanguagePreferences } from './LanguagePreferences';
import { ReadingPreferences } from './ReadingPreferences';
import { Heading } from './rows';
import { SyncPanel } from './SyncPanel';
import { WebViewerPreferences } from './WebViewerPreferences';

export function Preferences() {
  return (
    <>
      <Heading>Reading & display</Heading>
      <ReadingPreferences />
      <Heading>Sync</Heading>
      <SyncPanel />
      <Heading>Citation Manager</Heading>
      <CitationPreferences />
      {viewerAvailable() && (
        <>
          <Heading>Web Viewer</Heading>
          <WebViewerPreferences />
        </>
      )}
      <Heading>Original languages</Heading>
      <LanguagePreferences />
    </>
  );
}
