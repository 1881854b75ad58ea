export * from './advancedSearch'
export * from './filters'
export * from './propertyTypes'
