/** A browser has no lock that could be opened by setting its clock. */
export const steadyNow = (): number => Date.now();
