// What a package needs changed before React Native can build it. Every command runs this after the install, since
// npm may run no install scripts.
import { readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const callViews = {
  OTRNPublisher: 'OTRNPublisherComponentView',
  OTRNSubscriber: 'OTRNSubscriberComponentView',
};

const { EXPO_PUBLIC_WEB_HOST = 'www.example.com', EXPO_PUBLIC_STAGING_WEB_HOST = 'staging.example.com' } =
  process.env;
const ownHosts = `"${EXPO_PUBLIC_WEB_HOST}", "${EXPO_PUBLIC_STAGING_WEB_HOST}"`;

/**
 * Android tells of a weak line by an empty event, on which the package fails, and the app with it. Nobody is told that a
 * session has ended, and the one that is left would still act for the next of its name.
 */
function mendSession(text) {
  if (text.includes('hasLeft')) return text;
  const isOther = 'if (this.hasLeft || (event?.sessionId ?? sessionId) !== sessionId) return;';
  return text
    .replace(/if \(.*!== sessionId\) return;/g, isOther)
    .replace(
      /(\S+)\.connect\(sessionId, token\);/,
      `$1.onSessionDisconnected(event => {
      ${isOther}
      this.eventHandlers?.sessionDisconnected?.(event);
    });
    $&`,
    )
    .replace('componentWillUnmount() {', '$&\n    this.hasLeft = true;')
    .replace(/^(.*)clearStreams(.*)\((this\.props\.sessionId)\);/m, '$&\n$1setIsConnected$2($3, false);');
}

const mends = {
  'opentok-react-native/lib/module/OTSession.js': mendSession,
  'opentok-react-native/lib/commonjs/OTSession.js': mendSession,

  // Once the app has the camera and the microphone for a call, Android's view would grant them to any page.
  'react-native-webview/android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java': (
    text,
  ) =>
    text.replace(
      /(void onPermissionRequest\(.*\n)( {8}if \(!java\.util.*\n)?/,
      `$1        if (!java.util.Arrays.asList(${ownHosts}).contains(request.getOrigin().getHost())) { request.deny(); return; }\n`,
    ),

  // The code generator takes no union of an object and a boolean.
  'opentok-react-native/src/NativeOpentok.ts': (text) =>
    text.replace(/(oldValue|newValue):\s*\|\s*\{[^}]*\}\s*\|\s*boolean;/g, '$1: Object;'),

  // An iPhone finds a package's views by this table.
  'opentok-react-native/package.json': (text) => {
    const manifest = JSON.parse(text);
    manifest.codegenConfig.ios = { componentProvider: callViews };
    return JSON.stringify(manifest, null, 2);
  },
};

export function mendPackages(root) {
  for (const [name, mend] of Object.entries(mends)) {
    const path = join(root, 'node_modules', name);
    const text = readFileSync(path, 'utf8');
    const mended = mend(text);
    if (mended === text) continue;
    // A new file, because the old one may be a hard link that other projects share.
    const draft = `${path}.${process.pid}`;
    writeFileSync(draft, mended);
    renameSync(draft, path);
  }
}
