// Where the player chooses the creature that he brings to a raid, among those that the raid's rules admit. They are shown
// as they will fight. While he chooses, the lobby has none of his, and the raid can't begin: the old one comes back when he
// leaves without a new one.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "features/raids/lobby/lobby_controller.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupLobbySelectDinoToAdd : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLobbySelectDinoToAdd";
  static constexpr Key<Ref<LobbyController>> LOBBY_CONTROLLER_KEY = "LOBBY_CONTROLLER_KEY";
  static constexpr Key<Ptr<LobbyPlayer>> LOBBY_PLAYER_SLOT_KEY = "LOBBY_PLAYER_SLOT_KEY";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void OnSelectResource(const Ptr<Creature>& creature);
  void MarkCard(CreaturePickerCard& card) const;
  void ShowSelection();
  Ptr<CreatureDeck> RaidDeck() const;
  void OnRequestClicked();
  void Close();

  Ref<Engine::Image> _background;
  Ref<Text> _title, _creatureName, _rules;
  Ref<Button> _closeButton, _confirmButton;
  Ref<CreatureSlot> _selectionPreview;
  Ref<CreaturePicker> _picker;
  Ref<PopupSortingRosterController> _sortingMenu;
  Ref<FilterMenu> _filterMenu;

  Ref<LobbyController> _lobbyController;
  std::string _formerCreature;  // the species that he had brought; empty for none
  Ptr<Creature> _selected;
};

}  // namespace Zal
