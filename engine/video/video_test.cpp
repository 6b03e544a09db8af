#include <cmath>
#include <fstream>
#include <gtest/gtest.h>

#include "engine/audio/mixer.h"
#include "engine/files/file.h"
#include "engine/files/full_disk.h"
#include "engine/files/temporary_folder.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "engine/video/film.h"
#include "engine/video/video_file.h"
#include "engine/video/video_player.h"

namespace Engine {
namespace {

// A red ball in front of the camera.
class VideoTest : public testing::Test {
 protected:
  VideoTest() {
    InterfaceSystem::Start(_world);
    SceneObject& eye = _world.AddObject("Eye");
    eye.Tag = Camera::MAIN_TAG;
    eye.Add<Camera>();
    MeshBuilder ball;
    ball.AddBall({0, 0, 3}, {1, 1, 1}, Hex(0xFF2010));
    _world.AddObject("Ball").Add<MeshRenderer>().Mesh = ball.Build("Ball");
  }

  Film::Settings Settings() const { return {.Path = _path, .Width = 180, .Height = 388}; }
  void Shoot(Film& film, float seconds) {
    for (float time = 0; time < seconds; time += 0.05f) {
      _world.Step(0.05f);
      film.Step();
      ASSERT_TRUE(RepeatUntil([&] { return film.HasCaughtUp() || film.Ended().IsDone(); }, [] {}));
      std::vector<float> heard(2 * Sound::RATE / 20);
      _world.Get<Mixer>().Mix(heard);
    }
  }
  bool WaitFor(const Film& film) {
    return RepeatUntil([&] { return film.Ended().IsDone(); }, [&] { _world.Step(0.01f); });
  }

  World _world;
  const TemporaryFolder _folder;
  const std::string _path = _folder.PathOf("film.mp4");
};

TEST_F(VideoTest, AFilmShowsWhatTheCameraSawAndSoundsAsThePlayerHeardIt) {
  _world.Get<Mixer>().Listen();
  const Ptr<Sound> tone = New<Sound>();
  for (int i = 0; i < 2 * Sound::RATE; i++) {
    const auto level = int16_t(12000 * std::sin(float(i) * 0.08f));
    tone->Samples.push_back({level, 0});
  }
  AudioSource& source = _world.AddObject("Tone").Add<AudioSource>();
  source.Clip = New<AudioClip>("Tone", 2);
  source.Clip->Recording = tone;
  source.Play();
  Film film(_world, Settings());
  Shoot(film, 1);
  film.End();
  ASSERT_TRUE(WaitFor(film));
  ASSERT_TRUE(film.Ended().IsSuccessful()) << Describe(film.Ended().Failure());

  VideoReader video(_path);
  EXPECT_EQ(video.Width(), 180);
  EXPECT_NEAR(video.Length(), 1, 0.2);
  Texture picture;
  ASSERT_TRUE(video.Next(picture));
  const uint8_t* const middle = &picture.Pixels[(size_t(194) * 180 + 90) * 4];
  EXPECT_GT(middle[0], middle[1] + 60) << "the red ball";
  int pictures = 1;
  double last = 0;
  while (const auto time = video.Next(picture)) {
    EXPECT_GT(*time, last);
    last = *time;
    pictures++;
  }
  EXPECT_GE(pictures, 10);

  const Ptr<Sound> heard = VideoReader::ReadSound(_path);
  ASSERT_TRUE(heard);
  double left = 0, right = 0;
  for (const auto& [l, r] : heard->Samples) {
    left += std::abs(l);
    right += std::abs(r);
  }
  EXPECT_GT(left / double(heard->Samples.size()), 2000);
  EXPECT_LT(right, left / 20);
}

TEST_F(VideoTest, AFilmThatCantBeWrittenSaysWhyAndLeavesNothing) {
  {
    Film film(_world, Settings());
    Shoot(film, 0.3f);
    const FullDisk full;
    film.End();
    ASSERT_TRUE(WaitFor(film));
    EXPECT_THROW(film.Ended().Result(), DiskFull);
  }
  EXPECT_TRUE(_folder.List().empty());
  {
    Film film(_world, {.Path = "/proc/nowhere/film.mp4"});
    ASSERT_TRUE(WaitFor(film)) << "before its end";
    EXPECT_TRUE(film.Ended().IsFailed());
    Shoot(film, 0.2f);
  }
  {
    Film film(_world, Settings());
    Shoot(film, 0.1f);
  }
  EXPECT_TRUE(_folder.List().empty()) << "nobody has ended it";
}

TEST_F(VideoTest, APlayerPlaysAVideoForItsLengthAndTellsOfItsEnd) {
  Film film(_world, Settings());
  Shoot(film, 0.5f);
  film.End();
  ASSERT_TRUE(WaitFor(film));

  VideoPlayer& player = Instantiate(Template<VideoPlayer>());
  int ended = 0, failed = 0;
  player.Ended.Add([&] { ended++; });
  player.Failed.Add([&] { failed++; });
  player.Open(_path);
  player.Play();
  EXPECT_FALSE(player.IsPlaying()) << "it is still being read";
  ASSERT_TRUE(RepeatUntil([&] { return bool(player.Picture()); }, [&] { _world.Step(0.01f); }));
  player.Play();
  _world.Step(4, 0.05f);
  EXPECT_TRUE(player.IsPlaying());
  EXPECT_EQ(ended, 0);
  _world.Step(20, 0.05f);
  EXPECT_FALSE(player.IsPlaying());
  EXPECT_EQ(ended, 1);

  std::ofstream(_folder.PathOf("broken.mp4")) << "no video at all";
  player.Open(_folder.PathOf("broken.mp4"));
  ASSERT_TRUE(RepeatUntil([&] { return failed > 0; }, [&] { _world.Step(0.01f); }));
  EXPECT_FALSE(player.Picture());
}

}  // namespace
}  // namespace Engine
