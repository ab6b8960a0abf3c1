import { dependencies } from '../../package.json';

import type { Handset, Untyped } from '../rig/handset';
import { type Halves, type Native, withConstants } from '../rig/native';
import type { Screen } from '../rig/screen';

const FRAME = 16;

/** What a phone tells of its screen and its texts, when the app starts and when they change. */
export function windowOf({ os, size, build }: Handset) {
  const points = { width: size.width, height: size.height, scale: 2, fontScale: build.textScale };
  const pixels = { ...points, width: points.width * 2, height: points.height * 2, densityDpi: 320 };
  return os === 'ios'
    ? { window: points, screen: points }
    : { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels };
}

/** React Native's own modules. */
export function reactNativeHalves(native: Native): Halves {
  const { os, clock, faults, service } = native.handset;
  const isIos = os === 'ios';
  const [major, minor, patch] = dependencies['react-native'].split('.').map(Number);

  const links = {
    getInitialURL: async () => service.phone.answers['opened-link']?.url ?? null,
    canOpenURL: async () => true,
  };
  const animations = {
    startAnimatingNode(
      _id: number,
      _node: number,
      { frames = [], iterations, toValue }: Untyped,
      done: Untyped,
    ) {
      if (iterations !== -1)
        clock.after(frames.length * FRAME, () => done({ finished: true, value: toValue }));
    },
  };
  const answersNo = (tell: Untyped) => tell(false);

  return {
    PlatformConstants: withConstants({
      reactNativeVersion: { major, minor, patch },
      ...(isIos ? { osVersion: '18.0', systemName: 'iOS', interfaceIdiom: 'phone' } : { Version: 35 }),
    }),
    DeviceInfo: withConstants({ Dimensions: windowOf(native.handset) }),
    SourceCode: withConstants({
      scriptURL: isIos ? 'file:///app/main.jsbundle' : 'assets://index.android.bundle',
    }),
    ExceptionsManager: {
      reportException: ({ message, stack }: Untyped) => {
        const calls = stack.map(
          (call: Untyped) => `${call.methodName} (${call.file}:${call.lineNumber}:${call.column})`,
        );
        faults.add('Crash', [message, ...calls].join('\n    at '));
      },
    },
    I18nManager: layoutDirection(native),
    AppState: withConstants({ initialAppState: 'active' }),
    Appearance: { getColorScheme: () => 'light' },
    StatusBarManager: withConstants({ HEIGHT: 24, DEFAULT_BACKGROUND_COLOR: 0 }),
    NativeAnimatedModule: !isIos && animations,
    NativeAnimatedTurboModule: isIos && animations,
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (run: Untyped) => clock.after(1, () => run({ timeRemaining: () => FRAME })),
      cancelIdleCallback: (id: number) => clock.cancel(id),
    },
    ImageLoader: { getSize: async () => (isIos ? [400, 300] : { width: 400, height: 300 }) },
    Clipboard: {},
    DevSettings: {},
    Vibration: {},

    AccessibilityInfo: !isIos && { isTouchExplorationEnabled: answersNo, isReduceMotionEnabled: answersNo },
    DeviceEventManager: !isIos && {},
    DialogManagerAndroid: !isIos && {},
    HeadlessJsTaskSupport: !isIos && {},
    IntentAndroid: !isIos && links,
    PermissionsAndroid: !isIos && {
      requestPermission: async () => 'granted',
      requestMultiplePermissions: async (names: string[]) =>
        Object.fromEntries(names.map((name) => [name, 'granted'])),
      checkPermission: async () => true,
    },
    ShareModule: !isIos && { share: async () => ({ action: 'sharedAction' }) },
    SoundManager: !isIos && {},
    ToastAndroid: !isIos && {},

    AccessibilityManager: isIos && {
      getCurrentVoiceOverState: answersNo,
      getCurrentReduceMotionState: answersNo,
    },
    ActionSheetManager: isIos && {
      showShareActionSheetWithOptions: (_content: object, _fail: unknown, done: Untyped) =>
        done(true, 'copy'),
    },
    AlertManager: isIos && {},
    KeyboardObserver: isIos && {},
    LinkingManager: isIos && links,
    ModalManager: isIos && {},
  };
}

/** The direction is settled when a run begins. */
function layoutDirection({ handset }: Native) {
  const wishes = handset.kept('direction');
  return withConstants(
    { isRTL: handset.isMirrored(), doLeftAndRightSwapInRTL: true },
    {
      allowRTL: (isAllowed: boolean) => void wishes.set('allowed', isAllowed),
      forceRTL: (isWished: boolean) => void wishes.set('forced', isWished),
    },
  );
}

/** Called too often for notes to be of use, and handed to the app as they stand. */
export const unnotedHalves = ({ engine }: Native, screen: Screen) => ({
  NativeMicrotasksCxx: { queueMicrotask: (run: () => void) => queueMicrotask(() => engine.enter(run)) },
  // Without an answer, each of React Native's switches keeps its default.
  NativeReactNativeFeatureFlagsCxx: new Proxy({}, { get: () => () => undefined }),
  NativeDOMCxx: {
    ...screen.measures,
    ...screen.order,
    linkRootNode: () => ({}),
    getParentNode: () => null,
    getChildNodes: () => [],
    setNativeProps: () => {},
  },
});
