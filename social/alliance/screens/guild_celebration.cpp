#include "social/alliance/screens/guild_celebration.h"

#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "events/game_state_events.h"
#include "net/services/alliance_founding.h"
#include "session/states/current_state.h"
#include "social/alliance/screens/popup_create_guild.h"
#include "social/alliance/screens/popup_guild_celebration.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// Of which alliance the device has yet to tell the leader what has become of its name.
std::string KeyOfAskedName() { return OwnKey("GuildNameAsked"); }

// Whether the player has sent a description of which he hasn't heard yet.
std::string KeyOfDescription() { return OwnKey("GuildDescriptionAsked"); }

}  // namespace

void GuildCelebration::OnCreated() {
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &GuildCelebration::OnChanged);
  _listeners.Add(EventDelegate::SceneSelected,
                 [this](MainMenuScene page, bool, const std::string& entryPoint) {
                   _page = page;
                   _isMenuOpening = entryPoint == ScrollRectSnap::ENTRY_POINT_GO_TO_START_SCREEN;
                   if (!_isMenuOpening) LookAtNews();
                 });
}

void GuildCelebration::LookAtNews() {
  _isMenuOpening = false;
  LookAtName();
  if (_last == Status::Pending && CanShow()) GuildProvider::Refresh().Forget();
  LookAtDescription();
}

bool GuildCelebration::CanShow() const {
  return !_isMenuOpening && GuildProvider::Instance().IsGuildMaster() &&
         (_page == MainMenuScene::Guild || _page == MainMenuScene::Radar) && IsAt(GameState::MainMenu) &&
         !PopupManager::Instance().IsPopupOpen(PopupCreateGuild::POPUP_ID);
}

void GuildCelebration::OnChanged() {
  const GuildProvider& guild = GuildProvider::Instance();
  if (!guild.Profile()) return _last.reset();
  const Status status = guild.AliasState();
  const std::optional<Status> last = std::exchange(_last, status);
  LocalDataManager& device = LocalDataManager::Instance();
  if (status == Status::Pending) {
    if (guild.IsGuildMaster()) device.SaveSingleEntry(KeyOfAskedName(), guild.GuildId());
  } else if (device.LoadLongEntry(KeyOfAskedName(), 0) == guild.GuildId() ||
             (last != status && status != Status::Validated && (last || guild.Alias().empty()))) {
    // At a start, only who has no former name must choose another one.
    _isNews = true;
  }
  LookAtName();
  LookAtDescription();  // the page may have opened before the alliance was known
}

void GuildCelebration::ForgetNews() {
  _isNews = false;
  LocalDataManager::Instance().DeleteStoredEntry(KeyOfAskedName());
}

// --- Descriptions

void GuildCelebration::AwaitDescription() {
  LocalDataManager::Instance().SaveSingleEntry(KeyOfDescription(), int64_t(1));
}

void GuildCelebration::ForgetDescription() {
  LocalDataManager::Instance().DeleteStoredEntry(KeyOfDescription());
}

void GuildCelebration::LookAtDescription() {
  const bool isAwaited = LocalDataManager::Instance().LoadLongEntry(KeyOfDescription(), 0) != 0;
  if (isAwaited && CanShow() && !_description.IsRunning()) _description = Start(TellOfDescription());
}

Engine::Routine GuildCelebration::TellOfDescription() {
  using State = OrvexNet::GetGuildChangeStateResponse::State;
  constexpr double PAUSE = 10;  // seconds, while somebody looks at it
  State state = State::PendingValidation;
  while (state == State::PendingValidation) {
    const auto request = Engine::New<OrvexNet::GetGuildChangeState>();
    co_await request->Send();
    if (request->HasPayloadData()) state = request->Response()->Description;
    if (state == State::PendingValidation) co_await Engine::UnscaledSeconds(PAUSE);
    if (!CanShow()) co_return;  // he looks again with the next page
  }
  if (state == State::Refused) {
    const Engine::Task<> known = GuildProvider::Refresh();  // the former one holds
    co_await known;
    if (!CanShow()) co_return;
    PopupCreateGuild::OpenToMendDescription();
  }
  ForgetDescription();
}

// --- Names

void GuildCelebration::LookAtName() {
  if (!_isNews || !CanShow()) return;
  ForgetNews();
  if (_last == Status::Validated) {
    PopupGuildCelebration::Open();
  } else {
    PopupCreateGuild::OpenToEdit();
  }
}

}  // namespace Zal
