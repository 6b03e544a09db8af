// What a sound is made of: notes, each on an instrument. Plain values that say nothing about samples.
#pragma once
#include <array>
#include <vector>

namespace Engine {

struct Instrument {
  float Attack, Fade;              // seconds until it is at its loudest, and from there until it is gone
  std::array<float, 5> Overtones;  // how loud the tone is, and each of its overtones
  bool IsHeld = false;             // sounds as long as its note, and fades only then
  float Breath = 0;                // how much of it is noise around its pitch: from 0 to 1
  float Slide = 0;                 // octaves that it begins above its pitch, as drums do
  float Vibrato = 0;               // parts of its pitch
  // Of voices: the pitches that the mouth lets through, in hertz, and how rough they are, from 0 to 1.
  std::array<float, 2> Formants = {};
  float Growl = 0;
};

struct Note {
  Engine::Instrument Instrument;
  float Start = 0;                      // seconds
  float Length = 0;                     // seconds that it is held
  float Pitch = 440, EndPitch = Pitch;  // hertz
  float Level = 1;
  float Pan = 0;  // -1 left to 1 right

  float Seconds() const { return Instrument.Attack + Length + Instrument.Fade; }
};

struct Score {
  std::vector<Note> Notes;
  float Seconds = 0;
  bool Loops = false;  // what rings past its end is heard at its beginning
  float Loudness = 1;  // beside other sounds
  float Room = 0.15f;  // how much of it comes back from around

  // Unless it loops, it lasts until its last note has faded.
  void Add(const Note& note);
};

}  // namespace Engine
