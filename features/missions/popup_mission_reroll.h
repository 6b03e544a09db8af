// Offers another mission in place of one: for free at first, then for a price.
#pragma once
#include "data/records/resources/resource_cost.h"
#include "ui/popups/popup.h"
#include "ui/widgets/price_button.h"

namespace Zal {

class PopupMissionReroll : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMissionsV2Reroll";

  static void Open(const std::string& timePeriodGuid, const std::string& missionGuid);

  void Describe(Fields& fields) override;

 private:
  static constexpr Key<std::string> PERIOD = "TimePeriodGuid", MISSION = "MissionGuid";

  void SetPopupParameters(const Parameters& parameters) override;
  Engine::Routine Reroll();

  Ref<Text> _title, _descriptionText, _missionsLeftText;
  Ref<PriceButton> _rerollButton;
  Ref<Button> _closeButton;
  std::string _timePeriodGuid, _missionGuid;
  Ptr<ResourceCost> _price;  // none while it is free
};

}  // namespace Zal
