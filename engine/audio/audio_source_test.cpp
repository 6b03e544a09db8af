#include "engine/audio/audio_source.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace Engine {
namespace {

TEST(AudioSourceTest, ItsTimeAdvancesUntilTheClipEnds) {
  World world;
  AudioSource& source = world.AddObject("source").Add<AudioSource>();
  source.Play();
  EXPECT_FALSE(source.IsPlaying()) << "there is no clip yet";
  source.Clip = New<AudioClip>("roar", 1.0f);
  source.Pitch = 2;
  source.PlayDelayed(0.1f);
  world.Clock.Scale = 0;
  world.Step(0.3f);
  EXPECT_NEAR(source.Time(), 0.4f, 1e-5);
  world.Step(0.4f);
  EXPECT_FALSE(source.IsPlaying());

  source.Loops = true;
  source.Play();
  world.Step(1.2f);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_NEAR(source.Time(), 0.4f, 1e-5);
}

}  // namespace
}  // namespace Engine
