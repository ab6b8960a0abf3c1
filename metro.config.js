const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// The settings of a build are written into its code, so builds with other settings share no cache with it.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);

config.transformer.getTransformOptions = async (_entries, { dev, platform }) => {
  if (!dev && platform !== 'web') refuseLocalService();
  // A module runs when it is first used, so that a start runs only what its first screen needs.
  return { transform: { inlineRequires: true } };
};

/** Gradle and Xcode also come by here. Such a release would send every token to that address, and over http. */
function refuseLocalService() {
  const { EXPO_PUBLIC_LOCAL_SERVICE: address, PLAYED_PHONE: isPlayed } = process.env;
  if (!address || isPlayed) return;
  throw new Error(
    'EXPO_PUBLIC_LOCAL_SERVICE is set. It is for development only: remove it to make a release.',
  );
}

module.exports = config;
