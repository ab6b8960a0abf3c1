import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { DeliveryCity, DrugDeliveryAddress } from '#/core/records/store';
import type { Position } from '#/platform/positionAnswer';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import type { FoundAddress } from '#/store/shared/geocoding';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useFormDraft } from '#/ui/hooks/useDraft';
import {
  type Chosen,
  type Whereabouts,
  whereaboutsOfOpener,
  whereaboutsOfSaved,
  withChosen,
  withFound,
} from './addressDraft';

type Written = { texts: Partial<Record<string, string>>; place?: Whereabouts };

/** What has been written of an address. Where the phone is, and what the map knows of that, is not written by anybody. */
export function useAddressDraft(
  params: AddressFormParams,
  saved?: DrugDeliveryAddress,
  cities?: DeliveryCity[],
) {
  // Where the phone is, in its street, is no other address that was begun before.
  const subject = params.addressId ?? params.streetName;
  const { draft, change, drop, isBegun } = useFormDraft<Written>('address', subject, { texts: {} });
  const [wasBegun] = useState(isBegun);
  const [place, setPlace] = useState(
    () => draft.place ?? (saved ? whereaboutsOfSaved(saved, cities) : whereaboutsOfOpener(params)),
  );
  /** What the map has filled in. */
  const found = useRef<Written['texts']>({});
  /** What the person has said since they last moved the pin. What the phone and the map find gives way to it. */
  const entered = useRef(new Set<string>());

  const keepPlace = useEffectEvent(() => isBegun() && change({ place }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: kept at each change of it
  useEffect(() => void keepPlace(), [place]);

  return {
    place,
    takePlace: (found: FoundAddress) => setPlace((last) => withFound(last, found)),
    choosePlace(chosen: Chosen): void {
      entered.current.add('place');
      setPlace((last) => withChosen(last, chosen));
      change(({ texts }) => ({ place: withChosen(place, chosen), texts: { ...found.current, ...texts } }));
    },
    movePin(coords: Position, isByHand: boolean): void {
      if (isByHand) entered.current.clear();
      setPlace((last) => ({ ...last, coords, pinnedFor: isByHand ? null : last.pinnedFor }));
    },
    hasEntered: (name: 'place' | 'street' | 'building' | 'floor') => entered.current.has(name),
    wasBegun,
    drop,

    /** For the field of this name. */
    written: (name: string, start?: string | null) => ({
      defaultValue: draft.texts[name] ?? start ?? '',
      onChangeText(text: string): void {
        const isFound = text === found.current[name];
        if (text && !isFound) entered.current.add(name);
        else entered.current.delete(name);
        if (isFound && !isBegun()) return;
        change(({ texts }) => ({ place, texts: { ...found.current, ...texts, [name]: text } }));
      },
    }),

    fill(name: string, field: QVTextFieldHandle | null, text: string): void {
      found.current[name] = text;
      field?.onChangeText(text);
    },
  };
}
