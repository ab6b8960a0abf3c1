import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { Specimen } from './Specimen';

const states: Record<string, QVButtonProps> = {
  filled: {},
  secondary: { secondary: true },
  disabled: { disabled: true },
  'secondary, disabled': { secondary: true, disabled: true },
  'secondary, loading': { secondary: true, loading: true },
  'old style, no shadow': { oldStyle: true, removeShadow: true },
  'with an icon': { icon: 'ic_call', iconTintColor: 'white', iconStyle: { width: 20, height: 20 } },
};

export function QVButtonSection() {
  const [send, isSending] = useAction(() => new Promise((done) => setTimeout(done, 3000)));
  return (
    <View>
      {Object.entries(states).map(([name, props]) => (
        <Specimen key={name} name={name}>
          <QVButton label={t('continue')} {...props} />
        </Specimen>
      ))}
      <Specimen name="loads for three seconds when pressed">
        <QVButton label={t('send')} loading={isSending} onPress={send} />
      </Specimen>
    </View>
  );
}
