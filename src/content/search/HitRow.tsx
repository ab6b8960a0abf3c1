/*
 * Turns one search hit into a pressable card. The hit first passes the drawing check, then goes to
 * one of two choosers, depending on whether the list mixes types. Both choosers take texts and
 * picture from `hitContent` and pass them to a layout, adding labelled facts where the type has
 * them.
 */
import type { ReactNode } from 'react';
import type { SearchHit } from '#/core/records/search';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import {
  BaseANComponent,
  BaseGeneral,
  BaseQTComponent,
  BaseVDComponent,
  type Fact,
  SearchDoctor,
  SearchGDoctor,
} from './hitLayouts';
import { hitContent, hitType, isDrawn } from './hits';

/** In the list of all types, each card also names its own. */
export function HitRow({ hit, isAll, onPress }: { hit: SearchHit; isAll: boolean; onPress: () => void }) {
  // The list still holds such a hit as an item; it merely takes up no card.
  if (!isDrawn(hit)) return null;
  return (
    <Pressable
      testID={`hit_${hit._index}_${hit.objectID}`}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      {isAll ? amongAllTypes(hit) : amongOwnType(hit)}
    </Pressable>
  );
}

function amongAllTypes(hit: SearchHit): ReactNode {
  const type = hitType(hit);
  // The label's key is built from the type, so 'drug' reads 'drugSearch' and a new type needs a
  // text of that form.
  const content = { ...hitContent(hit, true), typeLabel: t(`${type}Search`) };
  if (type === 'location') return <SearchGDoctor {...content} facts={placeOf(hit)} />;
  return <BaseGeneral {...content} isVideo={type === 'video'} />;
}

function amongOwnType(hit: SearchHit): ReactNode {
  const content = hitContent(hit, false);
  switch (hitType(hit)) {
    case 'article':
    case 'news':
      return <BaseANComponent {...content} />;
    case 'location':
      return <SearchDoctor {...content} facts={placeOf(hit)} />;
    case 'drug': {
      // A missing name may stay in the pair, as the layout leaves out facts without a value.
      const facts: Fact[] = [
        [t('scientificNameSearch'), hit.drug?.name_ar],
        [t('manufacturerNameSearch'), hit.manufacturingCompany?.name_ar],
      ];
      return <BaseVDComponent {...content} facts={facts} />;
    }
    case 'video': {
      const facts: Fact[] = [
        [t('authorSearch'), hit.location?.name_ar],
        [t('categorySearch'), hit.subCategory?.name_ar],
      ];
      return <BaseVDComponent {...content} facts={facts} isVideo />;
    }
    // Labs, terms and questions end here, with a title and body but no picture.
    default:
      return <BaseQTComponent {...content} />;
  }
}

/**
 * Both location layouts use these pairs, so a hit without a city still shows its country.
 */
function placeOf({ country, city }: SearchHit): Fact[] {
  return [
    [`${t('countrySearch')} :`, country?.name_ar],
    [`${t('citySearch')} :`, city?.name_ar],
  ];
}

const styles = createStyles({
  card: { marginTop: 10, marginHorizontal: 16, padding: 14, borderRadius: 16, backgroundColor: 'white' },
  pressed: { backgroundColor: '$gray8' },
});
