// A share or a factor that travels as a whole number, ten million times as large: 2500000 is 0.25.
#pragma once
#include <cmath>

#include "data/framework/data_constants.h"
#include "net/protocol/self_travelling.h"

namespace Zal {

struct FixedPoint {
  FixedPoint() = default;
  FixedPoint(float value) : Value(value) {}
  operator float() const { return Value; }
  float Value = 0;
};

struct FixedPointType final : Engine::ValueTypeOf<FixedPoint, OrvexNet::SelfTravellingType> {
  void Read(void* field, const OrvexNet::SessionValue& received) const override {
    Of(field) = DataConstants::FromLong(received.To<int32_t>());
  }
  OrvexNet::SessionValue Write(const void* field) const override {
    return static_cast<int32_t>(std::lround(double{Of(field).Value} * DataConstants::DATA_FLOAT_DENOMINATOR));
  }
};

}  // namespace Zal

template <>
struct Engine::ValueTypeFor<Zal::FixedPoint> {
  static constexpr Zal::FixedPointType TYPE{};
};
