// The small popups of the creature tracker: what it is, which species left it because they can't be met where the player
// is, and buying a slot.
#pragma once
#include "commands/creatures/creature.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/price_button.h"

namespace Zal {

class PopupCreatureTrackerInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreatureTrackerInfo";

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;

 private:
  Ref<Text> _title, _message;
  Ref<Button> _okButton;
};

class CreatureCardWithName : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void SetCreature(const Creature& creature);

 private:
  Ref<PreviewImageLoader> _portrait;
  Ref<Text> _name;
};

class PopupCreatureTrackerRemoved : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreatureTrackerRemoved";
  static constexpr Key<std::vector<Ptr<Creature>>> CREATURES = "Creatures";

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title, _message;
  std::vector<Ref<CreatureCardWithName>> _creatureCards;
  Ref<Button> _okButton;
};

class PopupCreatureTrackerUnlock : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreatureTrackerUnlock";
  static constexpr Key<int32_t> SLOT_INDEX = "slot_index";
  static constexpr Key<std::string> BUTTON_TEXT = "button_text";
  static constexpr Key<std::function<bool()>> CAN_PAY = "can_pay";

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void Buy() const;

  Ref<Text> _title, _message;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
  int32_t _slotIndex = 0;
};

}  // namespace Zal
