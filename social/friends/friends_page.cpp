#include "social/friends/friends_page.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "events/friend_events.h"
#include "social/friends/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/presence/presence_controller.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {

namespace {

constexpr float HEIGHT = 132, MARGIN = 28, BUTTON_WIDTH = 230;  // of a row

}  // namespace

// --- One of them

void FriendRow::Describe(Engine::Fields& fields) {
  fields("_name", _name);
  fields("_relation", _relation);
  fields("_agreeButton", _agreeButton);
  fields("_partButton", _partButton);
}

void FriendRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
  float middle = 0.68f;
  for (const auto& text : {_name, _relation}) {
    text->Rect().SetAnchors({0, middle}, {0, middle});
    text->Rect().SetPivot({0, 0.5f});
    text->Rect().SetAnchoredPosition({MARGIN, 0});
    text->Rect().SetSize({480, 50});
    text->Alignment = Engine::TextAlignment::Left;
    middle = 0.3f;
  }
  _name->IsBold = true;
  _name->FontSize = 38;
  _relation->FontSize = 30;
  for (const auto& button : {_partButton, _agreeButton}) {
    Engine::RectTransform& place = Engine::RectOf(*button);
    place.SetAnchors({1, 0.5f}, {1, 0.5f});
    place.SetPivot({1, 0.5f});
    place.SetAnchoredPosition({-MARGIN, 0});
    place.SetSize({BUTTON_WIDTH, 90});
  }
}

void FriendRow::OnEnabled() {
  _listeners.Add(_agreeButton->Clicked, this, &FriendRow::Agree);
  _listeners.Add(_partButton->Clicked, this, &FriendRow::Part);
  _listeners.Add(EventDelegate::PresenceStatusChanged, [this](int64_t account, PresenceStatus presence) {
    if (account == _account) ShowPresence(presence);
  });
}

// Of others, nobody is told.
void FriendRow::ShowPresence(PresenceStatus presence) {
  if (_kind == Kind::Friend) _relation->SetText(DescribePresence(presence));
}

void FriendRow::Show(Kind kind, int64_t account, const std::string& name) {
  struct Words {
    const char* Relation;
    const char* Agree;
    const char* Part;
  };
  constexpr Words WORDS[] = {{"IDS_FRIENDS_SECTION_ASKS", "IDS_FRIENDS_ACCEPT", "IDS_FRIENDS_DECLINE"},
                             {nullptr, nullptr, "IDS_FRIENDS_REMOVE"},
                             {"IDS_FRIENDS_SECTION_ASKED", nullptr, nullptr},
                             {"IDS_FRIENDS_SECTION_NEAR", "IDS_FRIENDS_ADD", nullptr}};
  const Words& words = WORDS[static_cast<size_t>(kind)];
  _kind = kind, _account = account;
  _name->SetText(name);
  if (words.Relation) _relation->SetText(Localize(words.Relation));
  ShowPresence(PresenceController::Instance().GetStatus(account));
  const auto show = [](Engine::Button& button, const char* label) {
    button.Owner().SetActive(label != nullptr);
    if (label) button.Owner().GetBelow<Engine::Text>(Engine::Search::All)->SetText(Localize(label));
  };
  show(*_agreeButton, words.Agree);
  show(*_partButton, words.Part);
  Engine::RectOf(*_agreeButton).SetAnchoredPosition({-MARGIN - (words.Part ? BUTTON_WIDTH + 16 : 0), 0});
}

void FriendRow::Agree() {
  _kind == Kind::Asks ? FriendProvider::AcceptFriendRequest(_account).Forget()
                      : FriendProvider::SendFriendRequest(_account).Forget();
}

void FriendRow::Part() {
  if (_kind == Kind::Asks) return FriendProvider::DeclineFriendRequest(_account).Forget();
  PopupConfirmation::Ask(
      {.Title = "loc:IDS_FRIENDS_REMOVE_TITLE",
       .Message = Localize("IDS_FRIENDS_REMOVE_DESC", {_name->GetText()}),
       .Confirm = [account = _account] { FriendProvider::RemoveFriend(account).Forget(); }});
}

// --- All of them

void FriendsPage::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_title", _title);
  fields("_ownName", _ownName);
  fields("_nameInput", _nameInput);
  fields("_addButton", _addButton);
  fields("_message", _message);
  fields("_list", _list);
}

