import { type ReactElement, useEffect, useRef, useState } from 'react';
import { Platform, type StyleProp, type ViewStyle } from 'react-native';
import { WebView as VendorView } from 'react-native-webview';

import { clearCookies } from '#/platform/network/cookies';

export type WebViewProps = {
  /** The page to show. A new address loads in the page's place, unless the page has gone there by itself. */
  url: string;
  /** What a screen reader says. */
  title?: string;
  /** Asked before the page goes to another address. True: it stays where it is. */
  staysAt?: (url: string) => boolean;
  /** Told of every address that the page has reached. */
  onAddress?: (url: string) => void;
  /** Gets the texts that the page posts to the app. */
  onMessage?: (text: string) => void;
  /** No page is loading any more. */
  onLoadEnd?: () => void;
  /** Neither cookies nor anything else of the page is kept. */
  forgets?: boolean;
  /** For browsers, which show nobody where a framed page goes: this one posts `{ goesTo }` to be taken there. */
  tellsItsWay?: boolean;
  /** The page is a player, which may start by itself and fill the screen. */
  playsVideo?: boolean;
  loadingView?: ReactElement;
  failedView?: (retry: () => void) => ReactElement;
  style?: StyleProp<ViewStyle>;
};

/**
 * A web page. The vendor's view asks the user for what a page wants to use, the camera or the microphone, and
 * grants each on its own answer.
 */
export function WebView({
  url,
  staysAt,
  onAddress,
  onMessage,
  onLoadEnd,
  loadingView,
  failedView,
  ...view
}: WebViewProps) {
  const page = useRef<VendorView>(null);
  const [first] = useState(url);
  const reached = useRef(url);
  const told = useRef('');

  useEffect(() => {
    if (url === reached.current) return;
    reached.current = url;
    // Given as a new source, the address would load twice on iOS and leave the old one in the history.
    page.current?.injectJavaScript(`location.replace(${JSON.stringify(url)}); true;`);
  }, [url]);

  // Android's view forgets the pages before this one, but keeps what this one leaves.
  useEffect(() => (view.forgets ? clearCookies : undefined), [view.forgets]);

  return (
    <VendorView
      ref={page}
      source={{ uri: first }}
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      incognito={view.forgets}
      allowsInlineMediaPlayback
      allowsFullscreenVideo={view.playsVideo}
      mediaPlaybackRequiresUserAction={!view.playsVideo}
      allowUniversalAccessFromFileURLs={false}
      // Unless told, Android tells every page where the phone is, once the app may know it.
      geolocationEnabled={false}
      accessibilityLabel={view.title}
      // Only iOS tells the frames inside a page from the page itself.
      onShouldStartLoadWithRequest={(request) => request.isTopFrame === false || !staysAt?.(request.url)}
      onNavigationStateChange={(state) => {
        // iOS tells already when a page sets out. Reacting then would cut off a form that is being sent.
        if (!state.url || (Platform.OS === 'ios' && state.loading)) return;
        reached.current = state.url;
        if (told.current === state.url) return;
        told.current = state.url;
        onAddress?.(state.url);
      }}
      onMessage={onMessage && ((event) => onMessage(event.nativeEvent.data))}
      onLoadEnd={onLoadEnd}
      startInLoadingState={loadingView !== undefined}
      renderLoading={loadingView && (() => loadingView)}
      renderError={failedView && (() => failedView(() => page.current?.reload()))}
      style={view.style}
    />
  );
}
