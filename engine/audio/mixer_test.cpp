#include "engine/audio/mixer.h"

#include <cmath>
#include <gtest/gtest.h>
#include <thread>

#include "engine/audio/audio_source.h"
#include "engine/audio/composer.h"
#include "engine/audio/instruments.h"
#include "engine/audio/sound_names.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"

namespace Engine {
namespace {

struct Levels {
  float Left = 0, Right = 0, Peak = 0, BiggestStep = 0;
};

Levels LevelsOf(const std::vector<float>& stereo) {
  Levels levels;
  for (size_t i = 0; i < stereo.size(); i += 2) {
    levels.Left += stereo[i] * stereo[i];
    levels.Right += stereo[i + 1] * stereo[i + 1];
    levels.Peak = std::max({levels.Peak, std::abs(stereo[i]), std::abs(stereo[i + 1])});
    if (i > 0) levels.BiggestStep = std::max(levels.BiggestStep, std::abs(stereo[i] - stereo[i - 2]));
  }
  const auto count = float(stereo.size() / 2);
  return {std::sqrt(levels.Left / count), std::sqrt(levels.Right / count), levels.Peak, levels.BiggestStep};
}

class MixerTest : public testing::Test {
 protected:
  MixerTest() { _mixer.Listen(); }

  AudioSource& Play(const std::string& name) {
    RepeatUntil([&] { return _mixer.Find(name) != nullptr; }, [] {});
    AudioSource& source = _world.AddObject(name).Add<AudioSource>();
    source.Clip = New<AudioClip>(name, ScoreFor(name).Seconds);
    source.Play();
    return source;
  }
  // As the loudspeaker does, a frame's samples after each frame.
  std::vector<float> Listen(float seconds) {
    std::vector<float> all;
    for (float time = 0; time < seconds; time += 0.02f) {
      _world.Step(0.02f);
      std::vector<float> part(2 * Sound::RATE / 50);
      _mixer.Mix(part);
      all.insert(all.end(), part.begin(), part.end());
    }
    return all;
  }

