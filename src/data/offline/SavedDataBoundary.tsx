import type { QueryClient } from '@tanstack/react-query';
import { Component, type PropsWithChildren } from 'react';
import { reportError } from '../errors/reporting';
import { hasRestoredSnapshot, suspectRestoredSnapshot } from './restoreSnapshot';

type Props = PropsWithChildren<{ client: QueryClient }>;
type State = { failure: { error: unknown } | null };

/**
 * Saved data comes back at every start: a record in it that no screen can draw would keep the app
 * blank for a week. So the app starts once more without it. A failure after that is not the
 * data's, and passes on.
 */
export class SavedDataBoundary extends Component<Props, State> {
  override state: State = { failure: null };

  static getDerivedStateFromError = (error: unknown): State => ({ failure: { error } });

  override componentDidCatch(error: unknown) {
    // Uncaught, it would have been reported as a crash.
    reportError(error, 'saved-data');
    suspectRestoredSnapshot(this.props.client);
    this.setState({ failure: null });
  }

  override render() {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    if (!hasRestoredSnapshot()) throw failure.error;
    return null;
  }
}
