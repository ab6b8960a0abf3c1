/*
 * Shows the applied coupon code in a row, or opens the sheet with the form for one. The codes live
 * in Constants and not in this component: couponCode is the applied one, tempCoupon one that waits
 * to be offered. The row itself only sees the code prop, so onUpdateCoupon has to run after each
 * change for the parent to pass the new value.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { QVNewCoupon } from './QVNewCoupon';

const OFFER_AFTER_MS = 1000;

type Props = {
  /** The applied code. */
  code?: string;
  /** The applied code may have changed. */
  onUpdateCoupon: () => void;
  activeColor?: string;
  /** A waiting code is offered only while this says yes. */
  isInFront: () => boolean;
};

/** A waiting code is offered once. */
function takeWaitingCode(): string | null | undefined {
  // Read before it is cleared, so a second call gets null and the form opens empty.
  const code = Constants.tempCoupon;
  Constants.tempCoupon = null;
  return code;
}

function removeCode(): void {
  Constants.couponCode = null;
}

/** The row that shows the applied coupon, or asks for one. */
export function QVCouponInput({ code, onUpdateCoupon, activeColor, isInFront }: Props) {
  // The plain look drops the icon, the dashed border and the box around the action. It also
  // changes the press, which then leaves a waiting code for the timer.
  const isPlain = Constants.COUPON_EXPERIMENT;

  // However the sheet closes: an invalid code takes the applied one away too.
  const showForm = (defaultCoupon?: string | null) =>
    QVActionSheet.show({
      customView: <QVNewCoupon defaultCoupon={defaultCoupon} />,
      callBackAction: onUpdateCoupon,
    });

  const openCoupon = () => {
    // With a code applied the press removes it. No sheet opens then, so the parent is told
    // directly instead of through the closing of the sheet.
    if (!code) return showForm(isPlain ? undefined : takeWaitingCode());
    removeCode();
    onUpdateCoupon();
  };

  // Reads isInFront as it is when the timer fires, not as it was on mounting. When it says no, the
  // code stays in tempCoupon, but this row doesn't try again until it is mounted anew.
  const offerWaitingCode = useEffectEvent(() => {
    if (Constants.tempCoupon && isInFront()) showForm(takeWaitingCode());
  });
  // Leaving within the second cancels the offer, and the code goes on waiting.
  useEffect(() => {
    const timer = setTimeout(() => offerWaitingCode(), OFFER_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <Pressable
      testID="couponRow"
      onPress={openCoupon}
      style={({ pressed }) => [styles.row, !isPlain && styles.ticket, pressed && styles.pressed]}
    >
      {!isPlain && <QVImage source="ic_coupon" tintColor={themeValue('$primaryColor')} style={styles.icon} />}
      <Text style={[styles.text, code ? styles.code : undefined]}>{code || t('newCouponTitle')}</Text>
      <View style={[styles.action, !isPlain && styles.actionBox]}>
        <Text style={[styles.actionText, { color: activeColor || themeValue('$primaryColor') }]}>
          {code ? t('delete') : t('activateCta')}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingStart: 14,
    paddingEnd: 6,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 12,
  },
  ticket: { borderStyle: 'dashed' },
  pressed: { backgroundColor: '$gray8' },
  icon: { width: 22, height: 22 },
  text: { flex: 1, color: '$gray2', fontSize: '$13n' },
  code: { color: '$gray1', fontFamily: '$fontBoldNew' },
  action: { paddingHorizontal: 12, paddingVertical: 7, borderRadius: 8 },
  actionBox: { backgroundColor: '$gray8' },
  actionText: { fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 20 },
});
