// Explains a battle against the computer before the player picks his team: what must be done and what may be done beyond
// that, the rules by which creatures are made weaker, and what each place of the team asks for.
#pragma once
#include "data/records/battles/pve_battle_data.h"
#include "data/records/battles/pve_challenge_data.h"
#include "ui/popups/popup.h"
#include "ui/team_selection/slot_validator.h"

namespace Zal {

class PopupPveInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupPveInfo";
  static constexpr Key<Ptr<IPveBattleData>> BATTLE_DATA_PARAM = "BattleDataParam";
  static constexpr Key<std::vector<Ptr<IDescriptionData>>> DESCRIPTIONS_PARAM = "Descriptions";
  static constexpr Key<std::string> MISSION_OBJECTIVE_PARAM = "MissionObjective";  // a localisation key
  static constexpr Key<std::string> OBJECTIVE_TITLE_PARAM = "ObjectiveTitle";      // shown as it is

  static constexpr Key<std::optional<AssetIdentifier>> OBJECTIVE_ICON_PARAM = "ObjectiveIcon";
  static constexpr Key<std::string> OBJECTIVE_SUBTITLE_PARAM = "ObjectiveSubTitle";  // shown as it is
  static constexpr Key<std::vector<std::string>> SPECIAL_OBJECTIVES_PARAM =
      "SpecialObjectives";  // lines, as they are

  // Without the battle and the descriptions, which may be an empty list, nothing opens.
  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title, _message;
  Ref<Button> _closeButton;
};

// Places of a team that ask for the same, counted from 0.
struct RestrictionSlot {
  std::vector<int32_t> Indexes;
  Zal::SlotValidator SlotValidator;

  // One for each list of constraints, in the order of their first places.
  static std::vector<RestrictionSlot> Merge(const std::vector<Zal::SlotValidator>& slots);
  // "Place 2", "Places 1 to 3", "Places 1, 3".
  std::string GetLocalizationForIndexes() const;
};

}  // namespace Zal
