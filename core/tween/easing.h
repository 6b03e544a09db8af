// The easing curves: each maps a progress from 0 to 1 to an eased one, which may leave that range on the way.
#pragma once
#include <cstdint>

namespace Zal {

using EasingFunction = float (*)(float progress);

// The values count up from 0 without a gap, and each is the position of its curve in the table of
// TweenUtil::GetEasingFunction; BackEaseIn, for example, is 10. Inserting a type renumbers those
// after it, so the table has to change with it.
enum class EasingType : int32_t {
  Linear,
  ElasticEaseIn,
  ElasticEaseOut,
  ElasticEaseInOut,
  BounceEaseIn,
  BounceEaseOut,
  BounceEaseInOut,
  QuadEaseIn,
  QuadEaseOut,
  QuadEaseInOut,
  BackEaseIn,
  BackEaseOut,
  BackEaseInOut,
  ExpoEaseIn,
  ExpoEaseOut,
  ExpoEaseInOut,
  CircEaseIn,
  CircEaseOut,
  CircEaseInOut,
  QuartEaseIn,
  QuartEaseOut,
  QuartEaseInOut,
  QuintEaseIn,
  QuintEaseOut,
  QuintEaseInOut,
  SineEaseIn,
  SineEaseOut,
  SineEaseInOut
};

// The functions are static and match EasingFunction, so they can be passed on as plain pointers,
// as to a Tween or Animate. In curves start slowly, out curves end slowly, and in-out curves do
// both.
class Easing {
 public:
  static float Linear(float t);
  // The elastic curves swing past their ends, so what they drive must bear values below 0 or above
  // 1.
  static float ElasticEaseIn(float t);
  static float ElasticEaseOut(float t);
  static float ElasticEaseInOut(float t);
  // The bounces touch their end several times but stay between 0 and 1.
  static float BounceEaseIn(float t);
  static float BounceEaseOut(float t);
  static float BounceEaseInOut(float t);
  static float QuadEaseIn(float t);
  static float QuadEaseOut(float t);
  static float QuadEaseInOut(float t);
  static float BackEaseIn(float t);
  static float BackEaseOut(float t);
  static float BackEaseInOut(float t);
  static float ExpoEaseIn(float t);
  static float ExpoEaseOut(float t);
  static float ExpoEaseInOut(float t);
  static float CircEaseIn(float t);
  static float CircEaseOut(float t);
  static float CircEaseInOut(float t);
  static float QuartEaseIn(float t);
  static float QuartEaseOut(float t);
  static float QuartEaseInOut(float t);
  static float QuintEaseIn(float t);
  static float QuintEaseOut(float t);
  static float QuintEaseInOut(float t);
  static float SineEaseIn(float t);
  static float SineEaseOut(float t);
  static float SineEaseInOut(float t);
};

class TweenUtil {
 public:
  // Linear for a type that doesn't exist.
  static EasingFunction GetEasingFunction(EasingType type);
};

}  // namespace Zal
