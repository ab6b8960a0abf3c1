import { createStyles } from '#/core/theme/styles';
import type { CallEvent } from '#/platform/media/callSessionProps';
import { LastingSession } from './LastingSession';

type Props = {
  info: { apiKey: string; callId: string; token: string };
  hasMicrophone: boolean;
  publishAudio: boolean;
  onEvent: (event: CallEvent) => void;
};

/** The sound of a voice call. Nothing of it shows. */
export function QVCallAudioSession({ info, hasMicrophone, publishAudio, onEvent }: Props) {
  const sending = {
    audioTrack: true,
    videoTrack: false,
    publishAudio,
    publishVideo: false,
    cameraPosition: 'front',
  } as const;
  return (
    <LastingSession
      key={info.callId}
      apiKey={info.apiKey}
      sessionId={info.callId}
      token={info.token}
      sending={hasMicrophone ? sending : undefined}
      onEvent={onEvent}
      style={styles.unseen}
    />
  );
}

const styles = createStyles({ unseen: { position: 'absolute', top: 0, height: 0, overflow: 'hidden' } });
