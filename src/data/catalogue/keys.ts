export const catalogueKey = ['catalogue']
export const ownListingsKey = ['ownListings']
