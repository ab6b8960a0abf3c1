import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';

/** Stands where the input would: the offline chat is over, or the member has no subscription. */
export function FinishedBox({ hasAccess, onPress }: { hasAccess: boolean; onPress: () => void }) {
  return (
    <View style={styles.box}>
      <Text style={styles.title}>
        {t(hasAccess ? 'offline_chat_ended_title' : 'offline_chat_not_subscribed_title')}
      </Text>
      <Text style={styles.text}>
        {t(hasAccess ? 'follow_up_btn_call_other' : 'offline_chat_not_subscribed_desc')}
      </Text>
      <QVButton removeShadow label={t('askConsultationButtonCall')} onPress={onPress} />
    </View>
  );
}

const styles = createStyles({
  box: {
    margin: 16,
    marginTop: 8,
    padding: 16,
    borderWidth: 1,
    borderColor: '$primaryColor',
    borderRadius: 10,
  },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  text: { marginBottom: 12, color: '$gray3', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
