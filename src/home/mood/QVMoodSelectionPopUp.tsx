/*
 * Opens a sheet that takes a mood in two steps and stores one entry under MOOD_KEY. Whether
 * dateAdded is set decides the step, and with it what the one button at the bottom does: confirm
 * the mood, or save. Mood, reason and note are held here and not in the steps, so they outlive a
 * change of step. A save stores the entry, closes the sheet, tells listeners through
 * updateHeaderMood and calls onSubmit last.
 */
import { useState } from 'react';
import { ActivityIndicator, ScrollView, useWindowDimensions, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { events } from '#/core/events';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';
import { MoodCarousel } from './MoodCarousel';
import { MoodDetails } from './MoodDetails';
import { homeEmojisData, MOOD_KEY, type Mood, type MoodReason } from './moods';

/** The sheet has come to rest by then. */
const CAROUSEL_AFTER_MS = 1000;
/**
 * Counted from the carousel's appearance: the handed-over mood is set after 1500 ms on iOS and
 * after 1750 ms elsewhere.
 */
const TURN_AFTER_MS = device.os === 'ios' ? 500 : 750;
const HEIGHT_SHARE = device.os === 'ios' ? 0.85 : 0.9;

type Props = { selectedItem?: Mood; onSubmit?: () => void };

/**
 * Called without props, as the header does, the sheet starts at the first mood of the list and has
 * nobody to call after saving.
 */
export function showMoodSelection(source: string, props: Props = {}): void {
  trackEvent('Mood Section Clicked', { source });
  QVActionSheet.show({
    customView: <QVMoodSelectionPopUp {...props} />,
    transparentBg: true,
    disableScroll: true,
  });
}

/** Asks for the member's mood, then for its reason. The entry stays on the phone. */
function QVMoodSelectionPopUp({ selectedItem, onSubmit }: Props) {
  const { height } = useWindowDimensions();
  const close = useCloseSheet();
  const [isBusy, setIsBusy] = useState(true);
  // Stays undefined until there is a choice, which is how the timer below tells a member's own
  // mood from the mere fallback.
  const [chosen, setChosen] = useState<Mood>();
  /** The second step shows while there is one. */
  const [dateAdded, setDateAdded] = useState<Date>();
  const [reason, setReason] = useState<MoodReason | null>(null);
  const [note, setNote] = useState('');
  const moodItem = chosen ?? homeEmojisData[0];

  useAfter(CAROUSEL_AFTER_MS, () => setIsBusy(false));
  // What the member has chosen by then stays.
  useAfter(CAROUSEL_AFTER_MS + TURN_AFTER_MS, () => setChosen((own) => own ?? selectedItem));

  const confirmMood = () => {
    // Whoever goes on before the carousel has turned means the mood that was pressed.
    const confirmed = chosen ?? selectedItem ?? moodItem;
    // Set even when the mood came from selectedItem: after going on at 500 ms, the timer still to
    // come finds a mood here and leaves it.
    setChosen(confirmed);
    // Going back unmounts the details, and they are given no note to show again, so an earlier one
    // would be saved unseen.
    setNote('');
    setDateAdded(new Date());
    trackEvent('Mood Selected', { mood: confirmed.cleverTapKey });
  };
  const [save] = useAction(async (confirmedAt: Date) => {
    // JSON turns the date into an ISO string for storage, while listeners of the event get the
    // Date itself.
    const moodObj = { moodItem, dateAdded: confirmedAt, note, reason };
    // Awaited first: if storing fails, the sheet stays open, and neither the event nor onSubmit
    // follows.
    await keyValue.set(MOOD_KEY, JSON.stringify(moodObj));
    close();
    events.emit('updateHeaderMood', moodObj);
    // Without the note: the event's service knows the member by name.
    trackEvent('Mood Logged', { mood: moodItem.cleverTapKey, reason: reason?.reasonLbl });
    onSubmit?.();
  });

  return (
    <View style={[styles.sheet, { height: height * HEIGHT_SHARE }]}>
      <View style={styles.top}>
        {dateAdded && (
          <IconButton
            icon="ic_arrow_left_new"
            label={t('back')}
            size={24}
            onPress={() => setDateAdded(undefined)}
            style={isRTL() && styles.turned}
          />
        )}
        <View style={look.grow} />
        <IconButton icon="ic_close" label={t('close')} size={24} onPress={close} />
      </View>
      {dateAdded ? (
        <MoodDetails
          mood={moodItem}
          dateAdded={dateAdded}
          reason={reason}
          onReason={setReason}
          onNote={setNote}
        />
      ) : (
        <ScrollView contentContainerStyle={styles.choice}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('moodSelectTitle')}
          </Text>
          <View style={styles.carousel}>
            {isBusy ? (
              <ActivityIndicator aria-label={t('pleaseWait')} size="large" color={themeValue('$gray4')} />
            ) : (
              <MoodCarousel mood={moodItem} onChange={setChosen} />
            )}
          </View>
        </ScrollView>
      )}
      <QVButton
        label={t('continue_reject')}
        onPress={dateAdded ? () => save(dateAdded) : confirmMood}
        containerStyle={styles.button}
      />
    </View>
  );
}

const styles = createStyles({
  sheet: { flexShrink: 1 },
  top: { flexDirection: 'row', paddingHorizontal: 8 },
  turned: { transform: [{ rotate: '180deg' }] },
  choice: { flexGrow: 1, justifyContent: 'center', gap: 32, paddingBottom: 44 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$22n', lineHeight: 36, textAlign: 'center' },
  carousel: { minHeight: 224, justifyContent: 'center' },
  button: { marginHorizontal: 20, marginTop: 8, marginBottom: 16 },
});
