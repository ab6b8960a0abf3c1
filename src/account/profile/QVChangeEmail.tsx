import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { updateMemberInfo } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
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
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';

/** Adds or changes the member's e-mail address. */
export function QVChangeEmail({ navigation }: ScreenProps) {
  const member = useAppSelector((state) => state.loggedUser);
  const [text, setText] = useState(member?.email ?? '');
  const [isSubscribed, setIsSubscribed] = useState(false);
  const [wantsNews, setWantsNews] = useState(false);
  const field = useRef<QVTextFieldHandle>(null);

  useLayoutEffect(() => navigation.setOptions({ title: t('changeEmailTitle') }), [navigation]);
  useEffect(() => void keyValue.get('addEmail').then((marker) => setIsSubscribed(Boolean(marker))), []);

  const change = async (email: string) => {
    const response = await updateMemberInfo({ email }, member?.userId ?? member?.member_id);
    return response.code === 200 ? readMember() : response;
  };

  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    if (!field.current?.validate()) return field.current?.focus();
    // Keyboards put a blank after an address that they complete.
    const email = text.trim();
    if (wantsNews && !isSubscribed) setEmail(email);
    const response = await change(email);
    if (response.code !== 200) showAllResponseMessage(response);
    else if (navigation.isFocused()) navigation.goBack();
  });

  return (
    <KeyboardScrollView roomBelowField={140} style={styles.screen} contentContainerStyle={styles.content}>
      <Text style={styles.subTitle}>{t('changeEmailSubTitle')}</Text>
      <QVTextField
        ref={field}
        testID="change_email_txt"
        placeholder={t('emailAddress')}
        defaultValue={member?.email ?? ''}
        keyboardType="email-address"
        autoComplete="email"
        regex={[{ regex: EMAIL, msg: t('inputValidationError') }]}
        onBlurValidate={false}
        onChangeText={setText}
        onSubmitEditing={save}
      />
      {(text !== '' || isSubscribed) && (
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
