#include "engine/audio/sound_names.h"

#include <sstream>

#include "base/values/seeded_random.h"
#include "engine/audio/composer.h"
#include "engine/audio/instruments.h"
#include "engine/core/contains.h"
#include "engine/core/name_words.h"

namespace Engine {

namespace {

using Orvex::SeededRandom, Orvex::SeedOf;

// Notes are letters (see HalfTonesOf). Those of one word sound together; the words follow each other.
struct Entry {
  const char* Words;
  Engine::Instrument Instrument;
  const char* Notes;
  float Step;  // seconds from word to word
  float Loudness = 1;
  bool HasBirds = false;
};
const Entry ENTRIES[] = {
    // What every screen does
    {"tap click", WOOD, "p", 0, 0.6f},
    {"tab switch toggle page", WOOD, "m p", 0.05f, 0.5f},
    {"bounce", WOOD, "m", 0, 0.15f},
    {"shutter", WOOD, "t k", 0.07f, 0.8f},
    {"unavailable refused error failed", MALLET, "h f", 0.11f, 0.7f},
    {"open in appear added", MALLET, "k n p", 0.06f, 0.6f},
    {"close out", MALLET, "p n k", 0.06f, 0.5f},
    {"points number count", BELL, "u", 0, 0.5f},
    {"experience gauge", BELL, "p q r s t u", 0.07f, 0.5f},
    {"full", BELL, "pu", 0, 0.6f},
    {"type typing", WOOD, "r", 0, 0.25f},
    {"timer time tick warning", MALLET, "p k p k", 0.22f, 0.7f},
    {"countdown", MALLET, "r", 0, 0.7f},
    {"invite news mail notification speed", BELL, "p s p", 0.14f, 0.8f},
    {"faster", FLUTE, "m p t", 0.06f, 0.6f},
    {"slower", FLUTE, "t p m", 0.06f, 0.6f},
    // What goes well, and what doesn't
    {"reward gift collect item food health success", BELL, "k n p r", 0.08f, 0.9f},
    {"coins", BELL, "u r", 0.05f, 0.5f},
    {"gems", BELL, "r w", 0.05f, 0.5f},
    {"collected", BELL, "r u", 0.05f, 0.5f},
    {"liked", BELL, "k n p r w", 0.07f, 0.9f},
    {"unlock unlocked checkpoint new discovered", BELL, "k m p s", 0.1f},
    {"next", BELL, "p u", 0.12f, 0.5f},
    {"hatch", MALLET, "p n r p kpr", 0.08f, 0.9f},
    // A species that is met for the first time: the rarer, the grander
    {"newcommon", BELL, "k p", 0.12f},
    {"newrare", BELL, "k n r", 0.12f},
    {"newepic", PLUCK, "k n r u", 0.12f},
    {"newlegendary", PLUCK, "fk kn nr ru", 0.14f, 1.1f},
    {"newunique", PLUCK, "fk hm kp mr pu", 0.14f, 1.1f},
    {"newapex", PLUCK, "fkn hmp kpr mru pruw", 0.16f, 1.2f},
    {"newomega", PLUCK, "fkmp hmor kmpru mprtw", 0.18f, 1.2f},
    {"up evolve large max complete", PLUCK, "fk kn mp np ru kprw", 0.13f, 1.1f},
    {"victory win won", PLUCK, "fkmp fkmp hmor kmpru", 0.24f, 1.1f},
    // How well a hunt went
    {"nice", PLUCK, "k n p", 0.13f, 0.9f},
    {"great", PLUCK, "fk kn np pr", 0.14f},
    {"excellent", PLUCK, "fkm hmp kpr mru", 0.17f, 1.1f},
    {"perfect", PLUCK, "fkmp hmor kmpru mprtw", 0.2f, 1.2f},
    {"defeat lost", PLUCK, "jmo hkm fjm ehj", 0.3f, 0.9f},
    {"opening", PLUCK, "f k m p fkmr jmp hmrt fkmpu", 0.22f},
    {"draw", PLUCK, "fkn hmp fkn", 0.28f, 0.9f},
    {"scent", FLUTE, "k p n r u", 0.12f, 0.7f},
    {"boost medium", PLUCK, "k n p s", 0.08f, 0.9f},
    {"suspense loading", PAD, "fk hm", 0.5f, 0.7f},
    {"hologram skin", FLUTE, "p t w", 0.09f, 0.5f},
    // Battles and the drone
    {"intro", DRUM, "c c a", 0.2f, 0.9f},
    {"face", DRUM, "a c fa", 0.16f, 0.9f},
    {"strike", SWISH, "m t", 0.07f, 0.5f},
    {"slam", SWISH, "r m k p", 0.09f, 0.6f},
    {"cast", BELL, "m p r t", 0.07f, 0.5f},
    {"sweep", SWISH, "t p m p t", 0.08f, 0.5f},
    {"swoop", SWISH, "w t p m", 0.07f, 0.5f},
    {"hit damage", BLOW, "k", 0, 0.9f},
    {"critical", BLOW, "k fkp", 0.07f, 1.2f},
    {"bleeding", WOOD, "p n", 0.1f, 0.6f},
    {"heal", FLUTE, "k m p r", 0.1f, 0.7f},
    {"shield", BELL, "kp pt", 0.06f, 0.7f},
    {"strengthen", PLUCK, "m p r u", 0.07f, 0.7f},
    {"weaken", FLUTE, "r p n k", 0.1f, 0.6f},
    {"aim", MALLET, "f k", 0.12f, 0.4f},
    {"ready", BELL, "r w", 0.05f, 0.5f},
    {"release", WOOD, "h", 0, 0.5f},
    {"dart shoot shot fire", DART, "p", 0, 0.6f},
    {"last", DART, "p k f", 0.1f, 0.6f},
    {"centre", BELL, "fp ku", 0.05f, 0.9f},
    {"deflected", WOOD, "r p", 0.06f, 0.8f},
    {"miss", AIR, "s k", 0.05f, 0.4f},
    {"drone fly flight launch", ROTOR, "f h k", 0.3f, 0.6f},
    {"camera whoosh", AIR, "k s m", 0.12f, 0.4f},
    {"step steps walk", DRUM, "c c", 0.35f, 0.5f},
    {"footstep", DRUM, "c", 0, 0.35f},
    {"lightstep", WOOD, "h", 0, 0.25f},
    {"heavystep", DRUM, "a", 0, 0.55f},
    {"plop", WOOD, "d k", 0.05f, 0.6f},
    {"flutter", AIR, "s t s t s", 0.07f, 0.5f},
};

// Beds that go on for as long as somebody is there. Their notes say how high the wind or the water is.
const Entry BEDS[] = {
    {"rain", WEATHER, "s t u v", 3, 0.3f},
    {"scanning", PAD, "k p m r", 2, 0.15f},
    {"hum", PAD, "f h f k", 3, 0.12f},
    {"waterfall water river", WEATHER, "p r q s", 3, 0.35f},
    {"ambiance ambience ambient wind", WEATHER, "f h g j f i", 4, 0.22f, true},
};

// By the last word of the name that the table knows.
template <class Line, size_t COUNT>
const Line* Find(const Line (&lines)[COUNT], const std::string& name) {
  std::istringstream words(ReadableName(name));
  const Line* found = nullptr;
  for (std::string word; words >> word;) {
    word[0] = char(word[0] | 0x20);
    for (const Line& entry : lines) {
      if (Contains(' ' + std::string(entry.Words) + ' ', ' ' + word + ' ')) found = &entry;
    }
  }
  return found;
}

Score Play(const Entry& entry) {
  Score score;
  score.Loudness = entry.Loudness;
  float start = 0;
  std::istringstream words(entry.Notes);
  for (std::string word; words >> word; start += entry.Step) {
    for (const char letter : word) {
      const float length = entry.Instrument.IsHeld ? entry.Step : 0;
      score.Add({entry.Instrument, start, length, PitchOfNote(letter), PitchOfNote(letter),
                 1 / float(word.size())});
    }
  }
  return score;
}

// --- Beds

void AddCrickets(Score& score) {
  constexpr float PULSE = 0.045f, SONG = 1.1f;  // seconds
  for (const float pan : {-0.6f, 0.5f}) {
    const float pitch = PitchOfNote('z') * (pan < 0 ? 1 : 1.12f);
    for (float start = pan + 1; start < score.Seconds - SONG; start += SONG * (1 + 0.1f * pan)) {
      for (int i = 0; i < 4; i++) score.Add({WOOD, start + PULSE * float(i), 0, pitch, pitch, 0.002f, pan});
    }
  }
}

// Each gust comes as the one before goes.
Score PlayBed(const Entry& entry, const std::string& name) {
  SeededRandom chance(SeedOf(name));
  Score score{.Loops = true, .Loudness = entry.Loudness, .Room = 0.05f};
  const Score gusts = Play(entry);
  score.Seconds = entry.Step * float(gusts.Notes.size());
  for (Note gust : gusts.Notes) {
    gust.Length = entry.Step - gust.Instrument.Attack;
    gust.Level = 1 / std::sqrt(gust.Pitch);
    gust.Pan = float(chance.NextDouble()) - 0.5f;
    gust.EndPitch = gust.Pitch * (0.8f + 0.5f * float(chance.NextDouble()));
    score.Add(gust);
  }
  if (!entry.HasBirds) return score;
  if (HasWord(name, {"night"})) return AddCrickets(score), score;
  for (float time = 1; time < score.Seconds; time += 2 + 4 * float(chance.NextDouble())) {
    const float pan = 1.4f * float(chance.NextDouble()) - 0.7f;
    const float pitch = PitchOfNote(char('u' + chance.Next(0, 4)));
    for (int i = chance.Next(1, 4); i > 0; i--) {
      score.Add({FLUTE, time + 0.16f * float(i), 0.02f, pitch, pitch * 1.12f, 0.004f, pan});
    }
  }
  return score;
}

// --- Creatures

struct Cry {
  const char* Words;
  float From, To;  // of its own pitch
  float Length;
  float Loudness;
};
constexpr Cry CRIES[] = {
    {"roar spawn aoe", 1.3f, 0.8f, 0.8f, 0.7f},  // and all others
    {"basic", 1.15f, 0.95f, 0.22f, 0.7f},       {"physical", 0.85f, 1.3f, 0.35f, 0.75f},
    {"cast", 1.05f, 1.5f, 0.6f, 0.7f},          {"swap", 1, 1.35f, 0.25f, 0.7f},
    {"idle", 0.9f, 0.8f, 0.5f, 0.35f},          {"interact play", 1, 1.5f, 0.3f, 0.7f},
    {"eat", 0.8f, 0.9f, 0.12f, 0.5f},           {"hit react stun", 1.5f, 1, 0.12f, 0.7f},
    {"death", 1.2f, 0.55f, 0.9f, 0.6f},         {"victory up", 1, 1.7f, 0.7f, 0.7f},
};

// Families have throats of their own, sizes their depth.
Score PlayVoice(const std::string& name) {
  const size_t familyEnd = name.find('_', name.find('_') + 1);
  SeededRandom family(SeedOf(name.substr(0, familyEnd)));
  SeededRandom chance(SeedOf(name));
  const float depth = HasWord(name, {"small"}) ? 2 : HasWord(name, {"large"}) ? 0.75f : 1.3f;
  Instrument throat{0.05f, 0.25f, {}, true};
  throat.Formants = {(450 + 350 * float(family.NextDouble())) * std::sqrt(depth),
                     (1100 + 900 * float(family.NextDouble())) * std::sqrt(depth)};
  throat.Growl = float(family.NextDouble()) * 0.7f / depth;
  throat.Breath = 0.05f + 0.15f * float(family.NextDouble());
  throat.Vibrato = 0.03f * float(family.NextDouble());
  const float pitch = (95 + 60 * float(family.NextDouble())) * depth;
  const Cry* const known = Find(CRIES, name);
  const Cry* const cry = known ? known : &CRIES[0];
  Score score{.Loudness = cry->Loudness, .Room = 0.25f};
  const float height = pitch * (0.94f + 0.12f * float(chance.NextDouble()));
  score.Add({throat, 0, cry->Length, height * cry->From, height * cry->To});
  return score;
}

// --- Names that say nothing

Score PlayOwn(const std::string& name) {
  SeededRandom chance(SeedOf(name));
  const Instrument instruments[] = {MALLET, PLUCK, BELL};
  const Instrument& instrument = instruments[chance.Next(0, 3)];
  Score score{.Loudness = 0.6f};
  const int notes = chance.Next(1, 4);
  for (int i = 0; i < notes; i++) {
    const float pitch = PitchOfNote(char('k' + chance.Next(0, 9)));
    score.Add({instrument, 0.1f * float(i), 0, pitch, pitch});
  }
  return score;
}

}  // namespace

Score ScoreFor(const std::string& name) {
  if (name.starts_with("Voice_")) return PlayVoice(name);
  const Entry* const entry = Find(ENTRIES, name);
  const bool isJingle = entry && HasWord(entry->Words, {"victory", "defeat", "draw", "opening"});
  if (HasWord(name, {"music"}) && !isJingle) return Compose(name);
  if (const Entry* const bed = Find(BEDS, name)) return PlayBed(*bed, name);
  return entry ? Play(*entry) : PlayOwn(name);
}

}  // namespace Engine
