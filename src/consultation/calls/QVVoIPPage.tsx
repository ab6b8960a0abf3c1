import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IN_APP_CALLS } from '#/consultation/shared/consultationRecord';
import type { ScreenProps } from '#/core/routes';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { ScreenAtEar } from '#/platform/views/ScreenAtEar';
import { ScreenOn } from '#/platform/views/ScreenOn';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVImage } from '#/ui/icons/QVImage';
import { useNoAlarms } from '#/ui/overlays/alarms';
import { useBackButton } from '#/ui/overlays/backButton';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { useCallAboveLock } from '#/ui/overlays/lock';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { Audibility } from './Audibility';
import { CallButton } from './CallButton';
import type { CallSource } from './callInfo';
import type { CallState } from './handset';
import { QVCallAudioSession } from './QVCallAudioSession';
import { QVCallTimer } from './QVCallTimer';
import { useCallPermission } from './useCallPermission';
import { createVoiceCall } from './voiceCall';

const LONG_CONNECTING_MS = 15_000;

type VoiceCall = ReturnType<typeof createVoiceCall>;

/** A voice call with the doctor. The flow hands its request over; a push or a link, its payload as `info`. */
export function QVVoIPPage({ route }: ScreenProps<CallSource & { info?: Record<string, unknown> }>) {
  const source: CallSource = route.params?.info ?? route.params ?? {};
  // A screen that was left on the stack may be opened for the next call.
  return <Call key={source.consultationId || source.id} source={source} />;
}

function Call({ source }: { source: CallSource }) {
  const [call] = useState(() => createVoiceCall(source));
  const state = useTinyStore(call.store);
  const { info, status, startTime, callEnded } = state;
  const { apiKey, callId, token } = info;
  const { top, bottom } = useSafeAreaInsets();
  const isAnswered = (status === 'waiting' || status === 'in_progress') && !callEnded;
  const lost = callEnded ? undefined : state.lost;
  const asTitle = useChangeInPlace(callEnded ? 'ended' : isAnswered ? 'answered' : 'ringing');

  // Anybody can send a link to an answered call. The server's credentials prove that there is one.
  const access = isAnswered &&
    info.serviceProvider === IN_APP_CALLS &&
    apiKey &&
    callId &&
    token && { apiKey, callId, token };
  const { allowed, askAgain, hear } = useCallPermission({ camera: false, isDue: Boolean(access) });
  const isUnheard = isAnswered && allowed?.microphone === false;
  const isHeard = !isUnheard && state.publishAudio;
  const audibility = isAnswered && <Audibility isHeard={isHeard} style={styles.line} />;

  useEffect(() => call.open(), [call]);
  useBackButton(true, call.goBack);
  useNoAlarms();
  useCallAboveLock(!callEnded);

  return (
    <View
      // Two fingers, twice: so VoiceOver's users take and end every call.
      onMagicTap={() => (status === 'ringing' && !callEnded ? call.accept() : call.end())}
      style={[styles.screen, { paddingTop: top + 32, paddingBottom: bottom + 32 }]}
    >
      {access && allowed && (
        <QVCallAudioSession
          info={access}
          hasMicrophone={allowed.microphone}
          publishAudio={state.publishAudio && status === 'in_progress'}
          onEvent={(event) => {
            hear(event);
            call.hear(event);
          }}
        />
      )}

      {/* Android silences the microphone once the screen goes dark. */}
      {isAnswered && (state.speakerMode || device.os === 'android') && <ScreenOn />}
      {isAnswered && !state.speakerMode && <ScreenAtEar />}
      {/* With large letters the doctor's picture gives way, and then the texts scroll: the red button never does.
          What may go wrong stands first. */}
      <ScrollView bounces={false} contentContainerStyle={styles.texts}>
        <View style={styles.caller}>
          {!isAnswered && (
            <AnnouncedText style={styles.line}>{t(endText(state) ?? 'voip_title')}</AnnouncedText>
          )}
          {lost && (
            <AnnouncedText style={styles.line}>
              {t(lost === 'own' ? 'reconnecting' : 'doctorLineLost')}
            </AnnouncedText>
          )}
          {startTime !== undefined && !callEnded && !lost && (
            <QVCallTimer startTime={startTime} style={styles.line} />
          )}
          {status === 'waiting' && !callEnded && (
            // The doctor who comes back gets his time, too.
            <Connecting key={state.isAlone ? 'alone' : 'both'} isAlone={state.isAlone} />
          )}
          {!isHeard && audibility}
          <Text ref={asTitle} accessibilityRole="header" numberOfLines={2} style={styles.name}>
            {info.doctorName || t('doctor')}
          </Text>
          {isHeard && audibility}
          {info.patientName && (
            <Text style={styles.line}>
              {t('consultationForPhr')} {info.patientName}
            </Text>
          )}
        </View>
        <View style={styles.middle}>
          <QVImage source="ic_call_wave" tintColor={themeValue('$primaryColor')} style={styles.wave} />
          <DoctorPhoto image={info.doctorImage} size={112} />
        </View>
      </ScrollView>
      <View style={styles.actions}>
        <Actions call={call} state={state} onMicrophone={isUnheard ? askAgain : undefined} />
      </View>
    </View>
  );
}

/** In a weak network, and where calls over the internet are blocked, it never comes to a call. */
function Connecting({ isAlone }: Pick<CallState, 'isAlone'>) {
  const [isLong, setIsLong] = useState(false);
  useAfter(LONG_CONNECTING_MS, () => setIsLong(true));
  const late = isAlone ? 'doctorNotOnLine' : 'callLineIsWeak';
  return <AnnouncedText style={styles.line}>{t(isLong ? late : 'voip_waiting_msg')}</AnnouncedText>;
}

function endText({ callEnded, status }: CallState): TextKey | undefined {
  if (callEnded !== 'missed') return callEnded && 'voip_ended';
  return status === 'waiting' ? 'callNeverConnected' : 'callMissed';
}

type ActionsProps = {
  call: VoiceCall;
  state: CallState;
  /** Asks for the microphone, which the member has refused. */
  onMicrophone?: () => void;
};

function Actions({ call, state, onMicrophone }: ActionsProps) {
  const end = { testID: 'call_end', look: 'end', icon: 'ic_call_end', onPress: call.end } as const;

  // With keys of their own, no button becomes another under a screen reader's second tap.
  if (state.callEnded) return <CallButton key="ended" {...end} label={t('close')} />;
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
  return (
    <>
      <View key="answered" style={styles.row}>
        {onMicrophone ? (
          <CallButton
            key="microphone"
            testID="call_microphone"
            icon="ic_mic_mute_on"
            label={t('allowMicrophone')}
            onPress={onMicrophone}
          />
        ) : (
          <CallButton
            key="mute"
            testID="call_mute"
            icon="ic_mic_mute_on"
            label={t('voip_mute')}
            isOn={!state.publishAudio}
            onPress={call.toggleMute}
          />
        )}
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
