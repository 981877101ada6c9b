"""The five songs, written out as notes. Every song is a loop: its last bar leads back to its first.

Melodies are text: `G4 A4:.5 r:.5 | ...` means pitch and length in beats, r is a rest, | ends a bar.
Harmony is one chord per bar, a comma puts two in a bar, a slash names the bass note.
"""
from functools import partial

from synth import Song, bars, drum, harmony, pad, spread, string, tune

guitar, ukulele, harp, banjo, bass, muted = (
    partial(string, kind=kind) for kind in ("guitar", "ukulele", "harp", "banjo", "bass", "muted"))
marimba, celesta, glock = (partial(bars, kind=kind) for kind in ("marimba", "celesta", "glock"))


# ---------------------------------------------------------------- accompaniment

def within(items, first, last, beats=4):
    """The notes or chords of bars first..last, counted from 1."""
    return [item for item in items if (first - 1) * beats <= item[0] < last * beats]


def pattern(song, part, chords, steps, sound, floor, volume=1, step=.5, ring=.9, low=40):
    """Play each chord by a pattern, one word per `step` beats: digits are chord notes from the bottom,
    B the bass note, F its fifth, R all notes together, - nothing."""
    words = steps.split()
    for beat, length, tones, root in chords:
        notes = spread(tones, floor)
        depth = low + (root - low) % 12
        fifth = low + (tones[2] - low) % 12
        for place in range(int(length / step)):
            for sign in words[place % len(words)]:
                when = beat + place * step
                if sign == "-":
                    continue
                if sign == "R":
                    for order, note in enumerate(notes):
                        song.put(part, when, sound(note, ring), volume * .55, late=order * .009)
                    continue
                note = {"B": depth, "F": fifth}.get(sign) or notes[int(sign) % len(notes)]
                song.put(part, when, sound(note, ring), volume * (1.1 if place % 4 == 0 else .9))


def bass_line(song, chords, beats, volume=1, low=33, ring=.55, lead=True):
    """Root, then fifth; the last note of a chord steps towards the next root where that sounds clean."""
    for index, (beat, length, tones, root) in enumerate(chords):
        now = low + (root - low) % 12
        following = low + (chords[(index + 1) % len(chords)][3] - low) % 12
        fifth = low + (tones[2] - low) % 12
        places = [place for place in beats if place < length]
        for order, place in enumerate(places):
            note = now if order % 2 == 0 else fifth
            if lead and order and place == places[-1] and 2 < abs(following - now) < 9 and length > 2:
                side = -1 if following > now else 1
                for near in (following + side, following + 2 * side):
                    rubs = (near + 1) % 12 in tones or (near - 1) % 12 in tones
                    if near % 12 in tones or near % 12 in song.scale and not rubs:
                        note = near
            song.put("bass", beat + place, bass(note, ring), volume * (1.05 if order == 0 else .85))


def groove(song, kind, first, last, places, volume=1, beats=4):
    """Drum hits at the same places in every bar first..last; odd hits are softer."""
    for bar in range(first - 1, last):
        for order, place in enumerate(places):
            song.put(kind, bar * beats + place, drum(kind, (bar + order) % 4),
                     volume * (1 if order % 2 == 0 else .75))


def bed(song, chords, floor, volume=1):
    """Held strings, one section on each side."""
    for beat, length, tones, _ in chords:
        for note in spread(tones, floor)[:3]:
            for side in ("left", "right"):
                song.put("strings " + side, beat, pad(note, round(length * song.beat, 2), side),
                         volume, late=-.12)


# ---------------------------------------------------------------- the songs

