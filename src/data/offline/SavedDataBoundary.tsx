import type { QueryClient } from '@tanstack/react-query';
import { Component, type PropsWithChildren } from 'react';
import { reportError } from '../errors/reporting';
import { hasRestoredSnapshot, suspectRestoredSnapshot } from './restoreSnapshot';

type Props = PropsWithChildren<{ client: QueryClient }>;
type State = { failure: { error: unknown } | null };

/**
 * Persisted data is restored at every start. A record in it that makes a screen throw would keep
 * the app blank for a week, until the data expires. So the app is rendered again without it. If
 * that fails, too, the error has another cause and is rethrown.
 */
export class SavedDataBoundary extends Component<Props, State> {
  override state: State = { failure: null };

  static getDerivedStateFromError = (error: unknown): State => ({ failure: { error } });

  override componentDidCatch(error: unknown) {
    // A caught error isn't reported as a crash.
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
