/*
 * Collects the question, its files and the consent, and sends them on as a consultation request.
 * Continue checks the text, fetches a predicted category for a member, asks back any suggested
 * questions, settles the doctor's language and then passes the request to `Next`. Until then text
 * and files live in a draft and are merged into the request only on submit. The prediction and the
 * submission are separate actions, and either one keeps the button loading.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { withoutConsultation } from '#/consultation/flow/steps';
import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { Next } from '#/consultation/shared/Next';
import { getPredefinedQuestions } from '#/core/endpoints';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { dropQuestion, reopenQuestion } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { showWarn } from '#/subscriptions/shared/showWarn';
import { QVButton } from '#/ui/buttons/QVButton';
import { useKeyboard } from '#/ui/fields/keyboard';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepActions, useCutOff } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { askToGiveUp, useDraft } from '#/ui/hooks/useDraft';
import { useLatest } from '#/ui/hooks/useLatest';
import { Text } from '#/ui/text/Text';
import { registerPresentEvent } from '../formPresented';
import { CheckAgreement } from './CheckAgreement';
import { ConsultationTextBox, type ConsultationTextBoxHandle } from './ConsultationTextBox';
import { filesOf, questionIn } from './files';
import { showPredefinedQuestion } from './PredefinedQuestions';
import { checkConsLanguage, registerSubmitEvent } from './question';
import { RenderAttachmentSection } from './RenderAttachmentSection';

/** The question for the doctor, with its files and the patient's consent. */
export function QVConsultationForm({ navigation, route }: ScreenProps<ConsultationRequest>) {
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);
  const stored = useAppSelector((state) => state.consultation);
  // The route's params win over the store. Either may still carry a cancelled consultation, which
  // has to be taken out before a new one is built on it.
  const request = withoutConsultation(route.params ?? stored ?? {});

  const { draft, change, giveUp } = useDraft('doctorQuestion', undefined, questionIn(request), true);
  // The text is split off because it is sent under another name, `questionBody`.
  const { preQuestionBody: question, ...written } = draft;
  // Both the text box and the file section write through here, so an edit can't change the draft
  // without also reopening the question in the store.
  const write: typeof change = (fields) => {
    change(fields);
    dispatch(reopenQuestion());
  };
  const files = filesOf(draft, write);
  // Only the button depends on it; the value doesn't go into the request.
  const [isAgreed, setIsAgreed] = useState(true);
  const box = useRef<ConsultationTextBoxHandle>(null);

  // An effect event sees the current member and request without being a dependency, so the warning
  // and the event come once per mount and not again when either changes.
  const onShow = useEffectEvent(() => {
    checkSubscriptionWarning(member);
    registerPresentEvent(request.medium);
  });
  useEffect(() => onShow(), []);

  const [submitConsultation, isSubmitting] = useAction((languageId?: number) => {
    Keyboard.dismiss();
    registerSubmitEvent({ medium: request.medium, languageId, hasFiles: files.listed.length > 0 });
    // Spread over `request`, so the draft's values win. `preQuestionBody` is named as undefined on
    // purpose: left out, a draft text in the request would survive the spread.
    const asked = {
      ...written,
      questionBody: question,
      preQuestionBody: undefined,
      languageId,
      attachmentList: idsOf(written.attachments),
    };
    return Next({ ...request, ...asked });
  });
  // The sheet calls back some renders after it was opened; through the ref it reaches the current
  // question and submit action instead of those captured at that time.
  const settleLanguage = useLatest(() => checkConsLanguage(question, submitConsultation));

  const [validateConsultation, isPredicting] = useAction(async () => {
    // The reason stands below the field.
    if (!box.current?.validate()) return page.current?.scrollTo({ y: boxTop.current });
    // They may be left from a question that was never sent.
    Constants.predefinedQuestionsExists = null;
    Constants.PredefinedCategory = null;
    // For a guest this is null and no request is made. A null or a reply other than 200 becomes
    // undefined below, which opens no sheet and goes straight to the language.
    const predicted = member && (await getPredefinedQuestions({ question_body: question }));
    // The member may have left during the wait; without this check the sheet would open over
    // another screen.
    if (!navigation.isFocused()) return;
    Keyboard.dismiss();
    showPredefinedQuestion(predicted?.code === 200 ? predicted.data : undefined, () =>
      settleLanguage.current(),
    );
  });

  // Drops the request but leaves the draft alone; `discard` erases the draft as well.
  const close = () => {
    dispatch(dropQuestion());
    navigation.goBack();
  };
  const discard = () => {
    giveUp();
    close();
  };
  // The order of the cases matters: with follow-ups nothing is asked or dropped, even during a
  // submission. A text of spaces alone without files counts as nothing written and is discarded
  // without a question.
  const leave = () => {
    // With follow-ups the options screen lies below, and goes on with this request.
    if (stored?.haveFollowUp) navigation.goBack();
    // What is on its way is given up with its consultation, and stands in the next form.
    else if (isSubmitting) close();
    else if (question.trim() || files.listed.length > 0) askToGiveUp(discard);
    else discard();
  };

  // The button's margin takes the larger of inset and keyboard height, not their sum: 34 and 300
  // give 300, and 34 and 0 give 34.
  const { bottom } = useSafeAreaInsets();
  const [, keyboardHeight] = useKeyboard();
  const { room, isCutOff, measures } = useCutOff();
  const page = useRef<ScrollView>(null);
  // The box's offset within the scrolled content, set on layout and used as a scroll target. As a
  // ref it causes no render.
  const boxTop = useRef(0);
  // Undefined while the keyboard is down, which gives the box its default height.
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
        <View
          onLayout={({ nativeEvent }) => {
            boxTop.current = nativeEvent.layout.y;
          }}
        >
          <ConsultationTextBox
            ref={box}
            question={question}
            room={typingRoom}
            onChange={(text) => write({ preQuestionBody: text })}
          />
        </View>
        <RenderAttachmentSection files={files} loggedUser={member} navigation={navigation} />
        <CheckAgreement isAgreed={isAgreed} onChangeVal={setIsAgreed} />
      </ScrollView>
      <StepActions isCutOff={isCutOff} style={{ marginBottom: Math.max(bottom, keyboardHeight) }}>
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

/**
 * A guest, or a member without a subscription, plan or status, gets no warning. The status is
 * compared in lower case, so "Warning" matches too.
 */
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
});
