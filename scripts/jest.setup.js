// What a phone has and Node lacks.
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

// The vendors' packages look for their native half as soon as they are loaded.
const mockVendor = () => new Proxy({}, { get: (calls, name) => (calls[name] ??= jest.fn()) });
jest.mock('@react-native-firebase/analytics', () => mockVendor());
jest.mock('@react-native-firebase/crashlytics', () => mockVendor());
jest.mock('clevertap-react-native', () => mockVendor());
jest.mock('react-native-nitro-modules', () => mockVendor());
