// A sound as a text tells it. Each line names a wave or an instrument and what it plays; all lines start together:
//
//     tempo 76                                  beats a minute; without it a beat is a second
//     harp = pluck decay=1.4 loud=0.3           an instrument: a wave (sine, triangle, saw, square, bell, pluck, noise)
//     harp C4 E4/2 G4*3 | C4+E4+G4 - C4>C5      short and long notes, a chord, a rest, a glide; bars say nothing
//     noise x*0.1 low=2000>500 at=0.2           settings may glide too; `at` is where the line starts, in seconds
//     part Song                                 the lines that follow belong to it
//     song Opening Song Song                    the order of the parts
//     echo 0.2 0.3                              seconds, loudness
//     room 0.2                                  how much of a room is heard
//     level -18                                 decibels of the loudest moment; -16 unless told otherwise
//     loop                                      what rings at the end rings on at the beginning
//
// Settings of an instrument: loud, pan, attack, decay, release, detune, vibrato, tremolo, wobble, ratio, index, width,
// low, high (see Instrument).
#pragma once

#include <istream>
#include <map>
#include <string>
#include <vector>

namespace Sound {

// A value that may glide: "400>900".
struct Glide {
    float from = 0, to = 0;
    float At(float share) const;  // even to the ear, which hears ratios
};

struct Instrument {
    std::string wave;
    float loud = 0.5f, pan = 0;
    float attack = 0.005f, decay = 0, release = 0.05f;  // seconds; without decay a note holds its strength
    float detune = 0;                                   // a second voice so many cents beside the first
    float vibrato = 0, tremolo = 0, wobble = 5;         // cents, share of strength, both so many times a second
    float ratio = 3.5f, index = 3;                      // of a bell: what rings over its ground tone, and how much
    float width = 0.5f;                                 // of a square's upper half
    float at = 0;                                       // seconds before the first note
    Glide low{20000, 20000}, high{0, 0};  // hertz: what lies above the one and below the other is taken away
};

struct Note {
    std::vector<Glide> tones;  // hertz; none is a rest
    float beats = 1;
};

struct Line {
    Instrument instrument;
    std::vector<Note> notes;
};

struct Part {
    std::vector<Line> lines;
    float Beats(float tempo) const;
};

struct Recipe {
    float tempo = 60;
    std::map<std::string, Part> parts;
    std::vector<std::string> song;
    float echoSeconds = 0, echoLoud = 0, room = 0;
    float level = -16;  // decibels of its loudest moment
    bool loops = false;
};

// Throws what is wrong behind the number of its line.
Recipe ReadRecipe(std::istream& in);

}  // namespace Sound
