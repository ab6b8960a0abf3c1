import { useState } from 'react';
import { Image, View } from 'react-native';
import { selectTab } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { openAuthFlow } from '#/core/session/session';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** The member's picture on a coloured header. It leads to the menu. */
export function LoggedUserComponent({ loggedUser: { imageLink } }: { loggedUser: Member }) {
  const [broken, setBroken] = useState<string>();
  return (
    <Pressable
      testID="header_profile"
      accessibilityLabel={t('moreTab')}
      onPress={() => selectTab('QVMenuTab')}
      style={({ pressed }) => [styles.target, pressed && styles.pressed]}
    >
      <View style={[styles.outline, styles.circle]}>
        {imageLink && imageLink !== broken ? (
          <Image
            testID="profileImage"
            source={{ uri: serviceUrl(imageLink) }}
            onError={() => setBroken(imageLink)}
            style={styles.picture}
          />
        ) : (
          <QVImage source="ic_profile_skin" tintColor="white" style={styles.figure} />
        )}
      </View>
    </Pressable>
  );
}

/** What a guest has in its place. */
export function LoginComponent() {
  return (
    <Pressable
      testID="header_login"
      onPress={() => openAuthFlow()}
      style={({ pressed }) => [styles.target, pressed && styles.pressed]}
    >
      <View style={[styles.outline, styles.pill]}>
        <Text style={styles.label}>{t('SignIn')}</Text>
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  target: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  outline: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: 'white',
    borderRadius: 16,
  },
  circle: { width: 30, height: 30 },
  picture: { width: 26, height: 26, borderRadius: 13 },
  figure: { width: 16, height: 16 },
  pill: { minHeight: 32, paddingHorizontal: 14 },
  label: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$11n' },
});
