#include "engine/audio/synthesiser.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

namespace Engine {

namespace {

constexpr float RATE = Sound::RATE;
constexpr float TURN = 2 * std::numbers::pi_v<float>;
constexpr size_t BLOCK = 32;     // samples during which pitch and loudness hardly change
constexpr float HIGHEST = 6000;  // hertz; above, overtones are only harsh
constexpr float SILENCE = 6.9f;  // a thousandth, as an exponent
constexpr float LOUDNESS = 0.3f, PEAK = 0.8f;

struct Wave {
  float Left = 0, Right = 0;
};
using Waves = std::vector<Wave>;

// --- How a note goes

float LevelAt(const Note& note, float time) {
  const Instrument& instrument = note.Instrument;
  const auto rise = [](float way) { return 0.5f - 0.5f * std::cos(TURN / 2 * std::clamp(way, 0.0f, 1.0f)); };
  if (time < instrument.Attack) return rise(time / instrument.Attack);
  const float fading = (time - instrument.Attack - note.Length) / instrument.Fade;
  return instrument.IsHeld ? 1 - rise(fading) : std::exp(-SILENCE * fading);
}

float PitchAt(const Note& note, float time) {
  const Instrument& instrument = note.Instrument;
  const float way = std::min(time / std::max(instrument.Attack + note.Length, 0.05f), 1.0f);
  const float slide = std::exp2(instrument.Slide * std::exp(-time / 0.03f));
  const float vibrato = 1 + instrument.Vibrato * std::sin(TURN * 5.2f * time) * std::min(time * 2, 1.0f);
  return note.Pitch * std::pow(note.EndPitch / note.Pitch, way) * slide * vibrato;
}

// One overtone after the other has its own loudness: of voices by what the mouth lets through.
float OvertoneLevel(const Instrument& instrument, size_t number, float pitch, float time) {
  if (pitch > HIGHEST) return 0;
  if (instrument.Formants[0] == 0) {
    return instrument.Overtones[number] * std::exp(-float(number) * 0.8f * time / instrument.Fade);
  }
  float level = 0.12f / float(number + 1);
  for (const float formant : instrument.Formants) {
    const float distance = (pitch - formant) / (0.28f * formant);
    level += std::exp(-distance * distance) / std::sqrt(float(number + 1));
  }
  return level;
}

// --- Tones and noise, block by block

class Voice {
 public:
  explicit Voice(const Note& note) : _note(note) {
    const bool isThroat = note.Instrument.Formants[0] > 0;
    _overtones.resize(isThroat ? 24 : note.Instrument.Overtones.size(), {0, 1});
  }

  // Adds the block that begins at this time.
  void Add(float time, std::span<float> block) {
    const float from = _level;
    const float pitch = PitchAt(_note, time);
    _level = LevelAt(_note, time + float(block.size()) / RATE) * Roughness(time);
    std::array<float, BLOCK> sum = {};
    for (size_t i = 0; i < _overtones.size(); i++) AddOvertone(i, pitch * float(i + 1), time, sum);
    if (_note.Instrument.Breath > 0) AddBreath(pitch, sum);
    for (size_t i = 0; i < block.size(); i++) {
      block[i] += sum[i] * (from + (_level - from) * float(i + 1) / float(block.size()));
    }
  }

 private:
  struct Turning {
    float Sine, Cosine;
  };

  float Noise() {
    _chance = _chance * 1664525u + 1013904223u;
    return float(int32_t(_chance)) / 2147483648.0f;
  }

  float Roughness(float time) {
    const float growl = _note.Instrument.Growl;
    return growl > 0 ? 1 - growl * (0.5f + 0.35f * std::sin(TURN * 27 * time) + 0.15f * Noise()) : 1;
  }

  void AddOvertone(size_t number, float pitch, float time, std::span<float> sum) {
    const float level = OvertoneLevel(_note.Instrument, number, pitch, time) * (1 - _note.Instrument.Breath);
    if (level < 0.0005f) return;
    const float sine = std::sin(TURN * pitch / RATE), cosine = std::cos(TURN * pitch / RATE);
    Turning& turning = _overtones[number];
    for (float& sample : sum) {
      turning = {turning.Sine * cosine + turning.Cosine * sine,
                 turning.Cosine * cosine - turning.Sine * sine};
      sample += turning.Sine * level;
    }
  }

  // Noise, of which a filter lets through what is near the pitch.
  void AddBreath(float pitch, std::span<float> sum) {
    const float step = 2 * std::sin(TURN / 2 * std::min(pitch, HIGHEST) / RATE);
    for (float& sample : sum) {
      _low += step * _band;
      _band += step * (Noise() - _low - 0.7f * _band);
      _soft += 0.4f * (_band - _soft);  // without its hiss
      sample += _soft * _note.Instrument.Breath;
    }
  }

