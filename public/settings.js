// The deployment's own values; what stands here replaces the default of src/platform/settings.ts.
globalThis.appSettings = {}
