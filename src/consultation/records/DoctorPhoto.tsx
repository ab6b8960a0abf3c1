import { useState } from 'react';
import { Image, View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/http';
import { QVImage } from '#/ui/QVImage';

/** A doctor's photo in a circle, or a drawn doctor when there is none to show. */
export function DoctorPhoto({ source, size }: { source?: string | null; size: number }) {
  const [missing, setMissing] = useState<string>();
  const circle = [styles.circle, { width: size, height: size, borderRadius: size / 2 }];
  if (source && source !== missing) {
    return <Image source={{ uri: serviceUrl(source) }} onError={() => setMissing(source)} style={circle} />;
  }
  return (
    <View style={circle}>
      <QVImage source="ic_blue_doctor" tintColor={themeValue('$gray3')} style={{ size: size * 0.7 }} />
    </View>
  );
}

const styles = createStyles({
  circle: { alignItems: 'center', justifyContent: 'center', backgroundColor: '$gray7' },
});
