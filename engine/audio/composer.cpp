#include "engine/audio/composer.h"

#include <algorithm>
#include <array>

#include "base/values/seeded_random.h"
#include "engine/audio/instruments.h"
#include "engine/core/name_words.h"

namespace Engine {

namespace {

constexpr int BARS = 32, EIGHTHS = 8, PHRASE = 4;  // bars of a piece, eighths of a bar, bars of a phrase

enum class Home { Major, Minor };

struct Mood {
  const char* Word;
  float Tempo;  // beats a minute
  Engine::Home Home;
  Instrument Melody;
  float Density;  // how often the melody has a note
  float Drive;    // how loud drums and the walking bass are
};
constexpr Mood MOODS[] = {
    {"menu", 84, Home::Major, PLUCK, 0.45f, 0},     {"day", 92, Home::Major, MALLET, 0.5f, 0.15f},
    {"night", 66, Home::Minor, BELL, 0.35f, 0},     {"battle", 112, Home::Minor, PLUCK, 0.55f, 0.6f},
    {"boss", 96, Home::Minor, FLUTE, 0.45f, 1},     {"arena", 120, Home::Major, MALLET, 0.6f, 0.7f},
    {"drone", 104, Home::Major, PLUCK, 0.5f, 0.4f}, {"isle", 88, Home::Major, FLUTE, 0.4f, 0.2f},
    {"title", 76, Home::Major, FLUTE, 0.35f, 0},    {"result", 72, Home::Major, BELL, 0.3f, 0},
};

// Four bars each, as steps of the scale on which the chords stand. All lead on to the first chord of the next.
constexpr std::array<const char*, 6> MAJOR = {"0534", "0314", "5304", "3214", "1354", "3504"};
constexpr std::array<const char*, 6> MINOR = {"5304", "5134", "5034", "3142", "1534", "3504"};
// Which of them a piece has, one after the other. The first one comes back, and the second half begins elsewhere.
constexpr std::array<int, BARS / PHRASE> FORM = {0, 2, 0, 3, 4, 5, 0, 3};
constexpr int SCALE[] = {0, 2, 4, 5, 7, 9, 11};

class Piece {
 public:
  Piece(const Mood& mood, const std::string& name)
      : _mood(mood), _chance(Orvex::SeedOf(name)), _eighth(30 / mood.Tempo) {
    _score.Loops = true;
    _score.Loudness = 0.55f;
    _score.Room = 0.3f;
    _score.Seconds = _eighth * EIGHTHS * BARS;
  }

  Score Write() {
    ChooseChords();
    for (int bar = 0; bar < BARS; bar++) {
      AddChord(bar);
      AddBass(bar);
      if (_mood.Drive > 0) AddDrums(bar);
    }
    AddMelody();
    return std::move(_score);
  }

 private:
  float Chance() { return float(_chance.NextDouble()); }

  void ChooseChords() {
    const auto& phrases = _mood.Home == Home::Major ? MAJOR : MINOR;
    const int first = _chance.Next(0, 2);
    for (int bar = 0; bar < BARS; bar++) {
      const int phrase = FORM[bar / PHRASE] == 0 ? first : FORM[bar / PHRASE];
      _chords[bar] = phrases[phrase][bar % PHRASE] - '0';
    }
  }

  // Half tones of a chord's first, third or fifth.
  static int Tone(int chord, int number) {
    const int step = chord + 2 * number;
    return SCALE[step % 7] + 12 * (step / 7);
  }

  void Add(const Instrument& instrument, int bar, float eighth, float length, int halfTones, float level,
           float pan) {
    const float pitch = PitchOf(halfTones);
    const float start = (float(bar * EIGHTHS) + eighth) * _eighth;
    _score.Add({instrument, start, length * _eighth, pitch, pitch, level * (0.9f + 0.2f * Chance()), pan});
  }

  // Each tone stands where it's closest to the middle, so that chords hardly jump.
  void AddChord(int bar) {
    constexpr int MIDDLE = 24;
    for (int i = 0; i < 3; i++) {
      const int tone = Tone(_chords[bar], i) % 12;
      const int halfTones = tone + 12 * ((MIDDLE + 6 - tone) / 12);
      Add(PAD, bar, 0, EIGHTHS - 3, halfTones, 0.13f, float(i - 1) * 0.6f);
    }
  }

