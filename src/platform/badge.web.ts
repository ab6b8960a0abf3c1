/** A page has no icon to put a number on. */
export function setBadge(_count: number): void {}
