import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { Input } from '#/ui/fields/Input';
import { type ActionSheetItem, type ActionSheetOptions, QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '../text/Text';
import { Specimen } from './Specimen';

const close: ActionSheetItem['action'] = (hide) => hide();
const answers = (): ActionSheetItem[] => [
  { label: t('OK'), action: close },
  { label: t('cancel'), secondary: true, action: close },
];
const card = (theme: ActionSheetOptions['theme']): ActionSheetOptions => ({
  theme,
  icon: 'ic_location',
  title: t('errorOccurred'),
  body: t('connectionIssue'),
  buttons: answers(),
});
const rows = (count: number): ActionSheetItem[] =>
  Array.from({ length: count }, (_, index) => ({ label: `${t('OK')} ${index + 1}`, action: close }));

const sheets: Record<string, () => ActionSheetOptions> = {
  'no content': () => ({}),
  rows: () => ({ title: t('gender'), buttons: rows(3), showCancel: true }),
  'more rows than the screen holds': () => ({ title: t('gender'), buttons: rows(30), showCancel: true }),
  'a view of its own': () => ({ customView: <Form /> }),
  'a view of its own, pinned': () => ({ customView: <Form />, disableScroll: true }),
  'closed from inside only': () => ({ customView: <Form />, innerClose: true }),
  'theme 2': () => ({
    ...card('theme2'),
    buttons: [{ label: t('OK'), icon: 'ic_location', action: close }, ...answers()],
  }),
  'theme 3': () => card('theme3'),
};

export function QVActionSheetSection() {
  return (
    <View>
      {Object.entries(sheets).map(([name, options]) => (
        <Specimen key={name} name={name}>
          <QVButton secondary label={name} onPress={() => QVActionSheet.show(options())} />
        </Specimen>
      ))}
    </View>
  );
}

function Form() {
  return (
    <View style={{ padding: 20, gap: 16 }}>
      <Text>{t('errorOccurred')}</Text>
      <Input
        placeholder={t('follow_up_question_label')}
        style={{
          height: 48,
          borderWidth: 1,
          borderColor: '#D1D1D3',
          borderRadius: 12,
          paddingHorizontal: 12,
        }}
      />
      <QVButton label={t('send')} onPress={() => QVActionSheet.hide()} />
    </View>
  );
}
