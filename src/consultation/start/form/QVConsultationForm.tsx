import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { withoutConsultation } from '#/consultation/flow/steps';
import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { Next } from '#/consultation/shared/Next';
import { useOfferedMediums } from '#/consultation/shared/offeredMediums';
import { getPredefinedQuestions } from '#/core/endpoints';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import {
  confirmQuestion,
  dropQuestion,
  reopenQuestion,
  updateConsultationDoctor,
} from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { rewritten, withoutDay } from '#/core/text/datedText';
import { t, textFor } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { checkSubscriptionWarning } from '#/subscriptions/shared/checkSubscriptionWarning';
import { sayUsedUp } from '#/subscriptions/shared/nextPayment';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useKeyboard } from '#/ui/fields/keyboard';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepActions } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { useCutOff } from '#/ui/hooks/useCutOff';
import { useDraft } from '#/ui/hooks/useDraft';
import { useLatest } from '#/ui/hooks/useLatest';
import { useOldFiles } from '#/ui/hooks/useOldFiles';
import { Text } from '#/ui/text/Text';
import { registerPresentEvent } from '../formPresented';
import { leaveQuestion } from '../leaveQuestion';
import { showMediumSheet } from '../QVCallDoctorBanner';
import { mayTalkBy } from '../startConsultation';
import { CheckAgreement } from './CheckAgreement';
import { ConsultationTextBox, type ConsultationTextBoxHandle } from './ConsultationTextBox';
import { deleteFiles, filesOf, questionIn } from './files';
import { showPredefinedQuestion } from './PredefinedQuestions';
import { checkConsLanguage, registerSubmitEvent } from './question';
import { RenderAttachmentSection } from './RenderAttachmentSection';

