/*
 * Lays out the profile of a place from values that its caller has prepared, and loads no record
 * itself. The location and the visit details get a section only if there is something to put in
 * it, while the biography and the working hours are passed on as they are to components that draw
 * them. The only state is in the map, which remembers whether its picture failed to load.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { Picture } from '#/directory/Picture';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import type { LocationProfile } from './locationProfile';
import type { LocationRow } from './locationRows';
import { mapPicture, openMap, type Position } from './maps';
import { Badge, ContactRows, LongText, Section, WorkingHours } from './sections';

type Props = { data: LocationProfile; locationRows: LocationRow[]; placeholderImage?: IconName };

/** The profile of every kind of place but a doctor's. */
export function PlaceDetails({ data, locationRows, placeholderImage = 'ic-hospital' }: Props) {
  const { image, name, specialty, position, visitInfo } = data;
  // The lengths are compared with 0 and not used as conditions themselves: a bare 0 would be drawn
  // as a child, and React Native allows text only inside a `Text`. The location section appears
  // for a position or for rows, so either one is enough.
  return (
    <>
      <View style={styles.head}>
        {image ? (
          <Picture
            url={image}
            icon={isStockPicture(image) ? placeholderImage : undefined}
            size={80}
            radius={40}
          />
        ) : null}
        {name ? (
          <Text accessibilityRole="header" style={styles.name}>
            {name}
          </Text>
        ) : null}
        {specialty ? <Text style={styles.label}>{specialty}</Text> : null}
      </View>
      <LongText title={t('bio')} text={data.bio} />
      {(position || locationRows.length > 0) && (
        <Section title={t('clinicLocation')}>
          {position && <StaticMap position={position} />}
          <ContactRows rows={locationRows} />
        </Section>
      )}
      {visitInfo.length > 0 && (
        <Section title={t('visitInfo')}>
          <View style={styles.cells}>
            {visitInfo.map(({ label, icon, value }, index) => (
              <View key={label} style={[styles.cell, index > 0 && styles.divided]}>
                <Badge icon={icon} />
                <Text style={styles.label}>{t(label)}</Text>
                <Text style={styles.value}>{value}</Text>
              </View>
            ))}
          </View>
        </Section>
      )}
      <WorkingHours hours={data.workingHours} />
    </>
  );
}

/**
 * A press opens the map whether or not there is a picture of it. The label stands in when
 * `mapPicture` gives none or the image fails to load.
 */
function StaticMap({ position }: { position: Position }) {
  // Nothing sets this back to false, so after a failure the label stays as long as the map is
  // mounted.
  const [isBroken, setBroken] = useState(false);
  const picture = mapPicture(position);
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={t('location_map')}
      onPress={() => openMap(position)}
      style={styles.map}
    >
      {picture && !isBroken ? (
        <Image
          source={{ uri: serviceUrl(picture) }}
          onError={() => setBroken(true)}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <Text style={styles.value}>{t('location_map')}</Text>
      )}
    </Pressable>
  );
}

/**
 * The map's image is laid over its box and gives it no height, so the height comes from
 * `aspectRatio`: a width of 300 gives 300 × 11 / 25 = 132.
 */
const styles = createStyles({
  head: { alignItems: 'center', gap: 8, padding: 20 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30, textAlign: 'center' },
  map: {
    aspectRatio: 25 / 11,
    justifyContent: 'center',
    marginBottom: 8,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: '$gray7',
  },
  cells: { flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 4 },
  divided: { borderStartWidth: 1, borderColor: '$gray6' },
  label: { color: '$gray3', fontSize: '$11n', textAlign: 'center' },
  value: { fontFamily: '$fontBoldNew', fontSize: '$11n', textAlign: 'center' },
});
