const randomColour = (brightest: number) => {
  const channel = () =>
    Math.floor(Math.random() * (brightest + 1))
      .toString(16)
      .padStart(2, '0')
  return `#${channel()}${channel()}${channel()}`
}

export const getRandomColor = () => randomColour(255)

/** Dark enough for white text on it. */
export const getRandomDarkColor = () => randomColour(149)
