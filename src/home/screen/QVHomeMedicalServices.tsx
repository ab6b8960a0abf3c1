/*
 * Draws the home section with the medical services as a row of tiles from a fixed list. Each entry
 * brings its own way to open, so the tiles need no cases: a press tracks the type and then calls
 * open. Two entries lead to screens of the app, the third to a web page inside it.
 */
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { look } from '#/home/look';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/**
 * The order here is the order on screen and also numbers the test IDs from item_0. A color needs
 * exactly six hex digits, because the disc appends two for opacity: #00A797 becomes #00A7971A,
 * about a tenth opaque.
 */
const services = [
  {
    type: 'health care',
    icon: 'ic_family_member_new',
    title: 'health_care',
    color: '#00A797',
    open: () => navigate('QVHealthCareLP'),
  },
  {
    type: 'pregnancy',
    icon: 'ic_pemoland',
    title: 'pregAndPemoland',
    color: '#BC4C94',
    open: () => navigate('QVPregnancyLP'),
  },
  {
    type: 'mental health',
    icon: 'ic_mental',
    title: 'mentalHealth',
    color: '#5B519B',
    // Put together at the press, so the base address is read then and not when the list is built.
    open: () => navigate('QVWebView', { url: `${Constants.WEBVIEW_LINK}/landing-pages/psychology` }),
  },
] as const;

export function QVHomeMedicalServices() {
  // Three tiles of 78 with two gaps of 10 need 254. A larger basis wraps them, and maxWidth keeps
  // a single tile within the row.
  const flexBasis = useGrown(78);
  return (
    <View style={[look.section, look.inset]}>
      <SectionTitle testID="ourMedicalServices">{t('medical_services')}</SectionTitle>
      <View style={styles.row}>
        {services.map(({ type, icon, title, color, open }, position) => (
          <Pressable
            key={type}
            accessibilityLabel={t(title)}
            onPress={() => {
              trackEvent('Service Clicked', { type });
              open();
            }}
            style={({ pressed }) => [look.card, styles.tile, { flexBasis }, pressed && look.pressed]}
          >
            <View style={[styles.disc, { backgroundColor: `${color}1A` }]}>
              <QVImage source={icon} tintColor={color} style={{ size: 28 }} />
            </View>
            <Text testID={`item_${position}`} style={styles.title}>
              {t(title)}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tile: {
    flex: 1,
    maxWidth: '100%',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 4,
    paddingVertical: 12,
  },
  disc: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 20, textAlign: 'center' },
});
