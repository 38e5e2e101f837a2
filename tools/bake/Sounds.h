// Sounds from short recipes and from recorded files.
//
// A recipe is a text. Each line names a wave or an instrument and what it plays; all lines start together:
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

#include <filesystem>

// Renders all recipes (.txt) and recordings (.wav, .ogg, .mp3) below a folder whose result is missing or older. Throws
// what is wrong, with file and line.
void BakeSounds(const std::filesystem::path& from, const std::filesystem::path& to);
