#pragma once

#include <string>
#include <vector>

struct Note {
    double start, seconds;  // the length to the next note on this voice, or shorter when played short
    double hz;              // 0 for a drum
    double level;
    bool slurred = false;  // follows the note before without a new breath
    bool scooped = false;  // slides up into its pitch
};

struct Part {
    std::string player;
    double level;  // loudness in LUFS while it plays
    double pan;    // -1 left to 1 right
    double room;   // share that the room gives back
    std::vector<std::vector<Note>> voices;
};

// A piece of music, read from a text file and worked out to notes in seconds.
//
//     tempo 104                             quarters a minute
//     swing 0.62                            share of a beat that the first of two eighths takes
//     form  A B A C                         the sections in the order they are played
//     line  whistle level -20 pan -0.2 room 0.3   a player who reads notes
//     strum ukulele level -22 pan 0.4 room 0.2    a player who strums the chords
//     drum  crate   level -26 pan 0 room 0.1      a player who reads strokes
//
//     [A]                                   what each plays in a section, bar by bar; a part that is shorter
//     chords  F | Dm | Gm C7 | F            than the section starts over
//     whistle mf a5/4. c6/8 a5 g5 f5/4 | ...
//     ukulele D.dUxUdU
//     crate   x...x...
//
//     [A2 like A]                           a section that differs only in the lines that follow
//
// A note is a pitch with its octave and, where it changes, its length: /4 a quarter, /4. one and a half of
// it. `r` is a rest, `-` holds the note before. After the length, ! stresses a note, ' plays it short and ~
// slides into it. p, mp, mf, f and ff set the loudness from there on. Strums and strokes divide the bar
// evenly: D and U strum down and up, x damps the strings, - stops them; for drums X, x and o are strong,
// plain and soft; a dot waits.
struct Score {
    double seconds = 0;
    std::vector<Part> parts;
};

Score ReadScore(const std::string& path);
