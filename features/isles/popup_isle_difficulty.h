// Both isles of an event: how far the player is on each, and how many tickets he has there. He chooses where he goes.
#pragma once
#include "engine/interface/image.h"
#include "features/isles/isle.h"
#include "ui/popups/popup.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupIsleDifficulty : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIsleDifficulty";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void ShowPicture(Engine::Image& picture, bool isHard);
  void Refresh();
  void Go(bool isHard);

  Ref<Text> _title;
  Ref<Timer> _timerText;
  Ref<Engine::Image> _easyPicture, _hardPicture;
  Ref<Button> _easyButton, _hardButton, _closeButton;
};

}  // namespace Zal
