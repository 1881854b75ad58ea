/** A drawn house at dusk, so that the showroom needs neither files nor a network. */
const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 300" preserveAspectRatio="xMidYMid slice">
<defs><linearGradient id="s" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#274a6b"/>
<stop offset=".6" stop-color="#e2996a"/><stop offset="1" stop-color="#f7d9a8"/></linearGradient></defs>
<rect width="400" height="300" fill="url(#s)"/><circle cx="310" cy="150" r="30" fill="#ffeccb"/>
<path d="M0 210 80 165l90 35 90-45 140 60v85H0z" fill="#3b5b4c"/>
<path d="M95 245v-85l75-55 75 55v85z" fill="#f4efe6"/><path d="M82 166l88-68 88 68-10 12-78-60-78 60z" fill="#7c3f2c"/>
<path d="M115 180h36v34h-36zM188 180h36v34h-36z" fill="#ffd479"/><path d="M158 205h24v40h-24z" fill="#56382a"/>
<path d="M0 243h400v57H0z" fill="#274536"/></svg>`

/**
 * Escaping is required, because a bare `#` in a URI starts the fragment and would end the drawing
 * at its first colour. `#274a6b` becomes `%23274a6b`, and quotes, angle brackets and line breaks
 * are escaped too. The string is built once, on import.
 */
export const samplePhoto = `data:image/svg+xml,${encodeURIComponent(drawing)}`
