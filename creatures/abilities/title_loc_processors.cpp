#include "creatures/abilities/title_loc_processors.h"

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/abilities/loc_processor_utils.h"
#include "engine/fields/enumeration_names.h"

namespace Zal {

using LineType = DescriptionBlockElement::LineTypeEnum;
using Texts = LocalizationSegmentData;
using Utils = LocProcessorUtils;

// --- Targets

namespace {

// For those on one side that a rule picks.
const std::string* FindByRule(const TargetDescGroup& targets, const std::string& anyone,
                              const TargetLocData::LocIdsByRule& one,
                              const TargetLocData::LocIdsByRule& several) {
  if (targets.Rule == BehaviorData::TargetRuleType::None) return &anyone;
  if (targets.TargetCount < 1) return nullptr;
  return targets.TargetCount == 1 ? one.Find(targets.Rule) : several.Find(targets.Rule);
}

const std::string* FindOpponent(const TargetLocData& texts, const TargetDescGroup& targets, bool isOneVsOne) {
  if (isOneVsOne) return &texts.DefaultEnemy;
  if (targets.IsAttacker) return &texts.Attacker;
  return targets.IsEscapee ? &texts.Escapee : nullptr;
}

void ReportMissingText(const TargetDescGroup& targets, const std::string& debugAbilityName) {
  LogWrapper::LogWarning("Target parameters aren't supported by the TargetLocProcessor. " +
                         Orvex::Format("Group {0}, ", Engine::NameOf(targets.Group)) +
                         Orvex::Format("Rule {0}, ", Engine::NameOf(targets.Rule)) +
                         Orvex::Format("Count {0}, ", targets.TargetCount) +
                         Orvex::Format("IsAttacker {0}, ", targets.IsAttacker) +
                         Orvex::Format("IsEscapee {0} ", targets.IsEscapee) + "for the ability " +
                         debugAbilityName);
}

}  // namespace

const std::string* TargetLocProcessor::GetTargetLocInfo(const TargetLocData& texts,
                                                        const TargetDescGroup& targets, bool isOneVsOne) {
  using enum BehaviorData::TargetGroupType;
  const bool isEverybody = targets.TargetCount == BehaviorData::GetMaxTargetCount(targets.LineType);
  switch (targets.Group) {
    case Self:
      return &texts.Self;
    case Contextual:
      return FindOpponent(texts, targets, isOneVsOne);
    case Enemy:
      if (isEverybody) return &texts.AllEnemies;
      if (const std::string* const opponent = FindOpponent(texts, targets, isOneVsOne)) return opponent;
      return FindByRule(targets, texts.DefaultEnemy, texts.Enemy, texts.Enemies);
    case Ally:
      if (isOneVsOne) return &texts.Self;
      if (isEverybody) return &texts.AllAllies;
      return FindByRule(targets, texts.DefaultAlly, texts.Ally, texts.Allies);
    case Everyone:
      return &texts.Everyone;
  }
  return nullptr;
}

void TargetLocProcessor::ProcessTargetDescGroup(DescriptionBlockElement& block,
                                                const TargetDescGroup& targets,
                                                const std::string& debugAbilityName, bool isOneVsOne) {
  const auto texts = Utils::GetText(&LocalizationSegmentConfig::TargetLocData);
  const std::string* const locId = GetTargetLocInfo(*texts, targets, isOneVsOne);
  if (!locId) {
    ReportMissingText(targets, debugAbilityName);
    block.Title = {TARGET_ERROR, {}, LineType::Header};
    return;
  }
  const LocValues values{{std::string(Texts::TARGET_COUNT_KEY), Orvex::ToText(targets.TargetCount)}};
  block.Title = {Utils::Fill(*locId, values),
                 texts->GenericLocInfo ? texts->GenericLocInfo->Icon : ImageLink(), LineType::Header};
}

// --- When it acts

void PriorityLocProcessor::ProcessPriority(AbilityDescriptionModel& description, ActionPriority priority) {
  if (priority == ActionPriority::None) return;
  const auto texts = Utils::GetText(&LocalizationSegmentConfig::PriorityLocData);
  const auto text = priority == ActionPriority::ActFirst ? texts->ActFirst : texts->ActLast;
  if (!text) return LogWrapper::LogError("LocInfo is null for PriorityLocData.");
  description.AddTitle(Localize(text->LocId), text->Icon, LineType::Header);
}

void CooldownLocProcessor::Process(AbilityDescriptionModel& description, const AbilityStaticData& ability) {
  const auto texts = Utils::GetText(&LocalizationSegmentConfig::SpecialLocData);
  std::string text;
  if (ability.Cooldown > 0 && texts->Cooldown) {
    text = Utils::Fill(texts->Cooldown->LocId,
                       {{std::string(Texts::COOLDOWN_KEY), Orvex::ToText(ability.Cooldown)}}) +
           " ";
  }
  if (ability.CooldownOnDeploy > 0 && texts->Delay) {
    text +=
        Utils::Fill(texts->Delay->LocId,
                    {{std::string(Texts::COOLDOWN_ON_DEPLOY_KEY), Orvex::ToText(ability.CooldownOnDeploy)}});
  }
  if (text.empty()) return;
  description.AddTitle(text, texts->Cooldown ? texts->Cooldown->Icon : ImageLink(), LineType::Header);
}

}  // namespace Zal
