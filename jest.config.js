const preset = require('jest-expo/jest-preset');

module.exports = {
  ...preset,
  testMatch: ['<rootDir>/{src,local,scripts}/**/*.test.{ts,tsx}'],
  transformIgnorePatterns: [
    '/node_modules/(?!(.pnpm|react-native|@react-native|@react-native-community|expo|@expo|@expo-google-fonts|react-navigation|@react-navigation|@noble|@quidone|@shopify|react-redux|@reduxjs|immer|htmlparser2|entities|domhandler|domutils|domelementtype|dom-serializer|jwt-decode|country-flag-icons|clevertap-react-native|hono|@hono))',
    '/node_modules/react-native-reanimated/plugin/',
  ],
  setupFiles: [...(preset.setupFiles ?? []), '<rootDir>/scripts/jest.setup.js'],
  clearMocks: true,
  // Time is faked, so a slow test means a busy machine.
  testTimeout: 60_000,
};
