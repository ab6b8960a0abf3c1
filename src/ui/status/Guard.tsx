import { Component, type ReactNode } from 'react';

import { crashReports } from '#/platform/vendors/crashReports';

type Props = {
  children: ReactNode;
  /** Drawn in the place of the broken views. Nothing, when absent. */
  fallback?: (retry: () => void) => ReactNode;
  onBroken?: () => void;
};

/** Views that break while they are drawn are reported and taken away, in place of ending the app. */
export class Guard extends Component<Props, { isBroken: boolean }> {
  state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  componentDidCatch(error: Error) {
    crashReports.recordError(error);
    this.props.onBroken?.();
  }

  render() {
    const { children, fallback } = this.props;
    return this.state.isBroken ? fallback?.(() => this.setState({ isBroken: false })) : children;
  }
}
