import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';

const doctors = ['first', 'second', 'third'];

/** Three doctors, shoulder to shoulder. */
export function DoctorGroup() {
  return (
    <View testID="doctor_group_img" style={styles.group}>
      {doctors.map((doctor, place) => (
        <View key={doctor} style={[styles.disc, { start: place * 48 }, place === 1 && styles.front]}>
          <QVImage
            source="ic_blue_doctor"
            tintColor={place === 1 ? 'white' : themeValue('$primaryColor')}
            style={{ size: 36 }}
          />
        </View>
      ))}
    </View>
  );
}

const styles = createStyles({
  group: { width: 160, height: 64, marginBottom: 12 },
  disc: {
    position: 'absolute',
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    borderWidth: 3,
    borderColor: 'white',
    backgroundColor: '$componentBackground',
  },
  front: { zIndex: 1, backgroundColor: '$primaryColor' },
});
