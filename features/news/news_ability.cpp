#include "features/news/news_ability.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/abilities/ability_description_utils.h"
#include "creatures/abilities/ability_icon_utils.h"
#include "creatures/abilities/title_loc_processors.h"
#include "data/framework/assets_manager.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/localization_segment_config.h"
#include "data/records/abilities/localization_segment_data.h"
#include "data/records/battles/reactive_passive_static_data.h"

namespace Zal {

namespace {

Ptr<AbilityItem> ItemOf(const GlimraComponentAbility& component) {
  const DataLink<AbilityStaticData> main(component.MainAbilityGuid), second(component.SecondAbilityGuid);
  if (!main.GetNoWarning()) return nullptr;
  Ptr<AbilityItem> item;
  if (component.IsRevengeAbility && second.GetNoWarning()) {
    const auto revenge = New<RevengeAbilityItem>();
    revenge->RevengeAbility = second;
    item = revenge;
  } else if (component.IsThresholdAbility && second.GetNoWarning()) {
    const auto threshold = New<ThresholdAbilityItem>();
    threshold->OverrideThresholdAbility = second;
    item = threshold;
  } else {
    item = New<AbilityItem>();
  }
  item->Ability = main;
  return item;
}

Ptr<AbilityModel> ModelOf(const GlimraComponentAbility& component) {
  if (!component.IsReactivePassive) {
    const auto item = ItemOf(component);
    return item ? New<AbilityModel>(item) : nullptr;
  }
  const auto reaction = DataLink<ReactivePassiveStaticData>(component.MainAbilityGuid).GetNoWarning();
  return reaction ? New<AbilityModel>(reaction->Ability, reaction) : nullptr;
}

std::string TextOf(const Ptr<LocInfo>& info) { return info ? Localize(info->LocId) + "\n" : ""; }

}  // namespace

NewsAbility::NewsAbility(const GlimraComponentAbility& component) : Model(ModelOf(component)) {
  if (!Model) return;
  Model->IsSwapIn = component.IsSwapIn;
  Model->IsCounterAttack = component.IsCounterAttack;
  Model->IsOnEscape = component.IsOnOpponentEscape;
  Name = Model->GetLocalizedAbilityName();
  Description = AbilityDescriptionUtils::GenerateAbilityDescription(*Model, false)->ToSingleTextBlock();
  Model->IconVisualComponent = AbilityIconUtils::GenerateAbilityIcon(*Model);

  // Whom a reaction answers, and when, is told for a creature's own reactions only.
  const auto texts = GetConfiguration<LocalizationSegmentConfig>();
  if (!texts || !(component.IsCounterAttack || component.IsOnOpponentEscape)) return;
  const auto target = texts->TargetLocData.GetOrDefault();
  const auto special = texts->SpecialLocData.GetOrDefault();
  const std::string& whom = component.IsCounterAttack ? target->Attacker : target->Escapee;
  Description = TextOf(component.IsCounterAttack ? special->CounterAttack : special->OnOpponentEscape) +
                Orvex::Replace(Description, TargetLocProcessor::TARGET_ERROR, Localize(whom));
}

}  // namespace Zal
