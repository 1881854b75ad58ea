export * from './favourites'
