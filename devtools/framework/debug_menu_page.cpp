#include "devtools/framework/debug_menu_page.h"

#include "base/values/text.h"
#include "engine/core/contains.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "net/runtime/build_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "ui/shell/panel_above_game.h"

namespace Zal {

namespace {

constexpr int32_t ABOVE_THE_GAME = 19'000;  // and below the system's questions
constexpr float SECONDS_BETWEEN_REFRESHES = 0.5f;
constexpr size_t MOST_OPTIONS = 40;
constexpr float ANSWER_HEIGHT = 60;  // what is longer is written smaller

// Who plays, on which build.
std::string AccountText() {
  if (!OrvexNetWrapper::IsUsable()) return "";
  const auto build = OrvexNetWrapper::GetService<OrvexNet::BuildInformation>();
  return "Account Id: " + std::to_string(LoginManager::Instance().AccountId()) +
         "\nVersion: " + build->GameVersion + "  Revision: " + build->DevelopmentVersion;
}

}  // namespace

void DebugMenuPage::Describe(Engine::Fields& fields) {
  fields("_title", _title);
  fields("_account", _account);
  fields("_message", _message);
  fields("_list", _list);
  fields("_backButton", _backButton);
  fields("_closeButton", _closeButton);
  fields("_panel", _panel, Engine::LeftEmpty{});
  fields("_answer", _answer, Engine::LeftEmpty{});
}

void DebugMenuPage::ArrangeTemplate() {
  _panel = PutOnPanelAboveGame(Owner(), ABOVE_THE_GAME);
  _answer = _panel->AddChild("Answer");
  _answer->Add<Engine::LayoutElement>().Prefer({DebugRow::WIDTH, ANSWER_HEIGHT});
  _message->Owner().SetParent(_answer.Get());
  _message->Rect().Stretch();
  auto& column = _list->Add<Engine::VerticalLayoutGroup>();
  column.ControlsChildWidth = column.ControlsChildHeight = true;
  Owner().SetActive(false);
}

// What came of a cheat stands above what is scrolled, and moves nothing.
void DebugMenuPage::OnCreated() {
  _answer->SetParent(_panel.Get(), Engine::KeepPlace::Local);
  _answer->SetSiblingIndex(0);
  _backButton->Clicked.Add([this] { GoBack(); });
  _closeButton->Clicked.Add([] { EventDelegate::FireClickCloseDebugMenu(); });
}

void DebugMenuPage::OnEnabled() {
  _free.emplace();
  _open = OpenPanel([] { EventDelegate::FireClickCloseDebugMenu(); }, [this] { GoBack(); });
}

void DebugMenuPage::OnDisabled() {
  _free.reset();
  _open = {};
  _kept.clear();
  _choice.reset();
}

void DebugMenuPage::Open(const std::string& title, List list, const Engine::Ptr<Parameters>& arguments,
                         Begin begin) {
  if (Owner().IsActive() && !_choice)
    _left[_title->GetText()] = Owner().GetBelow<Engine::ScrollView>()->VerticalPosition();
  _title->SetText(title);
  _account->SetText(AccountText());
  _message->SetText("");
  _entries = std::move(list);
  _arguments = arguments;
  _kept.clear();
  _choice.reset();
  const auto left = _left.find(title);
  _scrollTo = {begin == Begin::WhereLeft && left != _left.end() ? left->second : 1};
  Owner().SetActive(true);
  Refresh();
}

void DebugMenuPage::OnFrame() {
  if (_scrollTo.FramesLeft > 0) {
    _scrollTo.FramesLeft--;
    Owner().GetBelow<Engine::ScrollView>()->SetVerticalPosition(_scrollTo.Place);
  }
  _sinceRefresh += GetWorld().Clock.UnscaledDelta();
  if (_sinceRefresh >= SECONDS_BETWEEN_REFRESHES) Refresh();
}

void DebugMenuPage::Refresh() {
  _sinceRefresh = 0;
  DebugMenu menu(_kept, *_arguments);
  if (_choice) {
    ListOptions(menu);
  } else {
    _entries(menu);
  }
  _rows.Show(menu.Entries(), [this](DebugRow& row, const DebugEntry& entry) {
    row.OpenChoice = [this](const DebugEntry& choice) { OpenChoice(choice); };
    row.Acted = [this] {
      if (Owner().IsActive()) Refresh();
    };
    row.Show(entry);
  });
}

void DebugMenuPage::OpenChoice(const DebugEntry& choice) {
  const float place = Owner().GetBelow<Engine::ScrollView>()->VerticalPosition();
  _choice = OpenedChoice{choice.Label, "", choice.Options(), choice.Take, place};
  _scrollTo = {};
  Refresh();
}

void DebugMenuPage::ListOptions(DebugMenu& menu) {
  menu.Search(_choice->Label, _choice->Search, [this](const std::string& typed) { _choice->Search = typed; });
  size_t found = 0;
  for (const auto& [text, key] : _choice->Options) {
    if (!Orvex::ContainsIgnoringCase(text, _choice->Search) || ++found > MOST_OPTIONS) continue;
    menu.Button(text, [this, key = key] {
      const auto choose = _choice->Choose;
      CloseChoice();
      choose(key);
    });
  }
  if (found > MOST_OPTIONS) menu.Value("More", std::to_string(found - MOST_OPTIONS));
}

// The menu is as it was left.
void DebugMenuPage::CloseChoice() {
  _scrollTo = {_choice->OpenedAt};
  _choice.reset();
}

void DebugMenuPage::GoBack() {
  if (!_choice) return EventDelegate::FireBackDebugMenu();
  CloseChoice();
  Refresh();
}

Engine::Ref<DebugRow> DebugMenuPage::FindRow(const std::string& label) const {
  for (size_t i = 0; i < _rows.Count(); i++) {
    const DebugEntry& entry = _rows[i].Entry();
    if (entry.Label == label || Engine::Contains(entry.Actions, label, &DebugEntry::Action::Label))
      return _rows[i];
  }
  return nullptr;
}

}  // namespace Zal
