export * from './verificationApi'
