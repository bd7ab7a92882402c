import { Component, type ReactNode } from 'react';

type Props = { onFailure: () => void; children: ReactNode };

/** Draws nothing in place of content that broke, and tells about it. */
export class FailureBoundary extends Component<Props, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  override componentDidCatch() {
    this.props.onFailure();
  }

  override render() {
    return this.state.isBroken ? null : this.props.children;
  }
}
