import { View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MethodIcon } from '#/subscriptions/shared/paying/MethodIcon';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

type Props = { option: PlanPaymentOption; onContinue: () => void };

/** What to know about a way of paying, before it starts. */
export function MethodSheet({ option, onContinue }: Props) {
  const goOn = () => {
    QVActionSheet.hide();
    onContinue();
  };
  return (
    <View style={styles.sheet}>
      <View style={styles.icon}>
        <MethodIcon option={option} width={140} height={72} />
      </View>
      <Text accessibilityRole="header" style={styles.name}>
        {option.name}
      </Text>
      <Text style={styles.description}>{option.description}</Text>
      {option.key === 'STCPay' && <Text style={styles.note}>{t('stcMsg')}</Text>}
      <QVButton label={t('continue')} onPress={goOn} containerStyle={styles.button} />
      <QVButton secondary label={t('otherPaymentMethods')} onPress={() => QVActionSheet.hide()} />
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 12, padding: 20, paddingTop: 24 },
  icon: { alignItems: 'center' },
  name: { fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  description: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  note: {
    padding: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$borderColor',
    backgroundColor: '$tagBackground',
    fontSize: '$13n',
    lineHeight: 24,
    textAlign: 'center',
  },
  button: { marginTop: 8 },
});
