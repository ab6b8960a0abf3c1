import { useEffect } from 'react';
import { View } from 'react-native';
import { askDoctor } from '#/consultation/shared/askDoctor';
import { MediumOptions } from '#/consultation/start/MediumOptions';
import { navigate } from '#/core/navigation';
import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { isRTL } from '#/platform/language';
import { openForMember } from '#/shell/links/openForMember';
import { IconButton } from '#/ui/buttons/IconButton';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { Text } from '#/ui/Text';
import { Card } from './Card';
import { HomeBanners } from './HomeBanners';
import { TabScreen } from './TabScreen';

const NOON = 12;

/** The home tab: a greeting, the ways to a doctor, and the family's health record. */
export function QVHome() {
  useEffect(() => pending('QVHome'), []);
  const member = useAppSelector((state) => state.loggedUser);
  const mediums = useAppSelector((state) => state.general.tabBarMedium);
  const isWaiting = useAppSelector((state) => state.general.doctorBannerStatus);
  const last = useAppSelector((state) => state.consultationInfo.lastConsultationInfo);
  const isSubscribed = [1, 3].includes(Number(member?.subscription?.qvo_subscription_status_id));
  const hasBanners = isSubscribed && isRTL() && !isPregnancyApp();
  const name = member?.first_name || null;
  const hello = t(new Date().getHours() < NOON ? 'goodMorning' : 'goodEvening');
  // The English main edition has a tab for the notifications.
  const hasBell = isRTL() || isPregnancyApp();

  return (
    <TabScreen placesBanner>
      <View style={styles.greeting}>
        <View accessibilityRole="header" accessible style={styles.hello}>
          {name && <Text style={styles.small}>{hello}</Text>}
          <Text style={styles.large}>{name ?? hello}</Text>
        </View>
        {hasBell && (
          <IconButton
            icon="ic_tab_bar_notification"
            label={t('notification')}
            tintColor={themeValue('$gray2')}
            size={24}
            onPress={() => navigate('QVNotificationCenter')}
          />
        )}
      </View>

      <Card title={t('howToTalkToDoctor')}>
        <View style={styles.doctor}>
          {isWaiting && <QVWaitingDoctorBanner />}
          {!isWaiting && mediums && mediums.length > 0 && (
            <MediumOptions
              testID="home_medium"
              mediums={mediums}
              onChoose={(medium) => askDoctor(medium, member, 'HomeScreenMediumCTAs')}
            />
          )}
          <Text style={styles.note}>{t('emergencyNote')}</Text>
        </View>
      </Card>

      {hasBanners && last?.consultation_id ? <HomeBanners last={last as Consultation} /> : null}

      <Card title={t('Phr')}>
        <MenuRow
          isFirst
          icon="ic_report"
          label={t('familyHealthRecord')}
          onPress={() => openForMember('QVPHRFamilyList')}
        />
      </Card>
    </TabScreen>
  );
}

const styles = createStyles({
  greeting: { minHeight: 44, flexDirection: 'row', alignItems: 'center', paddingStart: 4 },
  hello: { flex: 1 },
  small: { color: '$gray3', fontSize: '$14n', lineHeight: 24 },
  large: { fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 34 },
  doctor: { gap: 16, padding: 16, paddingTop: 20 },
  note: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
});
