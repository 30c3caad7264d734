// Night mode is applied as its code loads, ahead of everything else.
import './kit/nightMode';
import 'virtual:theme-variables.css';

import type { ComponentType } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { ErrorBoundary } from './kit/ErrorBoundary';
import { AppRoot } from './shell/AppRoot';
import { startPage } from './shell/startSteps';

const isPresentation = new URLSearchParams(location.search).get('view') === 'presentation';

startPage();
if (isPresentation) renderPresentation();
else render(AppRoot);

/** Loaded without `onDemand`, which would bring MUI along for nothing. */
async function renderPresentation(): Promise<void> {
  const { PresentationView } = await import('./screens/presentation/PresentationView');
  render(PresentationView);
}

/** At once, or the window would first be drawn without it. */
function render(Root: ComponentType): void {
  const root = createRoot(document.getElementById('root') as HTMLElement);
  flushSync(() =>
    root.render(
      <ErrorBoundary variant="app">
        <Root />
      </ErrorBoundary>,
    ),
  );
}
