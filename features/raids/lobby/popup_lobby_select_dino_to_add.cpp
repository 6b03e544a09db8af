#include "features/raids/lobby/popup_lobby_select_dino_to_add.h"

#include <algorithm>

#include "commands/creatures/clamped_creature.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_extension.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44, GAP = 16, CONFIRM_HEIGHT = 110;
// Distances from the screen's upper edge.
constexpr float PREVIEW = HEAD_BOTTOM + GAP, ROSTER = PREVIEW + CreatureCard::HEIGHT + 2 * GAP;
constexpr float BESIDE_PREVIEW = MARGIN + CreatureCard::WIDTH + 2 * GAP;

bool IsInSanctuary(const Creature& creature) {
  return RunningGame::Current().IsInSanctuary(creature.CreatureDataId);
}

}  // namespace

void PopupLobbySelectDinoToAdd::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_selectionPreview", _selectionPreview);
  fields("_creatureName", _creatureName);
  fields("_rules", _rules);
  fields("_picker", _picker);
  fields("_closeButton", _closeButton);
  fields("_confirmButton", _confirmButton);
  fields("_sortingMenu", _sortingMenu);
  fields("_filterMenu", _filterMenu);
}

void PopupLobbySelectDinoToAdd::ArrangeTemplate() {
  PlaceHead(*_title, *_closeButton);
  PlaceFromTop(*_selectionPreview, MARGIN, PREVIEW, {CreatureCard::WIDTH, CreatureCard::HEIGHT});
  PlaceFromTop(*_creatureName, BESIDE_PREVIEW, PREVIEW + 40, {1080 - BESIDE_PREVIEW - MARGIN, 60});
  PlaceFromTop(*_rules, BESIDE_PREVIEW, PREVIEW + 110, {1080 - BESIDE_PREVIEW - MARGIN, 150});
  StyleLabel(*_creatureName, 46, Engine::TextAlignment::TopLeft);
  StyleLabel(*_rules, 32, Engine::TextAlignment::TopLeft);
  _rules->Wraps = true;
  _picker->MakeSections(1);
  _picker->SetMenus(*_sortingMenu, *_filterMenu);
  FillBelow(*_picker, ROSTER);
  Engine::RectOf(*_picker).SetOffsetMin({0, CONFIRM_HEIGHT + 3 * GAP});
  PlacePart(*_confirmButton, {270, 1.5f * GAP, 540, CONFIRM_HEIGHT});
}

void PopupLobbySelectDinoToAdd::OnEnabled() {
  Popup::OnEnabled();
  Sibling<PopupExtension>().Tag = PopupTag::Lobby;
  _title->SetText(Localize("IDS_LOBBY_CHOOSE_CREATURE"));
  SetLabel(*_confirmButton, Localize("IDS_LOBBY_CONFIRM"));
  _listeners.Add(_confirmButton->Clicked, this, &PopupLobbySelectDinoToAdd::OnRequestClicked);
  _listeners.Add(_closeButton->Clicked, this, &PopupLobbySelectDinoToAdd::Close);
  _listeners.Add(_picker->Picked, this, &PopupLobbySelectDinoToAdd::OnSelectResource);
  _listeners.Add(_picker->LookChanged, this, &PopupLobbySelectDinoToAdd::ShowSelection);
  _picker->OnCardShown = [this](CreaturePickerCard& card) { MarkCard(card); };
  SetBackAction([this] { Close(); });
  ShowSelection();
}

void PopupLobbySelectDinoToAdd::SetPopupParameters(const Parameters& parameters) {
  _lobbyController = parameters.getParam(LOBBY_CONTROLLER_KEY);
  const auto player = parameters.getParam(LOBBY_PLAYER_SLOT_KEY);
  if (!_lobbyController) return ClosePopup();
  const Ptr<RaidData> raid = _lobbyController->GetRaidData();
  const auto creatures =
      ClampCreatures(PlayerSave::Instance().OwnedCreatures(), raid ? raid->RulesData : nullptr);
  _rules->SetText(raid && raid->HasRuleModifiers() ? Localize("IDS_LOBBY_RULES_APPLY") : "");
  _formerCreature = _lobbyController->LastCreature();
  if (_formerCreature.empty() && player && player->HasSelectedCreature())
    _formerCreature = player->Creature()->CreatureDataId;
  _lobbyController->AddCreature("");

  // The last one that he brought to this raid, if he still can.
  const auto deck = RaidDeck();
  const auto last = std::ranges::find_if(creatures, [&deck](const Ptr<Creature>& creature) {
    return !deck->CreatureList.empty() && creature->CreatureDataId == deck->CreatureList.front();
  });
  if (last != creatures.end()) OnSelectResource(*last);
  _picker->Show({{.Creatures = creatures}});
}

Ptr<CreatureDeck> PopupLobbySelectDinoToAdd::RaidDeck() const {
  return PlayerSave::Instance().GetCreatureDeck(CreatureDeckContextId::RAID, _lobbyController->RaidId());
}

void PopupLobbySelectDinoToAdd::MarkCard(CreaturePickerCard& card) const {
  const Ptr<Creature>& creature = card.GetCreature();
  const bool isResting = IsInSanctuary(*creature);
  card.Card().SanctuaryIcon->Owner().SetActive(isResting);
  card.Card().Restriction->Owner().SetActive(isResting);
}

void PopupLobbySelectDinoToAdd::OnSelectResource(const Ptr<Creature>& creature) {
  if (IsInSanctuary(*creature))
    return ToasterNotificationCenter::Instance().Post("IDS_CREATURE_IN_SANCTUARY");
  _selected = creature;
  _picker->MarkChosen(creature);
  ShowSelection();
}

void PopupLobbySelectDinoToAdd::ShowSelection() {
  _confirmButton->SetInteractable(bool(_selected));
  if (!_selected) {
    _creatureName->SetText(Localize("IDS_LOBBY_NO_CREATURE_CHOSEN"));
    return _selectionPreview->ShowEmpty("?");
  }
  _creatureName->SetText(Localize(_selected->Data->LocalizedKeyName));
  _selectionPreview->ShowCreature(_selected, _picker->Sorting(), _picker->IsFilteringByClass());
}

// --- Leaving

void PopupLobbySelectDinoToAdd::OnRequestClicked() {
  if (!_selected || !_lobbyController) return;
  _confirmButton->SetInteractable(false);
  _lobbyController->AddCreature(_selected->CreatureDataId);
  // Where the game has one team for all kinds of battle, that one is left alone.
  if (const auto deck = RaidDeck(); deck->GetContext() == CreatureDeckContextId::RAID) {
    deck->CreatureList = {_selected->CreatureDataId};
    PlayerSave::Instance().UpdateDeckOnServer();
  }
  ClosePopup();
}

void PopupLobbySelectDinoToAdd::Close() {
  if (_lobbyController && !_formerCreature.empty()) _lobbyController->AddCreature(_formerCreature);
  ClosePopup();
}

}  // namespace Zal