  const Note& _note;
  std::vector<Turning> _overtones;
  float _level = 0;
  float _low = 0, _band = 0, _soft = 0;
  uint32_t _chance = 1;
};

// What rings past the end of a loop goes on at its beginning.
void Add(const Note& note, bool loops, Waves& waves) {
  const float angle = (note.Pan + 1) * TURN / 8;
  const float left = std::cos(angle) * note.Level, right = std::sin(angle) * note.Level;
  const auto start = size_t(note.Start * RATE), length = size_t(note.Seconds() * RATE);
  Voice voice(note);
  for (size_t done = 0; done < length; done += BLOCK) {
    std::array<float, BLOCK> block = {};
    voice.Add(float(done) / RATE, block);
    for (size_t i = 0; i < BLOCK; i++) {
      const size_t place = start + done + i;
      if (place >= waves.size() && !loops) return;
      Wave& wave = waves[place % waves.size()];
      wave.Left += block[i] * left;
      wave.Right += block[i] * right;
    }
  }
}

// --- The room around

// Echoes that go round in four ways of different lengths, and mix whenever they come back.
class Room {
 public:
  Wave Hear(Wave wave) {
    std::array<float, 4> back;
    for (size_t i = 0; i < 4; i++) back[i] = _ways[i][_place % LENGTHS[i]];
    const float half = (back[0] + back[1] + back[2] + back[3]) / 2;
    for (size_t i = 0; i < 4; i++) {
      const float next = (i % 2 ? wave.Right : wave.Left) + 0.8f * (back[i] - half);
      _soft[i] += 0.35f * (next - _soft[i]);  // walls take the high tones first
      _ways[i][_place % LENGTHS[i]] = _soft[i];
    }
    _place++;
    return {back[0] + back[2], back[1] + back[3]};
  }

 private:
  static constexpr std::array<size_t, 4> LENGTHS = {953, 1187, 1361, 1613};
  std::array<std::array<float, 1613>, 4> _ways = {};
  std::array<float, 4> _soft = {};
  size_t _place = 0;
};

void AddRoom(const Score& score, Waves& waves) {
  Room room;
  const Waves dry = waves;
  // A loop begins with the echoes of its end.
  const size_t before = score.Loops ? std::min(dry.size(), size_t(RATE)) : 0;
  for (size_t i = dry.size() - before; i < dry.size(); i++) room.Hear(dry[i]);
  for (size_t i = 0; i < dry.size(); i++) {
    const Wave echo = room.Hear(dry[i]);
    waves[i].Left += echo.Left * score.Room;
    waves[i].Right += echo.Right * score.Room;
  }
}

// --- Loudness

// Of the loudest tenth of a second, as ears hear it: low tones count less.
float LoudnessOf(const Waves& waves) {
  constexpr size_t PIECE = size_t(RATE / 10);
  float loudest = 0, sum = 0, low = 0;
  for (size_t i = 0; i < waves.size(); i++) {
    const float both = waves[i].Left + waves[i].Right;
    low += 0.03f * (both - low);
    const float heard = both - 0.7f * low;
    sum += heard * heard;
    if ((i + 1) % PIECE != 0 && i + 1 != waves.size()) continue;
    loudest = std::max(loudest, sum / float(PIECE));
    sum = 0;
  }
  return std::sqrt(loudest / 2);
}

}  // namespace

void Score::Add(const Note& note) {
  Notes.push_back(note);
  if (!Loops) Seconds = std::max(Seconds, note.Start + note.Seconds());
}

Sound Synthesise(const Score& score) {
  Waves waves(std::max(size_t(score.Seconds * RATE), BLOCK));
  for (const Note& note : score.Notes) Add(note, score.Loops, waves);
  AddRoom(score, waves);
  float peak = 1e-6f;
  for (const Wave& wave : waves) peak = std::max({peak, std::abs(wave.Left), std::abs(wave.Right)});
  const float gain = std::min(LOUDNESS * score.Loudness / std::max(LoudnessOf(waves), 1e-6f), PEAK / peak);
  Sound sound;
  sound.Samples.reserve(waves.size());
  const size_t end = score.Loops ? 0 : size_t(RATE / 20);  // a short fade ends what still rings
  for (size_t i = 0; i < waves.size(); i++) {
    const float level =
        Sound::FULL * gain * std::min(1.0f, end ? float(waves.size() - i) / float(end) : 1.0f);
    sound.Samples.push_back({int16_t(waves[i].Left * level), int16_t(waves[i].Right * level)});
  }
  return sound;
}

}  // namespace Engine
