// What a phone has and Node lacks.
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('@react-native-community/netinfo', () =>
  require('@react-native-community/netinfo/jest/netinfo-mock'),
);
jest.mock('expo-secure-store', () => {
  const entries = new Map();
  return {
    getItem: (name) => entries.get(name) ?? null,
    setItem: (name, text) => void entries.set(name, text),
    getItemAsync: async (name) => entries.get(name) ?? null,
    setItemAsync: async (name, text) => void entries.set(name, text),
    deleteItemAsync: async (name) => void entries.delete(name),
  };
});

// The vendors' packages look for their native half as soon as they are loaded.
const mockVendor = (known = {}) => new Proxy(known, { get: (calls, name) => (calls[name] ??= jest.fn()) });
jest.mock('@react-native-firebase/app', () => ({ getApps: () => [{ name: '[DEFAULT]' }] }));
jest.mock('@react-native-firebase/analytics', () => mockVendor());
jest.mock('@react-native-firebase/crashlytics', () => mockVendor());
jest.mock('@react-native-firebase/messaging', () =>
  mockVendor({
    getInitialNotification: async () => null,
    onMessage: () => () => {},
    onNotificationOpenedApp: () => () => {},
  }),
);
jest.mock('@react-native-firebase/remote-config', () => mockVendor());
jest.mock('@react-native-google-signin/google-signin', () => mockVendor());
jest.mock('react-native-fbsdk-next', () => mockVendor());
jest.mock('expo-notifications', () => mockVendor());
jest.mock('expo-audio', () => mockVendor());
jest.mock('clevertap-react-native', () => mockVendor());
jest.mock('react-native-nitro-modules', () => mockVendor());
jest.mock('expo-video', () => {
  const player = mockVendor({ addListener: () => ({ remove() {} }) });
  return mockVendor({ useVideoPlayer: () => player });
});
jest.mock('react-native-google-mobile-ads', () => mockVendor());
jest.mock('react-native-webview', () => mockVendor());
jest.mock('opentok-react-native', () => mockVendor());
jest.mock('react-native-fbsdk-next', () => mockVendor());
jest.mock('@react-native-google-signin/google-signin', () => mockVendor());
jest.mock('@react-native-firebase/firestore', () => mockVendor());

// A list measures itself. Without a screen, it and its rows take these sizes.
const mockSize = (width, height) => () => ({ x: 0, y: 0, width, height });
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  measureParentSize: mockSize(400, 900),
  measureFirstChildLayout: mockSize(400, 900),
  measureItemLayout: mockSize(400, 100),
}));

// The map is a plain view, whose events a test raises through its properties.
jest.mock('react-native-maps', () => {
  const { Component, createElement } = require('react');
  return class extends Component {
    animateToRegion() {}
    render() {
      return createElement('Map', this.props);
    }
  };
});
