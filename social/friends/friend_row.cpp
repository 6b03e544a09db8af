#include "social/friends/friend_row.h"

#include "core/util/localize.h"
#include "core/util/sprite_constant.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "events/friend_events.h"
#include "session/time/network_timer.h"
#include "session/time/time_util.h"
#include "social/friends/befriend.h"
#include "social/friendships/friend_action.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/presence/presence_controller.h"
#include "social/profiles/last_login_provider.h"
#include "social/profiles/open_profile.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

using Kind = enum Person::Kind;

namespace {

constexpr float HEIGHT = 132, MARGIN = 24, PICTURE = 96, BUTTON_WIDTH = 210, BUTTON_HEIGHT = 88, GAP = 14;
constexpr float TEXT_LEFT = MARGIN + PICTURE + 20;

Engine::Colour ColourOfMedal(int32_t rank) {
  constexpr uint32_t GOLD = 0xFFC94D, SILVER = 0xD5DEEA, BRONZE = 0xE39A5B, OTHERS = 0x9CC4EE;
  return Engine::Hex(rank == 1 ? GOLD : rank == 2 ? SILVER : rank == 3 ? BRONZE : OTHERS);
}

void PutLeft(Engine::RectTransform& part, float x, float middle, Engine::Vector2 size) {
  part.SetAnchors({0, middle}, {0, middle});
  part.SetPivot({0, 0.5f});
  part.SetAnchoredPosition({x, 0});
  part.SetSize(size);
}

}  // namespace

void FriendRow::Describe(Engine::Fields& fields) {
  fields("_rowButton", _rowButton);
  fields("_picture", _picture);
  fields("_medal", _medal);
  fields("_name", _name);
  fields("_relation", _relation);
  fields("_heading", _heading);
  fields("_agreeButton", _agreeButton);
  fields("_declineButton", _declineButton);
  fields("_fightButton", _fightButton);
}

void FriendRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
  Engine::RectOf(*_rowButton).Stretch();
  _rowButton->Owner().Add<Engine::Image>().SetAlpha(0);
  _rowButton->Owner().AddChild("Label").Add<Engine::Text>().SetText("");  // what lies over it says enough
  PutLeft(Engine::RectOf(*_picture), MARGIN, 0.5f, {PICTURE, PICTURE});
  _picture->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  PutLeft(Engine::RectOf(*_medal), MARGIN + PICTURE - 40, 0.24f, {52, 52});
  _medal->IsRaycastTarget = false;
  float middle = 0.68f;
  for (const auto& text : {_name, _relation}) {
    text->Rect().SetAnchors({0, middle}, {1, middle});
    text->Rect().SetPivot({0, 0.5f});
    text->Rect().SetAnchoredPosition({TEXT_LEFT, 0});
    middle = 0.3f;
  }
  PutLeft(_heading->Rect(), MARGIN, 0.4f, {900, 60});
  for (const auto& text : {_name, _relation, _heading}) {
    text->Alignment = Engine::TextAlignment::Left;
    text->Wraps = false;
    text->IsRaycastTarget = false;
  }
  _name->IsBold = _heading->IsBold = true;
  _name->FontSize = _heading->FontSize = 38;
  _relation->FontSize = 28;
  float right = MARGIN;
  for (const auto& button : {_agreeButton, _declineButton}) {
    Engine::RectTransform& place = Engine::RectOf(*button);
    place.SetAnchors({1, 0.5f}, {1, 0.5f});
    place.SetPivot({1, 0.5f});
    place.SetAnchoredPosition({-right, 0});
    place.SetSize({BUTTON_WIDTH, BUTTON_HEIGHT});
    right += BUTTON_WIDTH + GAP;
  }
  Engine::RectTransform& fight = Engine::RectOf(*_fightButton);
  fight.SetAnchors({1, 0.5f}, {1, 0.5f});
  fight.SetPivot({1, 0.5f});
  fight.SetAnchoredPosition({-MARGIN, 0});
  fight.SetSize({BUTTON_WIDTH, BUTTON_HEIGHT});
}

void FriendRow::OnEnabled() {
  _listeners.Add(_rowButton->Clicked, this, &FriendRow::Tap);
  _listeners.Add(_agreeButton->Clicked, this, &FriendRow::Agree);
  _listeners.Add(_declineButton->Clicked, this, &FriendRow::Decline);
  _listeners.Add(_fightButton->Clicked,
                 [this] { EventDelegate::FireChallengeFriend(_person.Account, _person.Gamer); });
}

void FriendRow::ShowHeading(const std::string& text, bool isOpen, std::function<void()> fold) {
  _fold = std::move(fold);
  _heading->Owner().SetActive(true);
  _heading->SetText((isOpen ? "<sprite=fold> " : "<sprite=unfold> ") + text);
  for (Engine::SceneObject* const part :
       {&_picture->Owner(), &_medal->Owner(), &_name->Owner(), &_relation->Owner(), &_agreeButton->Owner(),
        &_declineButton->Owner(), &_fightButton->Owner()})
    part->SetActive(false);
}

