// The crash reporter's build step fails the iOS build where it finds no vendor's file.
const withoutBuildStep = {
  '@react-native-firebase/crashlytics': { platforms: { ios: { scriptPhases: [] } } },
};

module.exports = { dependencies: process.env.GOOGLE_SERVICE_INFO_PLIST ? {} : withoutBuildStep };
