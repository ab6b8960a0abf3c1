import type { StyleProp, ViewStyle } from 'react-native';

export type CallEvent =
  | 'signal'
  | 'archiveStarted'
  | 'connectionCreated'
  | 'sessionConnected'
  | 'sessionReconnected'
  | 'sessionReconnecting'
  /** The client has given up the session, or what the member sends, and does nothing more by itself. */
  | 'sessionLost'
  | 'streamCreated'
  | 'streamDestroyed'
  | 'streamPropertyChanged'
  /** The other side can be heard. */
  | 'subscriberConnected'
  /** Of the session, of what is sent or of what is received. */
  | 'error'
  /** A browser asks for the camera only when it needs it, and was told no. */
  | 'devicesRefused';

/** What an event tells of the member's own line, if anything. */
export function lineAfter(event: CallEvent): 'lost' | 'there' | undefined {
  if (event === 'sessionReconnecting' || event === 'sessionLost') return 'lost';
  return event === 'sessionReconnected' || event === 'sessionConnected' ? 'there' : undefined;
}

export type CameraPosition = 'front' | 'back';

/** A session is joined while its view is mounted. Other credentials need a new view. */
export type CallSessionProps = {
  apiKey: string;
  sessionId: string;
  token: string;
  /** What the member sends. Without it they only receive. */
  sending?: { publishAudio: boolean; publishVideo: boolean; cameraPosition: CameraPosition };
  /** Where the pictures stand. Without it the session is one of sound alone. */
  video?: { streamStyle: (place: number) => StyleProp<ViewStyle>; previewStyle: StyleProp<ViewStyle> };
  onEvent: (event: CallEvent) => void;
  style?: StyleProp<ViewStyle>;
};
