#include "social/alliance/screens/guild_hub.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/label.h"
#include "events/chat_events.h"
#include "events/friend_events.h"
#include "social/alliance/alliance_news.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/screens/popup_guild_profile.h"
#include "social/presence/presence_controller.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr float MARGIN = 36, ICON = 150, PROFILE_WIDTH = 240, BUTTON_HEIGHT = 110, GAP = 16;
constexpr float MODULES_TOP = MARGIN + ICON + 24;

struct Names {
  const char *Button, *Badge;
};
constexpr std::array<Names, size_t(GuildModulePlace::Count)> NAMES = {
    {{"_chatButton", "_chatBadge"},
     {"_giftsButton", "_giftsBadge"},
     {"_missionsButton", "_missionsBadge"},
     {"_sanctuariesButton", "_sanctuariesBadge"},
     {"_championshipButton", "_championshipBadge"}}};

// From the upper edge.
void PutBelow(Engine::RectTransform& part, float top, float height, float left, float right) {
  part.SetAnchors({0, 1}, {1, 1});
  part.SetOffsetMin({left, -top - height});
  part.SetOffsetMax({-right, -top});
}

}  // namespace

void GuildHub::Describe(Engine::Fields& fields) {
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_facts", _facts);
  fields("_profileButton", _profileButton);
  for (size_t i = 0; i < COUNT; i++) {
    fields(NAMES[i].Button, _buttons[i]);
    fields(NAMES[i].Badge, _badges[i]);
  }
  fields("_members", _members);
}

void GuildHub::ArrangeTemplate() {
  Engine::RectTransform& icon = Engine::RectOf(*_icon);
  icon.SetAnchors({0, 1}, {0, 1});
  icon.SetPivot({0, 1});
  icon.SetAnchoredPosition({MARGIN, -MARGIN});
  icon.SetSize({ICON, ICON});
  const float left = MARGIN + ICON + 24, right = MARGIN + PROFILE_WIDTH + GAP;
  PutBelow(_name->Rect(), MARGIN + 20, 60, left, right);
  PutBelow(_facts->Rect(), MARGIN + 86, 44, left, right);
  for (const auto& text : {_name, _facts}) text->Alignment = Engine::TextAlignment::Left;
  _name->IsBold = true;
  _name->FontSize = 48;
  _facts->FontSize = 30;
  Engine::RectTransform& profile = Engine::RectOf(*_profileButton);
  profile.SetAnchors({1, 1}, {1, 1});
  profile.SetPivot({1, 1});
  profile.SetAnchoredPosition({-MARGIN, -MARGIN - 25});
  profile.SetSize({PROFILE_WIDTH, 100});
  Engine::RectOf(*_members).Stretch();
  Engine::RectOf(*_members).SetOffsetMin({MARGIN, 16});
}

void GuildHub::OnCreated() {
  const GuildModules& modules = GetWorld().Get<GuildModules>();
  for (const auto& [place, module] : modules.ByPlace)
    _badges[size_t(place)]->PutOn(*_buttons[size_t(place)], module.Badges);
  for (const GuildModules::Widget& widget : modules.Widgets) {
    _widgets.push_back(Engine::RectOf(widget.Make(Owner())));
    _widgets.back()->SetSize(widget.Size);
  }
}

// Side by side, as many as are there for this player.
void GuildHub::PlaceModules() {
  std::vector<Engine::Ref<Engine::Button>> there;
  const auto& modules = GetWorld().Get<GuildModules>().ByPlace;
  for (size_t i = 0; i < COUNT; i++) {
    const auto module = modules.find(GuildModulePlace(i));
    const bool isThere = module != modules.end() && module->second.IsThere();
    _buttons[i]->Owner().SetActive(isThere);
    _badges[i]->Owner().SetActive(isThere);
    if (isThere) there.push_back(_buttons[i]);
  }
  const auto count = static_cast<float>(there.size());
  for (size_t i = 0; i < there.size(); i++) {
    const auto number = static_cast<float>(i);
    Engine::RectTransform& place = Engine::RectOf(*there[i]);
    place.SetAnchors({number / count, 1}, {(number + 1) / count, 1});
    place.SetOffsetMin({i == 0 ? MARGIN : GAP / 2, -MODULES_TOP - BUTTON_HEIGHT});
    place.SetOffsetMax({i + 1 == there.size() ? -MARGIN : -GAP / 2, -MODULES_TOP});
  }
  PlaceWidgets(there.empty() ? MODULES_TOP : MODULES_TOP + BUTTON_HEIGHT + GAP);
}

