import { Component, type ReactNode } from 'react';

type Props = {
  /** What is drawn. A new one is tried anew, whatever became of the one before. */
  subject?: unknown;
  /** Stands in for what broke; `retry` draws that once more. */
  instead?: (retry: () => void) => ReactNode;
  onFailure: (error: unknown) => void;
  children: ReactNode;
};

type State = { isBroken: boolean; subject?: unknown };

/** Keeps a part that can't be drawn from taking everything around it along. */
export class FailureBoundary extends Component<Props, State> {
  override state: State = { isBroken: false };

  static getDerivedStateFromError = () => ({ isBroken: true });

  static getDerivedStateFromProps = ({ subject }: Props, state: State): State | null =>
    subject === state.subject ? null : { isBroken: false, subject };

  override componentDidCatch(error: unknown) {
    this.props.onFailure(error);
  }

  retry = () => this.setState({ isBroken: false });

  override render() {
    const { instead, children } = this.props;
    return this.state.isBroken ? instead?.(this.retry) : children;
  }
}
