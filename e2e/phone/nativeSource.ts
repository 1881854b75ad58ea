/*
 * Finds out what native code offers by searching its source text. Each call of `readNativeSource`
 * reads the platform's sources of all installed packages into two long strings, one for packages
 * with an Expo module and one for the rest, and the returned functions match names against them.
 * Nothing is parsed, so a name counts wherever the pattern fits.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

export type Platform = 'android' | 'ios'

const packages = join(__dirname, '../../node_modules')
const folders = { android: ['android'], ios: ['ios', 'apple'] }
const sourceFiles = { android: /\.(kt|java)$/, ios: /\.(swift|mm?)$/ }

const packageNames = readdirSync(packages).flatMap(name =>
  name.startsWith('@') ? readdirSync(join(packages, name)).map(inner => join(name, inner)) : [name],
)

function readFolder(folder: string, files: RegExp): string {
  // Many packages have no native folder for the platform; they add nothing.
  if (!existsSync(folder)) return ''
  return readdirSync(folder, { withFileTypes: true })
    .map(entry => {
      const path = join(folder, entry.name)
      if (entry.isDirectory()) return readFolder(path, files)
      return files.test(entry.name) ? readFileSync(path, 'utf8') : ''
    })
    .join('\n')
}

/**
 * Tells which native modules and functions the installed packages have for this system, according to their source code.
 */
export function readNativeSource(platform: Platform) {
  const read = (names: string[]) =>
    names
      .flatMap(name => folders[platform].map(folder => join(packages, name, folder)))
      .map(folder => readFolder(folder, sourceFiles[platform]))
      .join('\n')
  const isExpo = (name: string) => existsSync(join(packages, name, 'expo-module.config.json'))
  const expo = read(packageNames.filter(isExpo))
  // React Native generates its own native modules from these files.
  const own = readFolder(join(packages, 'react-native/src/private'), /^Native.*\.js$/)
  const others = own + read(packageNames.filter(name => !isExpo(name)))
  return {
    // Finds `Name("Foo")`, and also `Name(NAME)` if there is a `val NAME = "Foo"`.
    hasExpoModule: (name: string) => {
      // Some modules have their name in a constant.
      const constants = [...expo.matchAll(new RegExp(`val (\\w+) = "${name}"`, 'g'))].map(([, constant]) => constant)
      return [`"${name}"`, ...constants].some(written => expo.includes(`Name(${written})`))
    },
    // Also true for asynchronous functions, as the pattern may begin within `AsyncFunction`.
    // Callers that need the difference must ask `isAsync` first.
    isFunction: (name: string) => new RegExp(`Function(<.*>)?\\("${name}"`).test(expo),
    isAsync: (name: string) => new RegExp(`AsyncFunction(<.*>)?\\("${name}"`).test(expo),
    hasModule: (name: string) =>
      new RegExp(`(['"]|class |@implementation |RCT_EXPORT_MODULE\\()${name}\\b`).test(others),
  }
}

export type NativeSource = ReturnType<typeof readNativeSource>
