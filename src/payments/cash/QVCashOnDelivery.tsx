/*
 * Orders a plan that is paid to a courier, from a form with an address, a city and, if needed, a
 * name. The address lives in state, but the city arrives through the route's params once the
 * chooser returns. A press runs one chain in which each step can end the order: complete fields,
 * agreement to the price, saving the member, then the order itself. The member who pressed is
 * remembered at the start and compared after the long waits, so a change of account stops the
 * rest.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { trackEvent } from '#/core/analytics';
import { preparePayment, updateMemberInfo } from '#/core/endpoints';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { rememberMember } from '#/core/session/rememberMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { agreesToPrice } from '#/payments/dispatch/agreesToPrice';
import { NameFields, type NameFieldsHandle } from '#/payments/NameFields';
import { PriceBand } from '#/payments/shared/PriceBand';
import { isRTL } from '#/platform/language';
import { chargeOnce } from '#/subscriptions/shared/paying/chargeOnce';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { CountryFlag } from '#/ui/countries/CountryFlag';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

const PAGE = { page: 'cash on delivery' };

/** The city chooser comes back with the city's Arabic and English name, merged into these. */
type Params = { plan?: PlanPaymentOption; city?: string; cityEn?: string };

/**
 * Closes the message before `then` runs, so that it doesn't stay open over the screen that
 * follows.
 */
function tell(title: string, then: () => void): void {
  const action = (close: () => void) => {
    close();
    then();
  };
  QVAlert.show({ title, buttons: [{ label: t('continue'), action }] });
}

/** Takes a plan now, and has a courier collect its price. */
export function QVCashOnDelivery({ navigation, route }: ScreenProps<Params>) {
  const { plan, city, cityEn } = route.params;
  const member = useAppSelector((state) => state.loggedUser);
  // Settled at the first render. If the store gained a name while the screen is open, the name
  // fields would otherwise vanish and `names` would switch its source halfway.
  const [asksForName] = useState(!member?.name);
  const [address, setAddress] = useState('');
  const [isIncomplete, setIsIncomplete] = useState(false);
  // The name fields keep their own text; it is read through this handle at the moment of the
  // press.
  const nameFields = useRef<NameFieldsHandle>(null);

  useLayoutEffect(
    () => navigation.setOptions({ title: t('profileViewPaymentAndSubscription') }),
    [navigation],
  );

  const showResult = () =>
    navigation.navigate('QVCompleteSubscriptionPopUp', { methodType: 'cashOnDelivery', isSuccess: true });

  const [order, isOrdering] = useAction(async () => {
    const known = { first_name: member?.first_name, last_name: member?.last_name };
    // The chain gives the names only when all before them is filled, and otherwise the first empty
    // value. With a city but no `cityEn` it gives undefined, and an empty address gives an empty
    // string; both count as incomplete.
    const names = address && city && cityEn && (asksForName ? nameFields.current?.names() : known);
    // Set on each press, so that the message of an earlier press goes away once the form is
    // complete.
    setIsIncomplete(!names);
    if (!names) return;

    // Must be taken before the first wait, as it holds who is signed in now.
    const isSameMember = rememberMember();
    if (!(await agreesToPrice({ plan, navigation })) || !isSameMember()) return;
    // Comes before the order: when saving fails, its message shows and nothing has been ordered.
    // The Arabic `city` goes into both requests, whatever language the screen shows it in.
    const updated = await updateMemberInfo({ ...names, city }, member?.userId);
    if (updated.code !== 200) return showAllResponseMessage(updated);
    const qvo_subscription_plan_id = plan?.qvo_subscription_plan_id;
    // The request is handed over as a function, so that `chargeOnce` decides whether and when it
    // is sent. The plan's id is what it knows the charge by.
    const response = await chargeOnce(qvo_subscription_plan_id, () =>
      preparePayment({ qvo_subscription_plan_id, city, address }),
    );
    // The order may have been taken by now; only its outcome is withheld from a different member.
    if (!isSameMember()) return;
    if (response.code !== 200) return showAllResponseMessage(response);

    trackEvent('address submitted', PAGE);
    // A duplicate just leads back to the screen before, while a new order goes on to the success
    // screen.
    if (response.data?.is_duplicate_request) tell(t('cashOnDmsg'), navigation.goBack);
    else tell(t('cashOnDeleverySuccessAlert'), showResult);
  });

  // For display only. Without a name in the current language the row shows the prompt to choose a
  // city, in the paler colour.
  const cityName = isRTL() ? city : cityEn;
  return (
    <KeyboardScrollView roomBelowField={100} style={styles.screen} contentContainerStyle={styles.page}>
      <PriceBand title={t('PaiementWhenRecieving')} plan={plan} />

      <Text style={styles.heading}>{t('enterData')}</Text>
      {asksForName && <NameFields ref={nameFields} />}
      <Pressable onPress={() => navigation.navigate('QVDaleelCountry', { onBack: true })} style={styles.city}>
        <CountryFlag code="SA" />
        <Text style={[styles.wide, styles.cityName, !cityName && styles.unchosen]}>
          {cityName || t('select_city')}
        </Text>
        <QVImage source="ic_arrow_down" tintColor={themeValue('$gray4')} style={styles.arrow} />
      </Pressable>
      <QVTextField
        testID="cashAddress"
        placeholder={t('cash_on_delevery_address_placeholder')}
        removePlaceHolder
        multiline
        autoComplete="street-address"
        defaultValue={address}
        onChangeText={setAddress}
        onFocus={() => trackEvent('address Presented', PAGE)}
      />
      {isIncomplete && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {t('fillAllFieleds')}
        </AnnouncedText>
      )}
      <QVButton
        label={t('we_accept_subscribe_now')}
        loading={isOrdering}
        onPress={order}
        containerStyle={styles.button}
      />
    </KeyboardScrollView>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  page: { padding: 20 },
  wide: { flex: 1 },
  heading: { marginTop: 20, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 28 },
  city: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginVertical: 12,
    paddingHorizontal: 15,
    borderRadius: 5,
    borderWidth: 1,
    borderColor: '$gray6',
  },
  cityName: { fontSize: '$14n' },
  unchosen: { color: '$gray3' },
  arrow: { width: 18, height: 18 },
  error: { color: '$red4', fontSize: '$12n' },
  button: { marginTop: 16 },
});
