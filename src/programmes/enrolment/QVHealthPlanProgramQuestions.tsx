/*
 * Runs the enrolment questionnaire on one screen: useEnrolment supplies the steps and the current
 * index, QuestionSteps draws them and hands each answer back through `answer`. The component keeps
 * no progress of its own and only decides what surrounds a step: the name of the person it is
 * about and a progress bar. Both are missing on the first step and while a new person is being
 * described.
 */
import { View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ScreenProps } from '#/core/routes';
import { createStyles } from '#/core/theme/styles';
import { QuestionSteps } from '#/questionnaires/shared/QuestionSteps';
import { useKeyboard } from '#/ui/fields/keyboard';
import { useBackButton } from '#/ui/overlays/backButton';
import { QVProgressBar } from '#/ui/status/QVProgressBar';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { useBlueBar } from '../parts/useBlueBar';
import { type EnrolmentParams, isAboutNewPerson, useEnrolment } from './useEnrolment';

/** Enrols a person in the diabetes programme: who it is, what the record lacks, the insurance, the questions. */
export function QVHealthPlanProgramQuestions({ navigation, route }: ScreenProps<EnrolmentParams>) {
  const { reply, answer, isBusy, backAction } = useEnrolment(route.params ?? {});
  const insets = useSafeAreaInsets();
  const [isTyping] = useKeyboard();
  // The header and the back button share one action, so both step back through the questionnaire
  // in the same way.
  useBlueBar(navigation, '', backAction);
  useBackButton(true, backAction);

  return (
    <View style={styles.screen}>
      <ReplyView reply={reply}>
        {({ questions, index, name, phrId, phrInfo }) => {
          // The first step chooses the person, so no name is shown there. An index above 0 also
          // means at least two steps, which keeps the divisor of the progress value,
          // questions.length - 1, from being zero: with five steps, index 3 gives 1 - 2 / 4 = 0.5.
          const isNamed = Boolean(name) && index > 0 && !isAboutNewPerson(questions[index]);
          // While the member is typing the bar goes, and the steps get the full insets back.
          const hasBar = isNamed && !isTyping;
          return (
            <>
              {isNamed && (
                <View style={styles.nameBox}>
                  <Text testID="enrolled_name" numberOfLines={1} style={styles.name}>
                    {name}
                  </Text>
                </View>
              )}
              {/* Above the bar, the steps do not reach the phone's lower edge. */}
              <SafeAreaInsetsContext value={hasBar ? { ...insets, bottom: 0 } : insets}>
                <QuestionSteps
                  isCdm
                  questions={questions}
                  index={index}
                  phrId={phrId}
                  phrInfo={phrInfo}
                  loading={isBusy}
                  onAnswer={answer}
                />
              </SafeAreaInsetsContext>
              {hasBar && (
                <QVProgressBar
                  progress={1 - (index - 1) / (questions.length - 1)}
                  containerStyle={[styles.bar, { marginBottom: Math.max(30, insets.bottom) }]}
                />
              )}
            </>
          );
        }}
      </ReplyView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backgroundBlue' },
  nameBox: {
    alignSelf: 'center',
    maxWidth: '80%',
    marginTop: 16,
    paddingHorizontal: 14,
    paddingVertical: 2,
    borderWidth: 1,
    borderColor: '$blue6',
    borderRadius: 16,
    backgroundColor: 'white',
  },
  name: { color: '$blue6', fontSize: '$12n', lineHeight: 24 },
  bar: { alignSelf: 'center', width: '87%', marginTop: 4 },
});
