// Asks whether a new scent shall take the place of the one that works. It closes by itself when that one is over.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupPheromoneSwap : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupPheromoneSwap";
  static constexpr Key<std::string> CURRENT_PHEROMONE_KEY = "CurrentPheromoneId";        // a GUID
  static constexpr Key<std::string> NEW_PHEROMONE_KEY = "NewPheromoneId";                // the same
  static constexpr Key<int32_t> CURRENT_REMAINING_TIME_KEY = "CurrentRemainingTimeKey";  // seconds
  static constexpr Key<Callback<>> YES_ACTION_KEY = "YesButtonAction", NO_ACTION_KEY = "NoButtonAction";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<ResourcePreviewLoader> _pheromoneIcon;
  Ref<Timer> _remaingTimer;
  Ref<Text> _body;
  Ref<Button> _yesButton;
  Ref<Button> _noButton;
};

}  // namespace Zal
