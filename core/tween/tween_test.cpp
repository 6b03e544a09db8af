/*
 * Checks the easing curves, the interpolations and the tween that combines them. The curves are
 * walked by type number for their ends and smoothness, then compared with single values for their
 * shape. The tween's tests record each value and progress it raises and count how often it
 * finishes.
 */
#include "core/tween/tween.h"

#include <gmock/gmock.h>

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(EasingTest, EveryCurveRunsFromZeroToOneWithoutAJump) {
  for (int type = 0; type <= 27; type++) {
    SCOPED_TRACE(type);
    const EasingFunction ease = TweenUtil::GetEasingFunction(static_cast<EasingType>(type));
    EXPECT_NEAR(ease(0), 0, 1e-3);
    EXPECT_NEAR(ease(1), 1, 1e-3);
    // 1/1024 is exact in a float, so the sum reaches 1 without an error and the last neighbour
    // compared is the end itself.
    for (float t = 0; t < 1; t += 1 / 1024.0f) EXPECT_NEAR(ease(t), ease(t + 1 / 1024.0f), 0.05) << t;
  }
  // The numbers just below and just above the valid ones; both must give the linear curve, which
  // returns 0.3 unchanged.
  for (int unknown : {-1, 28})
    EXPECT_EQ(TweenUtil::GetEasingFunction(static_cast<EasingType>(unknown))(0.3f), 0.3f);
}

TEST(EasingTest, CurvesHaveTheirShape) {
  const struct {
    EasingFunction Ease;
    float At, Expected;
  } CASES[] = {{Easing::QuartEaseInOut, 0.25f, 0.03125f},   {Easing::QuadEaseOut, 0.5f, 0.75f},
               {Easing::BackEaseIn, 0.5f, -0.0876975f},     {Easing::BackEaseInOut, 0.25f, -0.0996818f},
               {Easing::BounceEaseOut, 0.5f, 0.765625f},    {Easing::BounceEaseInOut, 0.25f, 0.1171875f},
               {Easing::ElasticEaseOut, 0.25f, 0.9116117f}, {Easing::ElasticEaseInOut, 0.25f, 0.0119694f},
               {Easing::ExpoEaseInOut, 0.25f, 0.015625f},   {Easing::CircEaseInOut, 0.25f, 0.0669873f},
               {Easing::QuintEaseOut, 0.5f, 0.96875f},      {Easing::SineEaseInOut, 0.25f, 0.1464466f}};
  for (const auto& [ease, at, expected] : CASES) EXPECT_NEAR(ease(at), expected, 1e-5);
}

TEST(InterpolationTest, RoundsHalvesToEvenAndEndsExactly) {
  // 2.5 goes down to 2 and, in the next line, 3.5 up to 4: halves go to the even neighbour.
  EXPECT_EQ(Interpolation::Interpolate(int64_t(0), int64_t(10), 0.25f), 2);
  EXPECT_EQ(Interpolation::Interpolate(int64_t(0), int64_t(10), 0.35f), 4);
  EXPECT_EQ(Interpolation::Interpolate(0.0f, 10.0f, 0.25f), 2.0f);
  EXPECT_EQ(Interpolation::Interpolate(int64_t(7), int64_t(123'456'789), 1), 123'456'789);
  // A progress of 1.5 runs past the end: Z is 4 + (0 - 4) * 1.5 = -2.
  EXPECT_EQ(Interpolation::Interpolate(Engine::Vector3(0, 0, 4), Engine::Vector3(2, 0, 0), 1.5f),
            Engine::Vector3(3, 0, -2));
}

class TweenTest : public testing::Test {
 protected:
  TweenTest() {
    _tween.OnUpdate.Add([this](int64_t value, float progress) { _shown.push_back({value, progress}); });
    _tween.OnFinish.Add([this] { _ends++; });
  }
  void PlayToTheEnd(float elapsed, bool reverse = false) {
    _shown.clear();
    // The call that returns false has shown the end too, so no value is lost when the loop stops.
    while (_tween.Play(elapsed, reverse)) {
    }
  }

  // One second from 0 to 100 without easing, so a value is its progress times 100.
  Tween<int64_t> _tween{1, 0, 100, Interpolation::Interpolate, Easing::Linear};
  std::vector<std::pair<int64_t, float>> _shown;
  int _ends = 0;
};

TEST_F(TweenTest, ShowsEachProgressOneStepLaterAndEndsOnce) {
  PlayToTheEnd(0.5f);
  EXPECT_THAT(_shown, ElementsAre(Pair(0, 0), Pair(50, 0.5f), Pair(100, 1)));
  EXPECT_EQ(_ends, 1);
  EXPECT_FALSE(_tween.Play(0.5f));
  EXPECT_EQ(_shown.size(), 3u);
  EXPECT_EQ(_ends, 1);
}

TEST_F(TweenTest, PlaysAgainFromWhereItIsSent) {
  PlayToTheEnd(9, true);
  // Reversed, the values run backwards while the reported progress still rises from 0 to 1. A step
  // of 9 seconds is cut to the end.
  EXPECT_THAT(_shown, ElementsAre(Pair(100, 0), Pair(0, 1)));
  // Limited to 1, so only the end is left to show; the -2 below becomes 0 and plays the whole way.
  _tween.Seek(1.5f);
  PlayToTheEnd(9);
  EXPECT_THAT(_shown, ElementsAre(Pair(100, 1)));
  _tween.Seek(-2);
  PlayToTheEnd(9);
  EXPECT_THAT(_shown, ElementsAre(Pair(0, 0), Pair(100, 1)));
  EXPECT_EQ(_ends, 3);
}

TEST(TweenWithoutLengthTest, EndsAtOnce) {
  Tween<float> tween(0, 1, 2, Engine::Lerp, Easing::Linear);
  // The first call shows the start and goes straight to progress 1, without dividing by the
  // length; the second shows the end.
  EXPECT_TRUE(tween.Play(0));
  EXPECT_FALSE(tween.Play(0));
}

}  // namespace
}  // namespace Zal
