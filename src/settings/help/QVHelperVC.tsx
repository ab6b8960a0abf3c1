import { ScrollView } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { HelpContentArabic, HelpContentEnglish } from './helpContent';
import { QVGuidePlayer } from './QVGuidePlayer';

/** The pages of the help centre. */
export function QVHelperVC({ navigation }: ScreenProps) {
  const { Help } = isRTL() ? HelpContentArabic : HelpContentEnglish;
  return (
    <ScrollView>
      <QVGuidePlayer />
      {Help.map(({ pageTitle, content }, place) => (
        <Pressable
          key={pageTitle}
          testID={`support_section_${place}`}
          accessibilityLabel={pageTitle}
          onPress={() => navigation.navigate('QVHelperDetailVC', { helpContent: content })}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <Text style={styles.title}>{pageTitle}</Text>
          <QVImage
            source={isRTL() ? 'arrow-left-primary' : 'arrow-right-primary'}
            tintColor={themeValue('$primaryColor')}
            style={{ size: 18 }}
          />
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = createStyles({
  row: {
    minHeight: 55,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
  pressed: { backgroundColor: '$gray8' },
  title: { flex: 1, color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
