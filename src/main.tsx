// Night mode is applied as its code loads, ahead of everything else.
import './kit/nightMode';
import 'virtual:theme-variables.css';

import type { ComponentType } from 'react';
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

function render(Root: ComponentType): void {
  createRoot(document.getElementById('root') as HTMLElement).render(
    <ErrorBoundary variant="app">
      <Root />
    </ErrorBoundary>,
  );
}
