/*
 * Shows a voice call from its ring to its end and ties the screen to the object that
 * createVoiceCall makes. That object keeps the state in a small store. The page renders from it,
 * while the buttons, the back key and the session's events call the object's methods, whose
 * changes come back as a new render. The audio session is mounted only while the call is answered
 * and its credentials are complete, so ending the call also takes the member out of the session.
 */
import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IN_APP_CALLS } from '#/consultation/shared/consultationRecord';
import { look } from '#/consultation/tracking/look';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { ScreenAtEar } from '#/platform/views/ScreenAtEar';
import { ScreenOn } from '#/platform/views/ScreenOn';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVImage } from '#/ui/icons/QVImage';
import { useBackButton } from '#/ui/overlays/backButton';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { useCallAboveLock } from '#/ui/overlays/lock';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { CallButton } from './CallButton';
import type { CallSource } from './callInfo';
import { QVCallAudioSession } from './QVCallAudioSession';
import { QVCallTimer } from './QVCallTimer';
import { type CallState, createVoiceCall } from './voiceCall';

type VoiceCall = ReturnType<typeof createVoiceCall>;

/** A voice call with the doctor. The flow hands its request over; a push or a link, its payload as `info`. */
export function QVVoIPPage({ route }: ScreenProps<CallSource & { info?: Record<string, unknown> }>) {
  // A payload under `info` wins over the params themselves, and with neither the source is an
  // empty object.
  const source: CallSource = route.params?.info ?? route.params ?? {};
  // A screen that was left on the stack may be opened for the next call.
  return <Call key={source.consultationId || source.id} source={source} />;
}

function Call({ source }: { source: CallSource }) {
  // The initialiser runs once for each mount, so the call keeps one object through its renders. A
  // changed source is not read here again; it takes another key, which mounts a new Call.
  const [call] = useState(() => createVoiceCall(source));
  const state = useTinyStore(call.store);
  const { info, status, startTime, callEnded } = state;
  const { apiKey, callId, token } = info;
  const { top, bottom } = useSafeAreaInsets();
  // The status alone is not enough, as callEnded is kept apart from it and has to win.
  const isAnswered = (status === 'waiting' || status === 'in_progress') && !callEnded;
  const isReconnecting = state.isReconnecting && !callEnded;
  // Names the stage and not the status, so the step from waiting to in_progress, both "answered",
  // counts as no change.
  const asTitle = useChangeInPlace(callEnded ? 'ended' : isAnswered ? 'answered' : 'ringing');

  // What open returns serves as the cleanup, so each opening is paired with its end when the page
  // goes.
  useEffect(() => call.open(), [call]);
  useBackButton(true, call.goBack);
  useCallAboveLock(!callEnded);

  // The member's voice goes out only when it isn't muted and the status is in_progress: while
  // waiting, the session is joined but publishAudio is false. A change to another provider, as
  // when the call goes on by phone, unmounts the session even if the credentials are still there.
  return (
    <View style={[styles.screen, { paddingTop: top + 32, paddingBottom: bottom + 32 }]}>
      {isAnswered && info.serviceProvider === IN_APP_CALLS && apiKey && callId && token && (
        <QVCallAudioSession
          info={{ apiKey, callId, token }}
          publishAudio={state.publishAudio && status === 'in_progress'}
          onCallStarted={call.onCallStarted}
          onRefreshSpeakerStatus={() => call.refreshAudioDevice(true)}
          onReconnecting={call.onReconnecting}
          onStatusUpdate={look}
        />
      )}

      {/* Android silences the microphone once the screen goes dark. */}
      {isAnswered && <ScreenOn />}
      {isAnswered && !state.speakerMode && <ScreenAtEar />}
      <ScrollView bounces={false} contentContainerStyle={styles.texts}>
        <View style={styles.caller}>
          {!isAnswered && (
            <AnnouncedText style={styles.line}>{t(callEnded ? 'voip_ended' : 'voip_title')}</AnnouncedText>
          )}
          <Text ref={asTitle} accessibilityRole="header" numberOfLines={2} style={styles.name}>
            {info.doctorName || t('doctor')}
          </Text>
          {isReconnecting && <AnnouncedText style={styles.line}>{t('reconnecting')}</AnnouncedText>}
          {startTime !== undefined && !callEnded && !isReconnecting && (
            <QVCallTimer startTime={startTime} style={styles.line} />
          )}
          {status === 'waiting' && !callEnded && (
            <AnnouncedText style={styles.line}>{t('voip_waiting_msg')}</AnnouncedText>
          )}
        </View>
        <View style={styles.middle}>
          <QVImage source="ic_call_wave" tintColor={themeValue('$primaryColor')} style={styles.wave} />
          <DoctorPhoto image={info.doctorImage} size={112} />
        </View>
      </ScrollView>
      <View style={styles.actions}>
        <Actions call={call} state={state} />
      </View>
    </View>
  );
}

function Actions({ call, state }: { call: VoiceCall; state: CallState }) {
  // Shared by the button that hangs up and the one that closes an ended call. Both run call.end,
  // which therefore has to tell a running call from one that is over.
  const end = { testID: 'call_end', look: 'end', icon: 'ic_call_end', onPress: call.end } as const;

  // With keys of their own, no button becomes another under a screen reader's second tap.
  if (state.callEnded) return <CallButton key="ended" {...end} label={t('close')} />;
  // Until the status is known there is nothing to accept or to hang up, so no button is offered.
  if (state.status === null) return null;
  if (state.status === 'ringing') {
    return (
      <View key="ringing" style={styles.row}>
        <CallButton
          testID="call_accept"
          look="accept"
          icon="ic_call3"
          label={t('voip_accept')}
          onPress={call.accept}
        />
        <CallButton
          testID="call_reject"
          look="end"
          icon="ic_call_end"
          label={t('voip_reject')}
          onPress={call.reject}
        />
      </View>
    );
  }
  // The mute switch is on when publishAudio is false. The video button gets neither isOn nor a
  // handler, so it is a plain button that shows faded.
  return (
    <>
      <View key="answered" style={styles.row}>
        <CallButton
          testID="call_mute"
          icon="ic_mic_mute_on"
          label={t('voip_mute')}
          isOn={!state.publishAudio}
          onPress={call.toggleMute}
        />
        <CallButton testID="call_video" icon="ic_video_camera_off" label={t('voip_video')} />
        <CallButton
          testID="call_speaker"
          icon="ic_speaker"
          label={t('voip_speaker')}
          isOn={state.speakerMode}
          onPress={call.toggleSpeaker}
        />
      </View>
      <CallButton {...end} label={t('voip_end')} hidesLabel />
    </>
  );
}

/**
 * The minimum heights keep the photo from moving when lines or buttons come and go. In `caller`,
 * 110 holds one line of 26, the gap of 4 and a name of two lines at 40. In `actions`, 190 holds
 * the answered row of 90 (60 + 8 + 22), the gap of 24 and the large button of 72, together 186.
 */
const styles = createStyles({
  screen: { flex: 1, paddingHorizontal: 16, backgroundColor: '$gray1' },
  texts: { flexGrow: 1 },
  caller: { minHeight: 110, alignItems: 'center', gap: 4 },
  line: { color: '$gray5', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  name: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$24n', lineHeight: 40, textAlign: 'center' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  wave: { position: 'absolute', width: 220, height: 220 },
  actions: { minHeight: 190, alignItems: 'center', justifyContent: 'flex-end', gap: 24 },
  row: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'space-evenly' },
});
