import { useState } from 'react';
import { Image, View } from 'react-native';
import type { PhrId } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { type PickedFile, useFileReader } from '#/ui/attachments/attachments';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';

type Props = {
  /** The photo that the server has. */
  imageLink?: string;
  /** The one that waits to be saved. */
  photo?: PickedFile;
  onPick: (photo: PickedFile) => void;
  /** Nothing for a new person. */
  phrId?: PhrId;
};

/** A person's photo, which a press replaces. */
export function PersonPhotoButton({ imageLink, photo, onPick, phrId }: Props) {
  const [shown, setShown] = useState<string>();
  // "male" is in the name of each of the server's drawn stand-ins, "female" too.
  const stored = imageLink?.includes('male') ? undefined : imageLink;
  const address = photo?.uri ?? (stored && serviceUrl(stored));

  const openFileReader = useFileReader(onPick, phrId);

  return (
    <Pressable
      isField
      testID="person_photo"
      accessibilityLabel={t('edit_profile_change_image')}
      onPress={() => openFileReader()}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <View style={styles.circle}>
        {shown !== address || !address ? (
          <QVImage source="ic_camera" tintColor={themeValue('$gray4')} style={styles.camera} />
        ) : null}
        {address ? (
          <Image
            source={{ uri: address }}
            resizeMode="cover"
            onLoad={() => setShown(address)}
            style={styles.picture}
          />
        ) : null}
      </View>
      {imageLink ? (
        <QVImage
          source="ic_changeProfileImage"
          tintColor={themeValue('$primaryColor')}
          style={styles.badge}
        />
      ) : null}
    </Pressable>
  );
}

const styles = createStyles({
  button: { alignSelf: 'center', marginBottom: 24 },
  pressed: { opacity: 0.7 },
  circle: {
    width: 100,
    height: 100,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 50,
    overflow: 'hidden',
    backgroundColor: '$gray7',
  },
  camera: { width: 32, height: 32 },
  picture: { position: 'absolute', width: 100, height: 100 },
  badge: { position: 'absolute', bottom: 0, end: 0, width: 30, height: 30 },
});
