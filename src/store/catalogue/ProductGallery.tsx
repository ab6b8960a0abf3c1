/*
 * Shows a product's picture in a fixed frame with badges over it, and below it a strip of
 * thumbnails when there are any enabled ones. The only state is the file last pressed; the large
 * picture and the marked thumbnail both follow from it.
 */
import { useState } from 'react';
import { Image, ScrollView, View } from 'react-native';
import type { EcommerceProduct } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ProductBadges } from '#/store/products/ProductBadges';
import { checkItemData, productPicture } from '#/store/products/productRules';
import { Pressable } from '#/ui/buttons/Pressable';

/** A product's large picture, and the others to choose from. */
export function ProductGallery({ item }: { item: EcommerceProduct }) {
  // Undefined until a thumbnail is pressed, which is what the two fallbacks below rely on.
  const [chosen, setChosen] = useState<string>();
  const entries = item.media_gallery_entries ?? [];
  const shown = entries.filter(({ disabled }) => !disabled);
  // Before any press the first entry counts as the one on show: with files a and b, a is marked,
  // and after a press on b only b is.
  const marked = chosen ?? entries[0]?.file;
  // The opening picture comes from the product's `image` attribute, not from the gallery, so a
  // product without entries can still show one. Without a uri the frame stays empty but keeps its
  // height.
  const uri = chosen ? productPicture(chosen) : checkItemData(item.custom_attributes, 'image');

  return (
    <View>
      <View style={styles.frame}>
        {uri && <Image testID="product_picture" source={{ uri }} resizeMode="cover" style={styles.picture} />}
      </View>
      <ProductBadges item={item} style={styles.badges} />
      {shown.length > 0 && (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
          {shown.map(({ file }, place) => (
            <Pressable
              key={file}
              accessibilityRole="radio"
              accessibilityLabel={`${t('image')} ${place + 1}`}
              aria-checked={file === marked}
              onPress={() => setChosen(file)}
              style={[styles.thumbnail, file === marked && styles.marked]}
            >
              <Image source={{ uri: productPicture(file) }} resizeMode="cover" style={styles.picture} />
            </Pressable>
          ))}
        </ScrollView>
      )}
    </View>
  );
}

const styles = createStyles({
  frame: { height: 300, backgroundColor: '$gray7' },
  picture: { flex: 1 },
  badges: { top: 16, start: 16, justifyContent: 'flex-start', gap: 8 },
  strip: { gap: 12, paddingTop: 12, paddingHorizontal: 16 },
  thumbnail: {
    width: 100,
    height: 100,
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: 14,
  },
  marked: { borderColor: '$primaryColor' },
});
