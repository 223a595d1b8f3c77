/** How many tiles stand side by side in a window so many px wide. */
export const columnsFor = (width: number) => (width >= 820 ? 6 : width >= 600 ? 5 : 4)
