import { isPregnancyApp } from '#/core/settings/edition';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { changeLanguage } from '#/settings/shared/changeLanguage';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';

type Props = {
  /** The name of the screen in the analytics. */
  source: string;
  /** The restart is on its way. */
  onChange: () => void;
};

/** Offers the other language by its own name. The pregnancy edition has only one. */
export function LanguageSwitch({ source, onChange }: Props) {
  if (isPregnancyApp()) return null;
  const label = isRTL() ? 'English' : 'عربي';
  const press = () => {
    changeLanguage(source);
    onChange();
  };
  return (
    <Pressable
      testID="languageSwitch"
      accessibilityLabel={label}
      onPress={press}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  button: { minWidth: 44, minHeight: 44, justifyContent: 'center', paddingHorizontal: 15 },
  pressed: { opacity: 0.6 },
  label: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$14n' },
});
