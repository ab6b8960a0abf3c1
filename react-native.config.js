// The crash reporter's build step fails the iOS build where it finds no vendor's file.
const withoutBuildStep = {
  '@react-native-firebase/crashlytics': { platforms: { ios: { scriptPhases: [] } } },
};

// The search finds one of this library's three packages by chance. `app.config.ts` adds the two of its views.
const callModule = {
  'opentok-react-native': {
    platforms: {
      android: {
        packageImportPath: 'import com.opentokreactnative.OpentokReactNativePackage;',
        packageInstance: 'new OpentokReactNativePackage()',
      },
    },
  },
};

module.exports = {
  dependencies: { ...callModule, ...(!process.env.GOOGLE_SERVICE_INFO_PLIST && withoutBuildStep) },
};
