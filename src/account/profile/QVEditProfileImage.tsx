/*
 * Shows the member's picture and opens a chooser to replace or remove it. Both paths start the
 * parent's loader, call the service, read the member again on success or show the response on
 * failure, and then end the loader. The picture itself comes from the store and no copy is held
 * here.
 */
import { useEffect, useEffectEvent } from 'react';
import { Image, View } from 'react-native';
import { removeAccountImage, uploadProfileImage } from '#/core/endpoints';
import { hasAnswered } from '#/core/service/responses';
import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { useFileReader } from '#/ui/attachments/attachments';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Props = {
  /**
   * Comes before each request and is matched by one onLoaderEnd. The parent keeps its loader up
   * between the two.
   */
  onLoaderStart: () => void;
  /** Called however the change went. */
  onLoaderEnd: () => void;
  /** Opens the chooser at once. */
  autoOpen?: boolean;
};

/** The member's picture, which a press changes or removes. */
export function QVEditProfileImage({ onLoaderStart, onLoaderEnd, autoOpen = false }: Props) {
  // Without a link the placeholder icon is drawn.
  const imageLink = useAppSelector((state) => state.loggedUser?.imageLink);

  // An extra action of the chooser has to hide the sheet itself, and does so before the loader
  // appears.
  const remove = async () => {
    QVActionSheet.hide();
    onLoaderStart();
    // Removal is offered even to members without a picture. A refusal is therefore taken as the
    // wanted result, and only a request that got no answer shows a message.
    const response = await removeAccountImage({});
    // A refusal says that there was none.
    if (hasAnswered(response)) await readMember();
    else showAllResponseMessage(response);
    onLoaderEnd();
  };

  const openFileReader = useFileReader(async (file) => {
    onLoaderStart();
    const response = await uploadProfileImage(file);
    // Stricter than the removal: a refused upload means that the new picture was not taken, so
    // anything but 200 is shown to the member.
    if (response.code === 200) await readMember();
    else showAllResponseMessage(response);
    onLoaderEnd();
  });

  const choose = () => {
    const red = themeValue('$red4');
    openFileReader({
      fullLines: true,
      extraActions: [
        {
          label: t('profile_remove_image_btn'),
          icon: 'ic_delete_reskin',
          iconTint: red,
          labelStyle: { color: red },
          action: remove,
        },
      ],
    });
  };

  // As an effect event it can use the current autoOpen and choose without being a dependency of
  // the effect below.
  const open = useEffectEvent(() => {
    if (autoOpen) choose();
  });
  // Runs once on mounting, so setting autoOpen later does not open the chooser.
  useEffect(() => open(), []);

  return (
    <Pressable
      testID="profile_image"
      accessibilityLabel={t('update_image_user')}
      onPress={choose}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <View style={styles.circle}>
        {imageLink ? (
          <Image source={{ uri: serviceUrl(imageLink) }} resizeMode="cover" style={styles.picture} />
        ) : (
          <QVImage source="ic_user_new" tintColor={themeValue('$gray4')} style={styles.nobody} />
        )}
      </View>
      <View style={styles.badge}>
        <QVImage source="ic_camera" tintColor="white" style={styles.camera} />
      </View>
    </Pressable>
  );
}

/**
 * The circle clips the square picture to a radius of half its 80 points. The badge hangs 8 points
 * below the button's edge, so it has to sit beside the circle, not inside it, or it would be
 * clipped too.
 */
const styles = createStyles({
  button: { alignSelf: 'center', marginBottom: 24 },
  pressed: { opacity: 0.7 },
  circle: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 40,
    overflow: 'hidden',
    backgroundColor: '$gray7',
  },
  picture: { width: 80, height: 80 },
  nobody: { width: 36, height: 36 },
  badge: {
    position: 'absolute',
    bottom: -8,
    alignSelf: 'center',
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 2,
    borderColor: 'white',
    backgroundColor: '$primaryColor',
  },
  camera: { width: 14, height: 14 },
});
