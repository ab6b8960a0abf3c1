import { useRef } from 'react';

import { createStyles } from '#/core/theme/styles';
import { type CallEvent, lineAfter } from '#/platform/media/callSessionProps';
import { LastingSession } from './LastingSession';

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

/** Whose line has dropped: the member's own, or the doctor's. */
export type LostLine = 'own' | 'doctor';

type Props = {
  info: { apiKey: string; callId: string; token: string };
  hasMicrophone: boolean;
  publishAudio: boolean;
  onCallStarted: () => void;
  onRefreshSpeakerStatus: () => void;
  onLine: (lost?: LostLine) => void;
  onStatusUpdate: () => void;
};

/** The sound of a voice call. Nothing of it shows. */
export function QVCallAudioSession({ info, hasMicrophone, publishAudio, ...props }: Props) {
  const isLineLost = useRef(false);
  // A doctor who comes back may be there twice for a while.
  const voices = useRef(0);

  const hear = (event: CallEvent) => {
    const line = lineAfter(event);
    if (line) isLineLost.current = line === 'lost';
    if (event === 'sessionConnected') voices.current = 0;
    if (event === 'streamCreated') voices.current += 1;
    if (event === 'streamDestroyed') voices.current -= 1;
    props.onLine(isLineLost.current ? 'own' : voices.current > 0 ? undefined : 'doctor');
    if (event === 'signal') props.onStatusUpdate();
    else if (event === 'subscriberConnected') props.onCallStarted();
    else if (routeChanges.includes(event)) props.onRefreshSpeakerStatus();
  };

  return (
    <LastingSession
      key={info.callId}
      apiKey={info.apiKey}
      sessionId={info.callId}
      token={info.token}
      sending={
        hasMicrophone
          ? {
              audioTrack: true,
              videoTrack: false,
              publishAudio,
              publishVideo: false,
              cameraPosition: 'front',
            }
          : undefined
      }
      onEvent={hear}
      style={styles.unseen}
    />
  );
}

const styles = createStyles({ unseen: { position: 'absolute', top: 0, height: 0, overflow: 'hidden' } });
