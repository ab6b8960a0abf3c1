/*
 * Shows questions that resemble the member's own, above a button that sends theirs all the same.
 * `offerSimilarOrAsk` puts this screen in the place of the questionnaire and passes the
 * submission, the questions found and the form's `ask` along in the route. Sending goes through
 * that `ask`, so the form underneath also knows that its question is on the way. After a success
 * `askQuestion` resets the routes, which closes this screen.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trackEvent } from '#/core/analytics';
import type { FreeQuestion } from '#/core/records/questions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { QVNewDashboardQuestionCell } from '../shared/QVNewDashboardQuestionCell';
import type { Ask, Submission } from './askQuestion';

/** The last step before a question is sent: it may have been answered already. */
export function QVSimilarQuestions({ route }: ScreenProps<Submission & { data: FreeQuestion[]; ask: Ask }>) {
  // With `data` and `ask` taken out, what remains is the submission itself, including `onSent`,
  // which drops the form's draft.
  const { data, ask, ...submission } = route.params;
  const { bottom } = useSafeAreaInsets();

  const [send, isSending] = useAction(() => {
    // An empty `mediaIds` and an absent one both count as 'No'.
    trackEvent('Free Question Submitted', {
      'Has Attachments': submission.mediaIds?.length ? 'Yes' : 'No',
      Platform: device.os,
      Status: 'Successed',
    });
    // The promise is returned so that the action lasts until the server has answered, and the
    // button shows it.
    return ask(submission);
  });

  // The footer stands outside the scroll view and stays in sight however long the list is. The
  // rows get their question without `phr` and `tags`.
  return (
    <View style={styles.screen}>
      <ScrollView contentContainerStyle={styles.rows}>
        <Text style={styles.intro}>{t('similarQuestionSubTitle')}</Text>
        {data.map(({ phr, tags, ...question }, index) => (
          <QVNewDashboardQuestionCell
            key={question.question_id}
            item={question}
            index={index}
            isFromAskFlow
          />
        ))}
      </ScrollView>
      <View style={[styles.footer, { paddingBottom: bottom + 16 }]}>
        <Text style={styles.note}>{t('similarQuestionAskNote')}</Text>
        <QVButton
          testID="sendAnyway"
          label={t('similarQuestionAskBtn')}
          removeShadow
          loading={isSending}
          onPress={send}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  rows: { paddingVertical: 16 },
  intro: { marginHorizontal: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  footer: {
    gap: 10,
    padding: 16,
    paddingTop: 12,
    borderTopWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  note: { color: '$gray2', fontSize: '$11n', lineHeight: 21, textAlign: 'center' },
});
