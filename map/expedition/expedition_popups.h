// The small popups of the expedition drones: sending one, looking after one that is out, buying a slot, and what it is
// all about. What they are told has its names in expedition_parameters.h.
#pragma once
#include "commands/expeditions/expedition_rules.h"
#include "data/records/resources/resource_cost.h"
#include "engine/interface/slider.h"
#include "features/incubators/incubator_item_preview.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

// The player chooses how many darts the drone takes along. The answer to the command is the overview's business.
class PopupSendExpeditionDrone : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSendExpeditionDrone";
  // Without a creature, the log says so.
  static void OpenPopup(const Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // The tutorial points at it.
  Button& ActionButton() const { return *_sendButton; }

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void ShowEvent();
  void SetDarts(int64_t darts);
  void ShowTrip();
  void Send();

  Ref<Text> _creatureName, _rarity;
  Ref<PreviewImageLoader> _portrait;
  Ref<Text> _eventText;
  Ref<Timer> _eventTimer;
  Ref<Text> _dnaText, _timeText, _vipMessage;
  Ref<IncubatorItemPreview> _bonus;
  Ref<Text> _bonusText;
  Ref<Engine::Slider> _quantitySlider;
  Ref<Button> _decreaseButton, _increaseButton, _sendButton, _vipButton, _closeButton;

  std::string _creatureId;
  bool _isBattlePassSlot = false;
  int64_t _slotIndex = 0;
  int64_t _darts = 0, _minDarts = 0, _maxDarts = 0;
};

// A drone that is out, and what it costs to have it back at once.
class PopupExpeditionDroneDetail : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupExpeditionDroneDetail";
  static void OpenPopup(const Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;
  void ClosePopup() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void OnFrame() override;
  // To analytics: he has left, or watches.
  static void Report(std::string_view kind);
  void BringBack();

  Ref<Text> _creatureName, _rarity;
  Ref<PreviewImageLoader> _portrait;
  Ref<Text> _dnaText, _vipMessage;
  Ref<IncubatorItemPreview> _bonus;
  Ref<Text> _bonusText;
  Ref<Engine::Slider> _tripBar;
  Ref<Text> _timeText;
  Ref<PriceButton> _buyButton;
  Ref<Button> _watchButton, _closeButton;

  std::string _creatureId;
  int64_t _totalTime = 0, _shownTime = -1;
  bool _isClosed = false;
};

class PopupExpeditionDroneSlotUnlock : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupExpeditionDroneSlotUnlock";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  Ref<Text> _title, _message;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
  int64_t _slotIndex = 0;
};

// Explains expeditions. The caller can say what follows.
class PopupExpeditionDroneInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupExpeditionDroneInfo";
  static constexpr Key<Callback<>> CLOSE_ACTION = "overriden_close_action";

  void Describe(Fields& fields) override;
  void ClosePopup() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  Ref<Text> _title, _message;
  Ref<Button> _okButton;
  Action _afterwards;
};

}  // namespace Zal
