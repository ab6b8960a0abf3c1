const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// The settings of a build are written into its code, so builds with other settings share no cache with it.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);

// A module runs when it is first used, so that a start runs only what its first screen needs.
config.transformer.getTransformOptions = async () => ({ transform: { inlineRequires: true } });

// Arabic letters as they are take a third of the room of their escapes.
config.transformer.minifierConfig.output.ascii_only = false;

module.exports = config;
