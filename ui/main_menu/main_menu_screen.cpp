#include "ui/main_menu/main_menu_screen.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/scene/world.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

int64_t AmountOf(SorvelResourceType type) {
  return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(type));
}

}  // namespace

void MainMenuScreen::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_playerName", _playerName);
  fields("_level", _level);
  fields("_coins", _coins);
  fields("_gems", _gems);
  fields("_quitButton", _quitButton);
}

void MainMenuScreen::OnEnabled() {
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, this, &MainMenuScreen::ShowLevel);
  _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&) { ShowResources(); });
  _listeners.Add(_quitButton->Clicked, this, &MainMenuScreen::Quit);
  // Who has chosen no name is a guest.
  _playerName->SetText(Localize("IDS_GUEST_NAME"));
  _quitButton->Owner().GetBelow<Engine::Text>()->SetText(Localize("IDS_QUIT"));
  ShowLevel();
  ShowResources();
}

void MainMenuScreen::ShowLevel() {
  _level->SetText(
      Orvex::Format("{0} {1}", Localize("IDS_LEVEL"), PlayerSave::Instance().PlayerStatus->Level));
}

void MainMenuScreen::ShowResources() {
  _coins->SetText(std::to_string(AmountOf(SorvelResourceType::Softcash)));
  _gems->SetText(std::to_string(AmountOf(SorvelResourceType::Hardcash)));
}

void MainMenuScreen::Quit() { GetWorld().Quit(); }

}  // namespace Zal
