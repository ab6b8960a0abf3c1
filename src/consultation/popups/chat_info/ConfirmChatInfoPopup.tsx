import dayjs from 'dayjs';
import { type RefCallback, useEffect, useState } from 'react';
import { type HostInstance, LayoutAnimation, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { consultationInfo, updateChatUserInfo } from '#/core/endpoints';
import { selectTab } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isoDay, timeOfDay } from '#/core/time/dates';
import { openProfile } from '#/phr/shared/openProfile';
import { isOwnPerson } from '#/phr/shared/relations';
import { Whose } from '#/phr/shared/views/Whose';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVBouncingDot } from '#/ui/status/QVBouncingDot';
import { Text } from '#/ui/text/Text';
import { DateAndTime } from '../DateAndTime';
import type { ChatInfoStep, Fact } from './chatInfoSteps';
import { FactStep } from './FactStep';

const BEFORE_FIRST_MS = 1000;
const BEFORE_THANKS_MS = 500;
const SHOWN = 'Chat History Confirmation Showed';

type Props = { consultationId: number | string; steps: ChatInfoStep[] };

/** Asks the patient to confirm, one by one, what the doctor noted. */
export function ConfirmChatInfoPopup({ consultationId, steps }: Props) {
  const { data: record } = useReply(
    () => consultationInfo({ id: consultationId, expand: 'phr' }),
    consultationId,
  );
  const patient = record?.phr;
  const [openedAt] = useState(() => dayjs());
  const [index, setIndex] = useState(0);
  const [isWaiting, setIsWaiting] = useState(true);
  // The next question's buttons stand where the last one's stood.
  const step = steps[index];
  const isThrough = step === undefined;
  const asTitle = useChangeInPlace(isWaiting ? 'waiting' : index);

  useEffect(() => void trackEvent(SHOWN), []);

  useEffect(() => {
    const endWait = () => {
      LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
      setIsWaiting(false);
    };
    const timer = setTimeout(endWait, isThrough ? BEFORE_THANKS_MS : BEFORE_FIRST_MS);
    return () => clearTimeout(timer);
  }, [isThrough]);

  const answer = (facts: Fact[], is_correct: boolean) => {
    // An answer that gets lost is asked for again at the next opening.
    for (const { id } of facts) updateChatUserInfo({ id, consultation_id: consultationId, is_correct });
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    trackEvent(SHOWN);
    setIndex(index + 1);
    setIsWaiting(index + 1 === steps.length);
  };

  return (
    <View style={styles.sheet}>
      <View style={styles.titleRow}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('approvePatientInfo')}
        </Text>
        <IconButton
          icon="ic_close"
          label={t('close')}
          onPress={() => QVActionSheet.hide()}
          style={styles.close}
        />
      </View>
      <Text style={styles.subtitle}>{t('pleaseApprovePatientData')}</Text>
      {patient && <Whose patient={patient} />}
      <DateAndTime date={isoDay(openedAt)} time={timeOfDay(openedAt)} />
      <View style={styles.stage}>
        {isWaiting && <QVBouncingDot />}
        {!isWaiting && step && (
          <FactStep key={index} asTitle={asTitle} step={step} slidesIn={index > 0} onAnswer={answer} />
        )}
        {!isWaiting && isThrough && <Thanks asTitle={asTitle} patient={patient} />}
      </View>
    </View>
  );
}

function Thanks({ asTitle, patient }: { asTitle: RefCallback<HostInstance>; patient?: PhrPerson }) {
  const relative = patient && !isOwnPerson(patient) ? patient : undefined;
  const goOn = () => {
    QVActionSheet.hide();
    setTimeout(() => (relative ? openProfile(relative) : selectTab('QVMenuTab')));
  };
  return (
    <View style={styles.thanks}>
      <QVImage source="ic_happy_face_new" tintColor={themeValue('$primaryColor')} style={styles.face} />
      <Text ref={asTitle} accessibilityRole="header" style={styles.thanksTitle}>
        {t('thanksForInfo')}
      </Text>
      <Text style={styles.thanksText}>
        {relative ? t('detailsOfPatient', relative.name) : t('youCanChangeYourInfo')}
      </Text>
      <QVButton label={t(relative ? 'viewProfile' : 'my_profile_navi_title')} onPress={goOn} />
    </View>
  );
}

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  titleRow: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  close: { marginEnd: -12 },
  subtitle: { marginBottom: 8, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  stage: { minHeight: 112, marginTop: 16 },
  thanks: { gap: 4 },
  face: { alignSelf: 'center', width: 64, height: 64, marginVertical: 8 },
  thanksTitle: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  thanksText: { marginBottom: 16, color: '$gray3', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
});
