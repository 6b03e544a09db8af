#include "creatures/abilities/ability_description_utils.h"

#include <cmath>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/abilities/behavior_loc_processors.h"
#include "creatures/abilities/title_loc_processors.h"
#include "data/framework/running_game.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/passive_behavior.h"
#include "data/records/battles/reactive_passive_static_data.h"

namespace Zal {
namespace {

using LineType = DescriptionBlockElement::LineTypeEnum;
using Utils = LocProcessorUtils;

// --- Behaviours with the same targets

using Group = BehaviorData::TargetGroupType;

bool IsSameTargeting(bool isOneVsOne, const Targeting& a, const Targeting& b) {
  constexpr auto IS_OPPONENT = [](Group group) {
    return group == Group::Contextual || group == Group::Enemy;
  };
  constexpr auto IS_OWN = [](Group group) { return group == Group::Self || group == Group::Ally; };
  const bool sameGroup =
      a.Group == b.Group || (isOneVsOne && ((IS_OPPONENT(a.Group) && IS_OPPONENT(b.Group)) ||
                                            (IS_OWN(a.Group) && IS_OWN(b.Group))));
  const bool sameCount = a.TargetCount == b.TargetCount || (isOneVsOne && sameGroup && IS_OWN(b.Group));
  if (!sameGroup || !sameCount) return false;

  const bool linesCount = RunningGame::Current().IsBrawlStarted();
  constexpr auto NO_LINE = BehaviorData::TargetLineType::None;
  const bool bothInLines = a.LineType != NO_LINE && b.LineType != NO_LINE;
  if (linesCount && a.LineType != b.LineType && !bothInLines) return false;

  // A rule has nothing to pick where all are hit.
  const bool isEverybody = a.TargetCount == BehaviorData::MAX_TEAM_SIZE && b.TargetCount == a.TargetCount;
  const bool isWholeLine = linesCount && bothInLines && a.TargetCount > 1 && b.TargetCount > 1;
  return a.Rule == b.Rule || isEverybody || isOneVsOne || isWholeLine;
}

Targeting TargetingOf(const BehaviorData& behavior) {
  return {behavior.TargetGroup, behavior.TargetRule, behavior.TargetLine, behavior.GetTargetCount()};
}

// Walks over an ability's behaviours, and groups them.
class Grouping {
 public:
  Grouping(const AbilityModel& model, bool isOneVsOne)
      : _isCreatureSpecific(model.IsCreatureSpecific),
        _isOneVsOne(isOneVsOne),
        _reaction(FindReaction(model.Passive)) {}

  std::vector<TargetDescGroup> Groups;

  void Add(const Ptr<BehaviorData>& behavior, TargetsOverrideType targets) {
    const bool usesSaved = targets == TargetsOverrideType::UseSavedTargets && _saved;
    const Targeting targeting = usesSaved ? *_saved : TargetingOf(*behavior);
    if (Groups.empty() || !IsSameTargeting(_isOneVsOne, _previousTargeting, targeting)) {
      AddTargets(targeting);
    } else if (behavior->CanGroupDescriptionWith(*_previous)) {
      Groups.back().Behaviors.back().Add(behavior);
      Remember(behavior, targeting, targets);
      return;
    }
    Groups.back().AddGroup({{behavior}, _isCreatureSpecific, targeting.Group == Group::Self});
    Remember(behavior, targeting, targets);
  }

 private:
  void AddTargets(const Targeting& targeting) {
    Groups.push_back({targeting,
                      _reaction == PassiveReaction::CounterAttack,
                      _reaction == PassiveReaction::OnOpponentEscape,
                      {}});
  }
  void Remember(const Ptr<BehaviorData>& behavior, const Targeting& targeting, TargetsOverrideType targets) {
    _previous = behavior;
    _previousTargeting = targeting;
    if (targets == TargetsOverrideType::SaveTargets) _saved = targeting;
  }