  World _world;
  Mixer& _mixer = _world.Get<Mixer>();
};

TEST_F(MixerTest, ASoundIsAsLoudAsItsSourceSaysAndComesFromItsPlace) {
  SceneObject& eye = _world.AddObject("Eye");
  eye.Tag = Camera::MAIN_TAG;
  eye.Add<Camera>();
  AudioSource& source = Play("Sfx_Waterfall");
  source.Loops = true;
  const Levels full = LevelsOf(Listen(2));
  EXPECT_GT(full.Left, 0.005f);
  source.Volume = 0.5f;
  source.Group = New<AudioGroup>();
  source.Group->Volume = 0.5f;
  Listen(0.1f);
  source.SetTime(0);
  EXPECT_NEAR(LevelsOf(Listen(2)).Left / full.Left, 0.25f, 0.01f);

  source.SpatialBlend = 1;
  source.MinDistance = 10;
  source.Owner().SetPosition({100, 0, 0});
  Listen(0.1f);
  const Levels far = LevelsOf(Listen(2));
  EXPECT_LT(far.Left, far.Right / 100);
  EXPECT_NEAR(far.Right / full.Right, 0.025f, 0.01f);
  source.IsMuted = true;
  Listen(0.1f);
  EXPECT_EQ(LevelsOf(Listen(0.1f)).Peak, 0);
}

TEST_F(MixerTest, LoopsGoOnWithoutAJumpAndManyAtOnceStayBelowTheLimit) {
  AudioSource& music = Play("Music_Boss");
  music.Loops = true;
  music.SetTime(music.Clip->Length - 1);
  Listen(0.1f);
  EXPECT_LT(LevelsOf(Listen(2)).BiggestStep, 0.05f);
  for (int i = 0; i < 20; i++) Play("Battle_Intro");
  const Levels loud = LevelsOf(Listen(1));
  EXPECT_GT(loud.Peak, 0.5f);
  EXPECT_LE(loud.Peak, 0.901f);
}

TEST_F(MixerTest, ItWaitsWhileThePlayerIsElsewhereAndGoesOnWhereItWas) {
  Play("Sfx_LevelUp");
  Listen(0.1f);
  _world.SetFocus(false);
  Listen(0.02f);
  EXPECT_EQ(LevelsOf(Listen(0.1f)).Peak, 0);
  _world.SetFocus(true);
  EXPECT_GT(LevelsOf(Listen(0.3f)).Peak, 0.05f);
}

TEST_F(MixerTest, AShortSoundIsHeardToItsEndThoughTheFrameWasLonger) {
  Play("Sfx_Tap");
  _world.Step(0.4f);
  std::vector<float> heard(2 * Sound::RATE / 10);
  _mixer.Mix(heard);
  EXPECT_GT(LevelsOf(heard).Peak, 0.05f);
}

// Whatever chance a name brings.
TEST(ComposerTest, EveryPieceLoopsAndKeepsToItsScaleAndRange) {
  constexpr std::array<bool, 12> SCALE = {true,  false, true,  false, true,  true,
                                          false, true,  false, true,  false, true};
  for (const char* mood : {"Menu", "Map_Day", "Map_Night", "Battle", "Boss", "Arena", "Drone", "Unknown"}) {
    for (int number = 0; number < 25; number++) {
      const std::string name = "Music_" + std::string(mood) + "_" + std::to_string(number);
      const Score piece = Compose(name);
      EXPECT_TRUE(piece.Loops) << name;
      EXPECT_GT(piece.Seconds, 20) << name;
      for (const Note& note : piece.Notes) {
        ASSERT_TRUE(note.Start >= 0 && note.Start < piece.Seconds) << name;
        ASSERT_TRUE(note.Pitch > 50 && note.Pitch < 3000) << name;
        const auto halfTones = int(std::lround(12 * std::log2(note.Pitch / PitchOf(0)))) + 24;
        const bool isTone = note.Instrument.Breath < 1 && note.Instrument.Slide == 0;
        ASSERT_TRUE(!isTone || SCALE[size_t(halfTones) % 12]) << name;
      }
    }
  }
}

TEST(HandoverTest, TheTakingThreadSeesWholeValuesInTheirOrder) {
  constexpr int COUNT = 20'000;
  Handover<std::array<int, 64>> handover;
  std::jthread giving([&handover] {
    for (int i = 1; i <= COUNT; i++) {
      handover.Next().fill(i);
      handover.Give();
    }
  });
  for (int last = 0; last < COUNT;) {
    const std::array<int, 64>& value = handover.Latest();
    ASSERT_EQ(value.front(), value.back());
    ASSERT_GE(value.front(), last);
    last = value.front();
  }
}

// How much of a sound is left without its low tones.
float ShareOfSmallLoudspeakers(const Sound& sound) {
  constexpr float LOW = 350;  // hertz
  const float step = 1 - std::exp(-2 * 3.1416f * LOW / Sound::RATE);
  float first = 0, second = 0, all = 0, heard = 0;
  for (const Sound::Sample sample : sound.Samples) {
    const auto both = float(sample.Left + sample.Right);
    first += step * (both - first);
    second += step * (both - first - second);
    all += both * both;
    heard += std::pow(both - first - second, 2.0f);
  }
  return heard / all;
}

TEST(SynthesiserTest, WhoOnlyHearsABattleOnATelephoneKnowsWhatHappens) {
  std::vector<std::vector<Sound::Sample>> known;
  for (const char* name : {"Strike", "Slam", "Cast", "Sweep", "Swoop", "Hit", "Critical", "Deflected",
                           "Bleeding", "Heal", "Shield", "Strengthen", "Weaken"}) {
    const Sound sound = Synthesise(ScoreFor(std::string("Sfx_Battle_") + name));
    EXPECT_GT(ShareOfSmallLoudspeakers(sound), 0.3f) << name;
    for (const auto& other : known)
      EXPECT_FALSE(std::ranges::equal(other, sound.Samples, {}, &Sound::Sample::Left, &Sound::Sample::Left))
          << name << " sounds like another one";
    known.push_back(sound.Samples);
  }
}

TEST(SynthesiserTest, EveryNameGivesASoundThatIsNeitherSilentNorTooLoud) {
  for (const char* name : {"Sfx_Tap", "Sfx_Unavailable", "Sfx_Reward", "Sfx_LevelUp", "Sfx_Drone_Dart",
                           "Sfx_Map_Ambience", "Battle_Intro", "Voice_Tuskers_Large_Hit",
                           "Voice_Quills_Small_Roar", "Music_Victory", "Music_Map_Night", "Something", ""}) {
    const Score score = ScoreFor(name);
    const Sound sound = Synthesise(score);
    EXPECT_NEAR(float(sound.Samples.size()) / Sound::RATE, score.Seconds, 0.01f) << name;
    int peak = 0;
    for (const Sound::Sample sample : sound.Samples)
      peak = std::max({peak, std::abs(sample.Left), std::abs(sample.Right)});
    EXPECT_GT(peak, 1000) << name;
    EXPECT_LT(peak, 30000) << name;
  }
}

}  // namespace
}  // namespace Engine
