#include "social/friends/friends_page.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "engine/interface/label.h"
#include "events/alliance_events.h"
#include "events/friend_events.h"
#include "social/alliance/guild_provider.h"
#include "social/friends/friend_news.h"
#include "social/friends/popup_add_friend.h"
#include "social/friends/popup_sort_friends.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/presence/presence_controller.h"
#include "social/profiles/public_profiles.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Kind = enum Person::Kind;

namespace {
void AskSomebody() { PopupManager::Instance().Show(PopupAddFriend::POPUP_ID); }
}  // namespace

void FriendsPage::Describe(Engine::Fields& fields) {
  fields("_searchInput", _searchInput);
  fields("_clearButton", _clearButton);
  fields("_sortButton", _sortButton);
  fields("_addButton", _addButton);
  fields("_message", _message);
  fields("_list", _list);
  fields("_nothingHere", _nothingHere);
}

void FriendsPage::ArrangeTemplate() {
  _list->UseCells<FriendRow>();
  constexpr float TOP = 20, SIDE = 36, WIDTH = 210, HEIGHT = 96, GAP = 14;
  const auto place = [](Engine::Component& part, float top, float height, float right) {
    Engine::RectOf(part).SetAnchors({0, 1}, {1, 1});
    Engine::RectOf(part).SetOffsetMin({SIDE, -top - height});
    Engine::RectOf(part).SetOffsetMax({-right, -top});
  };
  place(*_searchInput, TOP, HEIGHT, SIDE + 2 * (WIDTH + GAP));
  float right = SIDE;
  for (const auto& button : {_addButton, _sortButton}) {
    Engine::RectTransform& part = Engine::RectOf(*button);
    part.SetAnchors({1, 1}, {1, 1});
    part.SetPivot({1, 1});
    part.SetAnchoredPosition({-right, -TOP});
    part.SetSize({WIDTH, HEIGHT});
    right += WIDTH + GAP;
  }
  place(*_message, TOP + HEIGHT + 8, 70, SIDE);
  Engine::RectTransform& clear = Engine::RectOf(*_clearButton);
  clear.SetAnchors({1, 1}, {1, 1});
  clear.SetPivot({1, 1});
  clear.SetAnchoredPosition({-right - 4, -TOP - 10});
  clear.SetSize({HEIGHT - 20, HEIGHT - 20});
  Engine::RectTransform& list = Engine::RectOf(*_list);
  list.Stretch();
  list.SetOffsetMin({SIDE, 0});
  list.SetOffsetMax({-SIDE, -TOP - HEIGHT - 86});
  _nothingHere->PlaceAtFoot();
}

void FriendsPage::OnEnabled() {
  const auto label = [](Engine::Button& button, const char* key) { SetLabel(button, Localize(key)); };
  label(*_addButton, "IDS_FRIENDS_ADD");
  label(*_sortButton, "IDS_FRIENDS_SORT");
  SetLabel(*_clearButton, "×");
  _searchInput->Placeholder->Owner().Get<Engine::Text>()->SetText(Localize("IDS_FRIENDS_SEARCH"));
  if (!_isComplete) _message->SetText(Localize("IDS_FRIENDS_LOADING"));
  _listeners.Add(_addButton->Clicked, &AskSomebody);
  _nothingHere->Hide();
  _listeners.Add(_sortButton->Clicked, [this] { PopupSortFriends::Open(_order); });
  _listeners.Add(_searchInput->Changed, this, &FriendsPage::OnSearchTyped);
  _listeners.Add(_clearButton->Clicked, [this] { _searchInput->SetText(""); });
  _listeners.Add(EventDelegate::PresenceStatusChanged, [this](int64_t, PresenceStatus) {
    if (_isComplete) ShowPeople();
  });
  _listeners.Add(EventDelegate::UserSortingPopupChanged,
                 [this](UserSortingType type, SortingDirection direction, const std::string&) {
                   _order = {type, direction};
                   ShowPeople();
                 });
  _listeners.Add(EventDelegate::GetFriends, this, &FriendsPage::FetchAgain);
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &FriendsPage::FetchAgain);
  _listeners.Add(EventDelegate::GuildInformationChanged, [this] {
    if (ForgetAllies()) FetchAgain();
  });
  _list->Initialise(*this);
  _searchInput->SetTextSilently("");  // of his last visit
  OnSearchTyped("");
  if (!_isComplete) _wait.emplace();
  ForgetAllies();  // most of them come and go while he looks at the alliance's tab
  FriendProvider::Instance().GetFriends();
  FollowSeason();
  Start(FollowTime());
  Start(Look());
}

// Not yet when the page is only made, and hidden at once.
Engine::Routine FriendsPage::Look() {
  co_await Engine::NextFrame();
  FriendNews::Instance().OnSeen();
}

void FriendsPage::OnDisabled() {
  _wait.reset();
  if (FriendNews::IsValid()) FriendNews::Instance().OnLeft();
}

// Its best ones bear medals.
void FriendsPage::FollowSeason() {
  const int64_t season = GetWorld().Get<SeasonalLeaderboard>().GetId();
  if (season == 0) return;
  const auto leaderboard = LeaderboardProvider::Instance().Get(season);
  _listeners.Add(leaderboard->Refreshed, [this] {
    if (_isComplete) ShowPeople();
  });
  leaderboard->Refresh();
}

void FriendsPage::FetchAgain() {
  _fetching.Stop();
  _fetching = Start(Fetch());
}

