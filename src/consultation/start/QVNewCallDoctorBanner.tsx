/*
 * Draws the medium choice in one of two forms: a plain card for a sheet, or a card above the tab
 * bar with a shade that closes it on a tap. Both use the same card, whose content depends on the
 * number of mediums: a title and options for two or more, options alone for one, an announced
 * notice for none.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { MediumButton } from '#/consultation/shared/offeredMediums';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useBackButton } from '#/ui/overlays/backButton';
import { TitleFirst, useLayer } from '#/ui/overlays/layers';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { MediumOptions } from './MediumOptions';

/**
 * Added to the bottom inset: with an inset of 34 the layer ends 114 above its parent's bottom
 * edge, which leaves the tabs uncovered.
 */
const TAB_BAR_HEIGHT = 80;

type Props = {
  medium: MediumButton[];
  /** Drawn above the tab bar, over a shade; a sheet has its own. */
  comingFromTabBar?: boolean;
  onChoose: (medium: string) => void;
  onClose: () => void;
};

/** The card on which the user chooses how to talk to a doctor. */
export function QVNewCallDoctorBanner(props: Props) {
  const { medium, comingFromTabBar = false, onClose } = props;
  const insets = useSafeAreaInsets();

  // Closing comes first. In the other order, a sheet opened by `onChoose` would be hidden by the
  // `onClose` that belongs to this one.
  const choose = (type: string) => {
    onClose();
    props.onChoose(type);
  };
  // Hooks can't stand behind a condition, so both are called in either form and get the flag as an
  // argument.
  useBackButton(comingFromTabBar, onClose);
  useLayer('choices', comingFromTabBar);

  const card = (
    <View
      accessibilityViewIsModal
      style={[styles.card, medium.length === 1 && styles.narrow, comingFromTabBar && styles.aboveTabs]}
    >
      {medium.length > 1 && (
        <Text accessibilityRole="header" style={styles.title}>
          {t('howToTalkToDoctor')}
        </Text>
      )}
      {medium.length > 0 ? (
        <MediumOptions mediums={medium} isLarge={!comingFromTabBar} onChoose={choose} />
      ) : (
        <AnnouncedText style={styles.closed}>{t('noDoctorNow')}</AnnouncedText>
      )}
    </View>
  );
  // The strip under the card also closes the sheet on a tap; it is no accessibility element, so a
  // screen reader doesn't stop at an unnamed control.
  if (!comingFromTabBar) {
    return (
      <>
        {card}
        <Pressable accessible={false} focusable={false} onPress={onClose} style={styles.margin} />
      </>
    );
  }
  return (
    <View style={[styles.layer, { bottom: TAB_BAR_HEIGHT + insets.bottom }]}>
      <Pressable
        accessibilityLabel={t('close')}
        onPress={onClose}
        style={[StyleSheet.absoluteFill, styles.shade]}
      />
      <TitleFirst>{(ref) => <View ref={ref}>{card}</View>}</TitleFirst>
    </View>
  );
}

const styles = createStyles({
  layer: { position: 'absolute', top: 0, start: 0, end: 0, justifyContent: 'flex-end', padding: 12 },
  shade: { backgroundColor: 'rgba(23, 23, 37, 0.5)' },
  card: {
    minHeight: 200,
    justifyContent: 'center',
    gap: 16,
    paddingHorizontal: 12,
    paddingVertical: 20,
    borderRadius: 20,
    backgroundColor: 'white',
  },
  narrow: { minHeight: 150, width: '60%', alignSelf: 'center', paddingVertical: 0 },
  aboveTabs: { borderWidth: 1, borderColor: '$gray6' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  closed: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  margin: { height: 12 },
});
