/*
 * Pairs the fields of scripted battles, their steps and premade decks with their data keys, names
 * the popup positions, and lists the GUIDs of the dialogs that follow a victory or a defeat.
 */
#include "data/records/map/tutorial_battle_data.h"

#include <algorithm>

namespace Zal {

EnumerationNames NamesOf(TutorialBattleStepData::Position) {
  // The names stand in the order of the enumerators, from Bottom at 0 to BigPopup at 5, so a
  // change to one list must be made in the other.
  static constexpr auto NAMES =
      NumberedNames("Bottom", "MiddleBottom", "Middle", "MiddleTop", "Top", "BigPopup");
  return NAMES;
}

void TutorialBattleStepData::Describe(Fields& fields) {
  fields("tbai", ActionId);
  fields("tbii", InteractibleId);
  fields("dui", DisableUiInputs);
  fields("vh", VisualHelper);
  fields("pp", PopupPosition);
  fields("sp", ShowPicture);
  fields("tddl", Dialogs);
  fields("nd", BigDialogs);
}

void TutorialBattleData::Describe(Fields& fields) {
  fields("tbsdl", TutorialBattleSteps);
  fields("vtbsdl", VictoryDialogs);
  fields("dtbsdl", DefeatDialogs);
}

void PremadeDeckData::Creature::Describe(Fields& fields) {
  fields("csd", CreatureData);
  fields("lvl", Level);
}

void PremadeDeckData::Describe(Fields& fields) {
  fields("rcfpd", RandomCreaturesFromPlayerDeck);
  fields("rcfad", RandomCreaturesFromAiDeck);
  fields("pdp", PremadeDeckPlayer);
  fields("pda", PremadeDeckAi);
}

namespace {

std::vector<std::string> GuidsOf(const std::vector<DataLink<TutorialDialogData>>& links) {
  std::vector<std::string> guids;
  // Reads just the GUID in each link, not the dialog behind it. Order and duplicates are kept, and
  // no links give an empty list.
  std::ranges::transform(links, std::back_inserter(guids), &Link::Guid);
  return guids;
}

}  // namespace

std::vector<std::string> TutorialBattleData::VictoryDialogGuids() const { return GuidsOf(VictoryDialogs); }

std::vector<std::string> TutorialBattleData::DefeatDialogGuids() const { return GuidsOf(DefeatDialogs); }

}  // namespace Zal