// Who comes into the player's alliance, or leaves it, stands in the list with another one. Answers whether there is anybody.
bool FriendsPage::ForgetAllies() {
  const std::vector<int64_t> before = std::exchange(_allies, GuildProvider::Instance().AccountIds());
  if (before == _allies) return false;
  for (const auto& accounts : {before, _allies})
    for (const int64_t account : accounts) PublicProfiles::Instance().ForgetPlayer(account);
  return true;
}

Engine::Routine FriendsPage::Fetch() {
  _people = co_await People::Fetch();
  _isComplete = true;
  _wait.reset();
  ShowPeople();
  _people = co_await People::FetchDetails(_people);
  ShowPeople();
}

// Requests are forgotten after a while, and until then say how long that is.
Engine::Routine FriendsPage::FollowTime() {
  for (;;) {
    co_await Engine::UnscaledSeconds(1);
    FriendProvider::Instance().ForgetOldRequests();
    for (Engine::SceneObject* const cell : _list->Cells()) cell->Get<FriendRow>()->ShowState();
  }
}

// Names have letters, digits and the "#" between them.
void FriendsPage::OnSearchTyped(const std::string& text) {
  constexpr size_t LONGEST = OrvexNet::ChangeGamerIdBody::LONGEST + GamerIdProvider::TAG_LENGTH;
  std::string allowed;
  std::ranges::copy_if(text, std::back_inserter(allowed), [](char letter) {
    return letter == GamerIdProvider::TAG_SEPARATOR || OrvexNet::ChangeGamerIdBody::IsAllowed(letter);
  });
  _searchError = allowed.size() < text.size() ? "IDS_GAMER_ID_UNSUPPORTED_CHARACTER"
                 : text.size() > LONGEST      ? "IDS_GAMER_ID_FTUE_TOO_LONG"
                                              : nullptr;
  if (allowed.size() > LONGEST) allowed.resize(LONGEST);
  if (allowed != text) _searchInput->SetTextSilently(allowed);
  _clearButton->Owner().SetActive(!allowed.empty());
  ShowPeople();
}

void FriendsPage::ShowPeople() {
  constexpr const char* HEADINGS[] = {"IDS_RECEIVED_FRIEND_REQUEST", "IDS_FRIENDS", "IDS_SEND_FRIEND_REQUEST",
                                      "IDS_FRIENDS_SECTION_NEAR"};
  const std::string& search = _searchInput->GetText();
  bool hasFriends = false, isAnybodyFound = false;
  _rows.clear();
  for (const People::Section& section : _people.Arrange(_order, search)) {
    hasFriends |= section.Kind == Kind::Friend;
    if (section.Shown.empty()) continue;
    isAnybodyFound = true;
    const std::string count = search.empty() ? std::to_string(section.Count)
                                             : Orvex::Format("{0}/{1}", section.Shown.size(), section.Count);
    std::string heading =
        Orvex::Format("{0} ({1})", Localize(HEADINGS[static_cast<size_t>(section.Kind)]), count);
    if (section.Kind == Kind::Friend && section.Online > 0)
      heading += "  <size=75%>" + Localize("IDS_ONLINE_FRIENDS", {section.Online}) + "</size>";
    _rows.push_back({.Kind = section.Kind, .Heading = std::move(heading)});
    if (Engine::Contains(_folded, section.Kind)) continue;
    for (const Person* const person : section.Shown) _rows.push_back({section.Kind, person, ""});
  }
  _list->ReloadInPlace();
  _addButton->Owner().SetActive(FriendProvider::Instance().HasRoom());
  if (_isComplete) ShowMessage(hasFriends, isAnybodyFound);
}

void FriendsPage::ShowMessage(bool hasFriends, bool isAnybodyFound) {
  const char* const key = _searchError                                          ? _searchError
                          : !isAnybodyFound && !_searchInput->GetText().empty() ? "IDS_FRIENDS_SEARCH_NOBODY"
                          : PresenceController::Instance().IsDisabled()         ? "IDS_PRESENCE_DISABLED"
                                                                                : nullptr;
  _message->SetText(key ? Localize(key) : "");
  constexpr size_t ROOM = 6;  // rows above it
  if (hasFriends || _rows.size() > ROOM || !_searchInput->GetText().empty()) return _nothingHere->Hide();
  if (!FriendProvider::Instance().IsKnown())
    return _nothingHere->Say(
        {"IDS_FRIENDS_UNKNOWN", "IDS_RETRY", [] { FriendProvider::Instance().GetFriends(); }});
  // Children can't ask those whom they only meet.
  const char* const none = RunningGame::Current().IsChild() ? "IDS_FRIENDS_NONE_CHILD" : "IDS_FRIENDS_NONE";
  _nothingHere->Say({none, "IDS_FRIENDS_ADD", &AskSomebody});
}

void FriendsPage::SetCell(Engine::SceneObject& cell, int32_t index) {
  const Row& row = _rows[size_t(index)];
  const auto view = cell.Get<FriendRow>();
  if (row.Shown) return view->Show(*row.Shown);
  view->ShowHeading(row.Heading, !Engine::Contains(_folded, row.Kind),
                    [this, kind = row.Kind] { Fold(kind); });
}

void FriendsPage::Fold(Kind kind) {
  if (std::erase(_folded, kind) == 0) _folded.push_back(kind);
  ShowPeople();
}

}  // namespace Zal
