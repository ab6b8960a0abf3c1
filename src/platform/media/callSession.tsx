import { OTPublisher, OTSession, OTSubscriber, OTSubscriberView } from 'opentok-react-native';
import { useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { CallEvent, CallSessionProps } from './callSessionProps';

const sessionEvents: CallEvent[] = [
  'signal',
  'archiveStarted',
  'connectionCreated',
  'sessionConnected',
  'sessionReconnected',
  'sessionReconnecting',
  'streamCreated',
  'streamDestroyed',
  'streamPropertyChanged',
  'error',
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
  useLayoutEffect(() => {
    listener.current = onEvent;
    return () => {
      listener.current = undefined;
    };
  });
  const telling = (...events: CallEvent[]) =>
    Object.fromEntries(events.map((event) => [event, () => listener.current?.(event)]));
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
      eventHandlers={telling(...sessionEvents)}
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
            eventHandlers={telling('streamDestroyed', 'error')}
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
