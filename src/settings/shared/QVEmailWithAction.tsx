/*
 * Offers a newsletter in two forms of one component: a card that only opens a sheet, and the box
 * in that sheet, where the address is typed. A valid address goes to setEmail; on success the
 * sheet closes and a marker is written to the phone's storage. Whether cards show is a shared
 * value read from that marker, so mounted cards on other screens go at the same moment. Errors
 * stay in the box's own state, and the marker is then left unwritten.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { keyValue } from '#/platform/storage/keyValue';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { EMAIL } from '#/ui/fields/emailRule';
import { Input } from '#/ui/fields/Input';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { setEmail } from './setEmail';

/**
 * Only its presence counts; the text stored under it is not compared.
 */
const MARKER = 'addEmail';

/** One value for the boxes of all tabs, which leave together. */
const isOffered = tinyStore(false);

/**
 * Turns the marker around: null from the storage gives true and offers the newsletter, 'added'
 * gives false.
 */
async function readMarker(): Promise<void> {
  isOffered.set(!(await keyValue.get(MARKER)));
}

type Props = {
  /** A card on a screen. It opens the box in a sheet, where one can type. */
  onlyView?: boolean;
};

/** Offers the newsletter, until an address was put on its list from this phone. */
export function QVEmailWithAction({ onlyView = false }: Props) {
  // False until the storage has first been read, so a card draws nothing at the start and does not
  // flash up for somebody who has subscribed.
  const isShown = useTinyStore(isOffered);
  const closeSheet = useCloseSheet();
  const [text, setText] = useState('');
  const [error, setError] = useState<'emailValidationError' | 'errorOccurred'>();
  useEffect(() => void readMarker(), []);

  const [join, isJoining] = useAction(async () => {
    // Keyboards put a blank after an address that they complete.
    const email = text.trim();
    if (!new RegExp(`^${EMAIL}$`).test(email)) return setError('emailValidationError');
    setError(undefined);
    // A false covers a refusal, a lost connection and a timeout alike. Returning here keeps the
    // marker away, so the box stays and can be tried again.
    if (!(await setEmail(email))) return setError('errorOccurred');
    closeSheet();
    await keyValue.set(MARKER, 'added');
    // Has to follow the write. Storing the marker redraws nothing by itself; reading it again sets
    // the shared value, and the cards leave.
    await readMarker();
  });

  // The sheet gets a second instance without onlyView, so its text and error are separate from the
  // card's.
  const openSheet = () => QVActionSheet.show({ customView: <QVEmailWithAction /> });

  // Holds for the card alone: the box in a sheet is drawn whatever the shared value is.
  if (onlyView && !isShown) return null;
  return (
    <View style={[styles.box, onlyView && styles.card]}>
      <View style={styles.heading}>
        <View style={styles.tile}>
          <QVImage source="ic_email_new" tintColor={themeValue('$primaryColor')} style={{ size: 24 }} />
        </View>
        <View style={styles.words}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('newsLetterSubTitle2')}
          </Text>
          <Text style={styles.text}>{t('newsLetterSubTitile')}</Text>
        </View>
      </View>
      <View style={styles.row}>
        {onlyView ? (
          <Pressable
            testID="openNewsLetter"
            accessibilityLabel={`${t('email')}, ${t('newsLetterSubTitle2')}`}
            onPress={openSheet}
            style={styles.field}
          >
            <Text style={styles.hint}>{t('email')}</Text>
          </Pressable>
        ) : (
          <View style={[styles.field, styles.activeField]}>
            <Input
              testID="subscribeNewsLetter"
              autoFocus
              placeholder={t('email')}
              keyboardType="email-address"
              autoComplete="email"
              autoCapitalize="none"
              spellCheck={false}
              value={text}
              onChangeText={setText}
              onSubmitEditing={join}
              // Not through the theme's sheet, which would mirror the side in a browser.
              style={{ textAlign: 'left' }}
            />
          </View>
        )}
        <QVButton
          removeShadow
          label={t('subscribeNowNewsLetterCTA')}
          loading={isJoining}
          onPress={onlyView ? openSheet : join}
          containerStyle={styles.join}
          labelStyle={styles.joinLabel}
        />
      </View>
      {error && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {t(error)}
        </AnnouncedText>
      )}
    </View>
  );
}

const styles = createStyles({
  box: { gap: 12, padding: 16 },
  card: cardFrame,
  heading: { flexDirection: 'row', gap: 12 },
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$componentBackground',
  },
  words: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray3', fontSize: '$11n', lineHeight: 21 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  field: {
    flex: 3,
    minWidth: 150,
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$gray5',
  },
  activeField: { borderColor: '$primaryColor' },
  hint: { color: '$gray3', fontSize: '$12n', textAlign: '$forceLeftAlign' },
  join: { flexGrow: 1, minHeight: 48, paddingHorizontal: 12 },
  joinLabel: { fontSize: '$12n' },
  error: { color: '$red4', fontSize: '$11n', lineHeight: 21 },
});
