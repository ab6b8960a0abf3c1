import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Section, Separator } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { heldAt } from '#/consultation/shared/consultationRecord';
import type { Consultation } from '#/core/records/consultations';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';
import { QVDoctorInfoHeader } from './QVDoctorInfoHeader';

type Props = {
  title: string;
  /** Its doctor, if it had one, heads the box. */
  consultation?: Consultation;
  /** Leaves out the doctor's specialty. */
  newDesign?: boolean;
  children: ReactNode;
};

export function BannerFrame({ title, consultation, newDesign, children }: Props) {
  return (
    <View style={styles.frame}>
      <Text accessibilityRole="header" style={recordStyles.heading}>
        {title}
      </Text>
      <Section>
        {consultation?.location && (
          <>
            <QVDoctorInfoHeader
              locationData={consultation.location}
              consultationDate={heldAt(consultation)}
              newDesign={newDesign}
            />
            <Separator />
          </>
        )}
        {children}
      </Section>
    </View>
  );
}

const styles = createStyles({ frame: { gap: 10 } });
