/*
 * Asks for confirmation in an action sheet before the unsubscribe screen opens. Going on closes
 * the sheet and navigates, going back only closes it; nothing is cancelled at this point.
 */
import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

/**
 * An undefined planID is passed on as it is; the unsubscribe screen then cancels without leaving a
 * push topic.
 */
export function showCancelPrompt(planID?: number): void {
  QVActionSheet.show({ customView: <CancelPrompt planID={planID} /> });
}

function CancelPrompt({ planID }: { planID?: number }) {
  const goOn = () => {
    // The sheet is closed first, so that it does not stay above the screen opened next.
    QVActionSheet.hide();
    navigate('QVUnsubscribeVC', { planID });
  };
  return (
    <View style={styles.sheet}>
      <Text style={styles.question}>{t('cancelSubscriptionAreYouSureDesc')}</Text>
      <View style={styles.buttons}>
        <QVButton label={t('cancelSubscription')} onPress={goOn} containerStyle={styles.wide} />
        <QVButton
          secondary
          label={t('back')}
          onPress={() => QVActionSheet.hide()}
          containerStyle={styles.narrow}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 24, padding: 20, paddingTop: 28 },
  question: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 28, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  wide: { flex: 2, paddingHorizontal: 8 },
  narrow: { flex: 1, paddingHorizontal: 8 },
});