void FriendRow::Show(const Person& person) {
  _fold = nullptr;
  _person = person;
  _heading->Owner().SetActive(false);
  for (Engine::SceneObject* const part : {&_picture->Owner(), &_name->Owner(), &_relation->Owner()})
    part->SetActive(true);
  ShowPlayerBadge(*_picture, person.Gamer.IconId, person.Account);
  _name->SetText(GamerIdProvider::GetPseudoFromGamerId(person.Gamer.GamerId));
  float taken = TEXT_LEFT + MARGIN;
  const auto show = [&taken](Engine::Button& button, bool isShown, const char* label) {
    button.Owner().SetActive(isShown);
    button.SetInteractable(true);
    SetLabel(button, Localize(label));
    if (isShown) taken += BUTTON_WIDTH + GAP;
  };
  const bool asks = person.Kind == Kind::Asks;
  show(*_agreeButton,
       asks || (person.Kind == Kind::Near && FriendProvider::Instance().MayAsk(person.Account)),
       asks ? "IDS_FRIENDS_ACCEPT" : "IDS_FRIENDS_ADD");
  show(*_declineButton, asks, "IDS_FRIENDS_DECLINE");
  show(*_fightButton, person.Kind == Kind::Friend && !person.IsOwn(), "IDS_FRIENDS_FIGHT");
  for (const auto& text : {_name, _relation}) text->Rect().SetSizeDelta({-taken, 50});
  ShowState();
}

int32_t FriendRow::RankInSeason() const {
  const int32_t rank = LeaderboardProvider::GetSeasonalEntry(_person.Account).Rank;
  const bool isAsking = _person.Kind == Kind::Asks || _person.Kind == Kind::Asked;
  return isAsking || rank >= Leaderboard::TOP_SIZE ? 0 : std::max(rank, 0);
}

int64_t FriendRow::TimeToAnswer() const {
  const auto* const request = FriendProvider::Instance().Find(_person.Account);
  if (!request || (_person.Kind != Kind::Asks && _person.Kind != Kind::Asked)) return 0;
  const int64_t now = NetworkTimer::GetServerTime();
  const int64_t since = request->LastModificationDate > 0 ? request->LastModificationDate : now;
  return std::max<int64_t>(since + request->TIME_TO_ANSWER - now, 0);
}

// Only of friends, it says whether they are there.
void FriendRow::ShowState() {
  if (_fold) return;
  const int32_t rank = RankInSeason();
  _medal->Owner().SetActive(rank > 0);
  _medal->Colour = ColourOfMedal(rank);
  const PresenceStatus presence = PresenceController::Instance().GetStatus(_person.Account);
  const bool isFriend = _person.Kind == Kind::Friend && !_person.IsOwn();
  std::string state = isFriend          ? DescribePresence(_person.Account, presence)
                      : _person.IsOwn() ? Localize("IDS_FRIENDS_YOU")
                                        : "";
  const auto add = [&state](const std::string& more) { state += (state.empty() ? "" : "  ") + more; };
  if (isFriend && FriendProvider::Instance().IsNew(_person.Account)) add(Localize("IDS_FRIENDS_NEW"));
  if (const char* const referral = FriendProvider::ReferralOf(_person.Account)) add(Localize(referral));
  if (const int64_t left = TimeToAnswer(); left > 0)
    add(std::string(SpriteConstant::SPRITE_8_CLOCK) + " " +
        TimeUtil::GetTimerText(static_cast<int32_t>(left / 1000), TimeUnit::Second));
  if (_person.Trophies > 0)
    add(std::string(SpriteConstant::SPRITE_7_TROPHY) + " " + std::to_string(_person.Trophies));
  if (rank > 0) add("#" + std::to_string(rank));
  if (!_person.Alliance.empty()) add(_person.Alliance);
  _relation->SetText(state);
  // Who taps on it reads why a friend who hasn't come so far can't fight.
  const PresenceStatus forFight = PresenceController::Instance().GetStatusForFight(_person.Account);
  _fightButton->SetInteractable(forFight == PresenceStatus::Available ||
                                forFight == PresenceStatus::BattleLocked);
}

void FriendRow::Tap() {
  if (const auto fold = _fold) return fold();  // which may give this row something else to show
  if (!_person.IsOwn()) TrackFriendAction(FriendAction::ViewProfile, _person.Account);
  EventDelegate::OnOpenTooltipActions(_person.Account, EventDelegate::TooltipContext::Friend);
  OpenProfile(_person.Account, _person.Gamer);
}

void FriendRow::Agree() {
  if (_person.Kind == Kind::Asks) HoldAnswers();
  AskToBeFriends(_person.Account, FriendSource::RecentOpponent).Forget();
}

void FriendRow::Decline() {
  HoldAnswers();
  DeclineToBeFriends(_person.Account).Forget();
}

void FriendRow::HoldAnswers() {
  _agreeButton->SetInteractable(false);
  _declineButton->SetInteractable(false);
}

}  // namespace Zal
