/*
 * Builds the models of passives that are no abilities, and names any model. CreateModelWithText
 * gives such a passive its description as a single block, and the two factories set the flag by
 * which the naming methods tell it apart later.
 */
#include "creatures/abilities/ability_model.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/localization_segment_data.h"
#include "data/records/battles/passive_behavior.h"
#include "data/records/battles/passive_static_data.h"

namespace Zal {
namespace {

Ptr<AbilityModel> CreateModelWithText(std::string_view description) {
  const auto block = New<DescriptionBlockElement>();
  block->AddContentElement(Localize(description), {});
  const auto model = New<AbilityModel>();
  model->DescriptionModel = New<AbilityDescriptionModel>();
  model->DescriptionModel->AddBlock(block);
  return model;
}

}  // namespace

Ptr<AbilityModel> AbilityModel::CreateTinyPassiveModel() {
  const Ptr<AbilityModel> model = CreateModelWithText(LocalizationSegmentData::TINY_PASSIVE_DESC_LOC_ID);
  model->IsTinyPassive = true;
  return model;
}

// The passive must not be null. Setting it together with the flag is what lets
// GetLocalizedAbilityName read its name unchecked.
Ptr<AbilityModel> AbilityModel::CreateStandalonePassiveModel(const Ptr<PassiveStaticData>& passive) {
  const Ptr<AbilityModel> model = CreateModelWithText(passive->Description);
  model->IsStandalonePassive = true;
  model->Passive = passive;
  return model;
}

Ptr<AbilityStaticData> AbilityModel::GetAbility() const {
  return AbilityItem ? AbilityItem->Ability.GetNoWarning() : nullptr;
}

std::string AbilityModel::GetAbilityNameLocId() const {
  if (IsTinyPassive) return std::string(LocalizationSegmentData::TINY_PASSIVE_TITLE_LOC_ID);
  if (Reactive) return std::string(LocalizationSegmentData::REACTIVE_LOC_ID);
  // A passive that triggers a counter-attack or an escape ability falls through to that ability's
  // name, or to its own if there is no item.
  if (Passive && FindReaction(Passive) == PassiveReaction::None) {
    return std::string(LocalizationSegmentData::PASSIVE_LOC_ID);
  }
  if (const Ptr<AbilityStaticData> ability = GetAbility()) return ability->Name;
  return Passive ? Passive->Name : "";
}

std::string AbilityModel::GetLocalizedAbilityName() const {
  if (!IsStandalonePassive) return Localize(GetAbilityNameLocId());
  // A passive named "Iron Hide" reads "Iron Hide (PASSIVE)" where the kind is "Passive".
  const std::string kind = Localize(LocalizationSegmentData::PASSIVE_LOC_ID);
  return Localize(Passive->Name) + " (" + Orvex::ToUpper(kind) + ")";
}

}  // namespace Zal
