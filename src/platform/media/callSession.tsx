/*
 * Joins an OpenTok session, lays out the streams it receives, publishes the member's own while
 * `sending` is given, and passes on what happens through `onEvent`. The library's handlers reach
 * that callback by way of a ref that holds the newest one. Two more refs remember whether the
 * session was joined and whether a stream went out, since these help decide if a failure is told
 * as 'sessionLost' or as 'error'.
 */
import { OTPublisher, OTSession, OTSubscriber, OTSubscriberView } from 'opentok-react-native';
import { useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { CallEvent, CallSessionProps } from './callSessionProps';

/**
 * These have the same name in the package as in `CallEvent`, so `telling` can build their handlers
 * from the name alone.
 */
const sessionEvents: CallEvent[] = [
  'signal',
  'archiveStarted',
  'connectionCreated',
  'sessionReconnected',
  'sessionReconnecting',
  'streamCreated',
  'streamDestroyed',
  'streamPropertyChanged',
];

const voiceOnly = {
  audioTrack: true,
  videoTrack: false,
  audioBitrate: 12000,
  audioFallback: { publisher: true, subscriber: true },
};

export function CallSession({ apiKey, sessionId, token, sending, video, onEvent, style }: CallSessionProps) {
  // The package keeps the first handlers that it is given, and goes on calling them after its view has left.
  const listener = useRef<typeof onEvent>(undefined);
  // Without dependencies this runs at each commit: the cleanup empties the ref and the body fills
  // it again at once. Only at unmount does it stay empty, and late events then reach nobody.
  useLayoutEffect(() => {
    listener.current = onEvent;
    return () => {
      listener.current = undefined;
    };
  });
  const tell = (event: CallEvent) => () => listener.current?.(event);
  const telling = (...events: CallEvent[]) => Object.fromEntries(events.map((event) => [event, tell(event)]));
  const isJoined = useRef(false);
  const isSent = useRef(false);
  // Only Android names a camera that fails. A new session would not mend that.
  const isOfLine = (error: unknown) =>
    isSent.current && !/Camera|VideoCapture/.test(String((error as { code?: unknown } | undefined)?.code));
  // The package's types ask for a function that is also a view.
  const streams = (ids: string[]) =>
    ids.map((id, place) => <Stream key={id} streamId={id} style={video?.streamStyle(place)} />);

  return (
    <OTSession
      apiKey={apiKey}
      sessionId={sessionId}
      token={token}
      options={
        video ? { androidZOrder: 'onTop', androidOnTop: 'publisher' } : { connectionEventsSuppressed: true }
      }
      eventHandlers={{
        ...telling(...sessionEvents),
        sessionConnected: () => {
          isJoined.current = true;
          listener.current?.('sessionConnected');
        },
        sessionDisconnected: tell('sessionLost'),
        // The same error is 'sessionLost' until `sessionConnected` has come, and 'error' from then
        // on, when the loss itself is told by `sessionDisconnected`.
        error: () => listener.current?.(isJoined.current ? 'error' : 'sessionLost'),
      }}
      style={style}
    >
      <OTSubscriber
        properties={{ subscribeToAudio: true, subscribeToVideo: Boolean(video) }}
        eventHandlers={telling('subscriberConnected', 'error')}
        style={StyleSheet.absoluteFill}
      >
        {streams as never}
      </OTSubscriber>
      {sending && (
        <View style={video?.previewStyle}>
          <OTPublisher
            properties={{ ...sending, ...(!video && voiceOnly) }}
            eventHandlers={{
              ...telling('streamDestroyed'),
              streamCreated: () => {
                isSent.current = true;
              },
              // Once the stream is out, an error without a code counts as one of the line, because
              // the text 'undefined' names no camera. Before that, each error here stays an
              // 'error'.
              error: (error) => listener.current?.(isOfLine(error) ? 'sessionLost' : 'error'),
            }}
            style={StyleSheet.absoluteFill}
          />
        </View>
      )}
    </OTSession>
  );
}

/** The package's view takes no style of its own. */
function Stream({ streamId, style }: { streamId: string; style: StyleProp<ViewStyle> }) {
  return (
    <View style={style}>
      <OTSubscriberView streamId={streamId} />
    </View>
  );
}
