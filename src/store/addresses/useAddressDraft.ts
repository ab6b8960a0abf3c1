import { useRef, useState } from 'react';

import type { DeliveryCity, DrugDeliveryAddress } from '#/core/records/store';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { type Whereabouts, whereaboutsOfOpener, whereaboutsOfSaved } from './addressDraft';

/** What the form of an address holds: what was written there, and what the phone and the map say. */
export function useAddressDraft(
  params: AddressFormParams,
  saved?: DrugDeliveryAddress,
  cities?: DeliveryCity[],
) {
  const [place, setPlace] = useState(() =>
    saved ? whereaboutsOfSaved(saved, cities) : whereaboutsOfOpener(params),
  );
  const found = useRef<Partial<Record<string, string>>>({});
  const entered = useRef(new Set<string>());
  /** The order goes to where the phone is, or to where the person has moved the pin. */
  const isPinMeant = useRef(Boolean(params.coords));

  return {
    place,
    /** By what the map and the phone say. */
    setPlace,
    /** By the person's own word. Any other pin than their own would lead the parcel to the place before. */
    choosePlace(chosen: Pick<Partial<Whereabouts>, 'city' | 'area'>): void {
      const part = chosen.city || !isPinMeant.current ? { ...chosen, coords: undefined } : chosen;
      entered.current.add('place');
      setPlace((last) => ({ ...last, ...part }));
    },
    /** The person has said where it is, by its 'place' or its 'street'. What the phone and the map find gives way. */
    hasEntered: (name: 'place' | 'street') => entered.current.has(name),
    /** The person has moved the pin, and means what is there. */
    followPin(): void {
      entered.current.clear();
      isPinMeant.current = true;
    },

    /** For the field of this name. */
    written: (name: string, start?: string | null) => ({
      defaultValue: start ?? '',
      onChangeText(text: string): void {
        if (text && text !== found.current[name]) entered.current.add(name);
        else entered.current.delete(name);
      },
    }),

    fill(name: string, field: QVTextFieldHandle | null, text: string): void {
      found.current[name] = text;
      field?.onChangeText(text);
    },
  };
}
