import type { ReactNode } from 'react';
import { Image, View } from 'react-native';

import type { SubscriptionPackage } from '#/core/records/subscriptions';
import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { Text } from '#/ui/text/Text';
import { Price } from '../shared/plans/Price';
import type { Money } from '../shared/plans/prices';

type PresentProps = { label?: string; name: string; terms: string; price: Money };

/** The plan that the member has. */
export function PresentPlanBox({ label, name, terms, price }: PresentProps) {
  return (
    <View style={[styles.present, styles.head]}>
      <View style={styles.names}>
        <Text style={styles.name}>
          {label ? <Text style={styles.lead}>{`${label} `}</Text> : null}
          {name}
        </Text>
        <Text style={styles.terms}>{terms}</Text>
      </View>
      <Price price={price} style={styles.presentPrice} />
    </View>
  );
}

type OfferProps = {
  label: string;
  info?: SubscriptionPackage;
  name: string;
  about?: string;
  children: ReactNode;
};

/** The plan that the member could have, in the colour of its package. */
export function OfferedPlanBox({ label, info, name, about, children }: OfferProps) {
  const color = info?.primary_color || themeValue('$primaryColor');
  return (
    <View style={styles.section}>
      <Text style={styles.label}>{label}</Text>
      <View style={[styles.offered, { borderColor: color }]}>
        <View style={styles.head}>
          <View style={styles.names}>
            <Text style={[styles.name, styles.large, { color }]}>{name}</Text>
            {about ? <Text style={styles.terms}>{about}</Text> : null}
          </View>
          {info?.logo ? (
            <Image
              source={{ uri: serviceUrl(info.logo) }}
              resizeMode="contain"
              tintColor={color}
              style={styles.logo}
            />
          ) : null}
        </View>
        {children}
      </View>
    </View>
  );
}

const styles = createStyles({
  present: { padding: 16, borderRadius: 16, backgroundColor: '$gray7' },
  presentPrice: { color: '$gray2', fontSize: '$16n', lineHeight: 26 },
  section: { gap: 8 },
  label: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$13n' },
  offered: { gap: 10, padding: 16, borderWidth: 1.5, borderRadius: 16 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  names: { flex: 1, gap: 2 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 26 },
  lead: { color: '$gray2', fontFamily: '$fontRegularNew', fontSize: '$11n' },
  large: { fontSize: '$16n', lineHeight: 32 },
  terms: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
  logo: { width: 40, height: 34 },
});
