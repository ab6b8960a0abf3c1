const preset = require('jest-expo/jest-preset');

// A country that the app serves, east of UTC and with summer time in its past. The workers inherit it.
process.env.TZ = 'Asia/Amman';

const SOURCE = '\\.[jt]sx?$';
const [transformer, babel] = preset.transform[SOURCE];

module.exports = {
  ...preset,
  // The tests run the code that ships: what the React compiler made of it.
  transform: {
    ...preset.transform,
    [SOURCE]: [transformer, { ...babel, caller: { ...babel.caller, supportsReactCompiler: true } }],
  },
  testMatch: ['<rootDir>/{src,local,scripts}/**/*.test.{ts,tsx}'],
  transformIgnorePatterns: [
    '/node_modules/(?!(.pnpm|react-native|@react-native|@react-native-community|expo|@expo|@expo-google-fonts|react-navigation|@react-navigation|@quidone|@shopify|react-redux|@reduxjs|immer|htmlparser2|entities|domhandler|domutils|domelementtype|dom-serializer|jwt-decode|country-flag-icons|clevertap-react-native|hono|@hono))',
  ],
  setupFiles: [...(preset.setupFiles ?? []), '<rootDir>/scripts/jest.setup.js'],
  setupFilesAfterEnv: ['<rootDir>/src/testing/setup.ts'],
  clearMocks: true,
  // Time is faked, so a slow test means a busy machine.
  testTimeout: 60_000,
};
