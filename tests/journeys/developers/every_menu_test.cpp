// Whatever the developers' menus offer in the main menu, but for what ends the game, does something that client and server
// know. Commands that they don't know, and logged mistakes, fail the test.
#include <mutex>
#include <set>

#include "battle/match/match_controller.h"
#include "commands/framework/ask.h"
#include "commands/session/ping.h"
#include "devtools/menus/creatures/each_language.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/developer_fixture.h"

namespace Zal {
namespace {

class EveryMenuJourney : public DeveloperFixture {
 protected:
  // Whoever has left for a battle or another part of the game begins anew, as another player.
  void ComeBack() {
    // Labels are read in the game's own language.
    ASSERT_TRUE(RunUntil([] { return !EachLanguage::IsRunning(); }));
    const bool isThere = IsAt(GameState::MainMenu) && _world->Scenes.Find("MainMenu") &&
                         MatchController::Instance().AccountsIdInTheMatch().empty();
    if (!isThere) Begin();
    PopupManager::Instance().CloseAllPopup();
    _world->Step();
  }
  void Begin() {
    _device = _home.Path() + "/" + std::to_string(++_players);
    Play(Backend::Beginning{.Level = 12});
  }
  // The server answers one command after the other.
  void WaitForServer() {
    const auto last = Ask(Ping_Request());
    EXPECT_TRUE(RunUntil([&last] { return last.IsDone(); }));
    _world->Step(5, 0.02f);
  }

  // What ends the game, or begins it anew.
  static bool IsTheEnd(const std::string& label) {
    return std::ranges::any_of(
        std::initializer_list<const char*>{"Reload", "Reset profile", "Crash", "Cause exception",
                                           "Disconnect", "Restart", "Quit"},
        [&label](const char* end) { return label.starts_with(end); });
  }

  struct Deed {
    size_t Row, Action;
    DebugEntry::Kind Type;
    std::string Label;
  };
  // With the first line of each table chosen, and of those that are listed then.
  void OpenWithChoices(DebugMenuId menu) {
    // What the last entry has brought is shown first, and closes the menu.
    ASSERT_TRUE(RunUntil([&] {
      OpenMenu(menu);
      return DebugFactory::Instance().IsDebugMenuOpen();
    }));
    std::set<std::string> chosen;
    for (size_t row = 1; row < Menu().RowCount(); row++) {
      const DebugEntry entry = Menu().Row(row).Entry();
      const DebugEntry& title = Menu().Row(row - 1).Entry();
      if (entry.Type != DebugEntry::Kind::Cells || title.Type != DebugEntry::Kind::Titles) continue;
      if (!chosen.insert(title.Actions.front().Label).second) continue;
      entry.Take("");
      Menu().Refresh();
      row = 0;
    }
  }
  std::vector<Deed> DeedsOf(DebugMenuId menu) {
    using Kind = DebugEntry::Kind;
    OpenWithChoices(menu);
    std::vector<Deed> deeds;
    for (size_t row = 0; row < Menu().RowCount(); row++) {
      const DebugEntry& entry = Menu().Row(row).Entry();
      const bool isOne = entry.Type == Kind::Switch || entry.Type == Kind::Choice ||
                         entry.Type == Kind::Input || entry.Type == Kind::Number;
      if (isOne) deeds.push_back({row, 0, entry.Type, entry.Label});
      if (entry.Type != Kind::Buttons) continue;
      for (size_t i = 0; i < entry.Actions.size(); i++)
        deeds.push_back({row, i, entry.Type, entry.Actions[i].Label});
    }
    return deeds;
  }
  static void Use(const DebugEntry& entry, const Deed& deed) {
    using Kind = DebugEntry::Kind;
    if (entry.Type != deed.Type) return;
    if (entry.Type == Kind::Buttons) {
      if (deed.Action < entry.Actions.size() && entry.Actions[deed.Action].Label == deed.Label)
        entry.Actions[deed.Action].Act();
    } else if (entry.Label == deed.Label) {
      const auto options = entry.Type == Kind::Choice ? entry.Options() : std::vector<DebugOption>();
      if (entry.Type == Kind::Switch) entry.Take(entry.IsOn ? "" : "on");
      if (entry.Type == Kind::Input) entry.Take(entry.Value);
      if (entry.Type == Kind::Number && !entry.Actions.empty()) entry.Actions.back().Act();
      if (!options.empty()) entry.Take(options.back().Key);
    }
  }
  // Unless the menu offers something else there by now.
  void Do(DebugMenuId menu, const Deed& deed) {
    SCOPED_TRACE(std::string(NameOf(menu)) + ": " + deed.Label);
    OpenWithChoices(menu);
    if (deed.Row < Menu().RowCount()) Use(DebugEntry(Menu().Row(deed.Row).Entry()), deed);
    if (DebugFactory::Instance().IsDebugMenuOpen()) Menu().Refresh();
    WaitForServer();
    EXPECT_EQ(TakeFaults(), "");
    ComeBack();
  }

  std::string TakeFaults() {
    const std::lock_guard lock(_faultsLock);
    return std::exchange(_faults, "");
  }

  int _players = 0;
  // What the server had no answer for. Rules that forbid what was asked are none of them.
  std::mutex _faultsLock;
  std::string _faults;
  const Engine::LogSink _log{[this](const Engine::LogMessage& message) {
    if (message.Channel != "Backend" || message.Level < Engine::LogLevel::Warning) return;
    if (!Engine::Contains(message.Text, "is refused")) return;
    const std::lock_guard lock(_faultsLock);
    _faults += std::string(message.Text) + "\n";
  }};
};

TEST_F(EveryMenuJourney, EveryEntryIsUnderstood) {
  const DeveloperMode developer;
  Begin();
  std::vector<DebugMenuId> menus;
  for (const auto& [id, menu] : _world->Get<DebugMenus>().ById)
    if (Engine::Contains(menu.OfferedIn, GameState::MainMenu)) menus.push_back(id);
  ASSERT_GE(menus.size(), 10u);
  for (const DebugMenuId menu : menus) {
    const std::vector<Deed> deeds = DeedsOf(menu);
    LeavePicture("Menu" + std::string(NameOf(menu)));
    for (const Deed& deed : deeds)
      if (!IsTheEnd(deed.Label)) Do(menu, deed);
  }
}

}  // namespace
}  // namespace Zal
