#include "social/alliance/screens/guild_rows.h"

#include <algorithm>

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "events/chat_events.h"
#include "events/friend_events.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance/screens/popup_guild_profile.h"
#include "social/chat/chat_controller.h"
#include "social/presence/presence_controller.h"
#include "social/profiles/last_login_provider.h"
#include "social/rank_colour.h"
#include "ui/widgets/previews/player_badge.h"
#include "ui/widgets/timer.h"

namespace Zal {

namespace {

constexpr float MARGIN = 20, PICTURE = 110, RANK = 70;
constexpr float BUTTON_WIDTH = 170, BUTTON_HEIGHT = 90;

// Beside the row's edge, in the middle of its height.
void PutAtEdge(Engine::RectTransform& part, float edge, float place, Engine::Vector2 size) {
  part.SetAnchors({edge, 0.5f}, {edge, 0.5f});
  part.SetPivot({edge, 0.5f});
  part.SetAnchoredPosition({place, 0});
  part.SetSize(size);
}

std::string WithTimeLeft(const std::string& text, int64_t end) {
  const int64_t left = std::max<int64_t>(end - NetworkTimer::GetServerTime(), 0);
  const std::string time = Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(left));
  return text + " · " + time.substr(time.find_first_not_of(' '));
}

}  // namespace

// --- What rows have in common

void PersonRow::Describe(Engine::Fields& fields) {
  fields("_name", _name);
  fields("_line", _line);
  fields("_refuseButton", _refuseButton);
  fields("_agreeButton", _agreeButton);
}

void PersonRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
  // A tap between the row's parts counts, too.
  Engine::SceneObject& surface = Owner().AddChild("Surface");
  surface.Add<Engine::Image>().SetAlpha(0);
  surface.SetSiblingIndex(0);
  Engine::RectOf(surface).Stretch();
  PutAtEdge(Picture(), 0, MARGIN + _head, {PICTURE, PICTURE});
  float middle = 0.68f;
  for (const auto& text : {_name, _line}) {
    text->Rect().SetAnchors({0, middle}, {1, middle});
    text->Rect().SetPivot({0, 0.5f});
    text->Rect().SetAnchoredPosition({TextLeft(), 0});
    text->Alignment = Engine::TextAlignment::Left;
    middle = 0.3f;
  }
  _name->IsBold = true;
  _name->FontSize = 38;
  _line->FontSize = 30;
  PutAtEdge(Engine::RectOf(*_agreeButton), 1, -MARGIN, {BUTTON_WIDTH, BUTTON_HEIGHT});
  PutAtEdge(Engine::RectOf(*_refuseButton), 1, -MARGIN * 2 - BUTTON_WIDTH, {BUTTON_WIDTH, BUTTON_HEIGHT});
}

float PersonRow::TextLeft() const { return MARGIN + _head + PICTURE + 24; }

void PersonRow::OnEnabled() {
  _listeners.Add(_agreeButton->Clicked, [this] { Do(_agreed); });
  _listeners.Add(_refuseButton->Clicked, [this] { Do(_refused); });
}

void PersonRow::ShowLines(const std::string& name, const std::string& line, int64_t end) {
  _name->SetText(name);
  _asked = line;
  _end = end;
  _line->SetText(end > 0 ? WithTimeLeft(line, end) : line);
}

void PersonRow::OnFrame() {
  if (_end == 0) return;
  _line->SetText(WithTimeLeft(_asked, _end));
}

void PersonRow::ShowButtons(const std::string& agree, Action onAgree, const std::string& refuse,
                            Action onRefuse) {
  const auto show = [](Engine::Button& button, const std::string& label) {
    button.Owner().SetActive(!label.empty());
    if (!label.empty()) SetLabel(button, label);
  };
  show(*_agreeButton, agree);
  show(*_refuseButton, refuse);
  _agreed = std::move(onAgree);
  _refused = std::move(onRefuse);
  const float count = float(!agree.empty()) + float(!refuse.empty());
  for (const auto& text : {_name, _line})
    text->Rect().SetSizeDelta({-TextLeft() - MARGIN - count * (BUTTON_WIDTH + MARGIN), 50});
}

// --- An alliance