  void AddBass(int bar) {
    const int root = Tone(_chords[bar], 0);
    const int low = root > 7 ? root - 12 : root;
    Add(BASS, bar, 0, 0, low + 12, 0.4f, 0);
    if (_mood.Drive == 0) return Add(BASS, bar, 5, 0, low + 19, 0.15f, 0);
    for (const float eighth : {3.0f, 4.0f, 6.0f}) Add(BASS, bar, eighth, 0, low + 12, 0.35f * _mood.Drive, 0);
  }

  void AddDrums(int bar) {
    for (int i = 0; i < EIGHTHS; i++) {
      if (i % 4 == 0 || (i == 6 && bar % 2)) Add(DRUM, bar, float(i), 0, -5, 0.5f * _mood.Drive, 0);
      if (i % 2) Add(BRUSH, bar, float(i), 0, 62, 0.07f * _mood.Drive, 0.3f);
      if (i % 4 == 2) Add(BRUSH, bar, float(i), 0, 50, 0.16f * _mood.Drive, -0.2f);
    }
  }

  // A rhythm of two bars comes again and again, with another one in the second half; a phrase that comes again has its
  // notes again. Strong notes belong to the chord, the others lie beside the last one.
  void AddMelody() {
    const std::array rhythms = {DrawRhythm(), DrawRhythm()};
    std::array<char, BARS * EIGHTHS> melody = {};
    char last = char('p' + _chance.Next(0, 3));
    for (size_t i = 0; i < melody.size(); i++) {
      const size_t bar = i / EIGHTHS, phrase = bar / PHRASE;
      const bool breathes = bar % PHRASE == PHRASE - 1 && i % EIGHTHS > 2;
      const size_t earlier = size_t(std::ranges::find(FORM, FORM[phrase]) - FORM.begin());
      const Rhythm& rhythm = rhythms[earlier >= FORM.size() / 2];
      if (!rhythm[i % rhythm.size()] || breathes) continue;
      last = i % 4 == 0 ? NearestOfChord(_chords[bar], last) : char(last + _chance.Next(0, 2) * 2 - 1);
      last = std::clamp(last, 'm', 'v');
      if (earlier < phrase) last = melody[i - (phrase - earlier) * PHRASE * EIGHTHS];
      melody[i] = last;
      const float length = _mood.Melody.IsHeld ? 1.5f * _eighth : 0, level = 0.4f * (0.8f + 0.3f * Chance());
      _score.Add(
          {_mood.Melody, float(i) * _eighth, length, PitchOfNote(last), PitchOfNote(last), level, 0.15f});
    }
  }
  using Rhythm = std::array<bool, 2 * EIGHTHS>;
  Rhythm DrawRhythm() {
    Rhythm rhythm;
    for (size_t i = 0; i < rhythm.size(); i++)
      rhythm[i] = i % EIGHTHS == 0 || Chance() < _mood.Density * (i % 2 ? 0.6f : 1);
    return rhythm;
  }

  // Another note than the last one, if the chord has one beside it.
  char NearestOfChord(int chord, char last) {
    const auto belongs = [chord](char note) {
      const auto is = [note](int tone) { return tone % 12 == HalfTonesOf(note) % 12; };
      return is(Tone(chord, 0)) || is(Tone(chord, 1)) || is(Tone(chord, 2));
    };
    const int direction = _chance.Next(0, 2) * 2 - 1;
    for (const int way : {direction, -direction, 2 * direction, -2 * direction}) {
      if (belongs(char(last + way))) return char(last + way);
    }
    return last;
  }

  const Mood& _mood;
  Orvex::SeededRandom _chance;
  const float _eighth;  // seconds
  std::array<int, BARS> _chords = {};
  Score _score;
};

}  // namespace

Score Compose(const std::string& name) {
  const Mood* chosen = &MOODS[0];
  for (const Mood& mood : MOODS) {
    if (HasWord(name, {mood.Word})) chosen = &mood;
  }
  return Piece(*chosen, name).Write();
}

}  // namespace Engine
