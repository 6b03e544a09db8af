// The machine's date, which the clocks of the game and its backend go by. So that the game and its tests can be tried on
// another day, CLOCK_AHEAD in the environment moves it by so many seconds; tools/at works them out.
#pragma once
#include <chrono>

namespace Engine {

std::chrono::system_clock::time_point MachineDate();
// By how much. Files have the date of the machine's own clock: add this to it.
std::chrono::seconds ClockAhead();

// Tests that play with live events, and scenarios, begin at the same moment whatever the day is, so that the calendar
// alone makes none of them fail. tools/at sets another one. Games in processes of their own begin at it, too. Call it
// before anything asks for the date.
void BeginOnTestDay();

}  // namespace Engine