def farm_morning():
    """Sunny and busy: a flute climbs off the beat over plucked guitar. G major, A A' B A''"""
    song = Song("farm_morning", 104, 32, "G")
    chords = harmony("""G  Em7 C  D   G/B C  Am7    D7
                        G  Em7 C  D   G/B C  Am7,D7 G
                        Em Bm  C  G   Am  Em A7     D7
                        G  Em7 C  D   G/B C,Cm G/D,D7 G,D7""")
    flute = tune("""r:.5 B4:.5 D5:.5 G5 F#5:.5 D5 | r:.5 B4:.5 D5:.5 E5 D5:.5 B4 |
                    r:.5 C5:.5 E5:.5 A5 G5:.5 E5  | F#5:.5 E5:.5 D5:.5 A4:1.5 r |
                    r:.5 B4:.5 D5:.5 G5 A5:.5 B5  | A5:.5 G5:.5 E5 r:.5 E5:.5 G5:.5 E5:.5 |
                    C5:.5 D5:.5 E5 G5:.5 E5:.5 C5 | A4:.5 C5:.5 D5:2 r |

                    r:.5 B4:.5 D5:.5 G5 F#5:.5 D5 | r:.5 B4:.5 D5:.5 E5 D5:.5 B4 |
                    r:.5 C5:.5 E5:.5 A5 G5:.5 E5  | F#5:.5 E5:.5 D5:.5 A4:1.5 r |
                    r:.5 B4:.5 D5:.5 G5 A5:.5 B5  | A5:.5 G5:.5 E5 r:.5 C5:.5 E5:.5 G5:.5 |
                    A5 G5:.5 E5:.5 F#5 A5:.5 F#5:.5 | G5:2.5 r:1.5 |

                    r:4 | r:4 | E5:1.5 D5:.5 C5 E5 | D5:3 r |
                    r:4 | r:4 | C#5 E5 G5 E5 | F#5:1.5 E5:.5 D5 r |

                    r:.5 B4:.5 D5:.5 G5 F#5:.5 D5 | r:.5 B4:.5 D5:.5 E5:.75 F#5:.25 E5:.5 B4 |
                    r:.5 C5:.5 E5:.5 A5 G5:.5 E5  | F#5:.5 G5:.5 A5:2 r |
                    B5:1.5 A5:.5 G5 D5 | E5:.5 G5:.5 E5 Eb5:.5 G5:.5 Eb5 |
                    D5:.5 G5:.5 B5 A5:.5 F#5:.5 E5:.5 F#5:.5 | G5:2 r:2""")
    answer = tune("r:4 |" * 7 + """r:2 r:.5 F#4:.5 A4:.5 C5:.5 |
                    r:4 | r:4 | r:4 | r:2 r:.5 D4:.5 F#4:.5 A4:.5 | r:4 | r:4 | r:4 | r:2 D5:.5 B4:.5 G4:.5 F#4:.5 |
                    E4:.5 G4:.5 B4:.5 G4:.5 E4:.5 G4:.5 B4 | D4:.5 F#4:.5 B4:.5 A4:.5 F#4:2 | r:4 | r:2 G4:.5 B4:.5 D5 |
                    C5:.5 A4:.5 E4:.5 A4:.5 C5:.5 E5:.5 A4 | B4:.5 G4:.5 E4:.5 F#4:.5 G4:2 | r:4 | r:2 r:.5 A4:.5 C5:.5 D5:.5 |
                    r:4 | r:4 | r:4 | r:2 F#4:.5 A4:.5 D5 | r:4 | r:4 | r:4 | r:2 r:.5 F#4:.5 A4:.5 C5:.5""")
    song.sing("flute", flute, "flute")
    song.play("marimba", answer, marimba, hold=.5)
    pattern(song, "guitar", within(chords, 1, 16), "B2 1 2 0 F1 2 1 2", guitar, 55)
    pattern(song, "guitar", within(chords, 17, 24), "B0 1 2 1 F2 1 0 1", guitar, 55, .9)
    pattern(song, "guitar", within(chords, 25, 32), "B2 1 2 0 F1 2 1 2", guitar, 55, 1.05)
    pattern(song, "comping", within(chords, 9, 16) + within(chords, 25, 32), "- - 1 2 - 0 - 1",
            marimba, 60, ring=.4)
    bass_line(song, within(chords, 1, 8), (0, 2))
    bass_line(song, within(chords, 9, 32), (0, 2, 3.5))
    bed(song, within(chords, 17, 32), 55)
    groove(song, "shaker", 1, 8, (0, 1, 2, 3), .7)
    groove(song, "shaker", 9, 32, (0, .5, 1, 1.5, 2, 2.5, 3, 3.5))
    groove(song, "brush", 5, 16, (1, 3))
    groove(song, "brush", 21, 32, (1, 3))
    groove(song, "kick", 9, 16, (0, 2, 2.5))
    groove(song, "kick", 25, 32, (0, 2, 2.5))
    song.play("glock", within(flute, 25, 32), glock, shift=12, hold=.5)
    return song.mix({"flute": (0, -.1, .35), "marimba": (-4, .35, .25), "guitar": (-11, -.35, .15),
                     "comping": (-11, .4, .25), "bass": (-3, 0, .03), "strings left": (-20, -.8, .5),
                     "strings right": (-20, .8, .5), "shaker": (-14, .45, .1), "brush": (-9, .15, .2),
                     "kick": (-7, 0, .03), "glock": (-17, .25, .5)})