void GuildRow::Describe(Engine::Fields& fields) {
  fields("_icon", _icon);
  PersonRow::Describe(fields);
}

void GuildRow::Show(const Entry& entry) {
  _icon->Show(entry.IconId);
  ShowLines(entry.Name, entry.Line, entry.Until);
  ShowButtons(entry.Agree, entry.OnAgree, entry.Refuse, entry.OnRefuse);
  SetTapped([id = entry.GuildId] { PopupGuildProfile::Open(id); });
}

// --- Somebody in it, or who wants to be

void GuildMemberRow::Describe(Engine::Fields& fields) {
  fields("_picture", _picture);
  fields("_rank", _rank);
  fields("_trophies", _trophies);
  PersonRow::Describe(fields);
}

GuildMemberRow::GuildMemberRow() : PersonRow(RANK) {}

void GuildMemberRow::ArrangeTemplate() {
  PersonRow::ArrangeTemplate();
  PutAtEdge(_trophies->Rect(), 1, -MARGIN, {BUTTON_WIDTH, 50});
  _trophies->Alignment = Engine::TextAlignment::Right;
  _trophies->FontSize = 34;
  PutAtEdge(_rank->Rect(), 0, MARGIN, {RANK - 10, 60});
  _rank->FontSize = 40;
  _rank->IsBold = true;
}

void GuildMemberRow::OnEnabled() {
  PersonRow::OnEnabled();
  _listeners.Add(EventDelegate::PresenceStatusChanged, [this](int64_t account, PresenceStatus presence) {
    if (account == _entry.Account) ShowPresence(presence);
  });
  const auto refresh = [this](const auto&...) {
    ShowPresence(PresenceController::Instance().GetStatus(_entry.Account));
  };
  _listeners.Add(LastLoginProvider::Instance().Changed, refresh);
  _listeners.Add(EventDelegate::MutePlayer, refresh);
  _listeners.Add(EventDelegate::UnMutePlayer, refresh);
}

void GuildMemberRow::Show(const Entry& entry, Action onTap, std::function<void(bool)> onAnswer) {
  _entry = entry;
  ShowPlayerBadge(*_picture, entry.IconId, entry.Account);
  const int64_t account = entry.Account;
  ShowLines(entry.Name, Localize("IDS_REQUESTED_TO_JOIN"), entry.AskingUntil);
  if (entry.IsAsking) {
    ShowButtons(
        Localize("IDS_FRIENDS_ACCEPT"), [onAnswer] { onAnswer(true); }, Localize("IDS_FRIENDS_DECLINE"),
        [onAnswer] { onAnswer(false); });
  } else {
    ShowButtons("", nullptr, "", nullptr);
    ShowPresence(PresenceController::Instance().GetStatus(account));
  }
  _rank->SetText(entry.IsAsking ? "" : std::to_string(entry.Rank));
  _rank->Colour = ColourOfRank(entry.Rank);
  _trophies->SetText(entry.Trophies ? "<sprite=7> " + TextOfNumber(*entry.Trophies) : "");
  // Long names leave them their room.
  if (!entry.IsAsking) {
    const float room = _name->Rect().SizeDelta().X - _trophies->PreferredSize().X - MARGIN;
    _name->Rect().SetSizeDelta({room, _name->Rect().SizeDelta().Y});
  }
  const bool isPlayer = account == RunningGame::Current().AccountId();
  _name->Colour = isPlayer ? ColourOfRank(1) : Engine::Colour();
  SetTapped(isPlayer ? nullptr : std::move(onTap));
}

// Of others, nobody is told.
void GuildMemberRow::ShowPresence(PresenceStatus presence) {
  if (_entry.IsAsking) return;
  const bool isMember = GuildProvider::Instance().IsInGuild(_entry.Account);
  const bool isPlayer = _entry.Account == RunningGame::Current().AccountId();
  if (!isMember || isPlayer) return _line->SetText(_entry.Role);
  const bool isMuted = ChatController::IsValid() && ChatController::Instance().IsPlayerMuted(_entry.Account);
  _line->SetText(_entry.Role + " · " + DescribePresence(_entry.Account, presence) +
                 (isMuted ? " · " + Localize("IDS_ALLIANCE_MUTED") : ""));
}

}  // namespace Zal
