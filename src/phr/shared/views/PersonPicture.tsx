import { useState } from 'react';
import { Image } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { QVImage } from '#/ui/icons/QVImage';

type Props = {
  person: PhrPerson;
  size: number;
  /** The photo's address. */
  source?: string | null;
};

/** A person's photo in a circle. The server's drawn stand-ins are tinted by gender. */
export function PersonPicture({ person, size, source = person.imageLink }: Props) {
  const [missing, setMissing] = useState<string | null>();
  const circle = { width: size, height: size, borderRadius: size / 2 };
  if (!source || source === missing) {
    return <QVImage source="ic_user_circle" tintColor={themeValue('$gray4')} style={circle} />;
  }
  const isStandIn = (person.imageUrl || person.imageLink || source).includes('qvo-');
  return (
    <Image
      source={{ uri: serviceUrl(source) }}
      onError={() => setMissing(source)}
      tintColor={isStandIn ? (person.gender === 'male' ? '#7DCFFB' : '#F094BB') : undefined}
      style={[styles.picture, circle]}
    />
  );
}

const styles = createStyles({ picture: { backgroundColor: '$gray7' } });
