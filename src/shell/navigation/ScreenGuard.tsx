import { Component, type ReactNode } from 'react';
import { View } from 'react-native';

import { crashReports } from '#/platform/crashReports';
import { LoadFailed } from '#/ui/status/LoadFailed';

/** A screen that breaks is reported and offers another try, in place of ending the app. */
export class ScreenGuard extends Component<{ children: ReactNode }, { isBroken: boolean }> {
  state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  componentDidCatch(error: Error) {
    crashReports.recordError(error);
  }

  render() {
    if (!this.state.isBroken) return this.props.children;
    return (
      <View style={{ flex: 1, justifyContent: 'center', backgroundColor: 'white' }}>
        <LoadFailed onRetry={() => this.setState({ isBroken: false })} />
      </View>
    );
  }
}
