/*
 * Names the fields of the narrative records and decides whether a narrative is complete enough to
 * show. The check runs from the top down: NarrativeData asks each dialog, and a dialog whose
 * layout shows abilities asks each of those. What else a dialog must hold depends on its layout,
 * prefabType.
 */
#include "data/records/map/narrative_data.h"

#include <algorithm>

#include "data/records/abilities/ability_static_data.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

void CampaignDialogAbilityWrapper::Describe(Fields& fields) {
  fields("ab", Ability);
  fields("at", AbilityTitleTextId);
  fields("ad", AbilityDescTextId);
  fields("icon", CustomisedIcon);
}

bool CampaignDialogAbilityWrapper::IsValid() const {
  return !Ability.IsEmpty() && !AbilityTitleTextId.empty() && !AbilityDescTextId.empty() &&
         CustomisedIcon.IsValid();
}

EnumerationNames NamesOf(CampaignNPCDialogData::PrefabType) {
  // Each number must equal its value in the enum, which starts at -1 and counts up from there. A
  // layout added to the enum needs a pair here to have a name.
  static constexpr auto NAMES = std::to_array<Engine::EnumerationName>({{-1, "Invalid"},
                                                                        {0, "PlainText"},
                                                                        {1, "MainTextWithCharacter"},
                                                                        {2, "OneAbilityIconWithCharacter"},
                                                                        {3, "TwoAbilityIconWithCharacter"},
                                                                        {4, "ClassWheel"},
                                                                        {5, "OneCreature"},
                                                                        {6, "TwoCreature"},
                                                                        {7, "GpsLessInfo"}});
  return NAMES;
}

void CampaignNPCDialogData::Describe(Fields& fields) {
  fields("tt", TitleTextId);
  fields("mt", MainTextId);
  fields("cs", CharacterSprite);
  fields("pt", prefabType);
  fields("creatures", Creatures);
  fields("al", AbilityList);
}

bool CampaignNPCDialogData::IsValid() const {
  // The count must match exactly, so two good abilities are not valid in the layout for one. A
  // null entry fails before its IsValid would be called.
  const auto hasAbilities = [&](size_t count) {
    return AbilityList.size() == count && std::ranges::all_of(AbilityList, [](const auto& ability) {
             return ability && ability->IsValid();
           });
  };
  const auto hasCreatures = [&](size_t count) {
    return Creatures.size() == count && std::ranges::none_of(Creatures, &Link::IsEmpty);
  };
  if (MainTextId.empty()) return false;
  switch (prefabType) {
    case PrefabType::Invalid:
      return false;
    case PrefabType::MainTextWithCharacter:
      return CharacterSprite.IsValid();
    case PrefabType::OneAbilityIconWithCharacter:
      return hasAbilities(1);
    case PrefabType::TwoAbilityIconWithCharacter:
      return hasAbilities(2);
    case PrefabType::OneCreature:
      return hasCreatures(1);
    case PrefabType::TwoCreature:
      return hasCreatures(2);
    case PrefabType::GpsLessInfo:
      return !TitleTextId.empty() && CharacterSprite.IsValid();
    // PlainText and ClassWheel need no more than the main text checked above.
    default:
      return true;
  }
}

void NarrativeData::Describe(Fields& fields) { fields("cd", DialogList); }

// An empty list passes, since there is no dialog to refuse; a null dialog makes the whole
// narrative invalid.
bool NarrativeData::IsValid() const {
  return std::ranges::all_of(DialogList, [](const auto& dialog) { return dialog && dialog->IsValid(); });
}

}  // namespace Zal
