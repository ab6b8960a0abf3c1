import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { type AlertButton, type AlertOptions, QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Spinner } from '#/ui/status/Spinner';
import { Specimen } from './Specimen';

const close: AlertButton['action'] = (hide) => hide();

const alerts: Record<string, () => AlertOptions> = {
  'title only': () => ({ title: t('successAlert') }),
  'title and body': () => ({ title: t('errorOccurred'), body: t('connectionIssue') }),
  'two buttons': () => ({
    title: t('errorOccurred'),
    body: t('connectionIssue'),
    showClose: true,
    buttons: [
      { label: t('OK'), action: close },
      { label: t('cancel'), action: close },
    ],
  }),
  'a list of choices': () => ({
    title: t('gender'),
    verticalButtons: true,
    buttons: [
      { label: t('female'), secondary: true, selected: true, action: close },
      { label: t('male'), secondary: true, action: close },
    ],
  }),
  'long text': () => ({ title: t('errorOccurred'), body: `${t('connectionIssue')}. `.repeat(12) }),
  'a spinner': () => ({ title: t('pleaseWait'), headerComponent: <Spinner /> }),
  'English in both languages': () => ({ title: 'Network error', body: 'Try again.', isAlwaysEnglish: true }),
};

export function QVAlertSection() {
  return (
    <View>
      {Object.entries(alerts).map(([name, options]) => (
        <Specimen key={name} name={name}>
          <QVButton secondary label={name} onPress={() => QVAlert.show(options())} />
        </Specimen>
      ))}
      <Specimen name="a failed reply">
        <QVButton
          secondary
          label="a failed reply"
          onPress={() => showAllResponseMessage({ code: 422, data: [{ message: t('requiredField') }] })}
        />
      </Specimen>
    </View>
  );
}
