import { useWindowDimensions, View } from 'react-native';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

type Props = {
  /** The name of the picture. */
  source?: IconName;
  title?: string;
  /** Shown together with an action. */
  subTitle?: string;
  smallStyle?: boolean;
  action1Label?: string;
  onPressAction1?: () => void;
  /** For members only. */
  action2Label?: string;
  onPressAction2?: () => void;
};

/** What a list shows when it has nothing to show. */
export function QVNoResult(props: Props) {
  const {
    source = 'no-results-artwork',
    title,
    subTitle,
    smallStyle,
    onPressAction1,
    onPressAction2,
  } = props;
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const screen = useWindowDimensions();
  const size = smallStyle
    ? { width: 120, height: 120 }
    : { width: (screen.width * 19) / 60, height: (screen.height * 61) / 320 };

  return (
    <View style={styles.column}>
      <QVImage source={source} style={size} />
      {title ? (
        <AnnouncedText accessibilityRole="header" style={[styles.title, smallStyle && styles.smallTitle]}>
          {title}
        </AnnouncedText>
      ) : null}
      {subTitle && (onPressAction1 || onPressAction2) ? (
        <Text style={styles.subTitle}>{subTitle}</Text>
      ) : null}
      <View style={styles.actions}>
        {onPressAction1 && (
          <QVButton
            secondary={onPressAction2 !== undefined}
            label={props.action1Label}
            onPress={onPressAction1}
            removeShadow
            containerStyle={styles.action}
          />
        )}
        {onPressAction2 && isMember && (
          <QVButton
            label={props.action2Label}
            onPress={onPressAction2}
            removeShadow
            containerStyle={styles.action}
          />
        )}
      </View>
    </View>
  );
}

const styles = createStyles({
  column: { alignItems: 'center', padding: 16 },
  title: {
    marginTop: 8,
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  smallTitle: { fontSize: '$14n', lineHeight: 26 },
  subTitle: { marginTop: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  actions: { alignSelf: 'stretch', flexDirection: 'row', gap: 12, marginTop: 24 },
  action: { flex: 1 },
});