  const bool _isCreatureSpecific, _isOneVsOne;
  const PassiveReaction _reaction;
  Ptr<BehaviorData> _previous;
  Targeting _previousTargeting;
  std::optional<Targeting> _saved;
};

// --- The parts of a description

void AddContext(AbilityDescriptionModel& description, Ptr<LocInfo> SpecialLocData::* text,
                const std::string& name) {
  const Ptr<LocInfo> info = (*Utils::GetText(&LocalizationSegmentConfig::SpecialLocData)).*text;
  if (!info) return LogWrapper::LogError("LocInfo is null for SpecialLocData." + name);
  description.AddTitle(Localize(info->LocId), info->Icon, LineType::Context);
}

// What makes the creature use an ability of its own accord.
void ProcessContext(AbilityDescriptionModel& description, const AbilityModel& model) {
  if (model.Reactive) {
    description.AddTitle(model.Reactive->GetReactivePassiveConditionText(), model.Reactive->Icon,
                         LineType::Context);
  } else if (model.IsSwapIn) {
    AddContext(description, &SpecialLocData::AfterSwapIn, "AfterSwapIn");
  } else if (FindReaction(model.Passive) == PassiveReaction::CounterAttack) {
    AddContext(description, &SpecialLocData::CounterAttack, "CounterAttack");
  } else if (FindReaction(model.Passive) == PassiveReaction::OnOpponentEscape) {
    AddContext(description, &SpecialLocData::OnOpponentEscape, "OnOpponentEscape");
  }
}

void AddDisabled(AbilityDescriptionModel& description) {
  description.AddTitle(Localize(AbilityDescriptionUtils::DISABLED), {}, LineType::Header);
}

void ProcessAbilityStaticData(AbilityDescriptionModel& description, const Ptr<AbilityStaticData>& ability,
                              const AbilityModel& model, bool isOneVsOne) {
  if (!ability) {
    return LogWrapper::LogError("Cannot generate description for AbilityStaticData because it's null");
  }
  if (!model.IsPassive()) PriorityLocProcessor::ProcessPriority(description, ability->Priority);

  Grouping grouping(model, isOneVsOne);
  for (const BehaviorItem& item : ability->BehaviorList) {
    if (const Ptr<BehaviorData> behavior = item.Behavior.GetNoWarning()) {
      grouping.Add(behavior, item.TargetsOverride);
    } else {
      LogWrapper::LogError("BehaviorData is null in ability " + ability->DebugName +
                           " and will be skipped for the description generation.");
    }
  }
  for (const TargetDescGroup& targets : grouping.Groups) {
    const auto block = New<DescriptionBlockElement>();
    TargetLocProcessor::ProcessTargetDescGroup(*block, targets, ability->DebugName, isOneVsOne);
    for (const BehaviorDescGroup& behaviors : targets.Behaviors) {
      BehaviorLocProcessorDispatcher::ProcessBehaviorDescGroup(*block, behaviors, model.Attack);
    }
    description.AddBlock(block);
  }
  CooldownLocProcessor::Process(description, *ability);
}

// --- Abilities with two halves

class Halves {
 public:
  Halves(AbilityDescriptionModel& description, const AbilityModel& model, bool isOneVsOne)
      : _description(description), _model(model), _isOneVsOne(isOneVsOne) {}

  // A half without an ability says so. The condition may be empty, for a half that always counts at first.
  void Add(const std::string& condition, LineType lineType, const Ptr<AbilityStaticData>& ability,
           bool isGrayedOut) {
    const auto half = New<AbilityDescriptionModel>();
    if (isGrayedOut) half->ColorTag = AbilityDescriptionUtils::GRAYED_OUT_TEXT_COLOR;
    if (!condition.empty()) half->AddTitle(condition, {}, lineType);
    if (ability) {
      ProcessAbilityStaticData(*half, ability, _model, _isOneVsOne);
    } else {
      AddDisabled(*half);
    }
    _description.AddBlock(half);
  }

