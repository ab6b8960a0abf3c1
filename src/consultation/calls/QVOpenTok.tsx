/*
 * Runs a video consultation: it finds the session's credentials, joins, and shows the streams
 * above three buttons for the camera's direction, the camera and the microphone. Without a token
 * in the given info the record is read first, and the same call view is built from it. What the
 * member wants and what the phone permits are kept apart, and a refusal outweighs the wish.
 * Session events tell the parent whether the line is there, and some of them make the view ask the
 * server whether the consultation is closed.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ChatInfo, ChatProviderProps } from '#/consultation/chat/chatProvider';
import { withInfo } from '#/consultation/shared/consultationRecord';
import { consultationInfo } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import { begunHere } from '#/core/session/begunHere';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { type CallEvent, type CameraPosition, lineAfter } from '#/platform/media/callSessionProps';
import { ScreenOn } from '#/platform/views/ScreenOn';
import { useReply } from '#/ui/hooks/useReply';
import { useCallAboveLock } from '#/ui/overlays/lock';
import { ReplyView } from '#/ui/status/ReplyView';
import { CallButton } from './CallButton';
import { LastingSession } from './LastingSession';
import { showCameraAlert, useCallPermission } from './useCallPermission';

/**
 * The side of the preview and of each tile. With the margin of 5, the tiles at places 1, 2 and 3
 * begin at 5, 110 and 215 from the top.
 */
const PREVIEW = 100;
const MARGIN = 5;

/** A video consultation, in the chat screen's place for a provider. It carries no messages. */
export function QVOpenTok({ chatInfo, onChangeState }: ChatProviderProps) {
  const props = {
    info: chatInfo,
    onClosed: () => onChangeState({ action: 'isClosed', state: true }),
    onLine: (state: boolean) => onChangeState({ action: 'isAlive', state }),
  };
  // Only the token decides here. The call view checks the key and the session id as well, and
  // joins nothing until it has all three.
  return chatInfo.token_id ? <VideoCall {...props} /> : <ReadFirst {...props} />;
}

type Props = { info: ChatInfo; onClosed: () => void; onLine: (isThere: boolean) => void };

/** The flow's request does not hold the session. */
function ReadFirst({ info, ...props }: Props) {
  const { consultationId } = info;
  const reply = useReply(
    () => consultationInfo({ consultation_id: consultationId, expand: 'info,info.video' }),
    consultationId,
  );
  // The id is spread last, so the one that the read was made with stands, whatever the record
  // holds under that name.
  return (
    <ReplyView reply={reply}>
      {(record) => <VideoCall info={{ ...withInfo(record), consultationId }} {...props} />}
    </ReplyView>
  );
}

