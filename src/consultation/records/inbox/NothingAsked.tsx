/*
 * Draws a centred column with a picture, a title, a text and a button that opens the choice of
 * consultation mediums. The caller supplies the picture and the title. Whether the button works
 * follows from isClosed, the member's access and the support for the country, combined in canAsk.
 */
import { View } from 'react-native';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = {
  icon: IconName;
  tintColor?: string;
  title: string;
  /**
   * Becomes the testID of the title, not a translation key; the title itself is rendered as it is
   * passed in.
   */
  titleID: string;
  /** Nothing can be asked from here. */
  isClosed?: boolean;
};

/** Stands in the place of the consultations, before the first one. */
export function NothingAsked({ icon, tintColor, title, titleID, isClosed }: Props) {
  // A missing loggedUser gives false, so the country alone decides then.
  const hasAccess = useAppSelector((state) => Boolean(state.loggedUser?.canAccessService));
  const isSupported = useSupportedCountry();
  // Access is enough without a supported country, but isClosed overrules both. If neither access
  // nor a definite answer about the country is there and isSupported is undefined, canAsk is
  // undefined too: the button is disabled but keeps its usual label, as 'comingSoon' needs exactly
  // false.
  const canAsk = !isClosed && (hasAccess || isSupported);

  return (
    <View style={styles.column}>
      <QVImage source={icon} tintColor={tintColor} style={styles.picture} />
      <Text testID={titleID} accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Text testID="inboxConsultationEmptyLbl2" style={styles.text}>
        {t('inboxConsultationEmptyLbl2')}
      </Text>
      <QVButton
        label={t(canAsk === false ? 'comingSoon' : 'inboxConsultationEmptyBtn')}
        disabled={!canAsk}
        onPress={() => showConsultationMediums()}
      />
    </View>
  );
}

/**
 * Growing to the free height of the parent is what gives justifyContent room to centre the content
 * vertically.
 */
const styles = createStyles({
  column: { flexGrow: 1, justifyContent: 'center', gap: 8, padding: 24 },
  picture: { width: 120, height: 120, alignSelf: 'center', marginBottom: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  text: { marginBottom: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
