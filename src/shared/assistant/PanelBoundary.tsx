/*
 * Shows an alert in place of its children once drawing them has thrown, and logs the error with
 * its component stack. The failure stays in the state until the boundary is mounted anew, as under
 * another key.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { messageOf } from '@/utils/errorReports';
import styles from './QmBotPanel.module.css';

/** A failure to draw the assistant leaves the screen around it as it is. */
export class PanelBoundary extends Component<{ children: ReactNode }, { failure?: unknown }> {
  override state: { failure?: unknown } = {};

  static getDerivedStateFromError(error: unknown) {
    // `render` reads undefined as no failure, so a thrown undefined needs a value to stand for it.
    return { failure: error ?? 'Unknown error' };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    console.error('[qmbot] display error', error, componentStack);
  }

  override render(): ReactNode {
    const { failure } = this.state;
    if (failure === undefined) return this.props.children;
    return (
      <p role="alert" className={styles.failure}>
        ZA Riv display error: {messageOf(failure)}
      </p>
    );
  }
}
