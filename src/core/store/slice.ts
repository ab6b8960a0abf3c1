import {
  type ActionCreatorWithoutPayload,
  type ActionCreatorWithPayload,
  createAction,
  type UnknownAction,
} from '@reduxjs/toolkit';

type Reducers<State> = Record<string, (state: State, payload: never) => State>;

type PayloadOf<Reducer> = Reducer extends (state: never, payload: infer Payload) => unknown ? Payload : never;

type Actions<Name extends string, Table> = {
  [Key in keyof Table & string]: Table[Key] extends (state: never) => unknown
    ? ActionCreatorWithoutPayload<`${Name}/${Key}`>
    : ActionCreatorWithPayload<PayloadOf<Table[Key]>, `${Name}/${Key}`>;
};

/**
 * A named part of the state: each reducer takes the current value and a payload and returns the new value.
 * The toolkit's own slices freeze what they are given; this state holds view elements, navigation handles and
 * records that their owners still change, so its reducers are plain functions.
 *
 * An effect runs when its action is dispatched, just before the reducer of the same name.
 */
export function slice<Name extends string, State, const Table extends Reducers<State>>(
  name: Name,
  initial: State,
  reducers: Table,
  effects: { [Key in keyof Table]?: (payload: PayloadOf<Table[Key]>) => void } = {},
) {
  const byType = new Map(Object.entries(reducers).map(([key, reducer]) => [`${name}/${key}`, reducer]));
  return {
    reducer(state: State = initial, action: UnknownAction): State {
      const reducer = byType.get(action.type);
      return reducer ? reducer(state, action.payload as never) : state;
    },
    actions: Object.fromEntries(
      Object.keys(reducers).map((key) => [key, createAction(`${name}/${key}`)]),
    ) as Actions<Name, Table>,
    effects: Object.fromEntries(Object.entries(effects).map(([key, effect]) => [`${name}/${key}`, effect])),
  };
}
