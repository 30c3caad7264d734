/*
 * Catches errors thrown while the children render, hands them to the error report and draws an
 * alert with a reload button. React calls `getDerivedStateFromError`, which puts the failure into
 * the state, and `componentDidCatch`, which reports it; `render` decides by that state alone. A
 * pane's button clears the state and tries the children again, while the app's button loads the
 * page anew.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { messageOf, reportRendererError, tryTo } from '@/utils/errorReports';
import { logHomeNav } from '@/utils/navigationLog';
import styles from './ErrorBoundary.module.css';
import { paneContext } from './paneContext';

interface Props {
  /** Around the whole application, or around one pane of it. */
  variant?: 'app' | 'pane';
  /** The pane's name, as the user knows it. */
  label?: string;
  moduleKey?: string;
  /** What the pane is showing, for the report. */
  info?: Record<string, unknown>;
  /** A failure to show from the start, in place of the children. */
  initialError?: unknown;
  onReload?: () => void;
  children?: ReactNode;
}

interface State {
  failure: unknown;
}

/** Shows an error screen in place of children that fail to draw. */
export class ErrorBoundary extends Component<Props, State> {
  /**
   * Read once, when the boundary mounts: a later change of `initialError` has no effect. Such a
   * failure was not thrown here, so `componentDidCatch` does not report it.
   */
  override state: State = { failure: this.props.initialError };

  static getDerivedStateFromError(error: unknown): State {
    // Code can throw null or undefined, which `render` would take for no failure, and draw the
    // broken children again.
    return { failure: error ?? 'Unknown error' };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    const { variant, label, moduleKey, info } = this.props;
    const isApp = variant === 'app';
    if (isApp) logHomeNav('app-error-boundary', 'app', `error=${messageOf(error)}`);

    const context = isApp ? undefined : paneContext(moduleKey || label, info);
    // A label wins over the variant: a pane labelled "Notes" reports as `panel:Notes`, an app
    // boundary without a label as `app`.
    const where = label ? `panel:${label}` : isApp ? 'app' : 'boundary';
    reportRendererError(where, error, { componentStack, context });
  }

  override render(): ReactNode {
    const { variant, label, initialError, children } = this.props;
    const { failure } = this.state;
    if (failure == null) return children;

    if (variant === 'app') {
      return (
        <ErrorScreen
          testId="app-error"
          className={styles.app}
          heading="Something went wrong"
          line="Your work is saved. Reload to carry on."
          detail={messageOf(failure)}
          button="Reload the app"
          onReload={() => reloadApp(failure)}
        />
      );
    }
    // Without a variant this screen is drawn too. It gives the message only of a failure passed in
    // from the start; one caught later is described in the report alone.
    return (
      <ErrorScreen
        testId="panel-error"
        className={styles.pane}
        heading="This pane hit an error."
        line={`${label || 'This pane'} stopped working. The rest of your workspace is unaffected.`}
        detail={failure === initialError ? messageOf(failure) : undefined}
        button="Reload pane"
        onReload={this.reloadPane}
      />
    );
  }

  /** The children were taken away with the failure, so they start afresh. */
  private reloadPane = (): void => {
    // Clearing to undefined, not to `initialError`, lets a pane that began with a failure get past
    // it.
    this.setState({ failure: undefined });
    this.props.onReload?.();
  };
}

function reloadApp(failure: unknown): void {
  // What was thrown may be no Error: a string has no `message`, and is logged as "-".
  const error = (failure as Partial<Error>).message || '-';
  logHomeNav('reload:app-error-boundary', 'app', `Reload the app tapped error=${error}`);
  tryTo('load the page again', () => location.reload());
}

interface ErrorScreenProps {
  testId: string;
  className?: string;
  heading: string;
  line: string;
  detail?: string;
  button: string;
  onReload: () => void;
}

function ErrorScreen(props: ErrorScreenProps) {
  return (
    <div role="alert" data-testid={props.testId} className={props.className}>
      <h2>{props.heading}</h2>
      <p>{props.line}</p>
      {props.detail && <pre data-testid="error-detail">{props.detail}</pre>}
      <button type="button" data-testid="error-reload" onClick={props.onReload}>
        {props.button}
      </button>
    </div>
  );
}
