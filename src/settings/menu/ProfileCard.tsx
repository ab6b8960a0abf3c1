/*
 * Draws the card at the head of the menu in one of two forms, depending on whether a member record
 * is passed in. A guest gets a stock icon, a greeting, the country when one is known, and a button
 * into the sign-in. A member gets picture, name and contact, and below them three facts that
 * planFacts works out from the subscription. Only an active subscription turns the picture into a
 * button, and its press goes through listItemOnPress so that the biometric lock comes first.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { countryInfo } from '#/core/countries/countries';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { isRTL } from '#/platform/language';
import { Card } from '#/settings/Card';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { CountryFlag } from '#/ui/countries/CountryFlag';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Avatar } from '#/ui/people/Avatar';
import { Text } from '#/ui/text/Text';
import { listItemOnPress } from './listItemOnPress';
import { planFacts } from './planFacts';

/**
 * Guest icon and member avatar share this size. The ring also takes it as its radius, which is
 * more than half its width and so gives a full circle.
 */
const PICTURE = 56;

/** Whose menu it is. */
export function ProfileCard({ member }: { member: Member | null }) {
  return <Card>{member ? <MemberProfile member={member} /> : <GuestProfile />}</Card>;
}

function GuestProfile() {
  // The lookup runs on the first render only, so a later change of Constants.COUNTRY_CODE doesn't
  // reach a mounted card. It may find nothing, hence the check before the flag is drawn.
  const [country] = useState(() => countryInfo(Constants.COUNTRY_CODE));
  return (
    <>
      <View style={styles.person}>
        <QVImage source="ic_user_circle" tintColor={themeValue('$gray4')} style={{ size: PICTURE }} />
        <View style={styles.names}>
          <Text style={styles.name}>{t('WelcomeTxt')}</Text>
          {country && (
            <View style={styles.country}>
              <CountryFlag code={country.iso2} />
              <Text style={styles.detail}>{isRTL() ? country.country_arabic : country.country_english}</Text>
            </View>
          )}
        </View>
      </View>
      <QVButton
        secondary
        label={t('emailLoginActionBtn')}
        onPress={() => openAuthFlow()}
        containerStyle={styles.signIn}
      />
    </>
  );
}

function MemberProfile({ member }: { member: Member }) {
  const { name, myPhr, subscription } = member;
  // Who registered by phone has neither a name nor an address at first.
  const contact = member.email || member.phone;
  // Large letters stand below the picture, where an address has a whole line.
  const flexBasis = useGrown(130);
  // A missing subscription is accepted too and gives a dash for each fact, so the row below keeps
  // its three columns.
  const { consultations, renewal, packageType } = planFacts(subscription);
  // Built once because it is placed either inside the crown's button or bare. The ring goes round
  // a stock picture only, and its margin of -1 takes back its border of 1, so the layout doesn't
  // shift.
  const picture = (
    <View style={isStockPicture(myPhr?.imageLink) && styles.ring}>
      <Avatar url={myPhr?.imageLink} size={PICTURE} />
    </View>
  );
  // Opens the same screen as the first personal entry, but with changeImage set, and behind the
  // same lock.
  const changePicture = () =>
    listItemOnPress({
      checkBioAuth: true,
      onPress: () => navigate('QVEditProfileVC', { changeImage: true }),
    });

  // The crown needs the active status itself. planFacts also counts two other statuses as running,
  // so a cancelled plan that is still paid for shows its facts below a plain picture.
  return (
    <>
      <View style={styles.person}>
        {subscription?.qvo_subscription_status_id === SubscriptionStatus.active ? (
          // The crown alone is too small for a thumb.
          <Pressable testID="crown" accessibilityLabel={t('editPersonalInfo')} onPress={changePicture}>
            {picture}
            <QVImage source="ic_crown2" style={styles.crown} />
          </Pressable>
        ) : (
          picture
        )}
        <View style={[styles.names, { flexBasis }]}>
          {name ? <Text style={styles.name}>{name}</Text> : null}
          {contact ? <Text style={styles.detail}>{contact}</Text> : null}
        </View>
      </View>
      <View style={styles.facts}>
        <Fact title={t('consultationsTab')} value={consultations} />
        <Fact title={t('subscription')} value={renewal} />
        <Fact title={t('PackageType')} value={packageType} />
      </View>
    </>
  );
}

/**
 * Being accessible as a whole, the pair is read out as one item, title and value together.
 */
function Fact({ title, value }: { title: string; value: string }) {
  return (
    <View accessible style={styles.fact}>
      <Text style={styles.factTitle}>{title}</Text>
      <Text style={styles.factValue}>{value}</Text>
    </View>
  );
}

/**
 * The person row wraps: once the names' flexBasis no longer fits beside the picture, they move to
 * a line of their own, and maxWidth keeps them within it.
 */
const styles = createStyles({
  person: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, padding: 16 },
  ring: { margin: -1, borderRadius: PICTURE, borderWidth: 1, borderColor: 'white' },
  crown: { position: 'absolute', end: -4, bottom: -2, width: 24, height: 24 },
  names: { flex: 1, maxWidth: '100%' },
  name: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  detail: { color: '$gray3', fontSize: '$13n', lineHeight: 24 },
  country: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  signIn: { marginHorizontal: 16, marginBottom: 16 },
  facts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 4,
    padding: 12,
    borderTopWidth: 1,
    borderColor: '$gray6',
  },
  fact: { flexGrow: 1, maxWidth: '100%', justifyContent: 'space-between' },
  factTitle: { color: '$gray3', fontSize: '$10n', lineHeight: 20, textAlign: 'center' },
  factValue: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 26, textAlign: 'center' },
});
