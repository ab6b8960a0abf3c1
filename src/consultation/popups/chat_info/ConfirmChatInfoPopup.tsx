import { type RefCallback, useEffect, useState } from 'react';
import { type HostInstance, LayoutAnimation, View } from 'react-native';

import { hasOpenChat, openOfflineChat } from '#/consultation/records/openChat';
import { questionOf, repeatedQuestion } from '#/consultation/shared/consultationRecord';
import { askDoctorAbout } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { updateChatUserInfo } from '#/core/endpoints';
import { selectTab } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { openProfile } from '#/phr/shared/openProfile';
import { isOwnPerson } from '#/phr/shared/relations';
import { Whose } from '#/phr/shared/Whose';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVImage } from '#/ui/icons/QVImage';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVBouncingDot } from '#/ui/status/QVBouncingDot';
import { Text } from '#/ui/text/Text';
import { HeldAt } from '../HeldAt';
import { LeavingButton } from '../LeavingButton';
import type { ChatInfoStep, Fact } from './chatInfoSteps';
import { FactStep } from './FactStep';

const BEFORE_FIRST_MS = 1000;
const BEFORE_THANKS_MS = 500;
const SHOWN = 'Chat History Confirmation Showed';

type Props = { consultationId: number | string; steps: ChatInfoStep[]; record?: Consultation };

/** Asks the patient to confirm, one by one, what the doctor noted. */
export function ConfirmChatInfoPopup({ consultationId, steps, record }: Props) {
  const patient = record?.phr;
  const [left, setLeft] = useState(steps);
  const [index, setIndex] = useState(0);
  const [isWaiting, setIsWaiting] = useState(true);
  const [wrong, setWrong] = useState<string[]>([]);
  // The next question's buttons stand where the last one's stood.
  const [step] = left;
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

  const answer = (correct: Fact[], doubted: Fact[]) => {
    if (!step) return;
    for (const fact of step.facts) {
      if (doubted.includes(fact)) continue;
      const is_correct = correct.includes(fact);
      if (!is_correct) setWrong((types) => [...types, step.type]);
      // An answer that gets lost is asked for again at the next opening.
      updateChatUserInfo({ id: fact.id, consultation_id: consultationId, is_correct });
    }
    const next = [...doubted.map((fact) => ({ ...step, facts: [fact] })), ...left.slice(1)];
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    trackEvent(SHOWN);
    setLeft(next);
    setIndex(index + 1);
    setIsWaiting(next.length === 0);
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
      {record && <HeldAt consultation={record} />}
      <View style={styles.stage}>
        {isWaiting && <QVBouncingDot />}
        {!isWaiting && step && (
          <FactStep key={index} asTitle={asTitle} step={step} slidesIn={index > 0} onAnswer={answer} />
        )}
        {!isWaiting && isThrough && <Thanks asTitle={asTitle} record={record} wrong={wrong} />}
      </View>
    </View>
  );
}

type ThanksProps = {
  asTitle: RefCallback<HostInstance>;
  record: Consultation | undefined;
  /** The kinds of facts that got a "no" or a cross. Neither has corrected anything. */
  wrong: string[];
};

function Thanks({ asTitle, record, wrong }: ThanksProps) {
  const patient = record?.phr;
  const relative = patient && !isOwnPerson(patient) ? patient : undefined;
  const isWrong = wrong.length > 0;
  // Not the record is wrong then, but the choice of the patient. In the pregnancy edition one asks for a mother or a sister
  // under one's own name.
  const isOther = wrong.includes('gender') || (isPregnancyApp() && !relative);
  const isAnother = wrong.includes('age') && isOther;
  const change = relative ? t('detailsOfPatient', relative.name) : t('youCanChangeYourInfo');
  return (
    <View style={styles.thanks}>
      {!isWrong && (
        <QVImage source="ic_happy_face_new" tintColor={themeValue('$primaryColor')} style={styles.face} />
      )}
      <Text ref={asTitle} accessibilityRole="header" style={styles.thanksTitle}>
        {t(isWrong ? 'adviceWentByThis' : 'thanksForInfo')}
      </Text>
      {isWrong && <AskAgain record={record} />}
      {!isAnother && (
        <>
          <Text style={styles.thanksText}>{isWrong ? t('recordStillWrong') : change}</Text>
          <LeavingButton
            secondary={isWrong}
            label={t(relative ? 'viewProfile' : 'my_profile_navi_title')}
            onPress={() => (relative ? openProfile(relative) : selectTab('QVMenuTab'))}
          />
        </>
      )}
    </View>
  );
}

/** Leads to the same doctor while he still answers. */
function AskAgain({ record }: Pick<ThanksProps, 'record'>) {
  if (record && hasOpenChat(record)) {
    const write = () => openOfflineChat(record.consultation_id);
    return <LeavingButton label={t('offline_chat_cta')} onPress={write} />;
  }
  const askAnew = () => askDoctorAbout(record && repeatedQuestion(record, questionOf(record)));
  return <LeavingButton label={t('AskQuestionToDoctor')} onPress={askAnew} />;
}

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  titleRow: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  close: { marginEnd: -12 },
  subtitle: { marginBottom: 8, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  stage: { minHeight: 112, marginTop: 16 },
  thanks: { gap: 8 },
  face: { alignSelf: 'center', width: 64, height: 64, marginVertical: 8 },
  thanksTitle: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  thanksText: { color: '$gray3', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
});
