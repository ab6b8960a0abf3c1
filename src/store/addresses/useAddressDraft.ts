import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { DeliveryCity, DrugDeliveryAddress } from '#/core/records/store';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { type Whereabouts, whereaboutsOfOpener, whereaboutsOfSaved } from './addressDraft';

type Written = { texts: Partial<Record<string, string>>; place?: Whereabouts };

/** What has been written of an address. Where the phone is, and what the map knows of that, is not written by anybody. */
export function useAddressDraft(
  params: AddressFormParams,
  saved?: DrugDeliveryAddress,
  cities?: DeliveryCity[],
) {
  const { draft, change, drop, isBegun } = useFormDraft<Written>('address', params.addressId, { texts: {} });
  const [wasBegun] = useState(isBegun);
  const [place, setPlace] = useState(
    () => draft.place ?? (saved ? whereaboutsOfSaved(saved, cities) : whereaboutsOfOpener(params)),
  );
  const found = useRef<Written['texts']>({});
  const entered = useRef(new Set<string>());
  /** The order goes to where the phone is, or to where the person has moved the pin. */
  const isPinMeant = useRef(Boolean(params.coords));

  const keepPlace = useEffectEvent(() => isBegun() && change({ place }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs at each change of the place
  useEffect(() => void keepPlace(), [place]);

  return {
    place,
    /** By what the map and the phone say. */
    setPlace,
    /** By the person's own word. Any other pin than their own would lead the parcel to the place before. */
    choosePlace(chosen: Pick<Partial<Whereabouts>, 'city' | 'area'>): void {
      const part = chosen.city || !isPinMeant.current ? { ...chosen, coords: undefined } : chosen;
      entered.current.add('place');
      setPlace((last) => ({ ...last, ...part }));
      change(({ texts }) => ({ place: { ...place, ...part }, texts: { ...found.current, ...texts } }));
    },
    /** The person has said where it is, by its 'place' or its 'street'. What the phone and the map find gives way. */
    hasEntered: (name: 'place' | 'street') => entered.current.has(name),
    /** The person has moved the pin, and means what is there. */
    followPin(): void {
      entered.current.clear();
      isPinMeant.current = true;
    },
    wasBegun,
    drop,

    /** For the field of this name. */
    written: (name: string, start?: string | null) => ({
      defaultValue: draft.texts[name] ?? start ?? '',
      onChangeText(text: string): void {
        if (text && text !== found.current[name]) entered.current.add(name);
        else entered.current.delete(name);
        if (text === found.current[name] && !isBegun()) return;
        change(({ texts }) => ({ place, texts: { ...found.current, ...texts, [name]: text } }));
      },
    }),

    fill(name: string, field: QVTextFieldHandle | null, text: string): void {
      found.current[name] = text;
      field?.onChangeText(text);
    },
  };
}
