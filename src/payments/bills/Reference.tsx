import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { copyText } from '#/platform/clipboard';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { showToast } from '#/ui/overlays/toast';
import { Waiting } from '#/ui/status/Waiting';
import { useAnnouncement } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { type Bill, hasManyBills, keepBill } from '../shared/openBill';

type Props = {
  /** Without a reference while it is being written. */
  bill: Bill;
  /** Where no steps have said it. */
  howToPay?: string;
  isLoading: boolean;
  onRetry: () => void;
};

/** The number under which a bill is paid, or another try at getting one. */
export function Reference({ bill, howToPay, isLoading, onRetry }: Props) {
  const { reference } = bill;
  const caption = t('referenceNumberEfawaterkom', '').trim();
  const copy = async () => {
    if (await copyText(String(reference))) showToast(t('referenceCopied'));
  };
  const isOneOfMany = useAppSelector(hasManyBills);
  const keep = useEffectEvent(() => keepBill(bill));
  useEffect(() => {
    if (reference) keep();
  }, [reference]);
  // Digit by digit: a voice would read millions, and it is written down for the payment office.
  const spelled = [...String(reference ?? '')].join(' ');
  useAnnouncement(reference ? `${caption} ${spelled}` : '');
  return (
    <View style={styles.box}>
      <Text style={styles.caption}>{caption}</Text>
      {reference ? (
        <View style={styles.row}>
          <Text testID="paymentCode" accessibilityLabel={spelled} selectable style={styles.number}>
            {reference}
          </Text>
          <IconButton
            icon="ic_copy"
            label={t('copyReference')}
            tintColor={themeValue('$gray2')}
            onPress={copy}
          />
        </View>
      ) : isLoading ? (
        <Waiting style={styles.row} />
      ) : (
        <QVButton secondary oldStyle label={t('connectionFailedRetry')} onPress={onRetry} />
      )}
      {howToPay && <Text style={styles.note}>{howToPay}</Text>}
      {reference && isOneOfMany && <Text style={styles.note}>{t('onlyOneBill')}</Text>}
      {reference && (
        <Text style={styles.note}>{t('billIsKept', t('profileViewPaymentAndSubscription'))}</Text>
      )}
    </View>
  );
}

const styles = createStyles({
  box: {
    alignItems: 'center',
    gap: 4,
    marginVertical: 12,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '$borderColor',
    backgroundColor: '$tagBackground',
  },
  caption: { color: '$gray2', fontSize: '$13n' },
  note: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 4 },
  number: { fontFamily: '$fontBoldNew', fontSize: '$24n', letterSpacing: 1 },
});
