/** The number of the page, counted from 1, that holds the row at an offset. */
export const pageAt = (offset: number, pageSize: number): number => Math.floor(offset / pageSize) + 1;
