/*
 * Shows a panel that asks for the password of the signed-in account and calls onPassed once the
 * server accepts it. The account comes from the store, and the password is tried with an ordinary
 * login request. If there is no member, the panel lets the user through without asking.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { PasswordField } from '#/account/shared/PasswordField';
import { loginMember } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { getErrorMsg } from '#/core/service/responses';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { permissions } from '#/platform/permissions';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';

/** For a phone that can't check its owner any more: the account's password opens what the lock has closed. */
export function PasswordCheck({ onPassed }: { onPassed: () => void }) {
  const member = useAppSelector((state) => state.loggedUser);
  const field = useRef<QVTextFieldHandle>(null);
  // Whose session has ended has left nothing to guard, and no account to ask for.
  const open = useEffectEvent(onPassed);
  // Runs on mounting and whenever the member changes, so a session that ends while the panel is
  // open also passes. `void` keeps the result from being returned to React as a cleanup function.
  useEffect(() => void (member || open()), [member]);

  const [check, isChecking] = useAction(async () => {
    if (!field.current?.validate()) return;
    const response = await loginMember({ ...accountOf(member), password: field.current.value() });
    // Needs a user in the answer as well as the 200. Otherwise the message goes under the field
    // and the panel stays.
    if (response.code === 200 && response.data?.user) onPassed();
    else field.current?.showErrorMsg(getErrorMsg(response));
  });

  return (
    <View style={styles.panel}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('phoneLockIsOff')}
      </Text>
      <Text style={styles.text}>{t('phoneLockIsOffBody')}</Text>
      <PasswordField ref={field} testID="lock_password" onSubmitEditing={check} />
      <QVButton label={t('verifyToLogin')} loading={isChecking} onPress={check} />
      <QVPlainButton
        label={t('OpenSettings')}
        onPress={() => permissions.openSettings()}
        containerStyle={styles.link}
      />
    </View>
  );
}

/**
 * Prefers msisdn, then phone, then the email, and an empty string counts as absent. Only digits of
 * a number are sent, so the example below becomes "962790000001".
 */
function accountOf(member: Member | null) {
  const { msisdn, phone, email } = member ?? {};
  const mobile = msisdn || phone;
  // It may be stored as "+962 790000001".
  return mobile
    ? { login_method: 'mobile', mobile: mobile.replace(/\D/g, '') }
    : { login_method: 'email', email };
}

const styles = createStyles({
  panel: { alignSelf: 'stretch', gap: 12, paddingVertical: 24, paddingHorizontal: 24 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  link: { alignSelf: 'center' },
});
