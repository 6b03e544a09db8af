#include "data/records/resources/quantity.h"

#include <random>

#include "base/values/numbers.h"
#include "data/records/resources/reward_level.h"

namespace Zal {

EnumerationNames NamesOf(QuantityType) {
  static constexpr auto NAMES = NumberedNames("f", "pl", "r");
  return NAMES;
}

void FixedQuantity::Describe(Fields& fields) { fields("v", Value); }

void Range::Describe(Fields& fields) {
  fields("min", Min);
  fields("max", Max);
}

void ByPlayerLevel::Describe(Fields& fields) { fields("ql", QuantityList); }

int32_t Range::GetValue(int32_t) const {
  static std::mt19937 generator{std::random_device()()};
  return Max > Min ? std::uniform_int_distribution(Min, Max)(generator) : Min;
}

int32_t ByPlayerLevel::ValueAt(const std::vector<int32_t>& quantities, int32_t level) {
  if (quantities.empty()) return 0;
  const size_t known = level > 0 ? level : RewardLevel::Present();
  return quantities[std::min(known, quantities.size()) - 1];
}

Ptr<Quantity> Quantity::Multiply(const Quantity& other) const {
  return Combine(other, Orvex::MultiplyWrapping<int32_t>);
}

Ptr<Quantity> Quantity::Add(const Quantity& other) const {
  return Combine(other, Orvex::AddWrapping<int32_t>);
}

Ptr<Quantity> Quantity::Combine(const Quantity& other, int32_t (*operation)(int32_t, int32_t)) const {
  const Bounds mine = GetBounds(SetLevel);
  const Bounds others = other.GetBounds(SetLevel);
  const int32_t min = operation(mine.Min, others.Min);
  if (GetQuantityType() != QuantityType::Range && other.GetQuantityType() != QuantityType::Range) {
    return New<FixedQuantity>(min);
  }
  return New<Range>(min, operation(mine.Max, others.Max));
}

}  // namespace Zal
