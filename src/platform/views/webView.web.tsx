import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';

import { serviceUrl } from '#/platform/network/http.web';
import type { WebViewProps } from './webView';

export type { WebViewProps } from './webView';

/**
 * With both rights a page of our own origin could leave its sandbox. So a page that talks to the app runs its
 * scripts apart from it, and one whose way the app follows runs none.
 */
const TALKS = 'allow-forms allow-scripts';
const IS_FOLLOWED = 'allow-forms allow-same-origin';

export function WebView(props: WebViewProps) {
  const { url, title, staysAt, onAddress, onMessage, onLoadEnd, tellsItsWay, loadingView, style } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const [first] = useState(url);
  const [loaded, setLoaded] = useState(false);
  const reached = useRef(url);

  const goTo = (address: string) => {
    reached.current = address;
    frame.current?.contentWindow?.location.replace(serviceUrl(address));
  };
  const follow = useEffectEvent(goTo);
  useEffect(() => {
    if (url !== reached.current) follow(url);
  }, [url]);

  const hear = useEffectEvent((event: MessageEvent) => {
    if (event.source !== frame.current?.contentWindow) return;
    const next: unknown = tellsItsWay && event.data?.goesTo;
    if (typeof next !== 'string') onMessage?.(String(event.data));
    else if (/^https?:/.test(next) && !staysAt?.(next)) goTo(next);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  const onLoad = () => {
    setLoaded(true);
    onLoadEnd?.();
    if (tellsItsWay) return onAddress?.(reached.current);
    const page = readable(frame.current);
    if (!page) return;
    page.addEventListener('click', (event) => {
      const link = (event.target as Element).closest('a');
      if (!link?.href) return;
      event.preventDefault();
      const address = originalAddress(link.href);
      if (!staysAt?.(address)) goTo(address);
    });
    reached.current = originalAddress(page.location.href);
    onAddress?.(reached.current);
  };

  return (
    <View style={style}>
      <iframe
        ref={frame}
        title={title ?? 'web'}
        src={serviceUrl(first)}
        allow={props.playsVideo ? 'autoplay *; fullscreen *' : undefined}
        sandbox={onMessage || tellsItsWay || props.playsVideo ? TALKS : IS_FOLLOWED}
        onLoad={onLoad}
        style={{ flex: 1, width: '100%', height: '100%', border: 0 }}
      />
      {!loaded && loadingView}
    </View>
  );
}

/** The browser shows a page of another origin, but lets nobody look into it. */
function readable(frame: HTMLIFrameElement | null): Document | null {
  try {
    return frame?.contentDocument ?? null;
  } catch {
    return null;
  }
}

/** The address behind one that leads through the local service. */
function originalAddress(address: string): string {
  const service = serviceUrl('https://');
  return address.startsWith(service) ? `https://${address.slice(service.length)}` : address;
}
