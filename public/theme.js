// Runs before the first paint, so that a dark theme never flashes white.
document.documentElement.className = localStorage.getItem('theme') || 'app-theme-light'
