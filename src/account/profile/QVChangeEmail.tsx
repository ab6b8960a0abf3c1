/*
 * Edits the member's e-mail address and can sign it up for the newsletter. Saving checks the
 * field, stores the trimmed address and only then subscribes it, if the box was ticked and no
 * earlier subscription is marked on the device. The screen closes once the address is stored; a
 * failed check or save leaves it open.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { saveMember } from '#/account/shared/saveMember';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { keyValue } from '#/platform/storage/keyValue';
import { setEmail } from '#/settings/shared/setEmail';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { EMAIL } from '#/ui/fields/emailRule';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';

/** Adds or changes the member's e-mail address. */
export function QVChangeEmail({ navigation, route }: ScreenProps) {
  const stored = useAppSelector((state) => state.loggedUser?.email ?? '');
  // The stored address is only the starting value. A later change in the store does not replace
  // what is being typed.
  const [typed, setTyped] = useState(stored);
  const [wantsNews, setWantsNews] = useState(false);
  const [isSubscribed, setIsSubscribed] = useState(false);
  const field = useRef<QVTextFieldHandle>(null);

  useLayoutEffect(() => navigation.setOptions({ title: t('changeEmailTitle') }), [navigation]);
  // The marker is read from device storage after the first render. Until it arrives the member
  // counts as not subscribed; once found, it disables the box and keeps save from subscribing
  // again.
  useEffect(() => void keyValue.get('addEmail').then((marker) => setIsSubscribed(Boolean(marker))), []);

  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    if (!field.current?.validate()) return field.current?.focus();
    // Keyboards put a blank after an address that they complete.
    const email = typed.trim();
    // A failed save ends here, with the typed text kept and nothing subscribed.
    if (!(await saveMember({ email }))) return;
    // One that was refused may be somebody else's.
    if (wantsNews && !isSubscribed) setEmail(email);
    closeScreen({ navigation, route });
  });

  // The box appears once there is an address to subscribe, or when a subscription exists.
  // Validation on blur is off, so the address is judged only on saving, which the keyboard's
  // submit key starts as well.
  return (
    <KeyboardScrollView roomBelowField={140} style={styles.screen} contentContainerStyle={styles.content}>
      <Text style={styles.subTitle}>{t('changeEmailSubTitle')}</Text>
      <QVTextField
        ref={field}
        testID="change_email_txt"
        placeholder={t('emailAddress')}
        defaultValue={typed}
        keyboardType="email-address"
        autoComplete="email"
        regex={[{ regex: EMAIL, msg: t('inputValidationError') }]}
        onBlurValidate={false}
        onChangeText={setTyped}
        onSubmitEditing={save}
      />
      {(typed !== '' || isSubscribed) && (
        <QVCheckBox
          checked={wantsNews}
          label={t('newsLetterSubTitle2')}
          disabled={isSubscribed}
          valueChanged={setWantsNews}
        />
      )}
      <QVButton
        loading={isSaving}
        testID="completeProfileBtn"
        label={t('completeProfileBtn')}
        onPress={save}
        containerStyle={styles.button}
      />
    </KeyboardScrollView>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 20 },
  subTitle: { marginBottom: 20, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  button: { marginTop: 24 },
});
