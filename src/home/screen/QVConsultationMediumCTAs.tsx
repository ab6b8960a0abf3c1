/*
 * Shows a card for each medium on offer, or in their place the banner of a consultation that
 * waits. The parent decides what is offered and what a press leads to; here the press is tracked
 * and the medium's type passed on. Each card finds out by itself whether its own medium is just
 * starting and whether the user has access, so the parent needn't hand these down.
 */
import { ActivityIndicator, View } from 'react-native';
import type { MediumButton } from '#/consultation/shared/offeredMediums';
import { useStartingMedium } from '#/consultation/shared/useStartingMedium';
import { trackEvent } from '#/core/analytics';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { accent, look } from '#/home/look';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  /** Chooses the large cards. */
  isSubscribed: boolean;
  availableMediums: MediumButton[];
  hasWaitingConsultation?: boolean;
  /**
   * Receives the type of the pressed medium, such as 'Chat'.
   */
  onPress: (type: string) => void;
};

/** The ways to a doctor that are open to the user, or the way back to the consultation that waits. */
export function QVConsultationMediumCTAs(props: Props) {
  const { isSubscribed, availableMediums, hasWaitingConsultation, onPress } = props;
  // Asked before the list is looked at, so the banner shows even when no medium is on offer.
  if (hasWaitingConsultation) {
    return (
      <View style={look.inset}>
        <QVWaitingDoctorBanner />
      </View>
    );
  }
  if (availableMediums.length === 0) return null;
  // A card grows to fill its row, so one that stands alone is drawn in by 25 at both sides. That
  // style comes last to win over a margin set before it.
  return (
    <View style={[look.inset, styles.row, availableMediums.length === 1 && styles.single]}>
      {availableMediums.map((medium) => (
        <MediumCard
          key={medium.type}
          medium={medium}
          isLarge={isSubscribed}
          onPress={() => {
            // The type tracked here names the place of the press and is the same for every medium.
            trackEvent('Consultation Lead', { type: 'homepage' });
            onPress(medium.type);
          }}
        />
      ))}
    </View>
  );
}

type CardProps = { medium: MediumButton; isLarge: boolean; onPress: () => void };

function MediumCard({ medium: { type, icon, title, description }, isLarge, onPress }: CardProps) {
  // Without a logged-in user this is undefined, which counts as no access: the chat card then
  // carries the dot too.
  const canAccess = useAppSelector((state) => state.loggedUser?.canAccessService);
  // Compared by type, so the spinner replaces the icon only on the card whose medium is starting.
  const isStarting = useStartingMedium() === type;
  // Two cards of 110 with the gap of 10 need 230, three need 350; in a narrower row, or with a
  // larger basis, they wrap.
  const flexBasis = useGrown(110);
  // Large cards have texts of their own, so each title key needs a second one that ends in
  // _otherStyle.
  const name = t(isLarge ? `${title}_otherStyle` : title);
  // The disc is keyed by the card's size, so a change between small and large builds it anew
  // instead of restyling it.
  return (
    <Pressable
      testID={`home_medium_${type}`}
      accessibilityLabel={`${name}, ${t(description)}`}
      aria-busy={isStarting}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        { flexBasis },
        isLarge
          ? [styles.largePlace, styles.large, !isRTL() && styles.lower]
          : [styles.smallPlace, styles.small, look.shadow],
        pressed && styles.pressed,
      ]}
    >
      <View
        key={String(isLarge)}
        style={[styles.disc, isLarge ? styles.largeDisc : { backgroundColor: accent() }]}
      >
        {isStarting ? (
          <ActivityIndicator aria-label={t('pleaseWait')} color="white" />
        ) : (
          <QVImage source={icon} tintColor="white" style={{ size: isLarge ? 24 : 17 }} />
        )}
        {type === 'Chat' && !canAccess && <QVImage source="ic_unseen_indicator" style={styles.dot} />}
      </View>
      <View style={!isLarge && look.grow}>
        <Text testID={`mediumTitle_${title}`} style={isLarge ? styles.largeName : look.name}>
          {name}
        </Text>
        <Text
          testID={`mediumDesc_${description}`}
          style={isLarge ? [look.note, look.centred] : styles.smallNote}
        >
          {t(description)}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * Order counts where the card joins these: lower comes after large, so its 22 replaces the 14 at
 * the top.
 */
const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  single: { marginHorizontal: 25 },
  smallPlace: { minHeight: 90 },
  largePlace: { minHeight: 150 },
  card: { flex: 1, maxWidth: '100%', alignItems: 'center', gap: 8, padding: 10, borderRadius: 16 },
  small: { flexDirection: 'row', backgroundColor: 'white' },
  large: {
    paddingTop: 14,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: '$primaryColor',
    backgroundColor: '$tagBackground',
  },
  // English mostly needs a line less.
  lower: { paddingTop: 22 },
  pressed: { transform: [{ scale: 0.97 }] },
  disc: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  largeDisc: { width: 48, height: 48, backgroundColor: '$primaryColor' },
  dot: { position: 'absolute', top: -5, end: -5, width: 16, height: 16 },
  largeName: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  smallNote: { color: '$gray2', fontSize: '$10n', lineHeight: 18 },
});