def farm_afternoon():
    """Lazy shuffle: marimba over ukulele, whistled middle part. C major, A A' B A''"""
    song = Song("farm_afternoon", 96, 32, "C", swing=.62)
    chords = harmony("""C A7    Dm7 G7   C    C7/E F,F#dim C/G,G7
                        C A7    Dm7 G7   C,C7 F,Fm C/G,G7  C
                        F F#dim C/G A7   D7   D7   Gsus    G7
                        C A7    Dm7 G7   C,C7 F,Fm C/G,G7  C,G7""")
    opening = """G4:.5 E4:.5 G4:.5 C5 r:.5 A4:.5 G4:.5 | E4:.5 G4:.5 A4:.5 C#5:1.5 r |
                 D5:.5 C5:.5 A4:.5 F4 r:.5 A4:.5 C5:.5 | B4:1.5 A4:.5 G4 r |"""
    lead = tune(opening + """
                 G4:.5 E4:.5 G4:.5 C5 r:.5 D5:.5 E5:.5 | G5:.5 E5:.5 C5:.5 Bb4:1.5 r |
                 A4:.5 C5:.5 F5 Eb5:.5 C5:.5 A4 | E5 C5:.5 A4:.5 B4:1.5 r:.5 |""" + opening + """
                 G4:.5 C5:.5 E5 r:.5 E5:.5 D5:.5 Bb4:.5 | C5:.5 A4:.5 C5 C5:.5 Ab4:.5 C5 |
                 E5:.5 D5:.5 C5:.5 A4:.5 B4:.5 D5:.5 G4 | C5:2 r:2 |""" + "r:4 |" * 8 + """
                 G4:.5 E4:.5 G4:.5 C5 r:.5 A4:.5 G4:.5 | E4:.5 G4:.5 A4:.5 C#5:.5 E5 r |
                 F5:.5 E5:.5 D5:.5 A4 r:.5 A4:.5 C5:.5 | B4:.5 C5:.5 B4:.5 A4:.5 G4 r |
                 G4:.5 C5:.5 E5 r:.5 E5:.5 D5:.5 Bb4:.5 | C5:.5 A4:.5 C5 C5:.5 Ab4:.5 C5 |
                 E5:.5 G5:.5 E5:.5 C5:.5 D5:.5 B4:.5 G4:.5 B4:.5 | C5:1.5 r:2.5""")
    whistle = tune("r:4 |" * 15 + """r:2 r C5 |
                 A4:1.5 C5:.5 F5 C5 | Eb5:1.5 C5:.5 A4:2 | G4 C5 E5 G5 | G5:.5 E5:.5 C#5 E5:2 |
                 F#5:1.5 E5:.5 D5 A4 | C5 D5 F#5:.5 D5:.5 A4 | C5:2 D5 G5 | F5 D5 B4 r |
                 r:4 | r:2 r:.5 A4:.5 C#5:.5 E5:.5 | F5:2 r:2 | r:2 r:.5 G4:.5 B4:.5 D5:.5 |
                 E5:2 r:2 | r:4 | r:4 | r:2 E5:.5 D5:.5 B4""")
    song.play("marimba", lead, marimba, hold=.6)
    song.play("octave", within(lead, 25, 32), glock, shift=12, hold=.5)
    song.sing("whistle", whistle, "whistle", shift=12)
    pattern(song, "ukulele", within(chords, 1, 16), "- - R - - - R 2", ukulele, 62, ring=.35)
    pattern(song, "ukulele", within(chords, 17, 24), "0 1 2 1 0 1 2 1", ukulele, 62, .8, ring=.6)
    pattern(song, "ukulele", within(chords, 25, 32), "- - R 1 - - R 2", ukulele, 62, ring=.35)
    bass_line(song, within(chords, 1, 24), (0, 2))
    bass_line(song, within(chords, 25, 32), (0, 1, 2, 3))
    bed(song, within(chords, 17, 24), 53)
    groove(song, "brush", 1, 32, (1, 3))
    groove(song, "sweep", 1, 32, (0, 2))
    groove(song, "shaker", 9, 16, (0, 1, 1.5, 2, 3, 3.5))
    groove(song, "shaker", 25, 32, (0, 1, 1.5, 2, 3, 3.5))
    groove(song, "kick", 1, 16, (0, 2))
    groove(song, "kick", 25, 32, (0, 2))
    for bar in (4, 8, 12, 16, 28, 32):
        song.put("block", bar * 4 - 1, drum("block", 0))
        song.put("block", bar * 4 - .5, drum("block", 1), .8)
    return song.mix({"marimba": (0, -.1, .25), "octave": (-17, .2, .5), "whistle": (-6, .2, .45),
                     "ukulele": (-6, -.4, .15), "bass": (-2, 0, .03), "strings left": (-19, -.8, .5),
                     "strings right": (-19, .8, .5), "brush": (-8, .2, .2), "sweep": (-16, .3, .2),
                     "shaker": (-14, .5, .1), "kick": (-6, 0, .03), "block": (-11, .5, .3)})


