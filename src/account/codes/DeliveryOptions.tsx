/*
 * Draws a card for each way of sending a code and hands the pressed one to onChoose. What is
 * offered comes from useOfferedWays, and until that has an answer a spinner stands in for the
 * cards. The component keeps no choice of its own and sends nothing: the parent decides what a
 * press leads to. The phone number is only used in masked form, in the text and in the spoken
 * label.
 */
import { ActivityIndicator, View } from 'react-native';
import type { DeliveryWay } from '#/core/records/signIn';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { useOfferedWays } from './deliveryWays';
import { maskPhoneNumber } from './phones';

/**
 * The order here is the order of the cards, since the filter below only drops entries. Each id is
 * also the key of its row, the end of its testID and the value given to onChoose.
 */
const options: { id: DeliveryWay; label: TextKey; description: TextKey; icon: IconName }[] = [
  { id: 'sms', label: 'resendViaSMS', description: 'resendDescSMS', icon: 'ic_chat_new_1' },
  { id: 'whatsapp', label: 'resendViaWhatsApp', description: 'resendDescWAP', icon: 'ic_whatsapp_2' },
  { id: 'call', label: 'resendViaCall', description: 'resendDescCall', icon: 'ic_call_new_b' },
];

type Props = { phone?: string; onChoose: (way: DeliveryWay) => void };

/** The ways in which the user's country lets a code be sent, each as a card to press. */
export function DeliveryOptions({ phone, onChoose }: Props) {
  // A falsy result means that the ways are not known yet.
  const ways = useOfferedWays();
  if (!ways) {
    // The spinner takes at least 120 in height, so the place of the cards doesn't collapse while
    // waiting.
    return (
      <ActivityIndicator
        aria-label={t('pleaseWait')}
        size="large"
        color={themeValue('$primaryColor')}
        style={styles.spinner}
      />
    );
  }
  // SMS passes the filter whatever the answer says, so the list is never empty. With whatsapp true
  // and call false, for example, the cards are SMS and WhatsApp.
  return (
    <View style={styles.list}>
      {options
        .filter(({ id }) => id === 'sms' || ways[id])
        .map(({ id, label, description, icon }) => (
          <Pressable
            key={id}
            testID={`delivery_${id}`}
            accessibilityLabel={`${t(label)}. ${t(description)} ${maskPhoneNumber(phone)}`}
            onPress={() => onChoose(id)}
            style={({ pressed }) => [styles.card, pressed && styles.pressed]}
          >
            <View style={styles.badge}>
              <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
            </View>
            <View style={styles.texts}>
              <Text style={styles.label}>{t(label)}</Text>
              <Text style={styles.description}>{`${t(description)} ${maskPhoneNumber(phone)}`}</Text>
            </View>
          </Pressable>
        ))}
    </View>
  );
}

/**
 * The badge is a circle because its radius of 22 is half of its 44 sides.
 */
const styles = createStyles({
  spinner: { minHeight: 120 },
  list: { gap: 12 },
  card: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
    backgroundColor: 'white',
  },
  pressed: { borderColor: '$primaryColor', backgroundColor: '$componentBackground' },
  badge: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: '$componentBackground',
  },
  icon: { width: 22, height: 22 },
  texts: { flex: 1 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  description: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
