// Whether the machine's clock can be believed. Its battery may be empty, or somebody has set it wrongly for a while.
//
// Time never goes back behind what two different days have shown: a machine that stands before that is wrong, and the
// game goes on from where it was, by as much as the machine's clock moves. One that stays behind for three days of its
// own is believed after all. One that is ahead is always believed, so whatever a date has ended must be able to go on
// when that date turns out to lie ahead.
#pragma once

class MachineClock {
public:
    // At the start, before anybody asks for the date. From then on no leap of the machine's reaches the running game.
    static void Check();
    // Remembers how late it is, once a minute. Called each frame.
    static void Remember();
};