def winter_snow():
    """Snowy waltz: celesta falls like flakes over harp and strings. D major, A A' B B' A''"""
    song = Song("winter_snow", 96, 40, "D", beats=3)
    chords = harmony("""D  Gmaj7 D/F# Gmaj7 Bm  E7  Asus A
                        D  Gmaj7 D/F# Bm7   Em7 A7  D    D
                        Bm F#m   G    D/F#  Em7 Bm  E7   A7
                        Bm F#m   G    D/F#  Em7 Gm6 D/A  A7
                        D  Gmaj7 D/F# Bm7   Em7 A7  D    D""", 3)
    lead = tune("""D6:2 A5 | B5:1.5 A5:.5 F#5 | E5 F#5 A5 | F#5:2 D5 | B5:2 F#5 | G#5 B5 D6 | D6 B5 A5 | C#6:2 r |
                   D6:2 A5 | B5:1.5 A5:.5 F#5 | E5 F#5 D6 | B5:2 A5 | G5 B5 A5:.5 G5:.5 | E5 G5 C#5 | D5:3 | r:3 |
                   r:3 | r:3 | r:3 | r A5 D6 | r:3 | r:3 | r:3 | r C#6:.5 B5:.5 G5 |
                   r:3 | r:3 | r:3 | r D6 A5 | r:3 | r:3 | r:3 | r E5:.5 G5:.5 C#6 |
                   D6:2 A5 | B5:1.5 A5:.5 F#5 | E5 F#5 D6 | B5:2 A5 | G5:.5 A5:.5 B5 G5 | G5 E5 C#5 | D5:3 | r:3""", 3)
    flute = tune("r:3 |" * 16 + """F#5:1.5 E5:.5 D5 | C#5:2 A4 | B4 D5 G5 | F#5:2 r | G5:1.5 F#5:.5 E5 | D5:2 F#5 | G#5 F#5 E5 | E5:2 r |
                   B5:1.5 A5:.5 F#5 | A5:2 C#5 | B4 D5 B5 | A5:2 F#5 | G5 A5 B5 | Bb5:2 G5 | A5:1.5 F#5:.5 D5 | E5:2 r |
                   F#5:2 D5 | D5:2 B4 | A4:2 A5 | F#5:2 F#5 | E5:2 B4 | C#5:2 A4 | A4:3 | r:3""", 3)
    song.play("celesta", lead, celesta, hold=1.4)
    song.play("sparkle", within(lead, 33, 40, 3), glock, shift=12, hold=.8)
    song.sing("flute", flute, "flute")
    pattern(song, "harp", within(chords, 1, 16, 3), "B 0 1 2 1 0", harp, 57, ring=1.6)
    pattern(song, "harp", within(chords, 17, 32, 3), "B 0 2 1 2 0", harp, 57, ring=1.6)
    pattern(song, "harp", within(chords, 33, 40, 3), "B0 1 2 3 2 1", harp, 57, ring=1.6)
    for start, notes in ((47 - .5, (62, 66, 69, 74, 78, 81)), (119 - 1.5, (57, 62, 64, 66, 69, 74, 76, 78))):
        for order, note in enumerate(notes):        # harp run into the next part
            song.put("harp", start + order * .25, harp(note, 1.2), .6 + .05 * order)
    bass_line(song, within(chords, 9, 40, 3), (0,), ring=1.2, lead=False)
    bed(song, within(chords, 9, 40, 3), 54)
    groove(song, "sleigh", 9, 16, (1, 2), .7, 3)
    groove(song, "sleigh", 25, 40, (0, 1, 2), .9, 3)
    groove(song, "sweep", 17, 32, (0, 2), .8, 3)
    return song.mix({"celesta": (-1, .12, .45), "sparkle": (-15, -.3, .7), "flute": (-3, -.15, .5),
                     "harp": (-10, -.35, .35), "bass": (-3, 0, .08), "strings left": (-15, -.8, .6),
                     "strings right": (-15, .8, .6), "sleigh": (-12, .4, .4), "sweep": (-16, .3, .3)},
                    hall=2.2)


