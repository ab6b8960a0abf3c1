import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVTextField } from '#/ui/fields/QVTextField';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { look } from '../look';

/** The mark takes no digit's place, or 102.5 kg would have to be rounded. */
const LONGEST = 5;

type Props = {
  testID: string;
  label: string;
  hasCaption?: boolean;
  unit?: string | null;
  problem?: string;
  text: string;
  onChange: (text: string) => void;
};

/** One number in large digits, with its unit and what is wrong with it. */
export function ValueField(props: Props) {
  const { testID, label, hasCaption, unit, problem, text, onChange } = props;
  return (
    <View style={look.fill}>
      <QVTextField
        isCdm
        testID={testID}
        upperPlaceHolder={label}
        upperPlaceHolderStyle={styles.caption}
        removePlaceHolder={!hasCaption}
        keyboardType="numeric"
        maxLength={LONGEST}
        textStyle={styles.digits}
        value={text}
        onChangeText={onChange}
        style={styles.field}
      />
      {unit ? <Text style={[look.note, look.centred]}>{t(unit)}</Text> : null}
      <Problem text={problem} />
    </View>
  );
}

export function Problem({ text }: { text?: string }) {
  return text ? (
    <AnnouncedText accessibilityRole="alert" style={styles.error}>
      {text}
    </AnnouncedText>
  ) : null;
}

const styles = createStyles({
  field: { marginBottom: 0 },
  caption: { fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  digits: { minHeight: 72, color: '$gray1', fontFamily: '$fontBoldNew', fontSize: 36, textAlign: 'center' },
  error: { color: '$red4', fontSize: '$11n', lineHeight: 22, textAlign: 'center' },
});
