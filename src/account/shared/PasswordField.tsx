import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVTextField, type QVTextFieldProps } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = QVTextFieldProps & {
  /** One that the user thinks up now, so the phone offers a strong one in place of those it knows. */
  isNew?: boolean;
};

/** A password, hidden until one asks to see it. */
export function PasswordField({ isNew = false, placeholder = t('password'), onChangeText, ...props }: Props) {
  const [isHidden, setIsHidden] = useState(true);
  const [isEmpty, setIsEmpty] = useState(true);

  return (
    <View>
      <Text accessible={false} style={QVTextField.style.placeholder}>
        {placeholder}
      </Text>
      <View>
        <QVTextField
          mandatory
          regex={[{ regex: '(?=.{6,})', msg: t('passwordValidationError') }]}
          onBlurValidate={false}
          autoComplete={isNew ? 'new-password' : 'current-password'}
          textContentType={isNew ? 'newPassword' : 'password'}
          // For the one that an iPhone proposes, which the server would refuse with 20 characters.
          passwordRules="minlength: 6; maxlength: 16;"
          // A password that is shown while one types it gets no capital at its start.
          autoCapitalize="none"
          {...props}
          placeholder={placeholder}
          removePlaceHolder
          secureTextEntry={isHidden}
          onChangeText={(text, field) => {
            setIsEmpty(text === '');
            onChangeText?.(text, field);
          }}
          // Keeps the place of the eye free, whatever the direction of the text.
          rightIcon="none"
        />
        {!isEmpty && (
          <Pressable
            testID="showPassword"
            accessibilityRole="switch"
            accessibilityLabel={`${t('show')} ${placeholder}`}
            aria-checked={!isHidden}
            onPress={() => {
              Keyboard.dismiss();
              setIsHidden(!isHidden);
            }}
            style={({ pressed }) => [styles.eye, pressed && styles.pressed]}
          >
            <QVImage
              source={isHidden ? 'ic_eye_show_password' : 'ic_eye_open'}
              tintColor={themeValue('$gray3')}
              style={styles.icon}
            />
          </Pressable>
        )}
      </View>
    </View>
  );
}

const styles = createStyles({
  eye: {
    position: 'absolute',
    top: 4,
    end: 4,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
  icon: { width: 22, height: 22 },
});
