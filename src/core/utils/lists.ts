/** The whole numbers from the first to the last, as texts. */
export function generateStringArray(first: number, last: number): string[] {
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, place) => String(first + place));
}

export function shuffleArray<Item>(list: readonly Item[]): Item[] {
  const shuffled = [...list];
  for (let last = shuffled.length - 1; last > 0; last -= 1) {
    const other = Math.floor(Math.random() * (last + 1));
    [shuffled[last], shuffled[other]] = [shuffled[other] as Item, shuffled[last] as Item];
  }
  return shuffled;
}

/** The list without the item if it has it, else with the item at its end. */
export function toggled<Item>(list: readonly Item[], item: Item): Item[] {
  return list.includes(item) ? list.filter((one) => one !== item) : [...list, item];
}
