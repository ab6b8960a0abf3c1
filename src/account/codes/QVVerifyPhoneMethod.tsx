/*
 * Offers the ways to send a code in two forms: a sheet that returns the choice to its caller, and
 * a screen that also lets the number be changed. The screen works on the consultation request in
 * the store. A choice posts that request again with the way and, if it differs from the account's,
 * the number, and then moves on to the verification screen. Without a request the screen appears
 * under the navigator's own header instead of the consultation frame.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import type { DeliveryWay } from '#/core/records/signIn';
import type { ScreenProps } from '#/core/routes';
import { postConsultation } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { DeliveryOptions } from './DeliveryOptions';
import { PhoneButton } from './PhoneButton';
import { isSamePhone } from './phones';
import { showChangePhonePopUp } from './QVChangePhonePopUp';
import { showHelp } from './QVHelp';

/** `openChangePopUp` asks for another number first. */
type Params = { openChangePopUp?: boolean } | undefined;

/**
 * In milliseconds, between the mounting of the screen and the opening of the sheet over it.
 */
const POPUP_DELAY = 250;

/** Asks in the action sheet how to send the next code. */
export function showResendWays(phoneNumber: string, onComplete: (way: DeliveryWay) => void): void {
  // The sheet is hidden before the caller hears of the choice, so a sheet that onComplete opens
  // isn't closed by this one.
  const choose = (way: DeliveryWay) => {
    QVActionSheet.hide();
    onComplete(way);
  };
  QVActionSheet.show({
    customView: (
      <View style={styles.sheet}>
        <View style={styles.sheetHeader}>
          {navigationBack(() => QVActionSheet.hide(), themeValue('$gray1'))}
          <Text accessibilityRole="header" style={styles.sheetTitle}>
            {t('resendPopupTitle')}
          </Text>
        </View>
        <DeliveryOptions phone={phoneNumber} onChoose={choose} />
      </View>
    ),
  });
}

/** Lets the user choose how a code is sent, and to which number. */
export function QVVerifyPhoneMethod({ navigation, route }: ScreenProps<Params>) {
  const dispatch = useAppDispatch();
  const request = useAppSelector((state) => state.consultation);
  const memberPhone = useAppSelector((state) => state.loggedUser?.phone);
  const support = useAppSelector((state) => state.general.whatsappContactNumber);
  // Where the last code went, when that was another number than the account's.
  const updatedPhone = request?.updatedPhone as string | undefined;
  // An empty updatedPhone falls back to the account's number too. Both are read only for the first
  // render; after that the number changes through the popup alone.
  const [phone, setPhone] = useState(updatedPhone || memberPhone);

  // The request being there is what makes this a step of a consultation.
  const isStep = request !== null;
  // The consultation frame brings its own way back, so the navigator's header is hidden with it. A
  // layout effect does this before the screen is painted, which avoids a header that flashes up.
  useLayoutEffect(() => navigation.setOptions({ headerShown: !isStep }), [navigation, isStep]);

  const changePhone = () => showChangePhonePopUp({ phone, onConfirm: setPhone });
  // As an effect event it sees the current params and phone without being a dependency, so the
  // effect can run on mounting only and not reopen the popup whenever the number changes.
  const start = useEffectEvent(() => {
    if (!route.params?.openChangePopUp) return;
    const timer = setTimeout(changePhone, POPUP_DELAY);
    // The effect passes this on as its cleanup, so leaving within the delay doesn't open the sheet
    // over another screen.
    return () => clearTimeout(timer);
  });
  useEffect(() => start(), []);

  const choose = (verifyMethod: DeliveryWay) => {
    if (request) {
      // The account's own number is sent as undefined, which also clears another number left in
      // the request by an earlier round.
      const isOwn = isSamePhone(phone, memberPhone);
      dispatch(postConsultation({ ...request, verifyMethod, updatedPhone: isOwn ? undefined : phone }));
    }
    // Replacing the screen keeps it out of the history, so going back from the verification
    // doesn't land here.
    navigation.replace('QVMobileVerify');
  };

  // Both forms share this body, and the same phone value feeds the button and the cards, so a
  // changed number shows in both at once.
  const body = (
    <ScrollView contentContainerStyle={styles.screen}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('verifyMethodTitle')}
      </Text>
      <Text style={styles.text}>{t('verifyMethodDesc')}</Text>
      <PhoneButton phone={phone} onPress={changePhone} style={styles.phone} />
      <DeliveryOptions phone={phone} onChoose={choose} />
      <QVPlainButton
        label={t('do_you_need_help')}
        containerStyle={styles.help}
        onPress={() => showHelp(support)}
      />
    </ScrollView>
  );
  if (!isStep) return <View style={styles.plain}>{body}</View>;
  return <QVConsultationTemplate backAction={() => navigation.goBack()}>{body}</QVConsultationTemplate>;
}

/**
 * Only the plain form sets side padding here; inside the consultation frame the body adds none of
 * its own.
 */
const styles = createStyles({
  sheet: { paddingHorizontal: 16, paddingBottom: 20 },
  sheetHeader: { flexDirection: 'row', alignItems: 'center', marginBottom: 8 },
  sheetTitle: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  plain: { flex: 1, paddingHorizontal: 20 },
  screen: { flexGrow: 1, paddingTop: 24, paddingBottom: 24 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  text: { marginTop: 4, color: '$gray2', fontSize: '$12n', lineHeight: 23 },
  phone: { alignSelf: 'flex-start', marginBottom: 12 },
  help: { alignSelf: 'center', marginTop: 16 },
});
