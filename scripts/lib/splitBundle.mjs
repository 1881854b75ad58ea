import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/**
 * Splits the start file of a web build in two, which browsers load in parallel. The lines that start the app go into a
 * third file: browsers parse their file again for each stack trace, for example in developer tools.
 */
export function divideStartFile(folder) {
  const page = join(folder, 'index.html')
  const html = readFileSync(page, 'utf8')
  const [tag, path] = /<script src="([^"]+)" defer><\/script>/.exec(html)
  const code = readFileSync(join(folder, path), 'utf8')
  const start = code.indexOf('\n__r(')
  const middle = code.indexOf('\n__d(', start / 2)

  const tags = [code.slice(0, middle), code.slice(middle, start), code.slice(start)].map((part, index) => {
    const name = path.replace('.js', `-${index + 1}.js`)
    writeFileSync(join(folder, name), part)
    return tag.replace(path, name)
  })
  rmSync(join(folder, path))
  writeFileSync(page, html.replace(tag, tags.join('\n')))
}
