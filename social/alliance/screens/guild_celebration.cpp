#include "social/alliance/screens/guild_celebration.h"

#include "events/game_state_events.h"
#include "session/states/game_state_controller.h"
#include "social/alliance/screens/popup_create_guild.h"
#include "social/alliance/screens/popup_guild_celebration.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void GuildCelebration::OnCreated() {
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &GuildCelebration::OnChanged);
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    _page = page;
    LookAtName();
  });
}

bool GuildCelebration::CanShow() const {
  return GuildProvider::Instance().IsGuildMaster() &&
         (_page == MainMenuScene::Guild || _page == MainMenuScene::Radar) &&
         GameStateController::Instance().IsInCurrentState(GameState::MainMenu) &&
         !PopupManager::Instance().IsPopupOpen(PopupCreateGuild::POPUP_ID);
}

void GuildCelebration::OnChanged() {
  const GuildProvider& guild = GuildProvider::Instance();
  if (!guild.Profile()) return _last.reset();
  const Status status = guild.AliasState();
  const std::optional<Status> last = std::exchange(_last, status);
  if (last != status && status != Status::Pending)
    _isNews = last == Status::Pending || status != Status::Validated;
  LookAtName();
}

void GuildCelebration::LookAtName() {
  if (!_isNews || !CanShow()) return;
  _isNews = false;
  _last == Status::Validated ? PopupGuildCelebration::Open() : PopupCreateGuild::OpenToEdit();
}

}  // namespace Zal
