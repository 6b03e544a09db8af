// How the behaviours of an ability are put together for its description.
#pragma once
#include <typeindex>

#include "data/records/abilities/behavior_data.h"

namespace Zal {

// Behaviours that one line tells about. The first one says which text that is; never empty.
struct BehaviorDescGroup {
  std::vector<Ptr<BehaviorData>> Behaviors;
  bool IsCreatureSpecific = false;  // numbers are those of one creature
  bool IsTargetSelf = false;

  std::type_index BehaviorType() const { return typeid(*Behaviors.front()); }
  void Add(Ptr<BehaviorData> behavior) { Behaviors.push_back(std::move(behavior)); }
};

// At whom a behaviour is aimed.
struct Targeting {
  BehaviorData::TargetGroupType Group = BehaviorData::TargetGroupType::Self;
  BehaviorData::TargetRuleType Rule = BehaviorData::TargetRuleType::None;
  BehaviorData::TargetLineType LineType = BehaviorData::TargetLineType::None;
  int32_t TargetCount = 1;
};

// Behaviours that one title names the targets of.
struct TargetDescGroup : Targeting {
  bool IsAttacker = false;  // whom a counter-attack answers
  bool IsEscapee = false;
  std::vector<BehaviorDescGroup> Behaviors;

  void AddGroup(BehaviorDescGroup group) { Behaviors.push_back(std::move(group)); }
};

}  // namespace Zal
