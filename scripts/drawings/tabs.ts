/** Tab icons on a 24-unit grid: outlines, and the same shapes filled for the selected tab. */
export const TAB_DRAWINGS: Record<string, { line: string; solid: string }> = {
  index: {
    line: '<path d="M4 10.8 12 4l8 6.8V19a1.5 1.5 0 0 1-1.5 1.5h-13A1.5 1.5 0 0 1 4 19Z"/><path d="M9.5 20.5v-5a1 1 0 0 1 1-1h3a1 1 0 0 1 1 1v5"/>',
    solid:
      '<path fill-rule="evenodd" d="M11.35 3.24a1 1 0 0 1 1.3 0l8 6.8a1 1 0 0 1 .35.76V19a2.5 2.5 0 0 1-2.5 2.5h-3.25V16a1.5 1.5 0 0 0-1.5-1.5h-3.5a1.5 1.5 0 0 0-1.5 1.5v5.5H5.5A2.5 2.5 0 0 1 3 19v-8.2a1 1 0 0 1 .35-.76Z"/>',
  },
  category: {
    line: '<rect x="4" y="4" width="6.6" height="6.6" rx="1.8"/><rect x="13.4" y="4" width="6.6" height="6.6" rx="1.8"/><rect x="4" y="13.4" width="6.6" height="6.6" rx="1.8"/><circle cx="16.7" cy="16.7" r="3.4"/>',
    solid:
      '<rect x="3.2" y="3.2" width="8.2" height="8.2" rx="2.4"/><rect x="12.6" y="3.2" width="8.2" height="8.2" rx="2.4"/><rect x="3.2" y="12.6" width="8.2" height="8.2" rx="2.4"/><circle cx="16.7" cy="16.7" r="4.2"/>',
  },
  favorite: {
    line: '<path d="m12 3.9 2.5 5.1 5.6.8-4 4 .9 5.6-5-2.7-5 2.7.9-5.6-4-4 5.6-.8Z"/>',
    solid:
      '<path stroke="#000" stroke-width="1.6" stroke-linejoin="round" d="m12 3.7 2.6 5.2 5.7.8-4.1 4.1.9 5.7-5.1-2.7-5.1 2.7.9-5.7-4.1-4.1 5.7-.8Z"/>',
  },
  my: {
    line: '<circle cx="12" cy="8" r="4"/><path d="M4.5 20.2c.5-3.9 3.6-6.2 7.5-6.2s7 2.3 7.5 6.2Z"/>',
    solid:
      '<circle cx="12" cy="7.9" r="4.9"/><path d="M12 14c-4.5 0-8 2.6-8.5 6.9a.9.9 0 0 0 .9 1h15.2a.9.9 0 0 0 .9-1C20 16.6 16.500 14 12 14Z"/>',
  },
}

/** The app's own icon: an open toolbox in gold on ink. */
export const APP_DRAWING = `
<defs>
  <linearGradient id="ink" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#3d3858"/><stop offset="1" stop-color="#1d1a2c"/></linearGradient>
  <linearGradient id="gold" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#f7d36b"/><stop offset="1" stop-color="#c89b3c"/></linearGradient>
</defs>
<rect width="512" height="512" fill="url(#ink)"/>
<path d="M196 190v-22a28 28 0 0 1 28-28h64a28 28 0 0 1 28 28v22" fill="none" stroke="url(#gold)" stroke-width="22" stroke-linecap="round"/>
<path d="M140 190h232a28 28 0 0 1 28 28v46H112v-46a28 28 0 0 1 28-28Z" fill="url(#gold)"/>
<path d="M112 282h108v18a14 14 0 0 0 14 14h44a14 14 0 0 0 14-14v-18h108v72a28 28 0 0 1-28 28H140a28 28 0 0 1-28-28Z" fill="url(#gold)"/>
<rect x="238" y="262" width="36" height="34" rx="8" fill="#fff6da"/>`
