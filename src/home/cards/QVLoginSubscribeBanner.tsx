/*
 * Draws one card with two faces. `isLogged` picks the texts, the colours and the button together:
 * a guest's leads into the sign-in, a member's is the shared `SubscribeButton`.
 */
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { openAuthFlow } from '#/core/session/session';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { look } from '#/home/look';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { ORANGE_TINT, SubscribeButton, smallButton } from './subscribeOffer';

/** Asks a guest to register, and a member to subscribe. */
export function QVLoginSubscribeBanner({ isLogged }: { isLogged: boolean }) {
  // The press is recorded first and the sign-in opened after it, so it counts even if the guest
  // then gives up.
  const register = () => {
    trackEvent('Register Clicked', { type: 'homepage' });
    openAuthFlow();
  };
  return (
    <View style={[look.card, look.row, isLogged ? styles.subscribe : styles.register, look.inset]}>
      <View style={styles.words}>
        <Text accessibilityRole="header" style={look.name}>
          {t(isLogged ? 'homeSubscribeTitle' : 'homeLoginTitle')}
        </Text>
        <Text style={look.note}>{t(isLogged ? 'homeSubscribeDesc' : 'homeLoginDesc')}</Text>
      </View>
      {isLogged ? (
        <SubscribeButton />
      ) : (
        <QVButton
          removeShadow
          label={t('homeLoginCta')}
          onPress={register}
          containerStyle={smallButton.box}
          labelStyle={smallButton.label}
        />
      )}
    </View>
  );
}

/**
 * In `subscribe` the border has the colour of the background, so no outline is seen, while
 * `register` shows one. In `words`, `flexBasis` replaces the zero basis that `flex: 1` brings, so
 * the texts start from a width of 140 and grow or shrink from there.
 */
const styles = createStyles({
  subscribe: { justifyContent: 'space-between', borderColor: ORANGE_TINT, backgroundColor: ORANGE_TINT },
  register: {
    justifyContent: 'space-between',
    borderColor: '$borderColor',
    backgroundColor: '$tagBackground',
  },
  words: { flex: 1, flexBasis: 140, maxWidth: '100%', gap: 2 },
});
