import type { StyleProp, ViewStyle } from 'react-native';

export type CallEvent =
  | 'signal'
  | 'archiveStarted'
  | 'connectionCreated'
  | 'sessionConnected'
  | 'sessionReconnected'
  | 'sessionReconnecting'
  /** The client has given the session up, and does nothing more by itself. */
  | 'sessionDisconnected'
  /** It may not have been joined. */
  | 'sessionFailed'
  | 'streamCreated'
  | 'streamDestroyed'
  | 'streamPropertyChanged'
  /** The other side can be heard. */
  | 'subscriberConnected'
  /** Of what is sent or received. What is sent may also just have ended. */
  | 'error'
  /** The line took away what was sent. Only a session that is joined anew sends again. */
  | 'sendingLost'
  /** The phone refuses it: it may be broken, or held by another app. */
  | 'cameraFails'
  /** Nothing could be sent. On a phone nobody tells whether another call holds the microphone, or the line is weak. */
  | 'microphoneFails'
  /** A browser asks for the camera only when it needs it, and was told no. */
  | 'devicesRefused';

/** What an event tells of the member's own line, if anything. */
export function lineAfter(event: CallEvent): 'lost' | 'there' | undefined {
  if (event === 'sessionReconnecting' || event === 'sessionDisconnected' || event === 'sendingLost')
    return 'lost';
  return event === 'sessionReconnected' || event === 'sessionConnected' ? 'there' : undefined;
}

export type CameraPosition = 'front' | 'back';

/** A session is joined while its view is mounted. Other credentials need a new view. */
export type CallSessionProps = {
  apiKey: string;
  sessionId: string;
  token: string;
  /** What the member sends. Without it they only receive. The tracks are settled once the session is joined. */
  sending?: {
    audioTrack: boolean;
    videoTrack: boolean;
    publishAudio: boolean;
    publishVideo: boolean;
    cameraPosition: CameraPosition;
  };
  /** Where the pictures stand. Without it the session is one of sound alone. */
  video?: { streamStyle: (place: number) => StyleProp<ViewStyle>; previewStyle: StyleProp<ViewStyle> };
  onEvent: (event: CallEvent) => void;
  style?: StyleProp<ViewStyle>;
};
