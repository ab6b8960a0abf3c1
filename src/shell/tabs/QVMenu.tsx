import { useEffect, useEffectEvent } from 'react';
import { Image, View } from 'react-native';
import { navigate } from '#/core/navigation';
import { pending } from '#/core/pending';
import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { openAuthFlow } from '#/core/session/session';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL, switchLanguage } from '#/platform/language';
import { serviceUrl } from '#/platform/network/http';
import { openForMember } from '#/shell/links/openForMember';
import { signOut } from '#/shell/root/signOut';
import { QVSubscriptionSimpleActions } from '#/subscriptions/shared/QVSubscriptionSimpleActions';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVImage } from '#/ui/QVImage';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/Text';
import { useAction } from '#/ui/useAction';
import { Card } from './Card';
import { TabScreen } from './TabScreen';

/** The last tab: who is signed in, and the way to everything of theirs. */
export function QVMenu({ route }: { route?: { params?: { isRatingApp?: boolean } } }) {
  useEffect(() => pending('QVMenu'), []);
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);
  const unseen = useAppSelector((state) => state.general.notificationCenterCount);
  const unread = useAppSelector((state) => state.general.unReadRecommendationsCount);
  const hasCity = useAppSelector((state) => state.general.daleelCountry !== null);
  const [leave, isLeaving] = useAction(() => signOut(dispatch));

  const askForRating = () => rateApp(member);
  const isRatingApp = route?.params?.isRatingApp;
  const askByItself = useEffectEvent(askForRating);
  useEffect(() => {
    if (isRatingApp) askByItself();
  }, [isRatingApp]);

  const confirmSignOut = () =>
    QVAlert.show({
      title: t('confirmLogout'),
      buttons: [
        {
          label: t('yes'),
          primary: true,
          action(close) {
            close();
            leave();
          },
        },
        { label: t('no'), secondary: true, action: (close) => close() },
      ],
    });

  return (
    <>
      <TabScreen>
        <Card>
          <View style={styles.person}>
            {member?.myPhr?.imageLink ? (
              <Image source={{ uri: serviceUrl(member.myPhr.imageLink) }} style={styles.picture} />
            ) : (
              <QVImage source="ic_user_circle" style={styles.picture} />
            )}
            <View style={styles.names}>
              <Text style={styles.name}>{member ? (member.name ?? member.phone) : t('welcoming_msg')}</Text>
              {member && <Text style={styles.contact}>{member.email ?? member.phone}</Text>}
            </View>
          </View>
          {!member && (
            <View style={styles.signIn}>
              <QVButton label={t('emailLoginActionBtn')} onPress={() => openAuthFlow()} removeShadow />
            </View>
          )}
        </Card>

        {member && member.subscription?.qvo_subscription_status_id !== SubscriptionStatus.active && (
          <QVSubscriptionSimpleActions
            onRequestUpdate={() => navigate('QVCreditCardPayment', { updatePaymentInfo: true })}
          />
        )}

        <Card title={t('phr_personalInfo')}>
          <MenuRow
            isFirst
            icon="ic_user_new"
            label={t('my_profile_navi_title')}
            onPress={() => openForMember('QVEditProfileVC')}
          />
          {member?.myPhr && (
            <MenuRow
              icon={pregnancyValue('ic_report_new', 'ic_report')}
              label={t('Phr')}
              onPress={() => navigate('QVPHRHome', { phr: member.myPhr, phrId: member.myPhr?.phr_id })}
            />
          )}
          <MenuRow
            icon="ic_new_family_member"
            label={t('consAddPhrSubtitle')}
            onPress={() => openForMember('QVPHRFamilyList')}
          />
          {member && (
            <MenuRow
              icon="ic_bellNew_reskin"
              label={t('drugReminderScreenTitle')}
              onPress={() => navigate('QVPhrDrugs', { showSwap: isPregnancyApp() })}
            />
          )}
          {member && isPregnancyApp() && (
            <MenuRow
              icon="ic_alarm_clock"
              label={t('lactationAlarm')}
              onPress={() => navigate('QVLactationAlarms')}
            />
          )}
          <MenuRow
            icon="ic_new_invoice"
            label={t('profileViewPaymentAndSubscription')}
            onPress={() => openForMember('QVSubscriptionInfoVC')}
          />
          <MenuRow
            icon="ic_tab_bar_consultation"
            label={t('consultationsNewKey')}
            badge={member && unread}
            onPress={() =>
              member
                ? navigate('QVConsultationInbox', { phr: member.myPhr, phrId: member.myPhr?.phr_id })
                : openForMember('QVConsultationInbox')
            }
          />
          {member && isRTL() && (
            <MenuRow
              icon="ic_question"
              label={t('myQuestionsNewKey')}
              onPress={() => navigate('QVQuestionsInbox', { phr: member.myPhr, phrId: member.myPhr?.phr_id })}
            />
          )}
          {isPregnancyApp() && (
            <MenuRow
              icon="ic_new_bottom_bar_qanda"
              label={t('questions_and_answers_tab')}
              onPress={() => navigate('QVLatestQuestions')}
            />
          )}
          <MenuRow
            icon="ic_chat_new_1"
            label={t('offline_chat_title')}
            onPress={() => openForMember('QVOfflineChatList')}
          />
          <MenuRow
            icon="ic_daleel_doctor"
            label={t('daleel_section')}
            onPress={() => navigate(hasCity ? 'QVNewDaleelIndex' : 'QVDaleelCountry')}
          />
          {isPregnancyApp() ? (
            <MenuRow
              icon="ic_articles_section"
              label={t('medicalContentTabV')}
              onPress={() => navigate('QVContentHomeVC')}
            />
          ) : (
            <MenuRow
              icon="ic_articles_section"
              label={t('interests')}
              onPress={() =>
                member
                  ? navigate('QVMyInterest', { userId: member.userId, source: 'more menu' })
                  : openForMember('QVMyInterest')
              }
            />
          )}
        </Card>

        <Card title={t('AboutApp')}>
          <MenuRow
            isFirst
            icon="ic_newBellPreg_new"
            label={t('notification')}
            badge={member && unseen}
            onPress={() => navigate('QVNotificationCenter')}
          />
          {!isPregnancyApp() && (
            <MenuRow
              icon="ic_changeLanguage"
              label={t('language')}
              value={isRTL() ? 'English' : 'العربية'}
              onPress={() => switchLanguage(isRTL() ? 'en' : 'ar')}
            />
          )}
          {member && <MenuRow icon="ic_rate" label={t('rateApp')} onPress={askForRating} />}
          {member && <MenuRow hideArrow icon="ic_logout" label={t('logout')} onPress={confirmSignOut} />}
        </Card>
      </TabScreen>
      <QVLoader visible={isLeaving} />
    </>
  );
}

async function rateApp(loggedUser: Member | null): Promise<void> {
  const { showRateApp } = await import('#/settings/shared/showRateApp');
  await showRateApp({ enforce: true, props: { loggedUser } });
}

const styles = createStyles({
  person: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16 },
  picture: { width: 56, height: 56, borderRadius: 28 },
  names: { flex: 1, gap: 2 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  contact: { color: '$gray3', fontSize: '$13n' },
  signIn: { padding: 16, paddingTop: 0 },
});
