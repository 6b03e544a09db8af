#include "social/friends/friends_page.h"

#include "core/util/localize.h"
#include "events/friend_events.h"
#include "social/friends/friend_provider.h"
#include "social/friends/popup_add_friend.h"
#include "social/friends/popup_sort_friends.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Kind = enum Person::Kind;

void FriendsPage::Describe(Engine::Fields& fields) {
  fields("_searchInput", _searchInput);
  fields("_sortButton", _sortButton);
  fields("_addButton", _addButton);
  fields("_message", _message);
  fields("_list", _list);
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
  Engine::RectTransform& list = Engine::RectOf(*_list);
  list.Stretch();
  list.SetOffsetMin({SIDE, 0});
  list.SetOffsetMax({-SIDE, -TOP - HEIGHT - 86});
}

void FriendsPage::OnEnabled() {
  const auto label = [](Engine::Button& button, const char* key) {
    button.Owner().GetBelow<Engine::Text>(Engine::Search::All)->SetText(Localize(key));
  };
  label(*_addButton, "IDS_FRIENDS_ADD");
  label(*_sortButton, "IDS_FRIENDS_SORT");
  _searchInput->Placeholder->Owner().Get<Engine::Text>()->SetText(Localize("IDS_FRIENDS_SEARCH"));
  if (!_isComplete) _message->SetText(Localize("IDS_FRIENDS_LOADING"));
  _listeners.Add(_addButton->Clicked, [] { PopupManager::Instance().Show(PopupAddFriend::POPUP_ID); });
  _listeners.Add(_sortButton->Clicked, [this] { PopupSortFriends::Open(_order); });
  _listeners.Add(_searchInput->Changed, [this](const std::string&) { ShowPeople(); });
  _listeners.Add(EventDelegate::UserSortingPopupChanged,
                 [this](UserSortingType type, SortingDirection direction, const std::string&) {
                   _order = {type, direction};
                   ShowPeople();
                 });
  _listeners.Add(EventDelegate::GetFriends, [this] {
    _fetching.Stop();
    _fetching = Start(Fetch());
  });
  _list->Initialise(*this);
  FriendProvider::Instance().GetFriends();
  FollowSeason();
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

Engine::Routine FriendsPage::Fetch() {
  const Engine::Task<People> asked = People::Fetch();
  _people = co_await asked;
  _isComplete = true;
  ShowPeople();
  const Engine::Task<People> completed = People::FetchDetails(_people);
  _people = co_await completed;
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
    const std::string title = Localize(HEADINGS[static_cast<size_t>(section.Kind)]);
    _rows.push_back({.Kind = section.Kind, .Heading = Orvex::Format("{0} ({1})", title, count)});
    if (std::ranges::count(_folded, section.Kind) > 0) continue;
    for (const Person* const person : section.Shown) _rows.push_back({section.Kind, person, ""});
  }
  _list->ReloadData();
  if (_isComplete)
    _message->SetText(!search.empty() && !isAnybodyFound ? Localize("IDS_FRIENDS_SEARCH_NOBODY")
                      : hasFriends                       ? ""
                                                         : Localize("IDS_FRIENDS_NONE"));
}

void FriendsPage::SetCell(Engine::SceneObject& cell, int32_t index) {
  const Row& row = _rows[size_t(index)];
  const auto view = cell.Get<FriendRow>();
  if (row.Shown) return view->Show(*row.Shown);
  view->ShowHeading(row.Heading, std::ranges::count(_folded, row.Kind) == 0,
                    [this, kind = row.Kind] { Fold(kind); });
}

void FriendsPage::Fold(Kind kind) {
  if (std::erase(_folded, kind) == 0) _folded.push_back(kind);
  ShowPeople();
}

}  // namespace Zal
