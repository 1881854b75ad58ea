/** Amber, dark enough for white words on it. */
export const OPEN_HOUSE_FILL = '#B45309'