function VideoCall({ info, onClosed, onLine }: Props) {
  const { apiKey, session_id, token_id, consultationId } = info;
  const [cameraPosition, setCameraPosition] = useState<CameraPosition>('front');
  // It opens by itself on every phone of the account, also while another talks to the doctor.
  const [isBegunHere] = useState(() => begunHere.has(consultationId));
  // On a phone that did not begin the consultation both wishes start as false, so the member joins
  // unseen and unheard until a button is pressed.
  const [wantsVideo, setWantsVideo] = useState(isBegunHere);
  const [wantsAudio, setWantsAudio] = useState(isBegunHere);
  const [isOver, setIsOver] = useState(false);
  const stackTop = useIsFocused();
  useCallAboveLock(!isOver);
  const { bottom } = useSafeAreaInsets();
  const allowed = useCallPermission(true);
  // While the permissions are unknown they count as not refused, so the buttons show the member's
  // wish. Nothing is sent in that time, because the session isn't mounted before `allowed` is set.
  const publishVideo = wantsVideo && allowed?.camera !== false;
  const publishAudio = wantsAudio && allowed?.microphone !== false;

  const checkStatus = async () => {
    const { code, data } = await consultationInfo({
      seen_recommendation: true,
      consultation_id: consultationId,
    });
    // A failed read, or any status but closed, leaves the call as it is. So a stream that drops
    // for a moment doesn't end the consultation.
    if (code !== 200 || data?.status !== 'closed') return;
    setIsOver(true);
    onClosed();
  };
  // Takes the session off the screen as soon as the app hears of the end, without another read.
  useEvent('ChatClosed', () => setIsOver(true));

  const hear = (event: CallEvent) => {
    const line = lineAfter(event);
    if (line) onLine(line === 'there');
    if (event === 'streamDestroyed' || event === 'sessionLost' || event === 'error') checkStatus();
    // Only the wish for a picture is withdrawn here. The wish for sound stays, so the call can go
    // on by voice.
    if (event !== 'devicesRefused') return;
    setWantsVideo(false);
    showCameraAlert();
  };

  // The ended chat stays on the screen, but the camera and the microphone don't stay on with it.
  if (isOver) return <View style={styles.view} />;
  // Both switches are worded as "off": isOn means that the picture or the sound is held back. A
  // refused camera makes its button show the alert instead of changing the wish. Without the
  // microphone `sending` is undefined, so no picture goes out either.
  return (
    <View style={styles.view}>
      <ScreenOn />
      {allowed && apiKey && session_id && token_id && (
        <LastingSession
          key={session_id}
          apiKey={apiKey}
          sessionId={session_id}
          token={token_id}
          sending={allowed.microphone ? { publishAudio, publishVideo, cameraPosition } : undefined}
          // On Android the preview lies above every other view, also those of a screen that covers this one.
          video={{ streamStyle, previewStyle: [styles.preview, !stackTop && styles.outOfView] }}
          onEvent={hear}
          style={styles.whole}
        />
      )}
      <View style={[styles.controls, { paddingBottom: bottom + 16 }]}>
        <CallButton
          hidesLabel
          testID="video_switch_camera"
          icon="ic_camera_rotate"
          label={t('videoSwitchCamera')}
          onPress={() => setCameraPosition(cameraPosition === 'front' ? 'back' : 'front')}
        />
        <CallButton
          hidesLabel
          testID="video_camera"
          icon={publishVideo ? 'ic_video_camera_on' : 'ic_video_camera_off'}
          label={t('videoCameraOff')}
          isOn={!publishVideo}
          onPress={allowed?.camera === false ? showCameraAlert : () => setWantsVideo(!wantsVideo)}
        />
        <CallButton
          hidesLabel
          testID="video_microphone"
          icon={publishAudio ? 'ic_mic_mute_off' : 'ic_mic_mute_on'}
          label={t('voip_mute')}
          isOn={!publishAudio}
          onPress={() => setWantsAudio(!wantsAudio)}
        />
      </View>
    </View>
  );
}

/** The first stream fills the view. The others stand in a column opposite the preview. */
const streamStyle = (place: number) =>
  place === 0 ? styles.whole : [styles.tile, { top: MARGIN + (place - 1) * (PREVIEW + MARGIN) }];

/**
 * Shared by the preview and the tiles, which then differ in the side they keep to: start for the
 * preview, end for the tiles.
 */
const small = {
  position: 'absolute',
  width: PREVIEW,
  height: PREVIEW,
  overflow: 'hidden',
  borderRadius: 12,
  backgroundColor: '$gray2',
} as const;

/**
 * `outOfView` follows `preview` in the style list and replaces its start. At -150 a preview 100
 * wide ends at -50, wholly outside the view.
 */
const styles = createStyles({
  view: { flex: 1, overflow: 'hidden', backgroundColor: '$gray1' },
  whole: { flex: 1 },
  preview: { ...small, top: MARGIN, start: MARGIN },
  outOfView: { start: -150 },
  tile: { ...small, end: MARGIN },
  controls: { flexDirection: 'row', justifyContent: 'center', marginTop: 'auto', paddingTop: 16 },
});
