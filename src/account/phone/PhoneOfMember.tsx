/*
 * Shows the member's number in a field that can't be typed in, with a line below it that says
 * whether the number is verified. A press goes through `changeOwnPhone`, which opens the screen
 * for changing it unless a running subscription is paid through that number. In that case an alert
 * explains why it can't be changed.
 */
import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

/** The phone number in the member's profile. A press leads to its own screen, where it is changed. */
export function PhoneOfMember({ member }: { member: Member }) {
  // The flag alone is not enough: a member without a number counts as unverified even if
  // `phone_verified` is set.
  const isVerified = Boolean(member.phone && member.phone_verified);
  const color = themeValue(isVerified ? '$green' : '$red4');
  // The icon's key changes with the state, so React mounts a new image instead of giving the old
  // one another source.
  return (
    <View>
      <QVTextField
        testID="profile_phone"
        editable={false}
        rightIcon="ic_edit_reskin"
        placeholder={t('mobileNumber')}
        value={member.phone}
        formatText={(phone) => phone && leftToRight(phone)}
        onPress={() => changeOwnPhone(member)}
      />
      <View style={styles.state}>
        <QVImage
          source={isVerified ? 'ic_doneSb' : 'ic_warningTow'}
          tintColor={color}
          style={styles.icon}
          key={String(isVerified)}
        />
        <Text style={[styles.label, { color }]}>{t(isVerified ? 'verified' : 'unVerified')}</Text>
      </View>
    </View>
  );
}

/** Leads the member to where their number is changed. */
function changeOwnPhone(member: Member): void {
  if (paysByPhone(member))
    QVAlert.show({ title: t('profileCantEditMobileTitle'), body: t('profileCantEditMobileBody') });
  else navigate('QVChangeMobile');
}

/**
 * Typed as `unknown[]` so that `includes` accepts whatever status a record holds, also a missing
 * one.
 */
const ENDED: unknown[] = [SubscriptionStatus.expired, SubscriptionStatus.unsubscribe];

/** The operator takes the next fee through this very number. */
function paysByPhone({ subscription }: Member): boolean {
  // The plan and its payment type can each be null or absent, hence the optional steps in the
  // comparison below.
  const plan = subscription?.subscriptionPlan as
    | { paymentType?: { payment_type_id?: number | string } | null }
    | null
    | undefined;
  // The id may come as a number or as text, and "7" has to equal 7. Without a plan
  // `Number(undefined)` is NaN, which equals nothing, so the member is free to change the number.
  const isOperators =
    Number(plan?.paymentType?.payment_type_id) === Constants.paymentMethodsIDs.mobile_number;
  // Only the two ended states lift the block. A missing status is not among them, so an operator's
  // plan without one still counts as running.
  return isOperators && !ENDED.includes(subscription?.qvo_subscription_status_id);
}

const styles = createStyles({
  state: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: -8, marginBottom: 16 },
  icon: { width: 16, height: 16 },
  label: { fontSize: '$11n', lineHeight: 20 },
});
