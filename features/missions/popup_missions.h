// The missions, opened from the map.
#pragma once
#include "features/missions/missions_page.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupMissions : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMissions";

  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Text> _title;
  Ref<MissionsPage> _missions;
  Ref<Button> _closeButton;
};

}  // namespace Zal
