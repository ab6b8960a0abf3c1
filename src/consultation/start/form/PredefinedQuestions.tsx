/*
 * Asks the suggested yes/no questions one at a time in a sheet, then lets the caller go on.
 * Answering the last question and skipping both merely hide the sheet; the caller's continuation
 * hangs on the sheet's own callback. The outcome doesn't travel through that callback but through
 * the shared `Constants`, which the form resets before each prediction.
 */
import { Fragment, useEffect, useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { PredictedCategory } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

/** Asks back what the server suggests for a question. `onComplete` follows however the sheet closes. */
export function showPredefinedQuestion(
  category: PredictedCategory | undefined,
  onComplete: () => void,
): void {
  // No category, no list and an empty list are alike: the caller goes on at once, and the flag
  // below stays as it was.
  if (!category?.predefined_questions?.length) {
    onComplete();
    return;
  }
  // Set before any answer, so it holds even when the member skips or says no throughout.
  Constants.predefinedQuestionsExists = true;
  QVActionSheet.show({
    customView: (
      <PredefinedQuestions
        questions={category.predefined_questions}
        categoryId={category.category_id}
        onHide={() => QVActionSheet.hide()}
      />
    ),
    callBackAction: onComplete,
  });
}

type Props = { questions: { question: string }[]; categoryId?: number; onHide: () => void };

function PredefinedQuestions({ questions, categoryId: source, onHide }: Props) {
  const [index, setIndex] = useState(0);
  const asTitle = useChangeInPlace(index);
  // `void` drops the call's result, which React would otherwise take for the effect's cleanup.
  useEffect(() => void trackEvent('App Opt Predefined Questions Presented', { source }), [source]);

  const answer = (given: 'yes' | 'no') => {
    const isLast = index >= questions.length - 1;
    // One yes is enough, and a later no doesn't take it back. For category 7, "No" then "Yes"
    // leaves 7, while "No" twice leaves the null that the form had set.
    if (given === 'yes') Constants.PredefinedCategory = source;
    // A no to the last question is the one answer that sends no such event.
    if (given === 'yes' || !isLast)
      trackEvent('Opt Predefined Questions Submitted', { source, answer: given });
    // With two questions, index 0 moves on to 1, and at 1 the sheet is hidden. The index is also
    // the key of the buttons' fragment, so each question gets newly mounted buttons.
    if (!isLast) return setIndex(index + 1);
    onHide();
    trackEvent('Opt Predefined Questions Skipped', { source });
  };

  return (
    <View style={styles.sheet}>
      <Text style={styles.title}>{t('predefinedQuestionsTitle')}</Text>
      <Text ref={asTitle} accessibilityRole="header" style={styles.question}>
        {questions[index]?.question}
      </Text>
      <Fragment key={index}>
        <QVButton removeShadow testID="predefinedYes" label={t('yes')} onPress={() => answer('yes')} />
        <QVButton secondary removeShadow testID="predefinedNo" label={t('no')} onPress={() => answer('no')} />
      </Fragment>
      <Pressable testID="predefinedSkip" onPress={onHide} style={styles.skip}>
        <Text style={styles.skipText}>{t('skip')}</Text>
      </Pressable>
    </View>
  );
}

const styles = createStyles({
  sheet: {
    gap: 12,
    padding: 20,
    paddingTop: 24,
    borderTopStartRadius: 20,
    borderTopEndRadius: 20,
    backgroundColor: 'white',
  },
  title: { color: '$gray3', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  question: {
    minHeight: 60,
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 28,
    textAlign: 'center',
  },
  skip: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  skipText: { color: '$gray3', fontSize: '$14n', textDecorationLine: 'underline' },
});
