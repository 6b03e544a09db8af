#include "features/raids/lobby/lobby_slot_controller.h"

#include "commands/raids/lobby_messages.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "data/framework/running_game.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "features/raids/lobby/lobby_controller.h"
#include "features/raids/lobby/popup_lobby_select_dino_to_add.h"
#include "social/gamer_id_provider.h"
#include "social/profiles/open_profile.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float NAME_HEIGHT = 50, GAP = 8, KICK_HEIGHT = 68;
constexpr Engine::Colour OWN = Engine::Hex(0xFFC94D), OTHERS = Engine::Hex(0xFFFFFF);

}  // namespace

void LobbySlotController::Describe(Engine::Fields& fields) {
  fields("_gamerArea", _gamerArea);
  fields("_gamerTouch", _gamerTouch, Engine::LeftEmpty{});
  fields("_gamerIcon", _gamerIcon);
  fields("_gamerName", _gamerName);
  fields("_dinoCard", _dinoCard);
  fields("_kickButton", _kickButton);
}

void LobbySlotController::ArrangeTemplate() {
  PlaceFromTop(*_gamerIcon, 0, 0, {NAME_HEIGHT, NAME_HEIGHT});
  PlaceFromTop(*_gamerName, NAME_HEIGHT + GAP, 0, {WIDTH - NAME_HEIGHT - 2 * GAP, NAME_HEIGHT});
  PlaceFromTop(*_dinoCard, 0, NAME_HEIGHT, {CreatureCard::WIDTH, CreatureCard::HEIGHT});
  PlaceFromTop(*_kickButton, 0, NAME_HEIGHT + CreatureCard::HEIGHT + GAP, {WIDTH, KICK_HEIGHT});
  StyleLabel(*_gamerName, 32, Engine::TextAlignment::Centre);
  _gamerName->Wraps = true;  // the widest ones are too long for one line
  PlaceFromTop(*_gamerArea, 0, 0, {WIDTH, NAME_HEIGHT});
  _gamerArea->SetAlpha(0);
  _gamerIcon->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  _gamerTouch = _gamerArea->Owner().Add<HoldEventTrigger>();
}

void LobbySlotController::OnEnabled() {
  SetLabel(*_kickButton, Localize("IDS_LOBBY_KICK"));
  _dinoCard->OnTapped = [this] { OnTapped(); };
  _listeners.Add(_gamerTouch->Tapped, this, &LobbySlotController::OpenHisProfile);
  _listeners.Add(_gamerTouch->Held, this, &LobbySlotController::OpenHisProfile);
  _listeners.Add(_kickButton->Clicked, [this] {
    if (_player) _lobbyController->KickPlayer(_player);
  });
}

void LobbySlotController::SetLobby(LobbyController& lobby) { _lobbyController = lobby; }

void LobbySlotController::Refresh(const Ptr<LobbyPlayer>& player, int64_t ownerId, bool isMatchmakingOn) {
  const int64_t me = RunningGame::Current().AccountId();
  const bool isMyLobby = ownerId == me;
  const Ptr<LobbyPlayer> former = std::exchange(_player, player);
  _kickButton->Owner().SetActive(player && isMyLobby && player->AccountId != me);
  _kickButton->SetInteractable(!isMatchmakingOn);
  if (!player) return ShowFree(isMyLobby, isMatchmakingOn);
  _gamerIcon->Owner().SetActive(true);
  if (!former || former->AccountId != player->AccountId)
    ShowPlayerBadge(*_gamerIcon, player->PlayerGamerIcon, player->AccountId);
  const std::string name = GamerIdProvider::GetPseudoFromGamerId(player->ProfileName);
  _gamerName->SetText(player->AccountId == ownerId ? "★\u00A0" + name : name);
  _gamerName->Colour = player->AccountId == me ? OWN : OTHERS;
  _dinoCard->SetSelected(player->AccountId == me);
  ShowCreature(player->AccountId == me);
}

void LobbySlotController::ShowFree(bool isMyLobby, bool isMatchmakingOn) {
  _gamerIcon->Owner().SetActive(false);
  _gamerName->SetText("");
  _dinoCard->SetSelected(false);
  _dinoCard->ShowEmpty(isMatchmakingOn ? Localize("IDS_LOBBY_SEARCHING")
                       : isMyLobby     ? Localize("IDS_LOBBY_INVITE_PLAYER")
                                       : Localize("IDS_LOBBY_FREE_PLACE"));
}

void LobbySlotController::ShowCreature(bool isMine) {
  const Ptr<Creature> creature = _player->HasSelectedCreature() ? _player->Creature() : nullptr;
  if (!creature || !creature->Data)
    return _dinoCard->ShowEmpty(Localize(isMine ? "IDS_LOBBY_CHOOSE_CREATURE" : "IDS_LOBBY_CHOOSING"));
  if (isMine) {
    _dinoCard->ShowCreature(creature, RosterSortingType::Default, false);
  } else {
    _dinoCard->ShowTheirCreature(creature);
  }
}

void LobbySlotController::OnTapped() {
  if (!_player) {
    if (_lobbyController->ImLobbyOwner()) _lobbyController->Invite();
  } else if (_player->AccountId == RunningGame::Current().AccountId()) {
    OnAddDino();
  } else if (_player->HasSelectedCreature()) {
    CreatureWays::ShowTooltip(_player->Creature());
  }
}

void LobbySlotController::OpenHisProfile() {
  if (_player && _player->AccountId != RunningGame::Current().AccountId())
    OpenProfile(_player->AccountId, {_player->ProfileName, _player->PlayerGamerIcon});
}

void LobbySlotController::OnAddDino() {
  using Selection = PopupLobbySelectDinoToAdd;
  if (!_lobbyController->CanAddCreature()) {
    return ToasterNotificationCenter::Instance().Post(
        LobbyActionResult::ResultToLocId(LobbyActionResult::FailedToAddCreatureRaidStarting));
  }
  if (PopupManager::Instance().IsPopupOpen(Selection::POPUP_ID)) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(Selection::LOBBY_CONTROLLER_KEY, _lobbyController);
  parameters->addParam(Selection::LOBBY_PLAYER_SLOT_KEY, _player);
  PopupManager::Instance().Show(Selection::POPUP_ID, parameters);
}

}  // namespace Zal
