import { useWindowDimensions } from 'react-native';
import { fullImageLink } from '#/core/links/addresses';
import { createStyles } from '#/core/theme/styles';
import { QVNetworkImage } from './QVNetworkImage';

type Props = {
  address?: string | null;
  /** What the address of the general picture holds, which stands in for a record's own and is drawn small. */
  generalMark?: string;
};

export function PagePicture({ address, generalMark }: Props) {
  const { width, height } = useWindowDimensions();
  if (!address) return null;
  const isGeneral = generalMark !== undefined && address.includes(generalMark);
  return (
    <QVNetworkImage
      testID="page_picture"
      source={{ uri: fullImageLink(address) }}
      style={[styles.picture, isGeneral ? styles.small : { width: width * 0.7, height: (height * 4) / 19 }]}
    />
  );
}

const styles = createStyles({
  picture: { marginBottom: 16, borderRadius: 16 },
  small: { width: 110, height: 110 },
});
