/*
 * Joins a voice call's session in a view without height and turns the client's events into the
 * page's callbacks. It waits for the answer about permissions, then mounts the lasting session,
 * whose events pass through one handler.
 */
import { createStyles } from '#/core/theme/styles';
import { type CallEvent, lineAfter } from '#/platform/media/callSessionProps';
import { LastingSession } from './LastingSession';
import { useCallPermission } from './useCallPermission';

/** After each of these the client has chosen an output of its own. */
const routeChanges: CallEvent[] = [
  'archiveStarted',
  'streamCreated',
  'connectionCreated',
  'sessionConnected',
  'sessionReconnected',
  'sessionReconnecting',
  'streamPropertyChanged',
];

type Props = {
  info: { apiKey: string; callId: string; token: string };
  publishAudio: boolean;
  /**
   * Runs at each subscriberConnected, so it can come more than once in a call.
   */
  onCallStarted: () => void;
  onRefreshSpeakerStatus: () => void;
  onReconnecting: (isReconnecting: boolean) => void;
  onStatusUpdate: () => void;
};

/** The sound of a voice call. Nothing of it shows. */
export function QVCallAudioSession({ info, publishAudio, ...props }: Props) {
  const allowed = useCallPermission(false);

  const hear = (event: CallEvent) => {
    // The state of the line is reported apart from the rest, because one event may need both:
    // sessionReconnecting also stands among the route changes.
    const line = lineAfter(event);
    if (line) props.onReconnecting(line === 'lost');
    if (event === 'signal') props.onStatusUpdate();
    else if (event === 'subscriberConnected') props.onCallStarted();
    else if (routeChanges.includes(event)) props.onRefreshSpeakerStatus();
  };

  if (!allowed) return null;
  // A refused microphone doesn't stop the call: with `sending` undefined the member only listens.
  // The key gives another callId a session of its own instead of new props for the old one.
  return (
    <LastingSession
      key={info.callId}
      apiKey={info.apiKey}
      sessionId={info.callId}
      token={info.token}
      sending={
        allowed.microphone ? { publishAudio, publishVideo: false, cameraPosition: 'front' } : undefined
      }
      onEvent={hear}
      style={styles.unseen}
    />
  );
}

const styles = createStyles({ unseen: { position: 'absolute', top: 0, height: 0, overflow: 'hidden' } });
