import { Component, type ReactNode } from 'react';

type Props = {
  /** What is rendered. A new value clears the error and renders the children again. */
  subject?: unknown;
  /** Replaces the broken children; `retry` renders them again. */
  instead?: (retry: () => void) => ReactNode;
  onFailure: (error: unknown) => void;
  children: ReactNode;
};

type State = { isBroken: boolean; subject?: unknown };

/** Error boundary: a part that fails to render doesn't take its surroundings down with it. */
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
