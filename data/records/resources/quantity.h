// Amounts that data attaches to rewards and costs: a fixed number, a range from which one is drawn, or a
// number for each player level. Two amounts combine where rewards nest (Multiply) or where equal ones are
// merged (Add).
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class QuantityType { Fixed, ByPlayerLevel, Range };
EnumerationNames NamesOf(QuantityType);

struct IQuantity {
  virtual ~IQuantity() = default;
  virtual QuantityType GetQuantityType() const = 0;
  // The player level at which amounts by level are read when this one is combined with them; 0 is the current
  // level.
  virtual void SetDesiredLevel(int32_t level) = 0;
  virtual int32_t GetValue(int32_t level) const = 0;
  virtual int32_t GetMaxValue() const = 0;
};

struct Quantity : Record, IQuantity {
  int32_t SetLevel = 0;  // not part of the data

  void SetDesiredLevel(int32_t level) override { SetLevel = level; }
  int32_t GetMaxValue() const override { return GetValue(0); }
  // How many player levels make a difference.
  virtual int32_t MaximumLevel() const { return 0; }

  // A new amount: a range when one of the two is one, otherwise a fixed one.
  Ptr<Quantity> Multiply(const Quantity& other) const;
  Ptr<Quantity> Add(const Quantity& other) const;
  virtual Ptr<Quantity> Clone() const = 0;

 protected:
  struct Bounds {
    int32_t Min, Max;
  };
  virtual Bounds GetBounds(int32_t level) const { return {GetValue(level), GetValue(level)}; }

 private:
  Ptr<Quantity> Combine(const Quantity& other, int32_t (*operation)(int32_t, int32_t)) const;
};

struct FixedQuantity : Quantity {
  int32_t Value = 0;

  FixedQuantity() = default;
  explicit FixedQuantity(int32_t value) : Value(value) {}

  QuantityType GetQuantityType() const override { return QuantityType::Fixed; }
  int32_t GetValue(int32_t) const override { return Value; }
  Ptr<Quantity> Clone() const override { return New<FixedQuantity>(Value); }

  void Describe(Fields& fields) override;
};

struct Range : Quantity {
  int32_t Min = 0;
  int32_t Max = 0;  // included

  Range() = default;
  Range(int32_t min, int32_t max) : Min(min), Max(max) {}

  QuantityType GetQuantityType() const override { return QuantityType::Range; }
  // Another one each time.
  int32_t GetValue(int32_t) const override;
  int32_t GetMaxValue() const override { return Max; }
  Ptr<Quantity> Clone() const override { return New<Range>(Min, Max); }

  void Describe(Fields& fields) override;

 protected:
  Bounds GetBounds(int32_t) const override { return {Min, Max}; }
};

struct ByPlayerLevel : Quantity {
  static constexpr std::string_view DATABASE_KEY = "DB_BY_LEVEL_TABLE";

  std::vector<int32_t> QuantityList;  // from level 1 on; the last one counts for all higher levels

  ByPlayerLevel() = default;
  explicit ByPlayerLevel(std::vector<int32_t> quantities) : QuantityList(std::move(quantities)) {}

  QuantityType GetQuantityType() const override { return QuantityType::ByPlayerLevel; }
  // A level below 1 is the player's current one (reward_level.h).
  int32_t GetValue(int32_t level) const override { return ValueAt(QuantityList, level); }
  static int32_t ValueAt(const std::vector<int32_t>& quantities, int32_t level);
  int32_t MaximumLevel() const override { return static_cast<int32_t>(QuantityList.size()); }
  Ptr<Quantity> Clone() const override { return New<ByPlayerLevel>(QuantityList); }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