 private:
  AbilityDescriptionModel& _description;
  const AbilityModel& _model;
  const bool _isOneVsOne;
};

void ProcessThresholdAbilityItem(AbilityDescriptionModel& description, const ThresholdAbilityItem& item,
                                 const AbilityModel& model, bool isOneVsOne) {
  const auto texts = Utils::GetText(&LocalizationSegmentConfig::SpecialLocData);
  const float health = std::floor(std::trunc(model.Health) * item.GetThresholdValue());
  const LocValues values{{std::string(AbilityDescriptionUtils::KEY_THRESHOLD),
                          Orvex::ToText(Orvex::ToInteger<int32_t>(health))}};
  const auto condition = [&](const std::string& own, const std::string& generic) {
    return model.IsCreatureSpecific ? Utils::Fill(own, values) : Localize(generic);
  };

  Ptr<AbilityStaticData> secure = item.Ability.GetNoWarning();
  Ptr<AbilityStaticData> threatened = item.OverrideThresholdAbility.GetNoWarning();
  if (item.ThresholdCondition == ThresholdAbilityItem::ThresholdHealthCondition::Higher) {
    std::swap(secure, threatened);
  }
  Halves halves(description, model, isOneVsOne);
  halves.Add(condition(texts->Secure, texts->GenericSecure), LineType::FirstAbilityCondition, secure,
             model.ThresholdDisplay == ThresholdDisplay::Threatened);
  halves.Add(condition(texts->Threatened, texts->GenericThreatened), LineType::SecondAbilityCondition,
             threatened, model.ThresholdDisplay == ThresholdDisplay::Secure);
}

void ProcessRevengeAbilityItem(AbilityDescriptionModel& description, const RevengeAbilityItem& item,
                               const AbilityModel& model, bool isOneVsOne) {
  const auto texts = Utils::GetText(&LocalizationSegmentConfig::SpecialLocData);
  Halves halves(description, model, isOneVsOne);
  halves.Add("", {}, item.Ability.GetNoWarning(), model.RevengeDisplay == RevengeDisplay::Revenge);
  halves.Add(Localize(texts->Revenge), LineType::SecondAbilityCondition, item.RevengeAbility.GetNoWarning(),
             model.RevengeDisplay == RevengeDisplay::Normal);
}

}  // namespace

Ptr<AbilityDescriptionModel> AbilityDescriptionUtils::GenerateAbilityDescription(const AbilityModel& model,
                                                                                 bool isOneVsOne) {
  const auto description = New<AbilityDescriptionModel>();
  ProcessContext(*description, model);
  if (const auto threshold = model.AbilityItem.As<ThresholdAbilityItem>()) {
    ProcessThresholdAbilityItem(*description, *threshold, model, isOneVsOne);
  } else if (const auto revenge = model.AbilityItem.As<RevengeAbilityItem>()) {
    ProcessRevengeAbilityItem(*description, *revenge, model, isOneVsOne);
  } else if (model.AbilityItem) {
    ProcessAbilityStaticData(*description, model.GetAbility(), model, isOneVsOne);
  }
  return description;
}

// --- Authored descriptions

namespace {

void AddDamage(LocValues& values, const BehaviorDamageBasicData& damage, float attackAmount) {
  using Keys = AbilityDescriptionUtils;
  const int32_t amount = Utils::GetDamage(damage, attackAmount);
  if (!values.emplace(Keys::KEY_DAMAGE, Orvex::ToText(amount)).second) return;
  const auto* const devouring = dynamic_cast<const BehaviorDamageMetabolizeData*>(&damage);
  if (!devouring) return;
  const int32_t duration = devouring->MetabolizeDuration;
  const double heal = duration < 1 ? 0 : double(devouring->MetabolizePercentage) * amount / duration;
  values.emplace(Keys::KEY_METABOLIZE_HEAL,
                 Orvex::ToText(Orvex::ToInteger<int32_t>(Orvex::RoundHalfToEven(heal))));
  values.emplace(Keys::KEY_METABOLIZE_PERCENT, Orvex::Format("{0:0.##}", devouring->MetabolizePercentage));
  values.emplace(Keys::KEY_METABOLIZE_DURATION, Orvex::ToText(duration));
}

}  // namespace

LocValues AbilityDescriptionUtils::CreateLookupTable(const AbilityStaticData& ability, float attackAmount,
                                                     float healthAmount) {
  LocValues values{{std::string(KEY_COOLDOWN), Orvex::ToText(ability.Cooldown)},
                   {std::string(KEY_COOLDOWN_ON_DEPLOY), Orvex::ToText(ability.CooldownOnDeploy)}};
  // The first behaviour of each kind counts.
  for (const BehaviorItem& item : ability.BehaviorList) {
    const Ptr<BehaviorData> behavior = item.Behavior.GetNoWarning();
    if (const auto damage = behavior.As<BehaviorDamageBasicData>()) {
      AddDamage(values, *damage, attackAmount);
    } else if (const auto heal = behavior.As<BehaviorHealPercentageData>()) {
      const bool isByHealth = heal->PercentageBase == HealPercentageBase::TargetMaxHp;
      const float amount = std::floor(heal->Percentage * (isByHealth ? healthAmount : attackAmount));
      values.emplace(KEY_HEAL, Orvex::ToText(Orvex::ToInteger<int32_t>(amount)));
    } else if (const auto change = behavior.As<BehaviorEffectDurationResistanceBuffDebuffData>()) {
      if (values.emplace("afflictionduration", Orvex::ToText(change->Duration)).second) {
        values.emplace("resistpercent", Utils::FormatPercent(change->Percentage));
      }
    }
  }
  return values;
}

}  // namespace Zal
