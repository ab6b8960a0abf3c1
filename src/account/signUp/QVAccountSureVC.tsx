/*
 * Collects a phone number in two situations. A member who has signed in gets the number added to
 * the account and is then signed in fully; a vendor's user is registered with the number, names
 * and perhaps an email, and goes on to the profile screen. Both paths share one save action and
 * one handler for refusals, which sends a number that is already taken to the verification screen.
 * The fields keep their own text, and save reads it through refs.
 */
import { useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { BOTTOM_BUTTON_HEIGHT, BottomButton } from '#/account/form/BottomButton';
import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import { TermsRow } from '#/account/shared/TermsRow';
import { finishSignIn } from '#/account/signIn/finishSignIn';
import { QVAuthHeaderContainer } from '#/account/signIn/QVAuthHeaderContainer';
import { useUnfinishedSignIn } from '#/account/signIn/useUnfinishedSignIn';
import { updateMemberInfo } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { firstMessage } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { EMAIL } from '#/ui/fields/emailRule';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { MOBILE_TAKEN, register } from './registration';
import type { NewAccount } from './saveNewProfile';

type Params = {
  /** The member has signed in and only lacks a phone. Otherwise a vendor's user gets an account here. */
  registeredUserToken?: boolean;
  /**
   * Whose phone is updated when registeredUserToken is set; the path of a new account does not use
   * it.
   */
  registeredUserId?: number | string;
  /** The member's token, or the vendor's. */
  accessToken?: string;
  /**
   * Handed on to the verification screen. It also becomes true there when an account was created
   * on this screen.
   */
  isMerging?: boolean;
  /** What the vendor told of the user. */
  method?: string;
  userId?: string;
  firstName?: string;
  lastName?: string;
  email?: string;
};

/** Asks for what a sign-in through a vendor's account did not bring, the phone number above all. */
export function QVAccountSureVC({ navigation, route }: ScreenProps<Params>) {
  const { registeredUserToken: isMember = false, registeredUserId = '', accessToken } = route.params;
  const isOpen = useUnfinishedSignIn();
  // The email field appears only if the vendor gave an address. Leaving it empty on blur removes
  // it, after which its ref is null and no address is sent.
  const [hasEmail, setHasEmail] = useState(Boolean(route.params.email));
  // Matters to a new account alone. A member sees no terms row and could never set it, so the
  // button's disabled test skips it for them.
  const [hasAgreed, setHasAgreed] = useState(false);
  const phone = useRef<QVPhoneNumberFieldHandle>(null);
  const email = useRef<QVTextFieldHandle>(null);
  const firstName = useRef<QVTextFieldHandle>(null);
  const lastName = useRef<QVTextFieldHandle>(null);
  /** The account that the vendor's user has got here. */
  const created = useRef<NewAccount>(undefined);

  // Handles a refusal from either path. The phone is passed in because it is the one that was
  // sent, whatever the field says by now.
  const refuse = (response: ApiResponse, mobile: string) => {
    if (!isOpen()) return;
    // Both conditions must hold for a taken number: another 422, such as one about the email, is
    // shown as a message like any other refusal.
    if (response.code !== 422 || !firstMessage(response).includes(MOBILE_TAKEN)) {
      return showAllResponseMessage(response);
    }
    const { isMerging = false } = route.params;
    // Present once register has succeeded here and its answer held a token. That token then
    // replaces the one from the route, and the verification counts as a merge, since there are now
    // two accounts for one person.
    const ownToken = created.current?.jwt?.accessToken;
    navigation.navigate('QVMobileVerify', {
      mobile,
      isMerging: isMerging || ownToken !== undefined,
      accessToken: ownToken ?? accessToken,
    });
  };

  const addPhone = async (mobile: string) => {
    // The number goes to the account from the route; nothing is created on this path.
    const response = await updateMemberInfo({ phone: mobile }, registeredUserId);
    if (response.code !== 200) refuse(response, mobile);
    else if (isOpen()) finishSignIn(navigation, { userId: registeredUserId, msisdn: mobile });
  };

  // Registers at most once, brings the account's number in line with the field, and then moves on.
  // Each refusal ends it early and leaves the user on the form to try again.
  const createAccount = async (mobile: string) => {
    const { method, userId } = route.params;
    const address = email.current?.value().trim();
    if (!created.current) {
      // An empty or missing address leaves the email key out altogether instead of sending an
      // empty string.
      const answer = await register({
        ...{ mobile, method, access_token: accessToken, user_id: userId },
        ...(address && { email: address }),
      });
      if (!answer.account) return refuse(answer.refusal, mobile);
      // Kept before the phone is compared. If the change of number below is refused, the next
      // press finds the account here and skips register, which would otherwise run twice for the
      // same user.
      created.current = answer.account;
    }
    const account = created.current;
    // If the account holds one number and the field another, the account is updated first; equal
    // numbers need no request.
    if (account.msisdn !== mobile) {
      // Must come before the update: the new account's token has to be in this shared place when
      // the request is made.
      Constants.oneTimeToken = account.jwt?.accessToken;
      const changed = await updateMemberInfo({ phone: mobile }, account.userId);
      if (changed.code !== 200) return refuse(changed, mobile);
    }
    // Replaces this form, so going back from the profile does not return to it. The typed values
    // come after the spread and win over those in the account.
    navigation.replace('QVCompleteProfile', {
      ...account,
      msisdn: mobile,
      email: address,
      first_name: firstName.current?.value(),
      last_name: lastName.current?.value(),
    });
  };

  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    // An address that was cleared is not wanted, so it can't be wrong.
    const address = email.current?.value() ? email.current : null;
    // A member's form has only the phone, so the other refs would be null. The order is that of
    // the screen, which decides where the focus goes.
    const fields = isMember ? [phone.current] : [phone.current, address, firstName.current, lastName.current];
    // Runs through all fields instead of stopping at the first wrong one, so each gets validated.
    // Those not on screen are null and count as right.
    const wrong = fields.filter((field) => field && !field.validate());
    if (wrong[0]) return wrong[0].focus();

    const mobile = phone.current?.value() ?? '';
    // Awaited, so the action lasts until the whole chain of requests is done.
    await (isMember ? addPhone(mobile) : createAccount(mobile));
  });

  return (
    <View style={styles.screen}>
      <QVAuthHeaderContainer
        titleText={t(isMember ? 'mobileLoginSubTitleInsertYourNumber' : 'accountSureTitle')}
        subTitleText={t(isMember ? 'completeProfileTitle' : 'accountSureSubTitle')}
        roomBelowField={BOTTOM_BUTTON_HEIGHT + 16}
        content={
          <>
            <Text accessible={false} style={QVTextField.style.placeholder}>
              {t('mobileNumber')}
            </Text>
            <QVPhoneNumberField ref={phone} twoBoxes style={styles.phone} />
            {!isMember && (
              <>
                {hasEmail && (
                  <QVTextField
                    ref={email}
                    placeholder={t('email')}
                    defaultValue={route.params.email ?? ''}
                    keyboardType="email-address"
                    regex={[{ regex: EMAIL, msg: t('emailValidationError') }]}
                    onBlurValidate={false}
                    // While one is still typing, an empty field may get another address.
                    onBlur={() => setHasEmail(email.current?.value() !== '')}
                  />
                )}
                <QVTextField
                  ref={firstName}
                  placeholder={t('firstName')}
                  defaultValue={route.params.firstName ?? ''}
                  autoComplete="given-name"
                  mandatory
                />
                <QVTextField
                  ref={lastName}
                  placeholder={t('last_Name')}
                  defaultValue={route.params.lastName ?? ''}
                  autoComplete="family-name"
                  mandatory
                />
                <TermsRow hasAgreed={hasAgreed} onChange={setHasAgreed} />
              </>
            )}
          </>
        }
      />
      <BottomButton
        loading={isSaving}
        testID="continue"
        label={t('continue')}
        disabled={!isMember && !hasAgreed}
        onPress={save}
      />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  phone: { marginBottom: 16 },
});