// Side by side as far as there is room, those of the whole width first, and the members below them.
void GuildHub::PlaceWidgets(float top) {
  constexpr float WIDTH = 1080 - 2 * MARGIN;
  float height = 0, left = MARGIN;
  const auto& widgets = GetWorld().Get<GuildModules>().Widgets;
  std::vector<size_t> order(_widgets.size());
  for (size_t i = 0; i < order.size(); i++) order[i] = i;
  std::ranges::stable_partition(order, [&](size_t i) { return _widgets[i]->Size().X >= WIDTH; });
  for (const size_t i : order) {
    const Engine::Ref<Engine::RectTransform>& widget = _widgets[i];
    const bool isThere = widgets[i].IsThere();
    widget->Owner().SetActive(isThere);
    if (!isThere) continue;
    const Engine::Vector2 size = widget->Size(), pivot = widget->Pivot();
    if (left > MARGIN && left + size.X > MARGIN + WIDTH + 1) {
      top += height;
      left = MARGIN;
      height = 0;
    }
    widget->SetAnchors({0, 1}, {0, 1});
    widget->SetAnchoredPosition({left + size.X * pivot.X, -top - size.Y * (1 - pivot.Y)});
    left += size.X + GAP;
    height = std::max(height, size.Y + GAP);
  }
  Engine::RectOf(*_members).SetOffsetMax({-MARGIN, -top - height - GAP});
}

void GuildHub::OnEnabled() {
  for (const auto& [place, module] : GetWorld().Get<GuildModules>().ByPlace) {
    const auto& button = _buttons[size_t(place)];
    SetLabel(*button, Localize(module.TextKey));
    _listeners.Add(button->Clicked, [this, open = module.Open] { _module = Start(ShowModule(open)); });
  }
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).BackPressed, [this] {
    if (_module.IsRunning()) EventDelegate::FireGuildBackButtonPressedEvent();
  });
  SetLabel(*_profileButton, Localize("IDS_ALLIANCE_MORE"));
  _listeners.Add(_profileButton->Clicked,
                 [] { PopupGuildProfile::Open(GuildProvider::Instance().GuildId()); });
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &GuildHub::Refresh);
  _listeners.Add(EventDelegate::ReadGuildGiftEvent, this, &GuildHub::PlaceModules);
  _listeners.Add(EventDelegate::PresenceStatusChanged, [this](int64_t, PresenceStatus) { ShowFacts(); });
  Refresh();
  // Others may have done something that nobody told this player.
  GuildProvider::Refresh().Forget();
}

Engine::Routine GuildHub::ShowModule(std::function<void()> open) {
  open();
  EventDelegate::FireGuildModuleChangedEvent(true);
  while (PopupManager::Instance().IsPopupOpen()) co_await Engine::NextFrame();
  EventDelegate::FireGuildModuleChangedEvent(false);
}

void GuildHub::Refresh() {
  PlaceModules();
  const GuildProvider& own = GuildProvider::Instance();
  const GuildProfile& guild = own.Profile();
  if (!guild) return;
  const bool isPending =
      own.IsGuildMaster() && own.AliasState() == OrvexNet::AliasInformation::Status::Pending;
  _icon->Show(own.IconId());
  _name->SetText(GuildName(own.Alias()) + (isPending ? " <sprite=8>" : ""));
  ShowFacts();
  _members->Show(guild);
  AllianceNews::RemoveMemberBadges();
}

void GuildHub::ShowFacts() {
  const std::vector<int64_t> members = GuildProvider::Instance().AccountIds();
  const auto isOnline = [](int64_t account) {
    return account == RunningGame::Current().AccountId() ||
           PresenceController::Instance().GetStatus(account) != PresenceStatus::Offline;
  };
  _facts->SetText(Localize("IDS_MEMBERS", {members.size(), GuildProvider::MAX_MEMBERS}) + " · " +
                  Localize("IDS_ALLIANCE_ONLINE", {std::ranges::count_if(members, isOnline)}));
}

}  // namespace Zal
