import type { ViewHalf } from '../rig/screen';
import { propsOf } from '../rig/view';

/** The native views that do something by themselves. All others only stand there; a road can raise their events. */
export const viewHalves: Record<string, ViewHalf> = {
  RNSScreenStack: { shows: ({ children }) => children.slice(-1) },
  RNSScreen: {
    appears: (view, screen) => screen.raise(view, 'onAppear'),
    shows: (view) => (propsOf(view).activityState === 0 ? [] : view.children),
  },
  RCTModalHostView: {
    appears: (view, screen) => screen.raise(view, 'onShow'),
    changes: (view, screen) => propsOf(view).visible || screen.raise(view, 'onDismiss'),
  },
  ViewManagerAdapter_ExpoVideo_VideoView: {
    appears: (view, screen) => screen.raise(view, 'onFirstFrameRender'),
  },
};
