// Night mode is applied as its code loads, ahead of everything else.
import './kit/nightMode';
import 'virtual:theme-variables.css';

import { createRoot } from 'react-dom/client';
import { ErrorBoundary } from './kit/ErrorBoundary';
import { PresentationView } from './screens/presentation/PresentationView';
import { AppRoot } from './shell/AppRoot';
import { installAiGuard } from './shell/aiGuard';
import { installHeaderAutoHide } from './shell/headerAutoHide';
import { installPhoneSelection } from './shell/phoneSelection';
import { followAccountData } from './store/account/leaving';
import { protectStoredSession } from './store/account/session';
import { loadContentManifest } from './store/content';
import { installMyStudySync } from './store/study/myStudy';
import { installSheetsSync } from './store/study/sheets';
import { installErrorReporters } from './utils/errorReports';

const isPresentation = new URLSearchParams(location.search).get('view') === 'presentation';

// Every window starts with these steps, in this order.
installPhoneSelection();
installAiGuard();
installErrorReporters();
followAccountData();
protectStoredSession();
loadContentManifest();
installSheetsSync();
installMyStudySync();
installHeaderAutoHide();
render();

function render(): void {
  const root = createRoot(document.getElementById('root') as HTMLElement);
  root.render(
    <ErrorBoundary variant="app">
      {isPresentation ? <PresentationView /> : <AppRoot />}
    </ErrorBoundary>,
  );
}