/** The question for the doctor, with its files and the patient's consent. */
export function QVConsultationForm({ navigation, route }: ScreenProps<ConsultationRequest>) {
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);
  const stored = useAppSelector((state) => state.consultation);
  const request = withoutConsultation(route.params ?? stored ?? {});

  const start = questionIn(request);
  const { draft, change, giveUp, writtenAt } = useDraft('doctorQuestion', undefined, start, true);
  const { preQuestionBody: question, ...written } = draft;
  const write: typeof change = (fields) => {
    change(fields);
    dispatch(reopenQuestion());
  };
  const files = filesOf(draft, write);
  // Somebody else may be ill by now.
  const isOld = question !== '' && isoDay(writtenAt) < isoDay();
  const dropFiles = () => {
    deleteFiles(written.attachments);
    write({ attachments: [], pendingUpload: [] });
  };
  const askAboutFiles = useOldFiles({ text: question, files: files.listed, writtenAt }, dropFiles);
  const writeQuestion = (text: string) => {
    // The field takes over the day that the text gets at midnight.
    if (text === question) return;
    write({ preQuestionBody: rewritten(question, text) });
    askAboutFiles(text);
  };
  const [isAgreed, setIsAgreed] = useState(true);
  const box = useRef<ConsultationTextBoxHandle>(null);

  const onShow = useEffectEvent(() => {
    checkSubscriptionWarning(member);
    registerPresentEvent(request.medium);
  });
  useEffect(() => onShow(), []);

  const [submitConsultation, isSubmitting] = useAction((languageId?: number) => {
    Keyboard.dismiss();
    registerSubmitEvent({ medium: request.medium, languageId, hasFiles: files.listed.length > 0 });
    const asked = {
      ...written,
      questionBody: question,
      preQuestionBody: undefined,
      languageId,
      attachmentList: idsOf(written.attachments),
    };
    dispatch(confirmQuestion());
    return Next({ ...request, ...asked });
  });
  const settleLanguage = useLatest(() => checkConsLanguage(withoutDay(question), submitConsultation));

  const [validateConsultation, isPredicting] = useAction(async () => {
    // With large letters the reason would stand under the button.
    if (!box.current?.validate()) return page.current?.scrollTo({ y: boxTop.current });
    // They may be left from a question that was never sent.
    Constants.predefinedQuestionsExists = null;
    Constants.PredefinedCategory = null;
    const predicted = member && (await getPredefinedQuestions({ question_body: question }));
    if (!navigation.isFocused()) return;
    Keyboard.dismiss();
    showPredefinedQuestion(predicted?.code === 200 ? predicted.data : undefined, () =>
      settleLanguage.current(),
    );
  });

  // Two equal tiles stand side by side, and who hears badly would be rung up.
  const changeMedium = () =>
    showMediumSheet(async (medium) => {
      if (!(await mayTalkBy(medium))) return;
      navigation.setParams({ ...request, medium });
      dispatch(updateConsultationDoctor({ medium }));
    });
  const isChoice = useOfferedMediums().length > 1;

  const close = () => {
    dispatch(dropQuestion());
    navigation.goBack();
  };
  const leave = () => {
    // With follow-ups the options screen lies below, and goes on with this request.
    if (stored?.haveFollowUp) navigation.goBack();
    // What is on its way is given up with its consultation, and stands in the next form.
    else if (isSubmitting) close();
    else leaveQuestion(draft, giveUp, close);
  };

  const usedUp = sayUsedUp(member?.subscription);
  const { bottom } = useSafeAreaInsets();
  const [, keyboardHeight] = useKeyboard();
  const page = useRef<ScrollView>(null);
  const { room, showRest, measures } = useCutOff(page);
  const boxTop = useRef(0);
  const typingRoom = keyboardHeight > 0 ? room : undefined;
  // A small phone has no room for the whole box between the keyboard and the button that rides on it.
  useEffect(() => {
    if (typingRoom) page.current?.scrollTo({ y: boxTop.current });
  }, [typingRoom]);
  return (
    <QVConsultationTemplate backAction={leave}>
      <ScrollView
        ref={page}
        bounces={false}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        {...measures}
        contentContainerStyle={styles.content}
      >
        <Text testID="consFormTitle" accessibilityRole="header" style={styles.title}>
          {t('consFormTitle')}
        </Text>
        {isChoice && (
          <TextButton
            label={`${textFor(`medium_${request.medium?.toLowerCase()}`)} · ${t('change')}`}
            onPress={changeMedium}
            style={styles.medium}
          />
        )}
        <Text style={styles.note}>{t('freeQuestionSubTitle2')}</Text>
        <Text style={styles.signs}>{t('emergencySigns')}</Text>
        {!member?.canAccessService && (
          <Text style={styles.note}>
            {usedUp ? `${usedUp}\n${t('consultNowByRenewing')}` : t('consultationNeedsPlan')}
          </Text>
        )}
        {isOld && (
          <TextButton
            label={t('draftDiscard')}
            onPress={() => {
              dropFiles();
              write({ preQuestionBody: '' });
            }}
            style={styles.discard}
          />
        )}
        <View
          onLayout={({ nativeEvent }) => {
            boxTop.current = nativeEvent.layout.y;
          }}
        >
          <ConsultationTextBox ref={box} question={question} room={typingRoom} onChange={writeQuestion} />
        </View>
        <RenderAttachmentSection files={files} navigation={navigation} />
        <CheckAgreement isAgreed={isAgreed} onChangeVal={setIsAgreed} />
      </ScrollView>
      <StepActions showRest={showRest} style={{ marginBottom: Math.max(bottom, keyboardHeight) }}>
        <QVButton
          testID="askConsultationBtn"
          label={t('continue')}
          loading={isPredicting || isSubmitting}
          disabled={!isAgreed}
          onPress={validateConsultation}
        />
      </StepActions>
    </QVConsultationTemplate>
  );
}

const styles = createStyles({
  content: { gap: 12, paddingTop: 24, paddingBottom: 16 },
  title: {
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  medium: { marginVertical: -10 },
  discard: { alignSelf: 'flex-end', marginVertical: -10 },
  note: { color: '$gray2', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
  signs: { color: '$gray2', fontSize: '$12n', lineHeight: 20 },
});