def event_fair():
    """Village fair: accordion, banjo, toy trumpet, claps. A major with G chords, A A' B C A''"""
    song = Song("event_fair", 126, 40, "D")
    chords = harmony("""A   A G D A   F#m Bm,E A
                        A   A G D A   F#m Bm,E A
                        D   A D A G   D   E    E7
                        F#m D A E F#m D   Bm   E
                        A   A G D A   F#m Bm,E A""")
    opening = """C#5:.5 D5:.5 E5 A5:.5 G5:.5 E5 | C#5:.5 D5:.5 E5 C#5 A4 |
                 B4:.5 C#5:.5 D5 G5:.5 F#5:.5 D5 | F#5:.5 E5:.5 D5 A4 r |
                 C#5:.5 D5:.5 E5 A5:.5 G5:.5 E5 | A5:.5 G#5:.5 F#5 C#5:.5 F#5:.5 A5 |"""
    close = "B5:.5 A5:.5 F#5:.5 D5:.5 E5:.5 F#5:.5 G#5:.5 B5:.5 |"
    lead = tune(opening + "D5:.5 F#5:.5 B5:.5 A5:.5 G#5:.5 F#5:.5 E5:.5 D5:.5 | C#5 E5 A4 r |" +
                opening + close + "A5 A5:.5 A5:.5 A5 r |" + "r:4 |" * 16 +
                opening + close + "A5 E5:.5 C#5:.5 A4 r")
    trumpet = tune("r:4 |" * 16 + """A4 F#4:.5 A4:.5 D5:2 | C#5 A4:.5 C#5:.5 E5 r | D5 A4:.5 D5:.5 F#5 D5 | E5:2 C#5 r |
                 B4 D5:.5 B4:.5 G4 B4 | A4 D5:.5 A4:.5 F#4 A4 | G#4:.5 B4:.5 E5 D5:.5 B4:.5 G#4 | B4:.5 B4:.5 C#5:.5 D5:.5 E5 r""")
    whistle = tune("r:4 |" * 24 + """C#5:1.5 F#5:.5 A5 F#5 | F#5:1.5 E5:.5 D5:2 | C#5:1.5 E5:.5 A5 E5 | G#5:1.5 F#5:.5 E5:2 |
                 A5:1.5 G#5:.5 F#5 C#5 | D5 F#5 A5:2 | B5 A5 F#5 D5 | E5:.5 E5:.5 F#5:.5 F#5:.5 G#5:.5 G#5:.5 B5""")
    song.sing("accordion", lead, "accordion")
    song.sing("trumpet", trumpet, "trumpet")
    song.sing("whistle", whistle, "whistle")
    song.play("glock", within(lead, 33, 40), glock, shift=12, hold=.4)
    for first, last in ((1, 8), (9, 16), (33, 40)):
        pattern(song, "banjo", within(chords, first, last), "0 2 1 2 0 2 1 2",
                banjo, 64, .8 if first == 1 else 1, ring=.4)
    pattern(song, "banjo", within(chords, 17, 24), "- - R - - - R -", banjo, 64, ring=.3)
    pattern(song, "banjo", within(chords, 25, 32), "0 1 2 0 1 2 1 2", banjo, 64, .8, ring=.4)
    pattern(song, "offbeat", within(chords, 1, 24) + within(chords, 33, 40), "- - R - - - R -",
            ukulele, 57, ring=.2)
    bass_line(song, within(chords, 1, 24), (0, 2), ring=.4)
    bass_line(song, within(chords, 25, 32), (0,), ring=.9, lead=False)
    bass_line(song, within(chords, 33, 40), (0, 2, 3), ring=.4)
    groove(song, "kick", 1, 24, (0, 2))
    groove(song, "kick", 33, 40, (0, 2))
    groove(song, "brush", 1, 24, (1, 3))
    groove(song, "brush", 33, 40, (1, 3, 3.5))
    groove(song, "tambourine", 9, 24, (0, .5, 1, 1.5, 2, 2.5, 3, 3.5), .8)
    groove(song, "tambourine", 33, 40, (0, .5, 1, 1.5, 2, 2.5, 3, 3.5))
    groove(song, "clap", 17, 31, (1, 3))
    groove(song, "clap", 37, 39, (1, 3))
    for bar in (16, 40):
        for beat in (1, 1.5, 2):
            song.put("clap", (bar - 1) * 4 + beat - 1, drum("clap", 0))
    for place in range(16):                         # brushes grow into the last part
        song.put("brush", 31 * 4 + place * .25, drum("brush", place % 4), .15 + .04 * place)
    return song.mix({"accordion": (-5, -.1, .2), "trumpet": (-5, .2, .3), "whistle": (-3, -.15, .4),
                     "glock": (-18, .3, .4), "banjo": (-9, .4, .12), "offbeat": (-8, -.4, .12),
                     "bass": (-1, 0, .03), "kick": (-4, 0, .03),
                     "brush": (-9, .1, .15), "tambourine": (-15, -.45, .2), "clap": (-8, .1, .3)}, hall=1.0)


