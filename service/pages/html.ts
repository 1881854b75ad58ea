import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`)

/** Plain text as paragraphs. */
export const toHtml = (text: string) =>
  text
    .split('\n\n')
    .map(paragraph => `<p>${escapeHtml(paragraph)}</p>`)
    .join('')

const mark = readFileSync(join(__dirname, '../../assets/drawings/mark.svg'), 'utf8')

const style = `
:root {
  color-scheme: light dark; --back: #f2f2f7; --card: #fff; --text: #1d1d1f; --quiet: #6e6e73; --line: #e3e3e8;
  --accent: #047857; --tint: #d1fae5;
}
@media (prefers-color-scheme: dark) {
  :root {
    --back: #000; --card: #1c1c1e; --text: #f5f5f7; --quiet: #a1a1a6; --line: #303034; --accent: #34d399; --tint: #0b3b2d;
  }
}
* { box-sizing: border-box }
body {
  margin: 0; background: var(--back); color: var(--text); font: 17px/1.5 system-ui, sans-serif;
  -webkit-text-size-adjust: 100%; overflow-wrap: anywhere;
}
header {
  display: flex; align-items: center; gap: .5rem; max-width: 40rem; margin: 0 auto; padding: .9rem 1.25rem;
  font-weight: 700; letter-spacing: -.01em;
}
header svg { width: 1.9rem; height: 1.9rem }
main { max-width: 40rem; margin: 0 auto; padding: 0 1rem 3rem }
h1 { margin: 0 0 .5rem; font-size: 1.65rem; line-height: 1.2; letter-spacing: -.02em; text-wrap: balance }
h2 { margin: 0 0 .4rem; font-size: 1.1rem }
p { margin: 0 0 .8rem } .typed p { white-space: pre-line } p:last-child { margin-bottom: 0 }
ul, ol { margin: 0; padding-left: 1.3rem } li + li { margin-top: .45rem } li::marker { color: var(--accent); font-weight: 700 }
.quiet { color: var(--quiet) }
.lead { padding: .6rem .25rem 1rem }
.card { margin-bottom: .8rem; padding: 1.15rem 1.25rem; border-radius: 1.25rem; background: var(--card) }
.gallery {
  display: flex; gap: .5rem; margin: 0 -1rem .8rem; padding: 0 1rem; overflow-x: auto; scroll-snap-type: x mandatory;
  scroll-padding: 1rem; scrollbar-width: none;
}
.gallery img {
  flex: 0 0 94%; width: 94%; aspect-ratio: 4 / 3; object-fit: cover; border-radius: 1.25rem; scroll-snap-align: start;
}
.gallery img:only-child { flex-basis: 100% }
.tag {
  display: inline-block; margin-bottom: .7rem; padding: .2rem .7rem; border-radius: 1rem; background: var(--tint);
  color: var(--accent); font-size: .85rem; font-weight: 600;
}
.price { margin: 0; font-size: 1.9rem; font-weight: 800; line-height: 1.2; letter-spacing: -.03em }
.listing h1 { margin: .35rem 0; font-size: 1.15rem; letter-spacing: 0 }
dl {
  display: grid; grid-template-columns: repeat(auto-fit, minmax(6.5rem, 1fr)); gap: .8rem; margin: 1rem 0 0;
  padding-top: 1rem; border-top: 1px solid var(--line);
}
dt { color: var(--quiet); font-size: .82rem } dd { margin: 0; font-weight: 600 }
.bar { position: sticky; bottom: 0; padding: .6rem 0 1.1rem; background: linear-gradient(transparent, var(--back) 35%) }
.button {
  display: block; padding: .95rem; border-radius: 1rem; background: #047857; color: #fff; font-weight: 650;
  text-align: center; text-decoration: none;
}
.button + .button { margin-top: .5rem; background: var(--tint); color: var(--accent) }
.empty { padding-top: 12vh; text-align: center } .empty svg { width: 7rem } .empty .button { margin-top: 1.5rem }
`

const styleHash = createHash('sha256').update(style).digest('base64')

/** Allows only pictures and this page's own style. Scripts injected through user texts can't run. */
export const CONTENT_POLICY = [
  "default-src 'none'",
  "img-src 'self' data:",
  `style-src 'sha256-${styleHash}'`,
  "base-uri 'none'",
  "form-action 'none'",
  "frame-ancestors 'none'",
].join('; ')

/** A complete HTML page. Escapes the title; `content` has to be escaped already. */
export const page = (title: string, content: string, head = '') => `<!doctype html>
<html lang="pl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title>
<link rel="icon" href="data:image/svg+xml,${encodeURIComponent(mark)}">
${head}
<style>${style}</style>
</head>
<body>
<header>${mark}Brontavi™</header>
<main>
${content}
</main>
</body>
</html>
`

export const button = (href: string, title: string) => `<a class="button" href="${href}">${title}</a>`

/** A page without content, such as for a missing listing. `wayOn` is HTML. */
export const emptyPage = (title: string, text: string, wayOn = '') =>
  page(
    title,
    `<div class="empty">${mark}<h1>${escapeHtml(title)}</h1><p class="quiet">${escapeHtml(text)}</p>${wayOn}</div>`,
  )
