/*
 * Draws a line whose characters appear one after another while a single track runs from 0 to 1.
 * The word spans give a character its position in the whole line, so spaces keep their share of
 * the time though they are not drawn. A word is a row that does not wrap, so the line can break
 * between words but not inside one.
 */
import { Platform, StyleSheet, View } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'

import { animateTrack, Text, type Track } from '@/ui'

import { WIDTH } from './measures'
import { getWordSpans } from './words'

/** A line that appears letter by letter, and only wraps between words. */
export const SplashWordWrappedLine = ({ text, reveal }: { text: string; reveal: Track }) => (
  <View style={styles.line}>
    {getWordSpans(text).map(({ word, start }) => (
      <View key={start} style={styles.word}>
        {[...word].map((character, index) => (
          <SplashChar
            key={index}
            character={character}
            position={start + index}
            lineLength={text.length}
            reveal={reveal}
          />
        ))}
      </View>
    ))}
  </View>
)

type SplashCharProps = { character: string; position: number; lineLength: number; reveal: Track }

function SplashChar({ character, position, lineLength, reveal }: SplashCharProps) {
  // The share of the track in which this character appears: position 5 of 20 gets 0.25 to 0.3.
  // Neighbours meet without a gap, and the last character ends at 1.
  const turn = [position / lineLength, (position + 1) / lineLength] as const
  const [begin, end] = turn
  // Passing turn as the last argument limits the animation to this share of the track. The scale
  // is done after 0.05 at the latest, which shortens it in lines of fewer than 20 characters.
  const appear = animateTrack(
    reveal,
    value => ({
      opacity: interpolate(value, turn, [0, 1], 'clamp'),
      transform: [
        { translateY: interpolate(value, turn, [14, 0], 'clamp') },
        { scale: interpolate(value, [begin, Math.min(end, begin + 0.05)], [0.88, 1], 'clamp') },
      ],
    }),
    turn,
  )
  return (
    <Animated.View style={appear}>
      <Text variant="label" style={styles.character}>
        {character}
      </Text>
    </Animated.View>
  )
}

/**
 * columnGap replaces the spaces, which getWordSpans leaves out.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 10, maxWidth: WIDTH - 56 },
  word: { flexDirection: 'row' },
  character: {
    fontFamily: Platform.select({ android: 'sans-serif-medium' }),
    fontSize: 13.5,
    lineHeight: 19,
    fontWeight: '600',
    letterSpacing: 2.75,
    color: 'rgba(255,255,255,0.96)',
    textShadowColor: 'rgba(0,0,0,0.45)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 4,
  },
})