void FriendsPage::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  _list->UseCells<FriendRow>();
  constexpr float TOP = 190, BOTTOM = 240, SIDE = 36, ADD_WIDTH = 260;
  // From the upper edge, in the page's whole width.
  const auto place = [](Engine::RectTransform& part, float top, float height, float right = SIDE) {
    part.SetAnchors({0, 1}, {1, 1});
    part.SetOffsetMin({SIDE, -top - height});
    part.SetOffsetMax({-right, -top});
  };
  place(_title->Rect(), TOP, 80);
  place(_ownName->Rect(), TOP + 90, 50);
  place(Engine::RectOf(*_nameInput), TOP + 160, 100, SIDE + ADD_WIDTH + 20);
  Engine::RectTransform& add = Engine::RectOf(*_addButton);
  add.SetAnchors({1, 1}, {1, 1});
  add.SetPivot({1, 1});
  add.SetAnchoredPosition({-SIDE, -TOP - 160});
  add.SetSize({ADD_WIDTH, 100});
  place(_message->Rect(), TOP + 275, 90);
  Engine::RectTransform& list = Engine::RectOf(*_list);
  list.Stretch();
  list.SetOffsetMin({SIDE, BOTTOM});
  list.SetOffsetMax({-SIDE, -TOP - 380});
}

void FriendsPage::OnEnabled() {
  _title->SetText(Localize("IDS_FRIENDS"));
  _message->SetText(Localize("IDS_FRIENDS_LOADING"));
  _addButton->Owner().GetBelow<Engine::Text>(Engine::Search::All)->SetText(Localize("IDS_FRIENDS_ADD"));
  _nameInput->Placeholder->Owner().Get<Engine::Text>()->SetText(Localize("IDS_FRIENDS_NAME_HINT"));
  _listeners.Add(_addButton->Clicked, [this] { Start(AskByName()); });
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &FriendsPage::ShowOwnName);
  _listeners.Add(EventDelegate::GetFriends, [this] {
    _showing.Stop();
    _showing = Start(ShowFriends());
  });
  ShowOwnName();
  _list->Initialise(*this);
  FriendProvider::Instance().GetFriends();
}

// Nobody finds him by the name that he has before he gets one of his own.
void FriendsPage::ShowOwnName() {
  const GamerIdProvider& names = GamerIdProvider::Instance();
  const GamerInfo me = names.GetMyGamerInfo().begin()->second;
  const bool isFound = names.MyNameState() == GamerIdProvider::NameState::Validated && !me.GamerId.empty();
  _ownName->SetText(isFound ? Localize("IDS_FRIENDS_OWN_NAME", {me.GamerId}) : "");
}

Engine::Routine FriendsPage::ShowFriends() {
  using Status = FriendProvider::FriendshipStatus;
  using Kind = FriendRow::Kind;
  const FriendProvider& friends = FriendProvider::Instance();
  std::vector<Person> people;
  std::vector<int64_t> accounts;
  const auto add = [&](Kind kind, const std::vector<int64_t>& some) {
    for (const int64_t account : some) people.push_back({kind, account, ""});
    accounts.insert(accounts.end(), some.begin(), some.end());
  };
  add(Kind::Asks, friends.GetAccountIds(Status::ReceivedPending));
  add(Kind::Friend, friends.GetAccountIds(Status::Confirmed));
  const bool hasFriends = !people.empty();
  add(Kind::Asked, friends.GetAccountIds(Status::SentPending));
  add(Kind::Near, friends.Suggested());
  const Engine::Task<GamerInfos> asked = GamerIdProvider::Instance().GetGamerIds(accounts);
  const GamerInfos infos = co_await asked;
  for (Person& person : people) {
    const auto info = infos.find(person.Account);
    person.Name = GamerIdProvider::GetPseudoFromGamerId(info == infos.end() ? "" : info->second.GamerId);
  }
  _shown = std::move(people);
  _list->ReloadData();
  const std::string loading = Localize("IDS_FRIENDS_LOADING"), none = Localize("IDS_FRIENDS_NONE");
  if (_message->GetText() == loading || _message->GetText() == none)
    _message->SetText(hasFriends ? "" : none);
}

void FriendsPage::SetCell(Engine::SceneObject& cell, int32_t index) {
  const Person& person = _shown[size_t(index)];
  cell.Get<FriendRow>()->Show(person.Kind, person.Account, person.Name);
}

Engine::Routine FriendsPage::AskByName() {
  _addButton->SetInteractable(false);
  const Engine::Task<bool> asked = FriendProvider::SendFriendRequest(_nameInput->GetText());
  const bool isAsked = co_await asked;
  _addButton->SetInteractable(true);
  if (isAsked) _nameInput->SetTextSilently("");
  _message->SetText(Localize(isAsked ? "IDS_FRIENDS_ASKED" : "IDS_FRIENDS_NOT_FOUND"));
}

}  // namespace Zal
