#include "creatures/abilities/ability_glossary.h"

#include <set>

#include "core/util/localize.h"
#include "creatures/abilities/loc_processor_utils.h"
#include "data/records/abilities/ability_static_data.h"

namespace Zal {
namespace {

using Utils = LocProcessorUtils;

class Glossary {
 public:
  void AddAbility(const AbilityStaticData& ability, bool isPassive) {
    const auto priority = Utils::GetText(&LocalizationSegmentConfig::PriorityLocData);
    const auto special = Utils::GetText(&LocalizationSegmentConfig::SpecialLocData);
    if (!isPassive && ability.Priority == ActionPriority::ActFirst) TryAddLocInfo(priority->ActFirst);
    if (!isPassive && ability.Priority == ActionPriority::ActLast) TryAddLocInfo(priority->ActLast);
    TryAddLocInfo(Utils::GetText(&LocalizationSegmentConfig::TargetLocData)->GenericLocInfo);
    for (const BehaviorItem& item : ability.BehaviorList) {
      if (const auto behavior = item.Behavior.GetNoWarning()) TryAddLocInfo(behavior->GetLocInfo());
    }
    if (ability.Cooldown > 0) TryAddLocInfo(special->Cooldown);
    if (ability.CooldownOnDeploy > 0) TryAddLocInfo(special->Delay);
  }

  const Ptr<AbilityDescriptionModel> Terms = New<AbilityDescriptionModel>();

 private:
  void TryAddLocInfo(const Ptr<LocInfo>& term) {
    if (!term || !_titles.insert(term->GenericTitleLocId).second) return;
    if (!term->Icon.IsValid() || term->GenericTitleLocId.empty() || term->GenericDescLocId.empty()) return;
    const auto block = New<DescriptionBlockElement>(Localize(term->GenericTitleLocId), term->Icon,
                                                    DescriptionBlockElement::LineTypeEnum::Header);
    block->AddContentElement(Localize(term->GenericDescLocId), {});
    Terms->AddBlock(block);
  }

  std::set<std::string> _titles;  // of all terms that came up
};

}  // namespace

Ptr<AbilityDescriptionModel> MakeGlossary(const AbilityModel& model) {
  Glossary glossary;
  if (const auto ability = model.GetAbility()) glossary.AddAbility(*ability, model.IsPassive());
  const auto* const other = model.AbilityItem ? model.AbilityItem->GetOtherAbility() : nullptr;
  const auto otherAbility = other ? other->GetNoWarning() : nullptr;
  if (otherAbility) glossary.AddAbility(*otherAbility, model.IsPassive());
  return glossary.Terms;
}

}  // namespace Zal
