// A curve of values over time, as authored beside a component. Without keys it rises evenly from 0 to 1.
#pragma once
#include <vector>

#include "engine/fields/fields.h"

namespace Engine {

struct CurveKey {
  float Time = 0, Value = 0;
  void Describe(Fields& fields) {
    fields("t", Time);
    fields("v", Value);
  }
};

struct Curve {
  std::vector<CurveKey> Keys;
  void Describe(Fields& fields) { fields("k", Keys); }

  float Evaluate(float time) const {
    if (Keys.empty()) return time < 0 ? 0 : time > 1 ? 1 : time;
    if (time <= Keys.front().Time) return Keys.front().Value;
    for (size_t i = 1; i < Keys.size(); i++) {
      const CurveKey &from = Keys[i - 1], &to = Keys[i];
      if (time > to.Time) continue;
      const float length = to.Time - from.Time;
      return length > 0 ? from.Value + (to.Value - from.Value) * (time - from.Time) / length : to.Value;
    }
    return Keys.back().Value;
  }
  // The time of the last key: where the curve ends.
  float End() const { return Keys.empty() ? 1 : Keys.back().Time; }
};

}  // namespace Engine
