/*
 * Shows the cancellation screen: a list of fetched reasons, a button to stay and one to cancel.
 * Pressing cancel reads the choice out of the list through its ref and sends it. The plan counts
 * as cancelled when the reply has code 200, or when a fresh read of the member shows the
 * unsubscribed status. After that the vendors are told and the stack is popped to its first
 * screen; otherwise the response is shown and the member stays here to try again.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { cleverTapProfileSet, sendAdjustEvent } from '#/core/analytics';
import { countryCode } from '#/core/countries/countries';
import { getReasons, subscriptionUnsubscribe } from '#/core/endpoints';
import { goOnFromHere } from '#/core/navigation';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { push } from '#/platform/vendors/push';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { QVExpandList, type QVExpandListHandle } from '#/ui/lists/QVExpandList';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { groupReasons } from './groupReasons';

const SUBSCRIPTION_SERVICE = 21;
/** The server files a typed reason under this id, whatever id it has listed for it. */
const TYPED_REASON = '2';

/** Asks why the member leaves, and cancels. Neither a reason nor the list of them is needed for that. */
export function QVUnsubscribeVC({ navigation, route }: ScreenProps<{ planID?: number }>) {
  const { top, bottom } = useSafeAreaInsets();
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const list = useRef<QVExpandListHandle>(null);
  const [isCancelled, setIsCancelled] = useState(false);

  useEffect(() => {
    // Constants is shared outside React, so the cleared value stays cleared after this screen
    // closes, whether or not anything is cancelled. The empty dependency list ties this to
    // mounting, not to rendering.
    Constants.pregnancyCoupon = '';
  }, []);

  const answer = useReply(
    () =>
      getReasons({
        member_id: memberId,
        action: 'unsubscribe',
        service_type_id: SUBSCRIPTION_SERVICE,
        screen_resolution: 'XXHDPI',
        expand: 'reasonCategory',
      }),
    '',
    { onFailure: showAllResponseMessage },
  );
  // With no data the list is empty and otherReasonId is undefined, and the cancel button still
  // works.
  const { reasons, otherReasonId } = groupReasons(answer.data ?? []);

  const [cancel, isCancelling] = useAction(async () => {
    // Called before the first await, so whatever it captures dates from the press and not from the
    // moment the reply arrives.
    const fromHere = goOnFromHere();
    // The ref is null while no list is mounted; the defaults then send an empty choice instead of
    // throwing.
    const { selectedReasons = [], otherTxt = '' } = list.current?.value() ?? {};
    // Trimming only decides whether something was typed; the text itself is sent as it stands.
    // Reason 8 with ' Moving ' gives [8, '2'], reason 8 with blanks gives [8]. The spread builds a
    // new array, so a second try does not add the id twice.
    const ids = otherTxt.trim() ? [...selectedReasons, TYPED_REASON] : selectedReasons;
    const response = await subscriptionUnsubscribe({
      member_id: memberId,
      reason_id: ids,
      reason_ids: ids,
      other_reason: otherTxt,
    });
    // The member is read again only when the code is not 200. Returning here leaves the list
    // mounted with its choice, ready for another press.
    if (response.code !== 200 && !(await hasCancelled())) return showAllResponseMessage(response);
    // Keeps the loader up once isCancelling has ended, until the screen is gone.
    setIsCancelled(true);
    forgetPlan(String(memberId), route.params.planID);
    requestAnimationFrame(() => fromHere(() => navigation.popToTop()));
  });

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <View style={styles.bar}>{navigationBack(navigation.goBack, themeValue('$primaryColor'))}</View>
      <View style={styles.screen}>
        <KeyboardScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}>
          <QVImage source="ic_unSubscribe" tintColor={themeValue('$primaryColor')} style={styles.picture} />
          <Text accessibilityRole="header" style={styles.title}>
            {t('cancelSubscriptionHeader')}
          </Text>
          <Text style={styles.text}>{t('weWillBeHappyIfWeLnowWhy')}</Text>
          <QVExpandList ref={list} data={reasons} otherId={otherReasonId} />
          <View style={styles.buttons}>
            <QVButton label={t('keepSubscribing')} onPress={navigation.goBack} />
            <QVButton secondary label={t('cancelSubscription')} onPress={cancel} />
          </View>
        </KeyboardScrollView>
        <QVLoader visible={answer.isLoading || isCancelling || isCancelled} />
      </View>
    </View>
  );
}

/** Tells a lost answer from a refusal, also at the next try, which the server refuses since there is nothing left to cancel. */
async function hasCancelled(): Promise<boolean> {
  // A failed read counts as not cancelled, so the caller shows the response it already had.
  const { code, data } = await readMember();
  return code === 200 && data?.subscription?.qvo_subscription_status_id === SubscriptionStatus.unsubscribe;
}

/** Tells the vendors who knew of the plan. */
function forgetPlan(memberId: string, planID?: number): void {
  // Not awaited: looking up the country does not hold up leaving the screen, and the event goes
  // out once the code is known.
  countryCode().then((code) =>
    sendAdjustEvent(Constants.ADJUST_UNSUBSCRIBE(), { countryCode: code, memberId }),
  );
  cleverTapProfileSet({ planType: '' });
  // Without a plan id there is no topic to leave; id 3 leaves plan_3.
  if (planID) push.unsubscribe(`plan_${planID}`);
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  bar: { flexDirection: 'row' },
  page: { paddingHorizontal: 20 },
  picture: { width: 104, height: 104, alignSelf: 'center' },
  title: { marginTop: 12, fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32, textAlign: 'center' },
  text: { marginBottom: 20, color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  buttons: { gap: 12, marginTop: 'auto', paddingTop: 20 },
});
