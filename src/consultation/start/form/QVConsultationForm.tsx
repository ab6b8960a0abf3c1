import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { consultationScreen, withoutConsultation } from '#/consultation/flow/steps';
import { Next } from '#/consultation/shared/Next';
import { getPredefinedQuestions } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import {
  dropQuestion,
  isWithDoctors,
  keepQuestion,
  postConsultation,
  removeKeptQuestion,
} from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { showWarn } from '#/subscriptions/shared/showWarn';
import { QVButton } from '#/ui/buttons/QVButton';
import { useKeyboard } from '#/ui/fields/keyboard';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepActions, useCutOff } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { askToGiveUp } from '#/ui/hooks/useDraft';
import { useLatest } from '#/ui/hooks/useLatest';
import { Text } from '#/ui/text/Text';
import { registerPresentEvent } from '../formPresented';
import { CheckAgreement } from './CheckAgreement';
import { ConsultationTextBox, type ConsultationTextBoxHandle } from './ConsultationTextBox';
import { showPredefinedQuestion } from './PredefinedQuestions';
import { checkConsLanguage, registerSubmitEvent } from './question';
import { RenderAttachmentSection } from './RenderAttachmentSection';
import { useFiles } from './useFiles';

/** The question for the doctor, with its files and the patient's consent. */
export function QVConsultationForm({ navigation, route }: ScreenProps<ConsultationRequest>) {
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);
  const stored = useAppSelector((state) => state.consultation);
  const request = withoutConsultation(route.params ?? stored ?? {});

  const [question, setQuestion] = useState(request.preQuestionBody ?? request.questionBody ?? '');
  const [isAgreed, setIsAgreed] = useState(true);
  const files = useFiles(request, member);
  const box = useRef<ConsultationTextBoxHandle>(null);

  const onShow = useEffectEvent(() => {
    checkSubscriptionWarning(member);
    registerPresentEvent(request.medium, member);
  });
  useEffect(() => onShow(), []);

  const hasContent = question.trim() !== '' || files.listed.length > 0;
  // What has been written so far outlives a restart.
  const keepDraft = () => {
    if (!navigation.isFocused()) return;
    const draft = { ...files.fields, preQuestionBody: question };
    dispatch(hasContent ? keepQuestion(draft) : removeKeptQuestion());
    // Its place is taken by a consultation that was begun meanwhile, on another phone.
    if (isWithDoctors(stored)) return;
    const screen = consultationScreen.inConsultationForm;
    dispatch(postConsultation({ ...request, ...draft, questionBody: undefined, screen }));
  };
  // One that was given up for this question takes the stored request with it.
  useEvent('consultationClosed', keepDraft);
  const isTouched = useRef(false);
  const onEntry = useEffectEvent(() => {
    if (isTouched.current) keepDraft();
    isTouched.current = true;
  });
  const { attachments, pendingUpload } = files.fields;
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs at each change of what the member entered
  useEffect(() => onEntry(), [question, attachments, pendingUpload]);

  const [submitConsultation, isSubmitting] = useAction((languageId?: number) => {
    Keyboard.dismiss();
    registerSubmitEvent(member, { medium: request.medium, languageId, hasFiles: files.listed.length > 0 });
    const asked = { questionBody: question, preQuestionBody: undefined, languageId, tags: [] };
    return Next(
      { ...request, ...files.fields, ...asked, supportVoip: Constants.supportVOIP },
      'QVConsultationForm 211',
    );
  });
  const settleLanguage = useLatest(() => checkConsLanguage(question, submitConsultation));

  const [validateConsultation, isPredicting] = useAction(async () => {
    if (!box.current?.validate()) return;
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

  const giveUp = () => {
    dispatch(dropQuestion());
    dispatch(removeKeptQuestion());
    navigation.goBack();
  };
  const leave = () => {
    // With follow-ups the options screen lies below, and goes on with this request.
    if (stored?.haveFollowUp) navigation.goBack();
    else if (hasContent && !isSubmitting) askToGiveUp(giveUp);
    else giveUp();
  };

  const { bottom } = useSafeAreaInsets();
  const [, keyboardHeight] = useKeyboard();
  const { isCutOff, measures } = useCutOff();
  return (
    <QVConsultationTemplate backAction={leave}>
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        {...measures}
        contentContainerStyle={styles.content}
      >
        <Text testID="consFormTitle" accessibilityRole="header" style={styles.title}>
          {t('consFormTitle')}
        </Text>
        <Text style={styles.emergency}>{t('freeQuestionSubTitle2')}</Text>
        <ConsultationTextBox ref={box} question={question} onChange={setQuestion} />
        <RenderAttachmentSection files={files} loggedUser={member} navigation={navigation} />
        <CheckAgreement isAgreed={isAgreed} onChangeVal={setIsAgreed} />
      </ScrollView>
      <StepActions isCutOff={isCutOff} style={{ marginBottom: Math.max(bottom, keyboardHeight) }}>
        <QVButton
          testID="askConsultationBtn"
          label={t('continue')}
          loading={isPredicting || isSubmitting}
          disabled={!isAgreed || files.isUploadingPending}
          onPress={validateConsultation}
        />
      </StepActions>
    </QVConsultationTemplate>
  );
}

function checkSubscriptionWarning(member: Member | null): void {
  if (member?.subscription?.subscriptionPlan?.status?.toLowerCase() === 'warning') showWarn(false);
}

const styles = createStyles({
  content: { gap: 12, paddingTop: 24, paddingBottom: 16 },
  title: {
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  emergency: { color: '$gray2', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
