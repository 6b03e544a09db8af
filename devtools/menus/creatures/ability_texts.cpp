#include "devtools/menus/creatures/ability_texts.h"

#include "core/util/localize.h"
#include "creatures/abilities/ability_description_utils.h"
#include "creatures/abilities/ability_icon_utils.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/localization_segment_data.h"

namespace Zal {

void AbilityTexts::Describe(AbilityModel& model) {
  model.IsCreatureSpecific = true;
  model.DescriptionModel = AbilityDescriptionUtils::GenerateAbilityDescription(model, false);
  model.IconVisualComponent = AbilityIconUtils::GenerateAbilityIcon(model);
}

std::string AbilityTexts::TextOf(const AbilityModel& model) {
  const auto ability = model.GetAbility();
  const std::string name = model.Reactive ? Localize(LocalizationSegmentData::REACTIVE_LOC_ID)
                           : ability      ? Localize(ability->Name)
                                          : "";
  return name + "\n" + model.DescriptionModel->ToSingleTextBlock();
}

// A tag holds a letter at least, and no line break.
std::string AbilityTexts::PlainTextOf(const std::string& text) {
  std::string plain;
  size_t place = 0;
  while (place < text.size()) {
    const size_t end = text[place] == '<' ? text.find_first_of(">\n", place + 1) : text.npos;
    if (end != text.npos && text[end] == '>' && end > place + 1) {
      place = end + 1;
    } else {
      plain += text[place++];
    }
  }
  return plain;
}

Ptr<PassiveStaticData> AbilityTexts::SampleOf(PassiveReaction reaction) {
  for (const auto& [_, passive] : DataManager::Instance().Data.PassiveStaticData.Dictionary()) {
    if (reaction != PassiveReaction::None && FindReaction(passive) == reaction) return passive;
  }
  return nullptr;
}

}  // namespace Zal