def shelter_defence():
    """Night watch: a muted 3-3-2 pulse under a calm clarinet. A minor, A A' B A''"""
    song = Song("shelter_defence", 100, 32, "C")
    chords = harmony("""Am Am F G  Am Am Dm E
                        Am C  F Dm Am F  E  Am
                        F  C  G Am F  C  Dm E
                        Am Am F G  Dm Am E  Am""")
    clarinet = tune("""A4:1.5 C5:.5 E5:2 | D5 C5 A4:2 | C5:1.5 D5:.5 F5 C5 | D5:2 B4 r |
                       A4:1.5 C5:.5 E5:2 | G5 E5 C5:2 | F5:1.5 E5:.5 D5 A4 | B4:2 G#4 r |
                       E5:1.5 D5:.5 C5 A4 | G4 C5 E5:2 | F5:1.5 E5:.5 C5 A4 | D5:3 r |
                       E5:1.5 D5:.5 C5 E5 | A5:1.5 G5:.5 F5 C5 | E5 D5 B4 G#4 | A4:3 r |""" + "r:4 |" * 8 + """
                       A4:1.5 C5:.5 E5:2 | D5 C5 A4:2 | C5:1.5 D5:.5 F5 C5 | D5:2 B4 r |
                       F5 E5 D5 A4 | C5 E5 A4:2 | B4 D5 G#4 B4 | A4:3 r""")
    flute = tune("r:4 |" * 16 + """A5:2 G5 F5 | G5:1.5 E5:.5 C5:2 | B4 D5 G5 D5 | E5:3 r |
                       A5:2 G5 F5 | E5 G5 C5:2 | D5 F5 A5:1.5 F5:.5 | G#5:2 E5 r |
                       E5:3 r | F5 E5 C5:2 | A5:2 F5:2 | G5:2 D5 r | A5:2 F5:2 | E5:2 C5:2 | G#5:2 E5:2 | E5:3 r""")
    song.sing("clarinet", clarinet, "clarinet")
    song.sing("flute", flute, "flute")
    pattern(song, "pulse", within(chords, 1, 16), "B 0 1 B 0 1 B 1", muted, 57, ring=.3, low=45)
    pattern(song, "pulse", within(chords, 17, 32), "B0 1 2 B0 1 2 B1 2", muted, 57, ring=.3, low=45)
    pattern(song, "marimba", within(chords, 9, 32), "2 - 0 1 - 0 2 -", marimba, 60, ring=.4)
    bass_line(song, chords, (0, 1.5, 3), ring=.5, lead=False)
    bed(song, chords, 52, .8)
    bed(song, within(chords, 17, 24), 64, .5)
    groove(song, "low", 1, 32, (0, 1.5, 3))
    groove(song, "high", 5, 32, (1, 2.5, 3.5), .8)
    groove(song, "shaker", 9, 32, (0, .5, 1, 1.5, 2, 2.5, 3, 3.5))
    groove(song, "block", 1, 8, (0, 1, 2, 3), .7)
    groove(song, "brush", 17, 24, (1, 3))
    return song.mix({"clarinet": (-3, -.1, .35), "flute": (-4, .15, .4), "pulse": (-7, -.3, .12),
                     "marimba": (-8, .4, .25),
                     "bass": (-5, 0, .03), "strings left": (-17, -.8, .5), "strings right": (-17, .8, .5),
                     "low": (-6, .05, .12), "high": (-9, .3, .2), "shaker": (-17, -.45, .1),
                     "block": (-14, .45, .4),
                     "brush": (-12, .1, .2)}, hall=1.8)


SONGS = {song.__name__: song
         for song in (farm_morning, farm_afternoon, winter_snow, event_fair, shelter_defence)}
