import type { ReactNode } from 'react';
import { View } from 'react-native';

import { QVConsultationHeader } from '#/consultation/shared/QVConsultationHeader';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { Text } from '#/ui/text/Text';

/** The time that a sheet takes to leave, before the next thing opens. */
export const SHEET_GAP_MS = 250;

type Props = {
  title: string;
  description?: ReactNode;
  /** An icon's name, or a drawing. */
  picture?: IconName | React.JSX.Element;
  /** The title stands opposite the close icon, not in the middle. */
  hasTitleInHeader?: boolean;
  onClose?: () => void;
  children: ReactNode;
};

/** What the sheets around a follow-up have in common. */
export function FollowUpSheet(props: Props) {
  const { title, description, picture, hasTitleInHeader, onClose } = props;
  const asTitle = useChangeInPlace(title);
  const side = hasTitleInHeader ? undefined : styles.centred;
  return (
    <View style={styles.sheet}>
      <View style={[styles.heading, hasTitleInHeader ? styles.besideClose : styles.middle]}>
        {typeof picture === 'string' ? (
          <QVImage key={picture} source={picture} style={styles.icon} />
        ) : (
          picture
        )}
        <Text ref={asTitle} accessibilityRole="header" style={[styles.title, side]}>
          {title}
        </Text>
        {description ? <Text style={[styles.description, side]}>{description}</Text> : null}
      </View>
      {props.children}
      {onClose && (
        <IconButton
          icon="ic_close"
          label={t('close')}
          tintColor={themeValue('$gray3')}
          onPress={onClose}
          style={styles.close}
        />
      )}
    </View>
  );
}

/** What stands out within a sentence, with a blank on each side. */
export function Stressed({ children }: { children: string }) {
  return <Text style={styles.stressed}>{` ${children} `}</Text>;
}

/** With whom, about whom, when and how. */
export function Appointment({ consultation }: { consultation: Consultation }) {
  return (
    <View style={styles.frame}>
      <QVConsultationHeader consultation={consultation} showDocInfo isScheduled />
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 12, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 20 },
  heading: { gap: 4, marginBottom: 4 },
  besideClose: { paddingEnd: 44 },
  middle: { alignItems: 'center', paddingTop: 12, paddingHorizontal: 8 },
  icon: { width: 105, height: 105, marginBottom: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  description: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  centred: { textAlign: 'center' },
  close: { position: 'absolute', top: 0, end: 6 },
  stressed: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
  frame: { marginBottom: 4, padding: 12, borderWidth: 1, borderColor: '$gray6', borderRadius: 12 },
});
