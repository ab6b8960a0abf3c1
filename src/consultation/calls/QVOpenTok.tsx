import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ChatInfo, ChatProviderProps } from '#/consultation/chat/chatProvider';
import { withInfo } from '#/consultation/shared/consultationRecord';
import { consultationInfo } from '#/core/endpoints';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { type CallEvent, type CameraPosition, lineAfter } from '#/platform/media/callSessionProps';
import { ScreenOn } from '#/platform/views/ScreenOn';
import { useIsInFront } from '#/ui/hooks/useIsInFront';
import { useReply } from '#/ui/hooks/useReply';
import { useNoAlarms } from '#/ui/overlays/alarms';
import { useBackButton } from '#/ui/overlays/backButton';
import { useCallAboveLock } from '#/ui/overlays/lock';
import { ReplyView } from '#/ui/status/ReplyView';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { Audibility } from './Audibility';
import { CallButton } from './CallButton';
import { LastingSession } from './LastingSession';
import { watchLines } from './lostLine';
import { showCameraAlert, useCallPermission } from './useCallPermission';
import { VideoQuestion } from './VideoQuestion';

const PREVIEW = 100;
const MARGIN = 5;

/** A video consultation, in the chat screen's place for a provider. It carries no messages. */
export function QVOpenTok({ chatInfo, isClosed, onChangeState }: ChatProviderProps) {
  const [isSeen, setIsSeen] = useState<boolean>();
  // The ended chat stays on the screen, but the camera and the microphone don't stay on with it.
  if (isClosed) {
    return (
      <View style={styles.view}>
        <Text style={styles.waiting}>{t('voip_ended')}</Text>
      </View>
    );
  }
  if (isSeen === undefined) return <VideoQuestion onAnswer={setIsSeen} />;
  const props = {
    info: chatInfo,
    isSeen,
    onClosed: () => onChangeState({ action: 'isClosed', state: true }),
    onLine: (state: boolean) => onChangeState({ action: 'isAlive', state }),
  };
  return chatInfo.token_id ? <VideoCall {...props} /> : <ReadFirst {...props} />;
}

type Props = { info: ChatInfo; isSeen: boolean; onClosed: () => void; onLine: (isThere: boolean) => void };

/** The flow's request does not hold the session. */
function ReadFirst({ info, ...props }: Props) {
  const { consultationId } = info;
  const reply = useReply(
    () => consultationInfo({ consultation_id: consultationId, expand: 'info,info.video' }),
    consultationId,
  );
  return (
    <ReplyView reply={reply}>
      {(record) => <VideoCall info={{ ...withInfo(record), consultationId }} {...props} />}
    </ReplyView>
  );
}

function VideoCall({ info, isSeen, onClosed, onLine }: Props) {
  const { apiKey, session_id, token_id, consultationId } = info;
  const [cameraPosition, setCameraPosition] = useState<CameraPosition>('front');
  const [wantsVideo, setWantsVideo] = useState(isSeen);
  /** Who only speaks is not asked for it. */
  const [needsCamera, setNeedsCamera] = useState(isSeen);
  const [wantsAudio, setWantsAudio] = useState(true);
  const [{ lostAfter }] = useState(watchLines);
  const [isDoctorThere, setIsDoctorThere] = useState(false);
  const isInFront = useIsInFront();
  useNoAlarms();
  useCallAboveLock();
  // A slip of the thumb must not leave the doctor.
  useBackButton(true, () => {});
  const { bottom } = useSafeAreaInsets();
  const { allowed, askAgain, hear: hearDevices } = useCallPermission({ camera: needsCamera });
  const publishVideo = wantsVideo && allowed?.camera !== false;
  const publishAudio = wantsAudio && allowed?.microphone !== false;
  const sending = allowed && {
    // An Android phone sends nothing at all while it is asked for what it may not use.
    audioTrack: allowed.microphone,
    videoTrack: allowed.camera,
    publishAudio,
    publishVideo,
    cameraPosition,
  };

  const checkStatus = async () => {
    const { code, data } = await consultationInfo({
      seen_recommendation: true,
      consultation_id: consultationId,
    });
    if (code === 200 && data?.status === 'closed') onClosed();
  };

  const hear = (event: CallEvent) => {
    hearDevices(event);
    setIsDoctorThere(!lostAfter(event));
    const line = lineAfter(event);
    if (line) onLine(line === 'there');
    if (mayBeItsEnd.includes(event)) checkStatus();
    if (event !== 'devicesRefused') return;
    setWantsVideo(false);
    showCameraAlert();
  };

  return (
    <View style={styles.view}>
      <ScreenOn />
      <AnnouncedText style={styles.waiting}>
        {t(isDoctorThere ? 'doctorIsOnLine' : 'voip_waiting_msg')}
      </AnnouncedText>
      {sending && apiKey && session_id && token_id && (
        <LastingSession
          key={session_id}
          apiKey={apiKey}
          sessionId={session_id}
          token={token_id}
          sending={sending.audioTrack || sending.videoTrack ? sending : undefined}
          // On Android the preview lies above every other view, also those of a screen that covers this one.
          video={{ streamStyle, previewStyle: [styles.preview, !isInFront && styles.outOfView] }}
          onEvent={hear}
          style={styles.whole}
        />
      )}
      <View style={[styles.controls, { paddingBottom: bottom + 16 }]}>
        {allowed && <Audibility isHeard={publishAudio} style={styles.audibility} />}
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
          {...(needsCamera && allowed?.camera === false
            ? { label: t('allowCamera'), onPress: askAgain }
            : {
                label: t('videoCameraOff'),
                isOn: !publishVideo,
                onPress: () => {
                  setWantsVideo(!wantsVideo);
                  setNeedsCamera(true);
                },
              })}
        />
        <CallButton
          hidesLabel
          testID="video_microphone"
          icon={publishAudio ? 'ic_mic_mute_off' : 'ic_mic_mute_on'}
          {...(allowed?.microphone === false
            ? { label: t('allowMicrophone'), onPress: askAgain }
            : { label: t('voip_mute'), isOn: !publishAudio, onPress: () => setWantsAudio(!wantsAudio) })}
        />
      </View>
    </View>
  );
}

/** A doctor who ends the consultation takes its session away. */
const mayBeItsEnd: CallEvent[] = ['streamDestroyed', 'sendingLost', 'sessionFailed', 'error'];

/** The first stream fills the view. The others stand in a column opposite the preview. */
const streamStyle = (place: number) =>
  place === 0 ? styles.whole : [styles.tile, { top: MARGIN + (place - 1) * (PREVIEW + MARGIN) }];

const small = {
  position: 'absolute',
  width: PREVIEW,
  height: PREVIEW,
  overflow: 'hidden',
  borderRadius: 12,
  backgroundColor: '$gray2',
} as const;

const styles = createStyles({
  view: { flex: 1, overflow: 'hidden', backgroundColor: '$gray1' },
  // The doctor's picture comes to lie over it.
  waiting: {
    position: 'absolute',
    top: '40%',
    start: 16,
    end: 16,
    color: '$gray5',
    fontSize: '$14n',
    textAlign: 'center',
  },
  audibility: { width: '100%', paddingBottom: 12, color: 'white', fontSize: '$14n', textAlign: 'center' },
  whole: { flex: 1 },
  preview: { ...small, top: MARGIN, start: MARGIN },
  outOfView: { start: -150 },
  tile: { ...small, end: MARGIN },
  controls: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    marginTop: 'auto',
    paddingTop: 16,
  },
});
